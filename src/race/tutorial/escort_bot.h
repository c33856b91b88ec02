#pragma once

#include "engine/core/weak.h"
#include "race/layer.h"

namespace race {

class BaseCarController;

/// Where a tutorial bot keeps itself.
enum class EscortBehaviour { KeepSpeed, FrontPlayer, BehindPlayer, BehindAwayPlayer };

/// A bot's speed against the player's.
enum class SpeedState { None, Keep, Increase, IncreaseWithSfxVfx, Reduce, ReduceWithoutSfxVfx, Stop };

/// What a bot sees of the player.
struct EscortSituation {
    bool IsPlayerAhead = false;
    float SquaredDistance = 0;
    bool IsHoldToDrive = false;  ///< The player's car brakes when it is let go, and the bots wait for it.
    bool IsPlayerDriving = false;
};

SpeedState GetStateUpdate(EscortBehaviour behaviour, const EscortSituation& situation);

/// A bot of the tutorial. It does not race: it sets its speed by the player's, to keep its distance.
class EscortBot {
public:
    EscortBot(Weak<BaseCarController> car, Weak<BaseCarController> player, bool isHoldToDrive)
        : Car(car), _player(player), _isHoldToDrive(isHoldToDrive) {}

    /// Once a frame.
    void Update(bool isPlayerDriving);
    void SetEngineSound(bool isOn) const;

    Weak<BaseCarController> Car;
    EscortBehaviour Behaviour = EscortBehaviour::KeepSpeed;

private:
    void ChangeSpeedState(SpeedState state);

    Weak<BaseCarController> _player;
    bool _isHoldToDrive;
    SpeedState _state = SpeedState::None;
};

}  // namespace race
