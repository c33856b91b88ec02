#include "menu/campaign/campaign_horizontal_layer.h"

#include "common/text/ui_text_content.h"
#include "data/config/campaign_queries.h"
#include "data/config/text_queries.h"
#include "data/config/unlock_queries.h"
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
#include "services/cache/menu_entry.h"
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

Shared<RaceConfig> RacesOf(int map, CampaignModeType mode = CampaignModeType::Normal) {
    const auto config = ConfigData::GetMapConfig(map, mode);
    return config ? config->RaceConfig : nullptr;
}

bool HasAllPassed(int map) {
    return CampaignHelper::CountPassed(map) == ConfigData::GetMaxMatchOnMap(map);
}

bool HasNonLinear(int map) {
    const int needed = CampaignHelper::MatchesToUnlockNonLinear(map);
    return needed >= 0 && CampaignHelper::CountPassed(map) >= needed;
}

}  // namespace

DESCRIBE(CampaignHorizontalLayer, FIELD(_mapNameText), FIELD(_tierRequireNameText), FIELD(_mapItem), FIELD(_starChest),
         FIELD(_previousMapButton), FIELD(_nextMapButton), FIELD(_startMapButton), FIELD(_startFace),
         FIELD(_lockSprite), FIELD(_unlockSprite), FIELD(_startButtonText), FIELD(_startButtonTut),
         FIELD(_handTutParent), FIELD(_popupNotifyCarTier), METHOD(TurnToPreviousMap), METHOD(TurnToNextMap),
         METHOD(ShowAlreadyPlayGame));

void CampaignHorizontalLayer::WhenCreated() {
    LayerBase::WhenCreated();
    EventManager::UpdateLocalDataDone += Bind(this, [this] {
        _isLoadingCampaign =
            !LayerManager::Instance()->GetShowingLayerType().Contains(LayerType::CampaignHorizontalLayer);
        if (!_isLoadingCampaign) ShowMap(StageToBeginWith());
    });
    EventManager::OnSelectMatchItem.Set(Bind(this, &CampaignHorizontalLayer::OnSelectMatch));
    EventManager::OnSelectMap.Set(Bind(this, &CampaignHorizontalLayer::OnSelectMapByMapIndex));
    EventManager::GetButtonRaceTutorialPvE.Set(Bind(this, [this] { return _startButtonTut; }));
    EventManager::LoadMapItemByModeType += Bind(this, &CampaignHorizontalLayer::LoadMapItemByModeType);
}

void CampaignHorizontalLayer::InitLayer() {
    DataManagerStatic::UpdateUserProperties_HighestStageFinished();
    const bool isFirstTime = std::exchange(_isLoadingCampaign, false);
    if (!isFirstTime && SelectedMap() >= 0) return;  // The player finds the map as they left it.

    ShowMap(StageToBeginWith());
    MenuEntry::Current().Raced.reset();
}

CampaignStage CampaignHorizontalLayer::StageToBeginWith() {
    const auto& chosen = UserData::SelectedStage();
    if (DataManagerStatic::CampaignProcess().IsEmpty()) return {0, 0};
    if (chosen.Map < 0) return StageToTurnTo(MapSelectedOnSectionFail());
    if (MenuEntry::Current().Raced) return StageToTurnTo(MapSelectedOnSectionSuccess());
    return CampaignHelper::GetMatchState(chosen) == MatchState::Locked ? StageToTurnTo(chosen.Map) : chosen;
}

CampaignStage CampaignHorizontalLayer::StageToTurnTo(int map) {
    const auto mode = GetCampaignModePlay(map);
    const bool isNormal = mode == CampaignModeType::Normal;
    return {
        map,
        isNormal ? CampaignHelper::GetNormalCampaignMatchIndexFollowing(map) : CampaignHelper::DifficultyFollowing(map),
        mode};
}

int CampaignHorizontalLayer::MapSelectedOnSectionFail() {
    return CalculateTotalMapUnlock() - 1;
}

