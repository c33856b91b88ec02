#include "menu/campaign/campaign_horizontal_layer.h"

#include "common/text/ui_text_content.h"
#include "data/config/campaign_queries.h"
#include "data/config/game_flags.h"
#include "data/config/text_queries.h"
#include "data/records/chests/battle_chest.h"
#include "data/records/player/player_data.h"
#include "engine/animation/tweens.h"
#include "engine/core/describe.h"
#include "menu/campaign/campaign_helper.h"
#include "menu/campaign/events.h"
#include "menu/campaign/open.h"
#include "menu/campaign/select_map/select_map_item_data.h"
#include "menu/shared/bundles/missing_bundles.h"
#include "menu/shared/events/bar_events.h"
#include "menu/shared/events/screen_events.h"
#include "menu/shared/events/tutorial_controls.h"
#include "menu/tuning/open.h"
#include "net/download/download_bundle_helper.h"
#include "net/store/account/player_analytics.h"
#include "net/store/garage/cars.h"
#include "net/store/player.h"
#include "net/store/progress/campaign.h"
#include "services/analytics/analytics.h"
#include "services/analytics/step_tracking.h"
#include "services/cache/game_cache.h"
#include "services/events/store_events.h"
#include "services/user/user_data.h"
#include "ui/layers/open_layer.h"
#include "ui/popups/popup_feedback.h"

