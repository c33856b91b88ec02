#pragma once

#include <vector>

#include "common/loops/game_loop.h"
#include "common/stats/stat_fields.h"
#include "common/variables/variable_object.h"
#include "engine/core/event.h"
#include "engine/scene/component.h"
#include "race/layer.h"
#include "race/tutorial/escort_bot.h"

namespace engine {
class AudioClip;
}

namespace race {

class BaseControlAttachment;
class RocketBrainExtend;
class TutorialCameraController;
struct RocketTarget;

/// The scripted lesson of the tutorial race: steering, nitro, an item, dodging a rocket, the full nitro and the
/// finish. The steps are in tutorial_lesson.cpp, and the slow motion and the brake in tutorial_time.cpp.
class TutorialController : public Component, public INode {
public:
    DESCRIBED(TutorialController);

    /// Starts the lesson. The player's rocket hits the first bot, and the second fires at the player.
    void Init(Weak<BaseCarController> playerCar, const std::vector<Weak<BaseCarController>>& botCars);
    void Process(float dt) override;

private:
    /// Remembers that an event has come since it was made, so that a step cannot miss one that comes early.
    class Cue : public Tracked {
    public:
        template <class... Args>
        static Shared<Cue> Of(Event<Args...>& event) {
            const auto cue = New<Cue>();
            event += Bind(&*cue, &Cue::Come);
            return cue;
        }

        bool HasCome = false;

    private:
        void Come() { HasCome = true; }
    };

    /// How a prompt slows the game, and brings it to a standstill when the player does not react. In real seconds.
    struct SlowMotion {
        float Ratio = 1;
        float Transition = 0;
        float Patience = 5;
        float StopTransition = 2;
    };

    void WhenEnabled() override;
    void WhenDisabled() override;

    Shared<RocketTarget> GetRocketTarget(Weak<Transform> carTrans) const;
    void HandlerShowHidePopup(bool isShow) { _forgetInteract = isShow; }
    void RecordRocket(Weak<Component> item);
    void HandOutParkPoints();
    void ChangeStateBots(EscortBehaviour behaviour);
    void OnFinishedHandler();
    EscortBot& BotTarget() { return _bots.at(0); }
    EscortBot& BotFire() { return _bots.at(1); }

    // The lesson, in its order.
    Routine Lesson();
    void InitializationStep();
    Routine StartTutorialWithoutCutscene();
    Routine PromptSwipeHand();
    Routine PromptNitro();
    Routine PromptQuickNitro();
    Routine CheckApproachItemBox();
    Routine PrompItemBox();
    Routine PrompUseItem();
    Routine CheckRocketApproachTarget();
    Routine CheckRocketHitTarget(Shared<Cue> hit);
    Routine BotFireRocket();
    Routine PromptDodgeRocket();
    Routine RocketExplosion();
    Routine PromptFullQuickNitro(Shared<Cue> pickup);
    Routine CheckUserPassRockArch();
    Routine EndStep();

    // What the steps are made of.
    Shared<Cue> NitroUse() const;
    bool HasPassed(Weak<Transform> marker) const;
    bool IsRocketFlying() const;
    bool IsRocketGoneOrWithin(Weak<BaseCarController> car, float distance) const;
    Routine Until(Handler<bool()> condition);
    Routine Until(Shared<Cue> cue);
    Routine UntilPassed(Weak<Transform> marker);
    Routine UntilRocketFlies();
    /// Slows the game until the player reacts, then waits for some real seconds more.
    Routine SlowUntil(Shared<Cue> reaction, SlowMotion motion, float secondsAfter);
    Routine SlowToStandstill(SlowMotion motion);

    // Time and the brake.
    Routine SmoothChangeTimeScale(float timeScale, float timeTransition);
    void ResumeFullSpeed();
    void BreakPause();
    void BreakResume();
    void SetOnOffAutoBreak(bool autoBreak);
    void DrivingControlChangedHandler(bool isDriving);
    Routine IERemidDrive();

    Weak<TutorialCameraController> _cameraControl;
    // Markers on the road, which face the way that the cars go.
    Weak<Transform> _posPromptSwipeHand;
    Weak<Transform> _posPrompNitro;
    Weak<Transform> _nearItemBoxTut;
    Weak<Transform> _posBotFireRocket;
    Weak<Transform> _posPassStoneArch;
    float _showHubDurarion = 1;
    float _waitOutStepCutScene = 1.5f;
    // The time scales of the prompts.
    float _slowMotionRatio1 = 0.2f;  ///< Swiping.
    float _slowMotionRatio3 = 0.2f;  ///< The item box.
    float _slowMotionRatio4 = 0.2f;  ///< Using the item.
    float _slowMotionRatioPromptTapUseNitro = 0.2f;
    float _botRocketTargetDistance = 7;  ///< From this near, the camera watches the player's rocket hit.
    FloatModifier _steeringScalerSwipeHand{"Swipe prompt", FloatStatModify::Multiply, 1};
    Event<> _onStartFirstTutorial;
    Event<> _onEndRace;
    Weak<AudioClip> _notBadClip;
    Weak<AudioClip> _youGotItClip;
    Weak<AudioClip> _amazingClip;
    Weak<AudioClip> _dontStopClip;
    Weak<AudioClip> _endTutClip;
    Weak<FloatVariable> _autoAccel;  ///< The throttle of a car that nobody drives.

    Weak<BaseCarController> _playerCar;
    Weak<BaseControlAttachment> _playerControl;
    std::vector<EscortBot> _bots;
    Weak<RocketBrainExtend> _rocket;  ///< The latest: first the player's, then the bot's.
    float _swipeDirection = 0;
    bool _forgetInteract = false;  ///< The pause panel is open.
    Event<> _onPlayerTapScreen;
    RoutineHandle _lesson;

    FloatModifier TimeScaler{"Tutorial Controller", FloatStatModify::Multiply, 1};
    FloatModifier PauseScaler{"Pause Controller", FloatStatModify::Multiply, 0};
    RoutineHandle _slowing;
    RoutineHandle _reminder;
    bool _isAutoBreak = false;  ///< This race has the hold-to-drive brake.
    bool _isAutoBreakOn = false;
    bool _isPlayerDriving = false;
};

}  // namespace race