int CampaignHorizontalLayer::MapSelectedOnSectionSuccess() {
    const auto& raced = MenuEntry::Current().Raced->Stage;
    const auto progress = CampaignHelper::FindProgress(raced);
    const bool isFinished = !raced.IsNonLinear() && raced.Level == ConfigData::GetMaxMatchOnMap(raced.Map) - 1 &&
                            progress && ConfigData::IsStageWon(progress);
    return std::min(isFinished ? raced.Map + 1 : raced.Map, ConfigData::GetTotalMap() - 1);
}

int CampaignHorizontalLayer::CalculateTotalMapUnlock() {
    int open = 1;
    while (open < ConfigData::GetTotalMap() && ConfigData::IsMapPass(DataManagerStatic::PlayerData(), open + 1)) ++open;
    return open;
}

bool CampaignHorizontalLayer::CheckMatchCanPlay(const CampaignStage& stage) const {
    const auto maps = DataManagerStatic::CampaignProcess();
    const auto matches = maps.HasIndex(stage.Map) ? maps[stage.Map]->MatchProcessData : nullptr;
    if (matches.IsEmpty()) return stage.Level == 0;
    return stage.Level < matches.Count() || (stage.Level == matches.Count() && ConfigData::IsStageWon(matches.Last()));
}

CampaignModeType CampaignHorizontalLayer::GetCampaignModePlay(int map) {
    if (const auto& raced = MenuEntry::Current().Raced) return raced->Stage.Mode;
    return HasNonLinear(map) && HasAllPassed(map) ? CampaignModeType::NonLinear : CampaignModeType::Normal;
}

int CampaignHorizontalLayer::GetMapSelectedIndexOnPick(int map, CampaignModeType modeType) const {
    const int started = DataManagerStatic::CampaignProcess().Count();
    const bool isHere =
        modeType == CampaignModeType::NonLinear ? map < started && HasNonLinear(map) : map < CalculateTotalMapUnlock();
    return std::clamp(isHere ? map : map - 1, 0, CalculateTotalMapUnlock() - 1);
}

void CampaignHorizontalLayer::LoadMapItemByModeType(CampaignModeType modeType) {
    const bool hasBegun = !DataManagerStatic::CampaignProcess().IsEmpty();
    const int map = hasBegun ? GetMapSelectedIndexOnPick(MapSelectedOnSectionFail(), modeType) : 0;
    const bool isNormal = modeType == CampaignModeType::Normal;
    ShowMap({map, isNormal ? CampaignHelper::GetNormalCampaignMatchIndexFollowing(map) : 0, modeType});
}

void CampaignHorizontalLayer::ShowMap(const CampaignStage& stage) {
    UserData::SelectStage(stage);
    const int map = stage.Map;
    _previousMapButton->GetObject()->SetActive(map > 0);
    _nextMapButton->GetObject()->SetActive(map < ConfigData::GetTotalMap() - 1);
    _nextMapButton->SetInteractable(map < CalculateTotalMapUnlock() - 1);

    const int chapter = ConfigData::GetChapterByMapIndex(map);
    _mapNameText->SetText(fmt::format("{}. {}", map + 1, UITextContent::GetI2(RacesOf(map)->MapName)));
    _tierRequireNameText->SetText(ConfigData::GetCarTierRequireOnMap(chapter, map));
    _starChest->SetDataCurrentMap(map);

    const auto progress = DataManagerStatic::CampaignProcess();
    const auto chests = DataManagerStatic::PlayerData()->BattleChestInfo;
    _mapItem->LoadMapItemData({.MapIndex = map,
                               .StartMatchIndex = ConfigData::GetStartMatchIndex(map),
                               .CurrentCampaignModeType = stage.Mode,
                               .NormalRaceConfig = RacesOf(map),
                               .NonLinearRaceConfig = RacesOf(map, CampaignModeType::NonLinear),
                               .MapProcessData = map < progress.Count() ? progress[map] : New<MapProcessData>(),
                               .BattleChestState = chests ? chests->BattleChestInfoState : 0,
                               .IdChapter = chapter});
    ShowSelectedStage();
}

