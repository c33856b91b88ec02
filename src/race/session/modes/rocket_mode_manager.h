#pragma once

#include "common/components/singleton.h"
#include "common/geometry/directional_point.h"
#include "common/variables/variable_object.h"
#include "engine/core/list.h"
#include "engine/tasks/task.h"
#include "race/layer.h"

namespace data {
struct RaceLevel;
}

namespace race {

class Attachment;
class BaseCarController;

/// The rocket mode: each hit adds time and points, destroyed bots come back, and the race ends with the clock.
class RocketModeManager : public GameSingleton<RocketModeManager> {
public:
    DESCRIBED(RocketModeManager);

    enum class GameState { Preparing, Playing, Finished };

    /// Call it once the cars are there. The manager switches itself off in any other mode.
    void Init();
    void OnStartRace();
    /// Stops the car once it has been destroyed, and calls `SpawnBots` a moment later.
    void Watch(Weak<BaseCarController> car);
    /// Tops the field up when few cars are left.
    void SpawnBots();
    Task<> SpawnBot(int number);
    void ActivateCar(Weak<BaseCarController> car);
    /// On the centre line, a little behind the player.
    static DirectionalPoint PositionOnPath();
    void OnRocketHit(int itemId);
    void FinishRace();

private:
    /// Whoever leads by far has nobody to shoot at, so those who fell behind come back as wrecks do.
    void FetchStragglers();
    void WhenEnabled() override;
    void EachFrame() override;
    void WhenDisabled() override;

    Weak<FloatVariable> _raceTimer;
    Weak<IntegerVariable> _targetHits;
    Weak<IntegerVariable> _score;
    Weak<Attachment> _respawnAttachment;
    Weak<Attachment> _wreckAttachment;  ///< A `BrokenAttachment`.
    float _respawnDelay = 1.5f;         ///< Seconds for a wreck to be seen.

    Shared<RaceLevel> _raceLevel;
    List<Weak<BaseCarController>> _botList;  ///< The race's own list, with the player's car.
    RoutineHandle _topUp;
    GameState _gameState = GameState::Preparing;
};

}  // namespace race
