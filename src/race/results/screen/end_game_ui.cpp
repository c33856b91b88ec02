#include "race/results/screen/end_game_ui.h"

#include <utility>

#include "common/components/hierarchy.h"
#include "common/events/static_event_broker.h"
#include "common/time/delays.h"
#include "engine/animation/gui_tweens.h"
#include "engine/core/describe.h"
#include "engine/gui/layout/layout.h"
#include "net/store/player.h"
#include "race/results/race_end_analytics.h"
#include "race/results/race_kind.h"
#include "race/results/screen/achievement_board.h"
#include "race/results/screen/chest_bars.h"
#include "race/results/screen/chest_progress.h"
#include "race/results/screen/header_end_game_ui.h"
#include "race/results/screen/race_standings.h"
#include "race/results/screen/reward_end_game.h"
#include "race/vehicle/base_car_controller.h"
#include "race/vehicle/player.h"
#include "services/ads/admob_manager.h"
#include "services/analytics/value_names.h"
#include "services/cache/back_key.h"
#include "services/cache/menu_entry.h"
#include "services/user/user_data.h"

namespace race {

DESCRIBE(EndGameUi, FIELD(_boardContentObj), FIELD(_continueBtn), FIELD(_adsBtn), FIELD(_skipAnimationBtn),
         FIELD(_raceResultImg), FIELD(_haloAdsBtnImg), FIELD(_mainContentRect), FIELD(_headerMainContentRect),
         FIELD(_bottomMainContentRect), FIELD(_boardSpaceRect), FIELD(_continueText), FIELD(_skipAnimationText),
         FIELD(totalScoreText), FIELD(_boardSpaceCanvasGroup), FIELD(_boardContentCanvasGroup), FIELD(_adsCanvasGroup),
         FIELD(_tapToContinueCanvasGroup), FIELD(scroreHeader), FIELD(achivementScroll), FIELD(_achievementBoard),
         FIELD(_raceStading), FIELD(_rewardEndGame), FIELD(_headerEndGameUi), FIELD(_chestProgress),
         FIELD(_endGameChestPvPController), FIELD(_headerHeight_Normal), FIELD(_headerHeight_NonLinear),
         FIELD(_headerHeight_PvP), FIELD(_achivementContentHeight), FIELD(_raceStadingsHeight), FIELD(_standingHeight),
         FIELD(_achivementScrollHeight_Normal), FIELD(_achivementScrollHeight_NonLinear),
         FIELD(_achivementScrollHeight_PvP), FIELD(_rewardAchivementContentHeight),
         FIELD(_rewardAchivementContentHeight_NonLinear), FIELD(_rewardRaceStadingsHeight),
         FIELD(_durationScaleRaceResult), FIELD(_durationMoveBottomStepAchievement),
         FIELD(_durationMoveBottomStepRaceStandings), FIELD(_durationFadeBoard),
         FIELD(_durationWaitAppearTapToContinue), FIELD(_durationAds), FIELD(_durationFadeSkipAnimation),
         FIELD(_easeRaceResult), FIELD(_easeMoveBottomStepAchievement), FIELD(_easeMoveBottomStepRaceStading),
         FIELD(_audio), FIELD(_audioFx), FIELD(_hightrankSound), FIELD(_lowrankSound), FIELD(_whoshSound));

namespace {

namespace TapName = FirebaseManager::ValueName;

Action<> Switching(Weak<SceneMember> member, bool isActive) {
    return Bind(member, [=] { Helper::SetActive(member, isActive); });
}

Tween FadeEvenly(Weak<CanvasGroup> group, float alpha, float seconds) {
    return Tweens::Fade(group, alpha, seconds).With(Ease::Linear);
}

}  // namespace

void EndGameUi::WhenCreated() {
    _continueBtn->OnClick += Bind(this, &EndGameUi::ClickContinue);
    _skipAnimationBtn->OnClick += Bind(this, &EndGameUi::ClickSkip);
    _adsBtn->OnClick += Bind(this, &EndGameUi::ClickAds);
    Helper::SetActive(_adsBtn, false);
    Broker().OnEnableSoundFxIngame.Raise(false);
    Broker().OnSetBoolEndGameUI.Raise(true);
    _endGameUiData = EndGameUiData::Current();
    _currentPlayerRaceStanding = _endGameUiData.RaceStandingItemDatas.Find(&RaceStandingItemData::IsPlayer);
    _boardContentCanvasGroup->SetAlpha(0);
}

void EndGameUi::WhenEnabled() {
    BackKey::Hold(this);
}

// The set-up measures the widgets below, which are created after this component.
void EndGameUi::WhenStarted() {
    _boardContentCanvasGroup->SetAlpha(1);
    if (!Guarded("Setting up the results", [this] { Init(); })) OfferOnlyTheWayOut();
    PlayEndGameBGM();
}

void EndGameUi::WhenDisabled() {
    BackKey::LetGo(this);
}

void EndGameUi::WhenDestroyed() {
    Broker().OnSetBoolEndGameUI.Raise(false);
}

void EndGameUi::Init() {
    const bool isQualified = _currentPlayerRaceStanding.Qualified;
    Layout::RebuildNow(RectTransform::Of(this));
    // Its battle chest counts a win as soon as it shows.
    Helper::SetActive(_achievementBoard, isQualified);
    _achievementBoard->Init(_endGameUiData.AchivementDatas, _endGameUiData.ListPointStar);
    _raceStading->Init(_endGameUiData.RaceStandingItemDatas);
    _rewardEndGame->Init(_endGameUiData.RewardItemEndGameDatas);
    _hasChestProgress = _endGameUiData.EndGameUiType == EndGameUiType::ChestProgress && isQualified &&
                        !UserData::HasWonCurrentLevel() && _chestProgress->Init();
    _headerEndGameUi->Set(_currentPlayerRaceStanding.RankNumber(), isQualified);
    ChangeStep(isQualified ? Step::AchivementBoard : Step::RaceStandings);
    Broker().OnEndgameUIShowUp.Raise();
}

void EndGameUi::OfferOnlyTheWayOut() {
    _onContinue = Bind(this, &EndGameUi::Close);
    Helper::SetActive(_skipAnimationBtn, false);
    Helper::SetActive(_continueBtn, true);
    _tapToContinueCanvasGroup->SetAlpha(1);
}

void EndGameUi::PlayEndGameBGM() {
    const auto& player = _currentPlayerRaceStanding;
    if (!player.IsPlayer) Log::Error("Lỗi không tìm thấy player data trong RaceStandingItemDatas!");
    _audio->SetClip(player.Qualified || !player.IsPlayer ? _hightrankSound : _lowrankSound);
    _audio->SetLooping(true);
    _audio->Play();
}

void EndGameUi::ChangeStep(Step step) {
    const auto previous = std::exchange(_currentStep, step);
    _onContinue = nullptr;
    _currentAnimation.Complete();
    switch (step) {
        case Step::Init: return;
        case Step::AchivementBoard:
            StartAchievementStep();
            return InLobbyLater([this] {
                if (_currentStep == Step::AchivementBoard) ChangeStep(Step::RaceStandings);
            });
        case Step::RaceStandings:
            if (previous == Step::AchivementBoard) {
                LeaveAchievementStep();
            } else {
                PrepareAnimation();
                StartStandingsStep();
            }
            return InLobbyLater([this] { Close(); });
        case Step::ChestProgress: return StartChestStep();
        case Step::ChestPvPProgress: return StartPvPChestStep();
    }
}

void EndGameUi::InLobbyLater(Action<> action) {
    constexpr float SecondsOnEachStep = 5;
    if (RaceKind::IsFromRoom()) Helper::Delay(this, SecondsOnEachStep, std::move(action));
}

void EndGameUi::PrepareAnimation() {
    _mainContentRect->SetHeight(_headerMainContentRect->Height() + _bottomMainContentRect->Height());
    _boardSpaceCanvasGroup->SetAlpha(0);
    _tapToContinueCanvasGroup->SetAlpha(0);
    Helper::SetActive(_continueBtn, false);
    Helper::SetActive(_skipAnimationBtn, true);
    _raceResultImg->GetTransform()->SetLocalScale(Vectors::Zero);
}

void EndGameUi::StartAchievementStep() {
    const bool isNonLinear = RaceKind::IsNonLinear();
    const bool isPvP = RaceKind::IsPvP();
    const bool hasStars = !isNonLinear && !isPvP;
    _audioFx->PlayOneShot(_whoshSound);
    totalScoreText->SetActive(!hasStars);
    scroreHeader->SetHeight(hasStars ? _headerHeight_Normal : isPvP ? _headerHeight_PvP : _headerHeight_NonLinear);
    achivementScroll->SetHeight(hasStars ? _achivementScrollHeight_Normal
                                : isPvP  ? _achivementScrollHeight_PvP
                                         : _achivementScrollHeight_NonLinear);
    Helper::SetActive(_raceStading, false);
    _continueText->SetTerm("ui_ingame_result_next");
    PrepareAnimation();

    _currentAnimation = Tweens::Sequence(this)
                            .Append(ResizeMainContent(_achivementContentHeight, _durationMoveBottomStepAchievement,
                                                      _easeMoveBottomStepAchievement))
                            .Append(MoveRewards(isNonLinear ? _rewardAchivementContentHeight_NonLinear
                                                            : _rewardAchivementContentHeight))
                            .Append(ShowBoard())
                            .Join(isNonLinear ? _rewardEndGame->ShowUpOnly() : nullptr)
                            .Append(_achievementBoard->Appear())
                            .Append(_rewardEndGame->ShowBonusReward())
                            .Append(OfferContinue());
    _onContinue = Bind(this, [this] {
        RaceEndAnalytics::LogTap(TapName::UI_INGAME_ENDGAME_CONTINUE);
        ChangeStep(Step::RaceStandings);
    });
}

void EndGameUi::LeaveAchievementStep() {
    constexpr float ChestBarFadeSeconds = 0.5f;
    Helper::SetActive(_skipAnimationBtn, false);
    _currentAnimation = Tweens::Sequence(this)
                            .Append(FadeEvenly(_boardSpaceCanvasGroup, 0, _durationFadeBoard))
                            .Join(FadeEvenly(_achievementBoard->chestProgressCanvas, 0, ChestBarFadeSeconds))
                            .Append(FadeEvenly(_tapToContinueCanvasGroup, 0, _durationAds))
                            .Call(Switching(_continueBtn, false))
                            .OnComplete(Bind(this, &EndGameUi::StartStandingsStep));
}

void EndGameUi::StartStandingsStep() {
    Helper::SetActive(_achievementBoard, false);
    Helper::SetActive(_raceStading, true);
    Helper::SetActive(_skipAnimationBtn, true);
    _continueText->SetTerm("ui_ingame_result_continue");
    _adsCanvasGroup->SetAlpha(0);
    _tapToContinueCanvasGroup->SetAlpha(0);

    constexpr float SkipLabelAlpha = 0.5f;
    constexpr int FullRace = 6;
    const int missing = std::max(FullRace - _endGameUiData.RaceStandingItemDatas.Count(), 0);
    const float spare = static_cast<float>(missing) * _standingHeight;
    const bool offersAd = _rewardEndGame->HasValidItem() && !RaceKind::IsPvP();
    _currentAnimation =
        Tweens::Sequence(this)
            .Append(Tweens::Fade(_skipAnimationText, SkipLabelAlpha, _durationFadeSkipAnimation).With(Ease::Linear))
            .Append(ResizeMainContent(_raceStadingsHeight - spare, _durationMoveBottomStepRaceStandings,
                                      _easeMoveBottomStepRaceStading))
            .Join(MoveRewards(_rewardRaceStadingsHeight + spare))
            .Append(ShowBoard())
            .Append(_raceStading->StartAnimation())
            .Append(_rewardEndGame->PlayAnimation())
            .Call(Switching(_adsBtn, offersAd))
            .Append(OfferContinue())
            .Join(FadeEvenly(_adsCanvasGroup, 1, _durationAds));
    _onContinue = Bind(this, &EndGameUi::ContinueFromStandings);
}

void EndGameUi::StartChestStep() {
    Helper::SetActive(_haloAdsBtnImg, false);
    _boardContentCanvasGroup->SetInteractable(false);
    _currentAnimation = FadeEvenly(_boardContentCanvasGroup, 0, _durationFadeBoard).OnComplete(Bind(this, [this] {
        _boardContentObj->SetActive(false);
        _currentAnimation = _chestProgress->Show();
    }));
}

void EndGameUi::StartPvPChestStep() {
    Helper::SetActive(_continueBtn, false);
    Helper::SetActive(_rewardEndGame, false);
    _currentAnimation =
        Tweens::Sequence(this).Append(_endGameChestPvPController->PlayAnimation()).Append(OfferContinue());
    _onContinue = Bind(this, &EndGameUi::ContinueFromPvPChest);
}

Tween EndGameUi::ResizeMainContent(float height, float seconds, Ease ease) {
    return Tweens::Resize(_mainContentRect, Along::Y, height, seconds).With(ease).OnComplete(Bind(this, [this] {
        _boardSpaceRect->SetHeight(GetBoardSpaceHeight());
    }));
}

Tween EndGameUi::MoveRewards(float y) const {
    return Tweens::Slide(RectTransform::Of(_rewardEndGame), Along::Y, y, _durationMoveBottomStepAchievement)
        .With(_easeMoveBottomStepAchievement);
}

Tween EndGameUi::ShowBoard() {
    return Tweens::Sequence(this)
        .Append(FadeEvenly(_boardSpaceCanvasGroup, 1, _durationFadeBoard))
        .Join(Tweens::Scale(_raceResultImg->GetTransform(), 1, _durationScaleRaceResult).With(_easeRaceResult));
}

Tween EndGameUi::OfferContinue() {
    return Tweens::Sequence(this)
        .Call(Switching(_skipAnimationBtn, false))
        .Call(Switching(_continueBtn, true))
        .Append(FadeEvenly(_tapToContinueCanvasGroup, 1, _durationAds));
}

float EndGameUi::GetBoardSpaceHeight() const {
    return _mainContentRect->Height() - _bottomMainContentRect->Height() - _headerMainContentRect->Height();
}

void EndGameUi::ClickContinue() {
    std::exchange(_onContinue, {})();
}

void EndGameUi::ContinueFromStandings() {
    const bool isQualified = _currentPlayerRaceStanding.Qualified;
    const auto type = _endGameUiData.EndGameUiType;
    const bool opensChest = type == EndGameUiType::Nomarl && Broker().HasChest();
    RaceEndAnalytics::LogTap(isQualified || opensChest ? TapName::UI_INGAME_ENDGAME_WIN_HOME
                                                       : TapName::UI_INGAME_ENDGAME_LOSE_HOME);

    if (opensChest) return Broker().OpenChestInGame(Bind(this, &EndGameUi::Close));
    if (_hasChestProgress) return ChangeStep(Step::ChestProgress);
    if (type == EndGameUiType::PvPChestProgress && isQualified && RaceKind::IsRanked())
        return ChangeStep(Step::ChestPvPProgress);
    // The achievements can lift the rank from any place.
    Broker().UpRank() ? UpRank() : Close();
}

void EndGameUi::ContinueFromPvPChest() {
    const Action<> afterChest = Bind(this, Broker().UpRank() ? &EndGameUi::UpRank : &EndGameUi::Close);
    if (Broker().HasChest()) return Broker().OpenChestInGame(afterChest);
    afterChest();
}

void EndGameUi::ClickSkip() {
    _currentStep == Step::AchivementBoard ? SkipAnimationStepAchievement() : SkipAnimationStepRaceStading();
}

void EndGameUi::SkipAnimationStepAchievement() {
    _currentAnimation.Complete();
    Helper::SetActive(_skipAnimationBtn, false);
    Helper::SetActive(_continueBtn, true);
    _achievementBoard->SkipAnimation();
}

void EndGameUi::SkipAnimationStepRaceStading() {
    // The sequence's calls number the rows, switch the rewards on and offer the advert.
    _currentAnimation.CompleteWithCalls();
    // The next button lies where this one was, so a double tap must not reach it.
    _boardContentCanvasGroup->SetInteractable(false);
    _tapToContinueCanvasGroup->SetAlpha(0);
    Helper::Delay(this, _durationWaitAppearTapToContinue, [this] {
        _boardContentCanvasGroup->SetInteractable(true);
        FadeEvenly(_tapToContinueCanvasGroup, 1, _durationAds);
    });
}

void EndGameUi::ClickAds() {
    RaceEndAnalytics::LogTap(_currentPlayerRaceStanding.Qualified ? TapName::UI_INGAME_ENDGAME_WIN_WATCHAD
                                                                  : TapName::UI_INGAME_ENDGAME_LOSE_WATCHAD);
    AdmobManager::Instance()->rewardedVideoType = RewardedVideoType::x2Reward;
    AdmobManager::Instance()->OnRewardedAdClickedEvent_Manually();
    Broker().OnWatchAdsEndGame.Raise(Bind(this, [this](float coefficient) {
        Helper::SetActive(_adsBtn, false);
        _rewardEndGame->AddBonusRewardUi(coefficient);
    }));
}

void EndGameUi::UpRank() {
    Broker().OpenUpRankLayer(Bind(this, &EndGameUi::Close));
}

void EndGameUi::QuickReturnLobby() {
    constexpr float StandingsSeconds = 5;
    if (!_currentPlayerRaceStanding.Qualified) return Close();
    ChangeStep(Step::RaceStandings);
    Helper::Delay(this, StandingsSeconds, Bind(this, &EndGameUi::Close));
}

void EndGameUi::Close() {
    if (std::exchange(_isClosed, true)) return;
    if (RaceKind::IsPvP() && DataManagerStatic::PlayerData()->IsUpLevel)
        MenuEntry::Current().SetLayerToShowOnExit(OutGameLayer::MainMenuLayer);  // Which celebrates the level.
    Broker().OnReturnMainMenu.Raise(Player::CurrentCar() && Player::CurrentCar()->FinishedRace());
}

}  // namespace race
