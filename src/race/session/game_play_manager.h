#pragma once

#include <string>
#include <vector>

#include "common/components/singleton.h"
#include "common/geometry/directional_point.h"
#include "engine/core/dictionary.h"
#include "engine/core/event.h"
#include "engine/tasks/task.h"
#include "race/layer.h"

namespace race {

class AttackmentPrespawnerObject;
class Attachment;
class BaseCarController;
class BotNameData;
class CutSceneStartRaceController;
class RaceGate;
class RaceInformation;

/// Sets a race up once its track is loaded: builds the cars, puts them on the grid, loads the HUD and starts the
/// cut-scene. A set-up that fails goes back to the menu.
class GamePlayManager : public MonoSingleton<GamePlayManager> {
public:
    DESCRIBED(GamePlayManager);

    /// Builds one more opponent, for the rocket mode. Absent when that fails.
    Task<Weak<BaseCarController>> ClonePlayerCar(DirectionalPoint spawnPoint);
    /// Brings such a car into the running race.
    void ActivateCar(Weak<BaseCarController> car);
    void InitEndGame();

    /// In the order of `RaceInformation`, without those that could not be built. It only grows.
    List<Weak<BaseCarController>> Cars = List<Weak<BaseCarController>>::New();
    Weak<BaseCarController> CurrentPlayerCar;
    Weak<RaceGate> gate;
    bool IsCompleteInit = false;

    Event<Weak<BaseCarController>> OnNewBotSpawned;
    /// For every car that enters the race, with whether it is the player's: its sounds depend on that.
    Event<Weak<BaseCarController>, bool> OnCarActivated;

private:
    void WhenCreated() override;
    void WhenEnabled() override;
    void WhenStarted() override;
    void EachFrame() override;
    void WhenDisabled() override;
    void WhenDestroyed() override;

    void StartOnlineRace();
    Task<> Init();
    Task<> CreateVehicles();
    void PutCarsIntoRace();
    void SwitchOn(Weak<BaseCarController> car);
    Task<> LoadPresentation();
    void BeginRace();
    void LeaveTutorialLoading();

    Weak<AttackmentPrespawnerObject> _pespawnMode;
    Weak<BaseCarController> _baseVehicle;
    Weak<RaceInformation> _raceInformation;
    Weak<BotNameData> _botNames;
    std::vector<Weak<Attachment>> _defaultAttachments;  ///< Every car gets these.
    Event<List<Weak<BaseCarController>>> _onCarsReady;  ///< For the achievements.
    Event<> _onCompleteLoading;
    Event<> _onStartClientPVP;
    Weak<CutSceneStartRaceController> _startRaceCamera;

    Weak<SceneObject> _cameraMain;
    int _playerVehicleIndex = 0;                              ///< In `RaceInformation`.
    Dictionary<Weak<BaseCarController>, int> _carStartIndex;  ///< Online only.
};

}  // namespace race
