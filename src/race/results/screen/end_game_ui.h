#pragma once

#include "engine/animation/tween.h"
#include "engine/audio/audio_source.h"
#include "engine/gui/canvas.h"
#include "engine/gui/controls/button.h"
#include "engine/gui/graphics/image.h"
#include "engine/gui/text/text.h"
#include "race/results/result_records.h"

namespace race {

class AchievementBoard;
class ChestProgress;
class EndGameChestPvPController;
class HeaderEndGameUi;
class RaceStandings;
class RewardEndGame;

/// The results screen. When it is first switched on it steps through `EndGameUiData::Current`: the achievements of a
/// player who has qualified, the standings with the rewards, perhaps a chest, and then it leaves the race.
class EndGameUi : public Component {
public:
    DESCRIBED(EndGameUi);

    enum class Step { Init, AchivementBoard, RaceStandings, ChestProgress, ChestPvPProgress };

    Step CurrentStep() const { return _currentStep; }
    /// Leaves after a short look at the standings, or at once if the player has not qualified.
    void QuickReturnLobby();

private:
    void WhenCreated() override;
    void WhenEnabled() override;
    void WhenStarted() override;
    void WhenDisabled() override;
    void WhenDestroyed() override;

    void Init();
    void OfferOnlyTheWayOut();
    void PlayEndGameBGM();

    void ChangeStep(Step step);
    /// A lobby's race moves on without a press, so that nobody keeps the room waiting.
    void InLobbyLater(Action<> action);
    void PrepareAnimation();
    void StartAchievementStep();
    void LeaveAchievementStep();
    void StartStandingsStep();
    void StartChestStep();
    void StartPvPChestStep();

    // Pieces of the steps' animations.
    Tween ResizeMainContent(float height, float seconds, Ease ease);
    Tween MoveRewards(float y) const;
    Tween ShowBoard();
    Tween OfferContinue();
    float GetBoardSpaceHeight() const;

    void ClickContinue();
    void ContinueFromStandings();
    void ContinueFromPvPChest();
    void ClickSkip();
    void SkipAnimationStepAchievement();
    void SkipAnimationStepRaceStading();
    void ClickAds();
    void UpRank();
    void Close();

    Weak<SceneObject> _boardContentObj;
    Weak<Button> _continueBtn;
    Weak<Button> _adsBtn;
    Weak<Button> _skipAnimationBtn;
    Weak<Image> _raceResultImg;
    Weak<Image> _haloAdsBtnImg;
    Weak<RectTransform> _mainContentRect;
    Weak<RectTransform> _headerMainContentRect;
    Weak<RectTransform> _bottomMainContentRect;
    Weak<RectTransform> _boardSpaceRect;
    Weak<Text> _continueText;
    Weak<Text> _skipAnimationText;
    Weak<SceneObject> totalScoreText;
    Weak<CanvasGroup> _boardSpaceCanvasGroup;
    Weak<CanvasGroup> _boardContentCanvasGroup;
    Weak<CanvasGroup> _adsCanvasGroup;
    Weak<CanvasGroup> _tapToContinueCanvasGroup;
    Weak<RectTransform> scroreHeader;
    Weak<RectTransform> achivementScroll;

    Weak<AchievementBoard> _achievementBoard;
    Weak<race::RaceStandings> _raceStading;
    Weak<RewardEndGame> _rewardEndGame;
    Weak<HeaderEndGameUi> _headerEndGameUi;
    Weak<race::ChestProgress> _chestProgress;
    Weak<EndGameChestPvPController> _endGameChestPvPController;

    // The "non-linear" sizes serve the campaign's races without stars. The three of the rewards are that list's
    // anchored y.
    float _headerHeight_Normal = 360;
    float _headerHeight_NonLinear = 180;
    float _headerHeight_PvP = 192;
    float _achivementContentHeight = 1250;
    float _raceStadingsHeight = 850;
    float _standingHeight = 0;  ///< By which that is less for each car that a full race has more.
    float _achivementScrollHeight_Normal = 545;
    float _achivementScrollHeight_NonLinear = 685;
    float _achivementScrollHeight_PvP = 768;  ///< With neither stars nor a chest above it.
    float _rewardAchivementContentHeight = 1250;
    float _rewardAchivementContentHeight_NonLinear = 1250;
    float _rewardRaceStadingsHeight = 850;

    float _durationScaleRaceResult = 0.2f;
    float _durationMoveBottomStepAchievement = 0.3f;
    float _durationMoveBottomStepRaceStandings = 0.2f;
    float _durationFadeBoard = 0.15f;
    float _durationWaitAppearTapToContinue = 2;  ///< After the standings have been skipped.
    float _durationAds = 0.2f;                   ///< The fades of the buttons.
    float _durationFadeSkipAnimation = 0.2f;
    Ease _easeRaceResult = Ease::OutBack;
    Ease _easeMoveBottomStepAchievement = Ease::Linear;
    Ease _easeMoveBottomStepRaceStading = Ease::Linear;

    Weak<AudioSource> _audio;
    Weak<AudioSource> _audioFx;
    Weak<AudioClip> _hightrankSound;  ///< The music of a player who has qualified.
    Weak<AudioClip> _lowrankSound;
    Weak<AudioClip> _whoshSound;

    EndGameUiData _endGameUiData;
    RaceStandingItemData _currentPlayerRaceStanding;
    Step _currentStep = Step::Init;
    Tween _currentAnimation;
    Action<> _onContinue;  ///< Serves one press.
    bool _hasChestProgress = false;
    bool _isClosed = false;
};

}  // namespace race