void CampaignHorizontalLayer::Turn(int by) {
    if (!std::exchange(_isActiveClick, false)) return;
    Tweens::Delay(TurnPause, Bind(this, [this] { _isActiveClick = true; })).Unscaled();
    ShowMap(StageToTurnTo(std::clamp(SelectedMap() + by, 0, CalculateTotalMapUnlock() - 1)));
}

void CampaignHorizontalLayer::OnSelectMapByMapIndex(const SelectMapItemData& map) {
    ShowMap(StageToTurnTo(map.MapIndexDisplay));
}

void CampaignHorizontalLayer::OnSelectMatch(Shared<MatchItemData> match, bool isShowAlreadyPlaygame) {
    if (!match) return;

    UserData::SelectStage({match->MapIndex, match->MatchIndex, match->CampaignModeType});
    ShowSelectedStage();
    if (isShowAlreadyPlaygame) ShowAlreadyPlayGame();
}

void CampaignHorizontalLayer::ShowSelectedStage() {
    const auto& stage = UserData::SelectedStage();
    EventManager::OnActiveNormalCampaign.Raise(
        !(stage.IsNonLinear() && CampaignHelper::IsCheckingUnlockAllNormalCampaigns(stage.Map)));

    const bool isLocked = CampaignHelper::GetMatchState(stage) == MatchState::Locked;
    const bool canPlay = CheckMatchCanPlay(stage);
    if (canPlay && !stage.IsNonLinear()) _isSatisfyCarTier = true;
    if (!isLocked) _popupNotifyCarTier->SetActive(false);
    _startFace->SetSprite(isLocked ? _lockSprite : _unlockSprite);
    _startButtonText->SetText(UITextContent::GetI2(
        isLocked && canPlay && !_isSatisfyCarTier ? "ui_main_race_button_lack" : "ui_main_bottom_career"));
    _handTutParent->SetActive(!isLocked);
}

void CampaignHorizontalLayer::ShowAlreadyPlayGame() {
    const auto& stage = UserData::SelectedStage();
    FirebaseManager::UILogEvent("ui_mainmenu", "ui_mainmenu_prerace_map{0}_stage{1}", stage.Map + 1,
                                UserData::MatchDisplayIndexSelectedOnSection());
    if (CampaignHelper::GetMatchState(stage) == MatchState::Locked) {
        _isSatisfyCarTier = true;
        return ShowLockNotice();
    }

    if (GameCache::Current().IsChainTrackingGamePlayTutStep)
        QuorUtils::LogGamePlayTut(QuorUtils::GamePlayTutStep::Press1stPlayBtn);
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
    ShowUpgradeCarLayer({.CarInstanceId = car->InstanceID},
                        {.LayerTypes = {LayerType::MainMenuLayer, LayerType::UpgradeCarLayer},
                         .CarInstanceId = equipped ? equipped->InstanceID : String()});
}

void CampaignHorizontalLayer::ShowLockNotice() {
    std::string content = UITextContent::GetI2("ui_main_map_fb_unlock");
    const auto& stage = UserData::SelectedStage();
    if (const int needed = CampaignHelper::MatchUnlockAmount(stage); needed > 0) {
        content = UITextContent::StringFormat(UITextContent::GetI2("ui_main_map_fb_unlock_2"),
                                              ConfigData::GetStartMatchIndex(stage.Map) + needed);
    }
    ui::ShowPopupFeedback(std::move(content));
}

ModePlay RulesOfNextRace() {
    const auto& chosen = UserData::SelectedStage();
    const bool isOnMap = chosen.Map >= 0 && !MenuEntry::Current().Raced;  // After a race, the map has yet to move on.
    const auto stage = isOnMap ? chosen : CampaignHorizontalLayer::StageToBeginWith();
    return stage.IsNonLinear() ? ModePlay::Standard : ConfigData::GetMissionModePlay(stage.Map, stage.Level);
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
