#include "menu/settings/support/rating_layer.h"

#include "data/config/unlock_queries.h"
#include "data/device/preference_keys.h"
#include "data/records/values/unlock_object.h"
#include "engine/core/describe.h"
#include "engine/platform/desktop.h"
#include "engine/platform/preferences.h"
#include "engine/platform/uuid.h"
#include "engine/tasks/wait.h"
#include "net/store/player.h"
#include "services/analytics/analytics.h"
#include "services/analytics/event_names.h"
#include "services/analytics/parameter_names.h"
#include "services/events/screen_events.h"
#include "services/settings/deployment.h"
#include "services/user/user_data.h"
#include "ui/layers/open_layer.h"

namespace menu {

DESCRIBE(RatingLayer, FIELD(_stars), FIELD(timedelay), METHOD(InitLayer), METHOD(Rate), METHOD(Later));

namespace {

constexpr int Never = -1;  ///< In place of the level at which the game has asked last.

int StageShowRating() {
    constexpr int usualStage = 8;
    const auto rule = ConfigData::GetUnlockObject("Rating");
    return rule ? rule->Stage : usualStage;
}

}  // namespace

void RatingLayer::WhenCreated() {
    LayerBase::WhenCreated();
    url = Deployment::Get("StorePage");
    EventManager::OnBackPopupRating += Bind(this, &RatingLayer::Later);
}

void RatingLayer::InitLayer() {
    ratePopupID = Uuid::New();
    Track(FirebaseManager::EventName::POPUP_RATE_SHOW);
    StopRoutines();
    StartRoutine(LightStars());
}

Routine RatingLayer::LightStars() {
    for (const auto& star : _stars) star->SetActive(false);
    for (const auto& star : _stars) {
        co_await WaitSeconds(timedelay);
        star->SetActive(true);
    }
}

void RatingLayer::Rate() {
    if (!url.empty()) {
        Desktop::OpenUrl(url);
        Track(FirebaseManager::EventName::POPUP_RATE_CLICK);
    }
    Later();
    SaveRateBhId(Never);
}

void RatingLayer::Later() {
    CloseLayer(LayerType::RatingLayer);
    std::exchange(onClose, {})();
}

void RatingLayer::Track(std::string_view eventName) const {
    FirebaseManager::FirebaseLogEvent(eventName, {{FirebaseManager::ParameterName::POPUP_RATE_ID, ratePopupID},
                                                  {"map_id", UserData::MapSelectedOnSectionIndex() + 1},
                                                  {"stage_id", UserData::GetGameId()}});
}

bool ConstansMapIndexShowRating(int value) {
    return value == StageShowRating();
}

bool ConstansRateBattleIndex(int value) {
    const int asked = Preferences::GetInt(PreferenceKeys::RatingAsked);
    return value == (asked != 0 ? asked : StageShowRating());
}

void SaveRateBhId(int value) {
    const int asked = Preferences::GetInt(PreferenceKeys::RatingAsked);
    const int next = (asked != 0 ? asked : StageShowRating()) + StageShowRating();
    Preferences::SetInt(PreferenceKeys::RatingAsked, value == Never ? Never : next);
}

bool IsShowRating() {
    constexpr int levelsBetween = 5;

    const int level = DataManagerStatic::CurrentLevel();
    const int asked = Preferences::GetInt(PreferenceKeys::RatingAsked);
    if (level == 0 || level % levelsBetween != 0 || level == asked || asked == Never) return false;
    Preferences::SetInt(PreferenceKeys::RatingAsked, level);
    return true;
}

Task<> ShowRatingUsLayer(RatingUsLayerData data, Action<> onDone) {
    const bool isShown = co_await OpenLayer<RatingLayer>(
        ShowLayerData::NormalPopup(LayerType::RatingLayer), [data](RatingLayer& layer) { layer.SetUpData(data); },
        std::move(onDone));
    if (!isShown) data.OnClose();
}

}  // namespace menu