namespace menu {
namespace {

constexpr float TurnPause = 0.5f;  ///< Seconds between two turns of the page.

int SelectedMap() {
    return UserData::MapSelectedOnSectionIndex();
}

void Select(int map, int stage) {
    UserData::SetMapSelectedOnSectionIndex(std::clamp(map, 0, ConfigData::GetTotalMap() - 1));
    UserData::SetLevelSelectedOnSection(stage);
}

Shared<RaceConfig> RacesOf(int map, CampaignModeType mode = CampaignModeType::Normal) {
    const auto config = ConfigData::GetMapConfig(map, mode);
    return config ? config->RaceConfig : nullptr;
}

/// Whether a place from 1 to 3 has been reached, which is what takes the player on.
bool IsWon(const Shared<MatchProcessData>& match) {
    return match->RaceResultValue >= 1 && match->RaceResultValue <= PodiumPlaces;
}

}  // namespace

DESCRIBE(CampaignHorizontalLayer, FIELD(_mapNameText), FIELD(_tierRequireNameText), FIELD(_mapItem), FIELD(_starChest),
         FIELD(_previousMapButton), FIELD(_nextMapButton), FIELD(_startMapButton), FIELD(_startFace),
         FIELD(_lockSprite), FIELD(_unlockSprite), FIELD(_startButtonText), FIELD(_startButtonTut),
         FIELD(_handTutParent), FIELD(_popupNotifyCarTier), METHOD(TurnToPreviousMap), METHOD(TurnToNextMap),
         METHOD(ShowAlreadyPlayGame));

void CampaignHorizontalLayer::WhenCreated() {
    LayerBase::WhenCreated();
    EventManager::OnEquipedCarPowerChange += Bind(this, [this](int power) {
        if (_currentMatchItemData) _currentMatchItemData->PowerRequirement.first = power;
    });
    EventManager::GetCurrentMatchPowerRequire.Set(Bind(this, [this] {
        return _currentMatchItemData ? _currentMatchItemData->PowerRequirement : std::pair<int, int>();
    }));
    EventManager::OnSelectMatchItem.Set(Bind(this, &CampaignHorizontalLayer::OnSelectMatch));
    EventManager::OnSelectMap.Set(Bind(this, &CampaignHorizontalLayer::OnSelectMapByMapIndex));
    EventManager::ResetRaceDataOnQuit.Set(Bind(this, &CampaignHorizontalLayer::ResetRaceDataOnQuit));
    EventManager::GetButtonRaceTutorialPvE.Set(Bind(this, [this] { return _startButtonTut; }));
    EventManager::LoadMapItemByModeType += Bind(this, &CampaignHorizontalLayer::LoadMapItemByModeType);
}

void CampaignHorizontalLayer::InitLayer() {
    DataManagerStatic::UpdateUserProperties_HighestStageFinished();
    _campaignProcessDatas = DataManagerStatic::CampaignProcess();
    if (_campaignProcessDatas.IsEmpty()) {
        UserData::Current().CurrentCampaignModeType = CampaignModeType::Normal;
        Select(0, 0);
    } else if (SelectedMap() < 0) {
        MapSelectedOnSectionFail();
    } else {
        MapSelectedOnSectionSuccess();
    }
    if (!std::exchange(_isLoadingCampaign, false)) return;

    LoadMapItemData(0, false);
    EventManager::OnOutGamePlayLoadingDone.Raise();
}

void CampaignHorizontalLayer::MapSelectedOnSectionFail() {
    int map = _campaignProcessDatas.Count() - 1;
    const auto matches = _campaignProcessDatas[map]->MatchProcessData;
    const bool isLastWon = !matches.IsEmpty() && IsWon(matches.Last());

    int stage = std::max(matches.Count() - 1, 0);
    if (isLastWon && stage < ConfigData::GetMaxMatchOnMap(map) - 1) {
        ++stage;
    } else if (isLastWon && map < ConfigData::GetTotalMap() - 1) {
        ++map;
        stage = 0;
    }
    Select(map, stage);
    UserData::SetChapterSelectedOnSection(DataManagerStatic::GetCurrentChapter());
}

void CampaignHorizontalLayer::MapSelectedOnSectionSuccess() {
    if (UserData::Current().CurrentCampaignModeType == CampaignModeType::NonLinear) return;

    const int map = SelectedMap();
    const int stage = std::max(UserData::LevelSelectedOnSection(), 0);
    const auto matches = map < _campaignProcessDatas.Count() ? _campaignProcessDatas[map]->MatchProcessData
                                                             : List<Shared<MatchProcessData>>();
    const bool hasWonMap = UserData::Current().DataOfMatchPreviousPlayed && stage < matches.Count() &&
                           stage == ConfigData::GetMaxMatchOnMap(map) - 1 && CampaignHelper::IsPassed(matches[stage]);
    if (hasWonMap && map < ConfigData::GetTotalMap() - 1) {
        Select(map + 1, 0);
    } else {
        Select(map, stage);
    }
}

int CampaignHorizontalLayer::CalculateTotalMapUnlock() const {
    if (_campaignProcessDatas.IsEmpty()) return 1;

    const int started = _campaignProcessDatas.Count();
    const auto matches = _campaignProcessDatas.Last()->MatchProcessData;
    const bool isComplete = !matches.IsEmpty() && matches.Count() >= ConfigData::GetMaxMatchOnMap(started - 1) &&
                            CampaignHelper::IsPassed(matches.Last());
    return started + (isComplete ? 1 : 0);
}

bool CampaignHorizontalLayer::CheckMatchCanPlay(int stage) const {
    if (SelectedMap() >= _campaignProcessDatas.Count()) return stage == 0;
    const auto matches = _campaignProcessDatas[SelectedMap()]->MatchProcessData;
    if (matches.IsEmpty()) return stage == 0;
    return stage < matches.Count() || (stage == matches.Count() && CampaignHelper::IsPassed(matches.Last()));
}

void CampaignHorizontalLayer::GetMapSelectedIndex(int nextState) {
    if (nextState != 0) UserData::Current().DataOfMatchPreviousPlayed = nullptr;
    UserData::SetMapSelectedOnSectionIndex(std::clamp(SelectedMap() + nextState, 0, CalculateTotalMapUnlock() - 1));
}

CampaignModeType CampaignHorizontalLayer::GetCampaignModePlay(int map) const {
    const auto played = UserData::Current().DataOfMatchPreviousPlayed;
    const int needed = CampaignHelper::MatchesToUnlockNonLinear(RacesOf(map, CampaignModeType::NonLinear));
    const int passed =
        map < _campaignProcessDatas.Count() ? CampaignHelper::CountPassed(_campaignProcessDatas[map]) : 0;
    if (_campaignProcessDatas.IsEmpty() || needed < 0 || passed < needed ||
        (played && played->CampaignModeType == CampaignModeType::Normal))
        return CampaignModeType::Normal;
    return played || passed == ConfigData::GetMaxMatchOnMap(map) ? CampaignModeType::NonLinear
                                                                 : CampaignModeType::Normal;
}

int CampaignHorizontalLayer::GetMapSelectedIndexOnPick(CampaignModeType modeType) const {
    const int map = SelectedMap();
    const int started = _campaignProcessDatas.Count();
    const auto hasAllPassed = [&](int index) {
        return CampaignHelper::CountPassed(_campaignProcessDatas[index]) == ConfigData::GetMaxMatchOnMap(index);
    };
    if (modeType == CampaignModeType::Normal)
        return map >= started && started > 0 && !hasAllPassed(started - 1) ? map - 1 : map;
    if (map >= started) return map - 1;

    const int needed = CampaignHelper::MatchesToUnlockNonLinear(RacesOf(map, CampaignModeType::NonLinear));
    return needed >= 0 && CampaignHelper::CountPassed(_campaignProcessDatas[map]) >= needed ? map : map - 1;
}

void CampaignHorizontalLayer::LoadMapItemData(int nextState, bool isOnNextMap) {
    GetMapSelectedIndex(nextState);
    ShowMap(GetCampaignModePlay(SelectedMap()), isOnNextMap, false);
}

void CampaignHorizontalLayer::LoadMapItemByModeType(CampaignModeType modeType) {
    if (!_campaignProcessDatas.IsEmpty()) {
        MapSelectedOnSectionFail();
        UserData::SetMapSelectedOnSectionIndex(
            std::clamp(GetMapSelectedIndexOnPick(modeType), 0, CalculateTotalMapUnlock() - 1));
    }
    ShowMap(modeType, true, true);
}

void CampaignHorizontalLayer::ShowMap(CampaignModeType mode, bool isOnNextMap, bool isPickMatch) {
    const int map = SelectedMap();
    _previousMapButton->GetObject()->SetActive(map > 0);
    _nextMapButton->GetObject()->SetActive(map < ConfigData::GetTotalMap() - 1);
    _nextMapButton->SetInteractable(map < CalculateTotalMapUnlock() - 1);

    const int chapter = ConfigData::GetChapterByMapIndex(map);
    UserData::SetChapterSelectedOnSection(chapter);
    _mapNameText->SetText(fmt::format("{}. {}", map + 1, UITextContent::GetI2(RacesOf(map)->MapName)));
    _tierRequireNameText->SetText(ConfigData::GetCarTierRequireOnMap(chapter, map));
    _starChest->SetDataCurrentMap(map);

    const auto chests = DataManagerStatic::PlayerData()->BattleChestInfo;
    _mapItem->LoadMapItemData(
        {.MapIndex = map,
         .StartMatchIndex = ConfigData::GetStartMatchIndex(map),
         .CurrentCampaignModeType = mode,
         .NormalRaceConfig = RacesOf(map),
         .NonLinearRaceConfig = RacesOf(map, CampaignModeType::NonLinear),
         .MapProcessData = map < _campaignProcessDatas.Count() ? _campaignProcessDatas[map] : New<MapProcessData>(),
         .BattleChestState = chests ? chests->BattleChestInfoState : 0,
         .IdChapter = chapter,
         .IsPickMatch = isPickMatch},
        isOnNextMap);
}

void CampaignHorizontalLayer::Turn(int nextState) {
    if (!std::exchange(_isActiveClick, false)) return;
    Tweens::Delay(TurnPause, Bind(this, [this] { _isActiveClick = true; })).Unscaled();
    LoadMapItemData(nextState, true);
}

void CampaignHorizontalLayer::OnSelectMapByMapIndex(const SelectMapItemData& map) {
    const int index = map.MapIndexDisplay;
    const int lastPassed = index < _campaignProcessDatas.Count()
                               ? _campaignProcessDatas[index]->MatchProcessData.FindLastIndex(&CampaignHelper::IsPassed)
                               : -1;
    Select(index, std::min(lastPassed + 1, ConfigData::GetMaxMatchOnMap(index) - 1));
    LoadMapItemData(0, true);
}

void CampaignHorizontalLayer::OnSelectMatch(Shared<MatchItemData> match, bool isShowAlreadyPlaygame) {
    if (!match) return;

    _currentMatchItemData = match;
    const bool isNonLinear = match->CampaignModeType == CampaignModeType::NonLinear;
    EventManager::OnActiveNormalCampaign.Raise(
        !(isNonLinear && CampaignHelper::IsCheckingUnlockAllNormalCampaigns(match->MapIndex)));
    UserData::Current().CurrentCampaignModeType = match->CampaignModeType;
    UserData::SetLevelSelectedOnSection(match->MatchIndex);
    ShowStartButton();
    if (match->MatchState == MatchState::Locked) return;

    UserData::Current().MatchDisplayIndexSelectedOnSection = match->MatchIndexDisplay;
    ConfigData::Flags().IsReplayMatch = match->MatchState == MatchState::Unlocked;
    if (isShowAlreadyPlaygame) ShowAlreadyPlayGame();
}

void CampaignHorizontalLayer::ShowStartButton() {
    const bool isLocked = _currentMatchItemData->MatchState == MatchState::Locked;
    const bool canPlay = CheckMatchCanPlay(_currentMatchItemData->MatchIndex);
    if (canPlay && _currentMatchItemData->CampaignModeType == CampaignModeType::Normal) _isSatisfyCarTier = true;
    if (!isLocked) _popupNotifyCarTier->SetActive(false);
    _startFace->SetSprite(isLocked ? _lockSprite : _unlockSprite);
    _startButtonText->SetText(UITextContent::GetI2(
        isLocked && canPlay && !_isSatisfyCarTier ? "ui_main_race_button_lack" : "ui_main_bottom_career"));
    _handTutParent->SetActive(!isLocked);
}

void CampaignHorizontalLayer::ShowAlreadyPlayGame() {
    ConfigData::Flags().IsShowProfile = false;
    const auto match = _currentMatchItemData;
    if (!match) return ShowLockNotice();

    FirebaseManager::UILogEvent("ui_mainmenu", "ui_mainmenu_prerace_map{0}_stage{1}", match->MapIndex + 1,
                                match->MatchIndexDisplay);
    if (match->MatchState == MatchState::Locked) {
        _isSatisfyCarTier = true;
        return ShowLockNotice();
    }

    if (GameCache::Current().IsChainTrackingGamePlayTutStep)
        QuorUtils::LogGamePlayTut(QuorUtils::GamePlayTutStep::Press1stPlayBtn);
    UserData::SetLevelSelectedOnSection(match->MatchIndex);
    UserData::SetMapSelectedOnSectionIndex(match->MapIndex);
    UserData::Current().DataOfMatchPreviousPlayed = match;

    auto bundles = List<String>::New();
    DownloadBundleHelper::AddEquippedCarBundles(bundles);
    if (!OfferDownload(DownloadBundleHelper::FilterMissingBundles(bundles),
                       Bind(this, &CampaignHorizontalLayer::OpenLobby)))
        OpenLobby();
}

void CampaignHorizontalLayer::OpenLobby() {
    const auto equipped = DataManagerStatic::CarDataEquip();
    if (!equipped) Log::Error("Không lấy được xe đang trang bị");

    const auto car = equipped ? equipped : DataManagerStatic::CarDataOwnerList().First();
    ShowUpgradeCarLayer({.CarInstanceId = car->InstanceID, .LayerType = LayerType::MainMenuLayer},
                        {.LayerTypes = {LayerType::MainMenuLayer, LayerType::UpgradeCarLayer},
                         .CarInstanceId = equipped ? equipped->InstanceID : String()},
                        Bind(this, [this] {
                            EventManager::OnCheckMatchStatePlay.Raise(_currentMatchItemData->MatchState, SelectedMap(),
                                                                      UserData::LevelSelectedOnSection());
                        }));
}

void CampaignHorizontalLayer::ShowLockNotice() {
    std::string content = UITextContent::GetI2("ui_main_map_fb_unlock");
    const auto match = _currentMatchItemData;
    if (match && match->CampaignModeType == CampaignModeType::NonLinear && match->MatchUnlockAmount > 0) {
        const int stage = ConfigData::GetStartMatchIndex(match->MapIndex) + match->MatchUnlockAmount;
        content = UITextContent::StringFormat(UITextContent::GetI2("ui_main_map_fb_unlock_2"), stage);
    }
    ui::ShowPopupFeedback(std::move(content));
}

void CampaignHorizontalLayer::ResetRaceDataOnQuit() {
    UserData::ManualReload();
    UserData::Current().DataOfMatchPreviousPlayed = nullptr;
}

Task<> ShowCampaignHorizontalLayer(Action<> onDone) {
    const auto request = ShowLayerData::Build(
        ShowLayerType::Root, {LayerType::CampaignHorizontalLayer, LayerType::TopBarLayer, LayerType::BottomBarLayer,
                              LayerType::ShortcutLayer, LayerType::RewardEndGameLayer});
    return OpenLayer<CampaignHorizontalLayer>(
        request,
        [](CampaignHorizontalLayer& campaign) {
            campaign.InitLayer();
            EventManager::OnCheckTopbarLayer.Raise(true);
        },
        std::move(onDone));
}

}  // namespace menu
