#include "menu/profile/entry/profile_entry.h"

#include "common/loading/loading_helper.h"
#include "common/time/delays.h"
#include "data/config/config_store.h"
#include "data/config/profile_queries.h"
#include "data/records/rank/player_rank.h"
#include "engine/core/describe.h"
#include "engine/scene/scene.h"
#include "menu/profile/events.h"
#include "menu/profile/open.h"
#include "net/store/account/player_lookups.h"
#include "net/store/player.h"
#include "net/store/social/profile.h"
#include "services/analytics/analytics.h"
#include "services/events/loading_events.h"
#include "services/events/player_events.h"
#include "services/user/user_data.h"
#include "ui/icons/assets_manager.h"

namespace menu {

DESCRIBE(ButtonShowProfile, METHOD(OnMoreButtonClick));
DESCRIBE(UpdateImageRegion);
DESCRIBE(ProfileTopBarController, FIELD(_badge));
DESCRIBE(UpdateImageRegionSupporter);

void ButtonShowProfile::WhenCreated() {
    DataManagerStatic::GetProfileResponse();  // So that the profile finds it.
}

void ButtonShowProfile::WhenStarted() {
    _profileHistoryTracking = Scenes::Find<ProfileHistoryTracking>();
}

void ButtonShowProfile::OnMoreButtonClick() {
    if (!DataManagerStatic::PlayerData()) return;
    ShowProfileLayer(QuorUtils::GetPlayerProfileData(), nullptr);
    EventManager::CheckUnlockAvatarBasedOnNewCars.Raise();
    InitTrackingTime();
    FirebaseManager::UILogEvent("ui_mainmenu", "ui_mainmenu_profile");
}

void ButtonShowProfile::InitTrackingTime() {
    const bool hadConnection = std::exchange(_lastTimeHaveInternetConnection, !ConfigData::NoInternet());
    if (_lastTimeHaveInternetConnection && !hadConnection) EventManager::RequestCurrentTimeFromChatServer.CallIfSet();
    if (_profileHistoryTracking && !_profileHistoryTracking->ShouldStart()) _profileHistoryTracking->InitFirstTime();
}

void UpdateImageRegion::WhenEnabled() {
    EventManager::OnRegionChange += Bind(this, &UpdateImageRegion::OnChange);
}

void UpdateImageRegion::WhenDisabled() {
    EventManager::OnRegionChange -= Bind(this, &UpdateImageRegion::OnChange);
}

void UpdateImageRegion::OnChange(int id) {
    Load(AssetsManager::GetSpriteRegionPathById(id));
}

void ProfileTopBarController::WhenEnabled() {
    constexpr float settleSeconds = 0.3f;
    Helper::Delay(this, settleSeconds, Bind(this, &ProfileTopBarController::Init));
}

void ProfileTopBarController::Init() {
    const auto player = DataManagerStatic::PlayerData();
    const bool hasRank = player && player->PlayerRank && player->PlayerRank->CurrentRankType > 0;
    _badge->GetObject()->SetActive(hasRank);
    if (hasRank)
        LoadingHelper::LoadSpriteAsync(_badge,
                                       Format("Sprite/RankType/RankType_{0}", player->PlayerRank->CurrentRankType));
}

void UpdateImageRegionSupporter::WhenStarted() {
    constexpr float announceSeconds = 0.75f;
    GetRegion();
    Helper::Delay(this, announceSeconds, Bind(this, [] {
                      if (DataManagerStatic::PlayerData())
                          EventManager::OnRegionChange.Raise(DataManagerStatic::PlayerRegionId());
                  }));
}

Task<> UpdateImageRegionSupporter::GetRegion() {
    constexpr int noRegion = 1;
    constexpr float patienceSeconds = 0.5f;
    const auto player = DataManagerStatic::PlayerData();
    if (!player || player->ChangeRegionTimes > 0) co_return;
    const auto isKnown = [] { return !UserData::Current().CountryCode.IsNullOrEmpty(); };
    if (!co_await WaitUntil(isKnown, DestructionToken()).OrAfter(patienceSeconds)) co_return;

    const auto code = UserData::Current().CountryCode;
    if (player->RegionID == noRegion) co_await DataManagerStatic::UpdateRegion(code);
    EventManager::OnRegionChange.Raise(DataManagerStatic::PlayerRegionId());
}

}  // namespace menu
