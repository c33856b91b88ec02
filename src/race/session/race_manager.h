#pragma once

#include "common/components/singleton.h"
#include "common/events/event_object.h"
#include "common/loops/game_loop.h"
#include "common/variables/variable_object.h"
#include "race/session/leader_board_controller.h"
#include "race/session/race_record.h"

namespace race {

class RacePath;

/// The race's clock and phases. It counts the laps, and keeps the standings current. It has no state after `Race`: the
/// cars and the game mode carry the end.
class RaceManager : public MonoSingleton<RaceManager>, public INode {
public:
    DESCRIBED(RaceManager);

    enum class State { WaitInit, Idle, Rev, Race };

    /// Call it once the cars are there.
    void Init();
    void StartRevPhase();
    /// A local race then goes on to the rev phase. Online, all begin that together.
    void FinishCutScene();
    /// The rev phase calls this when its time is up, but for the tutorial.
    void StartRace();
    void SetClockValue(float time) { _clock->SetValue(time); }
    /// Seconds since the start.
    float Clock() const { return _clock->Value(); }
    void Process(float dt) override;

    /// Whether the car has met the game mode's goal, as things stand.
    bool IsQualified(Weak<BaseCarController> car) const { return Record->IsQualified(car); }

    // Both are absent before `Init`.
    Shared<LeaderBoardController> LeaderBoard;
    Shared<RaceRecord> Record;
    State CurrentState = State::WaitInit;

private:
    void WhenCreated() override;
    void WhenEnabled() override { GameLoop::Add(this); }
    void WhenDisabled() override { GameLoop::Remove(this); }
    void WhenDestroyed() override;

    void AnnounceWin();
    float TimeAfter(float dt) const;
    void CountDown(float dt);
    void CountLaps();

    Weak<EventObject> _startRace;
    Weak<EventObject> _revPhase;  ///< For the countdowns.
    Weak<EventObject> _win;       ///< At the player's own finish, also when an online race goes on for the others.
    Weak<FloatVariable> _clock;
    Weak<FloatVariable> _timer;
    Weak<IntegerVariable> _startEngineDuration;  ///< Seconds of the rev phase.
    Weak<IntegerVariable> _currentRound;
    Weak<IntegerVariable> _numberOfRounds;
    Weak<IntegerVariable> _rocketHitCount;

    List<Weak<BaseCarController>> _vehicles;
    Shared<RacePath> _path;
    float _revTimer = 0;
    bool _countDownStartRace = false;
};

}  // namespace race
