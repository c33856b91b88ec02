/*
 * Takes a race from a loaded track to its opening cut-scene. Init runs as a task: it builds the
 * cars in turn, publishes them and the obstacles on the world's blackboard, places and activates
 * them, loads the HUD and prespawns, and then begins the race. An exception before that last step
 * abandons the race. Since the manager can be destroyed during a wait, the stages check that it is
 * alive before going on. Cars added later go through ClonePlayerCar and then ActivateCar.
 */
#include "race/session/game_play_manager.h"

#include "common/events/channels.h"
#include "common/events/static_event_broker.h"
#include "common/loading/loading_helper.h"
#include "common/time/stopwatches.h"
#include "data/config/game_flags.h"
#include "data/config/rank_queries.h"
#include "data/device/config.h"
#include "data/records/matchmaking/lobby.h"
#include "data/records/rank/rank_config.h"
#include "engine/animation/animator.h"
#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "engine/render/camera.h"
#include "engine/tasks/wait.h"
#include "net/store/frame_rate.h"
#include "net/store/progress/rank.h"
#include "race/blackboard/game_world.h"
#include "race/bots/settings/bot_name_data.h"
#include "race/camera/cutscene/cut_scene_start_race_controller.h"
#include "race/hazards/collision_reactor.h"
#include "race/session/preparation/vehicle_information.h"
#include "race/session/race_scenes.h"
#include "race/session/race_start_reports.h"
#include "race/session/session_slots.h"
#include "race/session/start_grid.h"
#include "race/track/race_gate.h"
#include "race/tracking/gameplay_monitor.h"
#include "race/vehicle/attachments/attachment_center.h"
#include "race/vehicle/car_operations.h"
#include "race/vehicle/player.h"
#include "services/cache/game_cache.h"
#include "services/multiplayer/multiplay_data.h"
#include "services/race/game_static.h"
#include "services/user/user_data.h"

