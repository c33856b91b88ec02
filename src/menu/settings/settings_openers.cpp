#include "data/config/unlock_queries.h"
#include "data/records/values/unlock_object.h"
#include "engine/platform/preferences.h"
#include "menu/settings/open.h"
#include "net/store/player.h"
#include "ui/layers/open_layer.h"

namespace menu {

Task<> ShowSettingLayer(Action<> onDone) {
    return OpenLayers(ShowLayerData::NormalPopup(LayerType::SettingLayer), {}, std::move(onDone));
}

namespace {

constexpr const char* RateBattleKey = "rateBattleIndex";

int StageShowRating() {
    constexpr int usualStage = 8;
    const auto rule = ConfigData::GetUnlockObject("Rating");
    return rule ? rule->Stage : usualStage;
}

}  // namespace

bool ConstansMapIndexShowRating(int value) {
    return value == StageShowRating();
}

bool ConstansRateBattleIndex(int value) {
    const int asked = Preferences::GetInt(RateBattleKey);
    return value == (asked != 0 ? asked : StageShowRating());
}

bool IsShowRating() {
    constexpr int never = -1;
    constexpr int levelsBetween = 5;

    const int level = DataManagerStatic::CurrentLevel();
    const int asked = Preferences::GetInt(RateBattleKey);
    if (level == 0 || level % levelsBetween != 0 || level == asked || asked == never) return false;
    Preferences::SetInt(RateBattleKey, level);
    return true;
}

Task<> ShowRatingUsLayer(RatingUsLayerData data, Action<> onDone) {
    const bool isShown = co_await OpenLayers(ShowLayerData::NormalPopup(LayerType::RatingLayer), {}, onDone);
    if (!isShown) data.OnClose();
}

}  // namespace menu