namespace race {

DESCRIBE(GamePlayManager, FIELD(_pespawnMode), FIELD(_baseVehicle), FIELD(_raceInformation), FIELD(_botNames),
         FIELD(_defaultAttachments), FIELD(_onCarsReady), FIELD(_onCompleteLoading), FIELD(_onStartClientPVP),
         FIELD(_startRaceCamera), FIELD(OnNewBotSpawned), FIELD(OnCarActivated), METHOD(ActivateCar));

namespace {

void SetRaceFrameRate() {
    constexpr std::string_view source = "GamePlayManager";
    // High gets 120 frames per second, Medium and Low get 60. The call after the switch covers a
    // value outside these three, so a rate is set in each case.
    switch (UserData::Current().UserDeviceRamQuality) {
        case SettingQuality::High: return DataManagerStatic::SetApplicationFps(120, source, "Ram: HIGH");
        case SettingQuality::Medium:
        case SettingQuality::Low: return DataManagerStatic::SetApplicationFps(60, source);
    }
    DataManagerStatic::SetApplicationFps(60, source, "Failed to get Ram Quality");
}

void JoinMatchVoiceChat(const Lobby& lobby) {
    // With one client or none there is nobody to talk to, so the voice channel is left instead.
    // Otherwise the lobby's id names the channel, and clients of the same lobby meet in it.
    if (lobby.ClientCount() <= 1) {
        SessionSlots::Current().LeaveVoiceChannel();
        return Log::Warning("No another client in lobby, skip voice chat join");
    }
    for (const auto& member : lobby.Members()) {
        if (member.As<Client>()) Log::Info("Member client: {}", member->Data->ProfileData->Name.Str());
    }
    SessionSlots::Current().JoinVoiceChannel(fmt::format("InMatch_{}", lobby.Id));
}

// Looks at the animator object's own active flag, because the set-up asks this before SwitchOn
// activates the car.
bool HasValidModel(Weak<BaseCarController> car) {
    const auto animator = BaseCarControllerExtensions::TryGetSubComponent<Animator>(car);
    return animator && animator->GetObject()->IsActiveSelf();
}

}  // namespace

Task<Weak<BaseCarController>> GamePlayManager::ClonePlayerCar(DirectionalPoint spawnPoint) {
    const auto isTaken = [this](const std::string& name) {
        return Cars.Any([&](const auto& car) { return car->Name() == name; });
    };
    // With 5 cars, 6 names are requested, so if they all differ at least one is free. Ordering by
    // isTaken puts false before true, and First then picks a free name whenever there is one.
    const auto name = _botNames->GetRandomName(Cars.Count() + 1).OrderBy(isTaken).First();
    // The entry at index 1 is the template, so the race has to list at least two vehicles.
    const auto car = co_await _raceInformation->VehicleInfos[1]->Clone(name)->Build(_baseVehicle);
    // The manager may be gone once the build returns, so its members are not touched before this
    // check.
    if (!car || !IsAlive()) co_return nullptr;

    car->GetTransform()->SetPositionAndRotation(spawnPoint.Position, spawnPoint.Rotation());
    Cars.Add(car);
    OnNewBotSpawned.Raise(car);
    co_return car;
}

// Switching on comes first, so the respawn acts on an active car that already has its attachments.
void GamePlayManager::ActivateCar(Weak<BaseCarController> car) {
    SwitchOn(car);
    car->Respawn_RocketMode();
}

void GamePlayManager::InitEndGame() {
    Broker().OnFinishRace.Raise();
}

void GamePlayManager::WhenCreated() {
    if (const auto camera = Camera::Main()) _cameraMain = camera->GetObject();
    _playerVehicleIndex = GameStatic::PlayerVehicleId();
    // During this tutorial's loading the main camera stays off. Its object is kept in a member so
    // that LeaveTutorialLoading can turn it on again.
    if (GameCache::Current().IsLoadingBTutorial && _cameraMain) _cameraMain->SetActive(false);

    MonoSingleton::WhenCreated();
    SetRaceFrameRate();
    Config::Current().IsPlayed = true;
    ConfigData::Flags().IsInMacth = true;
}

void GamePlayManager::WhenEnabled() {
    ChannelCenter::AddListener(Channels::Finish, Bind(this, &GamePlayManager::InitEndGame));
}

void GamePlayManager::WhenStarted() {
    if (GameStatic::Network() == GameMode::PvP) Guarded("Starting the online race", [this] { StartOnlineRace(); });
    // Init is not awaited, so the monitor is initialised while cars may still be building.
    Init();
    GameplayMonitor::Initialize();
}

void GamePlayManager::EachFrame() {
    GameplayMonitor::Process(Time::Delta());
}

void GamePlayManager::WhenDisabled() {
    ChannelCenter::RemoveListener(Channels::Finish, Bind(this, &GamePlayManager::InitEndGame));
    GameplayMonitor::Disable();
}

void GamePlayManager::WhenDestroyed() {
    MonoSingleton::WhenDestroyed();
    ConfigData::Flags().IsInMacth = false;
    // Drops the car list, obstacles and level index that this race published, so the next one does
    // not find them.
    GameWorld::Data().Clear();
}

void GamePlayManager::StartOnlineRace() {
    _onStartClientPVP.Raise();
    // The rank is worked out from the score the player holds before the race and kept as the
    // starting rank.
    DataManagerStatic::SetStartGameRankId(
        ConfigData::GetRankTypeConverterByScore(DataManagerStatic::PlayerRankScore())->RankId);
    JoinMatchVoiceChat(*MultiplayData::CurrentLobbyRoomData());
}

Task<> GamePlayManager::Init() {
    // Turns true at the very end of Init, and stays false when the set-up fails or the manager is
    // destroyed on the way.
    IsCompleteInit = false;
    GameWorld::Data().SetValue(BlackboardKeys::CurrentLevelIndex, GameStatic::Stage().Level);
    try {
        co_await CreateVehicles();
        if (!IsAlive()) co_return;
        PutCarsIntoRace();
        co_await LoadPresentation();
    } catch (const std::exception& error) {
        RaceScenes::Abandon(this, error.what());
        co_return;
    }
    if (!IsAlive()) co_return;
    BeginRace();

    constexpr int SettlingFrames = 5;
    // The token ties the wait to the manager's lifetime. The history goes out after these frames,
    // once the cut-scene has been started.
    co_await WaitFrames(SettlingFrames, DestructionToken());
    co_await RaceStartReports::SendHistory();
    if (!IsAlive()) co_return;
    LeaveTutorialLoading();
    IsCompleteInit = true;
}

Task<> GamePlayManager::CreateVehicles() {
    const auto infos = _raceInformation->VehicleInfos;
    for (int index = 0; index < infos.Count() && IsAlive(); ++index) {
        // Building one at a time keeps Cars in the order of infos. Offline, a failed car is left
        // out: if index 1 of three fails, the car of index 2 lands at place 1.
        const auto car = co_await infos[index]->Build(_baseVehicle);
        // Online, a car's place in the list is its number on every device.
        if (!car && GameStatic::Network() == GameMode::PvP) throw MissingError("A car has not been built");
        if (car) Cars.Add(car);
        // Taken here, since a car that fails to build shifts the places of those after it.
        if (index == _playerVehicleIndex) CurrentPlayerCar = car;
    }
    // Applies offline too: opponents may be missing, the player's car may not. An index that
    // matches no entry also ends here.
    if (!CurrentPlayerCar) throw MissingError("The player's car has not been built");
}

void GamePlayManager::PutCarsIntoRace() {
    GameWorldBlackboard::SetVehicleList(Cars);
    auto obstacles = List<Weak<DynamicCollisionReactor>>::New();
    obstacles.AddRange(Scenes::FindAll<DynamicCollisionReactor>());
    GameWorldBlackboard::SetDynamicObstacles(obstacles);

    gate = RaceGate::Instance();
    // Grid places are settled before any car is switched on, so listeners of OnCarActivated run
    // after the placing.
    _carStartIndex = StartGrid::Place(Cars, gate);
    for (const auto& car : Cars) {
        if (HasValidModel(car)) {
            SwitchOn(car);
        } else {
            // Such a car stays in Cars but is not switched on and gets no default attachments.
            Log::Error("{} has invalid model", car->Name());
        }
    }

    Player::Ins()->Init(CurrentPlayerCar);
    Player::Ins()->NetWorkId = _playerVehicleIndex;
    // Raised once the cars are placed and Player has its car, so listeners can rely on both.
    _onCarsReady.Raise(Cars);
    _onCompleteLoading.Raise();
}

// Shared by the set-up and ActivateCar. The attachments go on before the event, so its listeners
// meet a fully equipped car.
void GamePlayManager::SwitchOn(Weak<BaseCarController> car) {
    car->GetObject()->SetActive(true);
    for (const auto& attachment : _defaultAttachments) attachment->AttachInstance(car);
    OnCarActivated.Raise(car, car == CurrentPlayerCar);
}

Task<> GamePlayManager::LoadPresentation() {
    co_await LoadingHelper::LoadSceneAsync(std::string(RaceScenes::Hud), LoadMode::Additive);
    // Awaited, so the race does not begin before the prespawning is done.
    if (IsAlive()) co_await _pespawnMode->Value().PrespawnAsync();
}

void GamePlayManager::BeginRace() {
    if (GameStatic::Network() == GameMode::PvP) TimeTracker::End(RaceStartReports::OnlineLoadingTimer);
    Guarded("Paying for the race", &RaceScenes::Pay);
    // A report that fails is no reason to keep the player waiting on the grid.
    Guarded("Reporting the race's start", [this] {
        RaceStartReports::RecordLocally();
        RaceStartReports::LogAnalytics(_carStartIndex.GetOrDefault(CurrentPlayerCar));
    });

    _startRaceCamera->Init(CurrentPlayerCar->GetTransform(), CurrentPlayerCar);
    _startRaceCamera->StartCutscene();
    Broker().OnCompleteLoadingMatch.Raise();
    Broker().OnEnableSoundFxIngame.Raise(true);
    Broker().OnLoadedInLevel.Raise();
}

void GamePlayManager::LeaveTutorialLoading() {
    auto& cache = GameCache::Current();
    // Reads and clears the flag in one step, so the camera and the loading object are handled
    // once. An ordinary race returns here.
    if (!std::exchange(cache.IsLoadingBTutorial, false)) return;

    if (_cameraMain) _cameraMain->SetActive(true);
    Destroy(cache.RootDowloadDataLayerObj);
}

}  // namespace race
