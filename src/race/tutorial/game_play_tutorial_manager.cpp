/*
 * Sets up and runs the first tutorial. `WhenCreated` puts the shared race and menu settings in
 * place, then `Init` works through the loading as a coroutine: it waits for the gate, builds the
 * cars, puts them into the race, loads the HUD and hands over to the tutorial controller. The
 * steps share `Cars`, whose first entry must be the player's car. Meanwhile `EachFrame` feeds the
 * gameplay monitor, and destruction disables it and clears the world's data.
 */
#include "race/tutorial/game_play_tutorial_manager.h"

#include "common/console/console_extensions.h"
#include "common/events/static_event_broker.h"
#include "common/loading/loading_helper.h"
#include "data/config/tutorial_queries.h"
#include "data/device/config.h"
#include "data/records/campaign/tutorial.h"
#include "data/records/race/car_enemy.h"
#include "engine/content/terms.h"
#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "engine/scene/transform.h"
#include "engine/tasks/wait.h"
#include "net/store/frame_rate.h"
#include "net/store/progress/tutorials.h"
#include "race/audio/audio_manager.h"
#include "race/blackboard/game_world.h"
#include "race/session/preparation/game_data_processor.h"
#include "race/session/preparation/vehicle_builder.h"
#include "race/session/race_scenes.h"
#include "race/session/session_slots.h"
#include "race/track/race_gate.h"
#include "race/tracking/gameplay_monitor.h"
#include "race/tutorial/tutorial_controller.h"
#include "race/vehicle/attachments/attachment.h"
#include "race/vehicle/base_car_controller.h"
#include "race/vehicle/player.h"
#include "services/analytics/step_tracking.h"
#include "services/cache/game_cache.h"
#include "services/cache/menu_entry.h"
#include "services/race/game_static.h"
#include "services/remote/remote_config.h"

namespace race {

DESCRIBE(GamePlayTutorialManager, FIELD(tutorialController), FIELD(_baseVehicle), FIELD(_onCompleteLoading),
         FIELD(_startPosTras), FIELD(_defaultAttachments), FIELD(_defaultBotAttachments));

namespace {

constexpr float GateTimeout = 10;
constexpr float PlayerAcceleration = 18;

void SetTutorialFrameRate() {
    constexpr std::string_view source = "GamePlayTutorialManager";
    // Devices in the high memory tier get 120 frames per second, the others 60.
    if (FirebaseManager::Remote().UserRemoteConfig.RamTier == SettingQuality::High)
        return DataManagerStatic::SetApplicationFps(120, source, "Ram: HIGH");
    DataManagerStatic::SetApplicationFps(60, source);
}

}  // namespace

List<Shared<CarEnemy>> ModeTutorial::Enemies() const {
    if (const auto config = ConfigData::GetTutotialConfigByIndex(1)) return config->EnemieCars;
    // Without a configuration the tutorial still gets two bots, with the ids 1 and 2.
    return {New<CarEnemy>({.Id = 1, .Amount = 1}), New<CarEnemy>({.Id = 2, .Amount = 1})};
}

std::string GamePlayTutorialManager::GetMapNameI2() {
    return Terms::Get("ui_setting_tutorial");
}

void GamePlayTutorialManager::QuickEndTutorial() {
    // A second call does nothing, so the skip is logged once and the return to the menu is raised
    // once.
    if (std::exchange(_isSkipping, true)) return;

    DataManagerStatic::SetDoneFirstTutorial(true, true);
    // Set before the return is raised, so that whoever reacts to it finds the entry complete.
    MenuEntry::Current().IsSkipTutorial = true;
    QuorUtils::LogGamePlayTut(QuorUtils::GamePlayTutStep::skip_tut);
    ReturnToMenu();
}

void GamePlayTutorialManager::ReturnToMenu() {
    Broker().OnReturnMainMenu.Raise(Player::CurrentCar()->FinishedRace());
}

void GamePlayTutorialManager::WhenCreated() {
    GameSingleton::WhenCreated();
    GameStatic::SetRace({.LapCount = 0});  // The cars start past the gate, and finish when they first reach it.
    SetTutorialFrameRate();
    Config::Current().IsPlayed = true;
    // Replaces the whole entry, so fields not named here go back to their defaults and nothing
    // stays from an earlier visit.
    MenuEntry::Current() = {.LayerToShowOnExit = OutGameLayer::MainMenuLayer, .IsReturningFromFirstTutorial = true};
    SessionSlots::Current().IsTutorial = Bind(this, [] { return true; });
}

void GamePlayTutorialManager::WhenStarted() {
    // Not awaited: the monitor is initialized while the cars may still be loading. Its processing
    // copes with that, as it does nothing until there is a current car.
    Init();
    GameplayMonitor::Initialize();
}

void GamePlayTutorialManager::EachFrame() {
    GameplayMonitor::Process(Time::Delta());
}

void GamePlayTutorialManager::WhenDestroyed() {
    GameSingleton::WhenDestroyed();
    GameplayMonitor::Disable();
    GameWorld::Data().Clear();
}

Task<> GamePlayTutorialManager::Init() {
    // Gives up after ten seconds. A missing gate is logged, and the loading goes on without it.
    co_await WaitUntil([] { return static_cast<bool>(RaceGate::Instance()); }, DestructionToken()).OrAfter(GateTimeout);
    if (!RaceGate::Instance()) Log::Error("race gate sau 10s vẫn chưa được load");

    try {
        Log::Info("[LoadTutorial] start creat vehicle");
        co_await CreateVehicles();
        Log::Info("[LoadTutorial] complete create vehicle");
        PutCarsIntoRace();

        Log::Info("[LoadTutorial] start load ui");
        co_await LoadingHelper::LoadSceneAsync(std::string(RaceScenes::Hud), LoadMode::Additive);
        co_await NextFrame(DestructionToken());
        Log::Info("[LoadTutorial] complete load ui");
        HandOver();
    } catch (const std::exception&) {
        // Once the object is gone, an exception from an interrupted load is of no interest and is
        // dropped.
        if (IsAlive()) ConsoleExtensions::LogFullException();
    }
}

Task<> GamePlayTutorialManager::CreateVehicles() {
    const ModeTutorial mode;
    // One builder for the player and one for each enemy entry, all starting from the same prefab.
    // Two entries make three builders, and the subspans below leave out the first, which is the
    // player's.
    std::vector<VehicleBuilder> builders(1 + mode.Enemies().Count(), VehicleBuilder().WithSourcePrefab(_baseVehicle));
    GameDataProcessor::HandlePlayerVehicle(builders.front());
    mode.SetEnemyBaseStats(std::span(builders).subspan(1));
    mode.SetEnemyVisualParameter(std::span(builders).subspan(1));

    for (const auto& builder : builders) {
        // The cars are built one after another, so `Cars` keeps the builders' order. The wait
        // after each one spreads the work over several frames.
        Cars.Add(co_await builder.Build());
        co_await EndOfFrame(DestructionToken());
    }
}

void GamePlayTutorialManager::SetupVehiclesByStartPosTrans() {
    // Stops at the shorter list; a car without a start position stays where it was built.
    for (int index = 0; index < Cars.Count() && index < std::ssize(_startPosTras); ++index) {
        const auto start = _startPosTras[index];
        Cars[index]->GetTransform()->SetPositionAndRotation(start->Position(), start->Rotation());
    }
}

void GamePlayTutorialManager::ActiveCars() {
    for (const auto& car : Cars) {
        car->GetObject()->SetActive(true);
        for (const auto& attachment : _defaultAttachments) attachment->AttachInstance(car);
        // The player's car gets the default attachments only; the bots get their own on top.
        if (car == Cars[0]) continue;
        for (const auto& attachment : _defaultBotAttachments) attachment->AttachInstance(car);
    }
}

void GamePlayTutorialManager::PutCarsIntoRace() {
    // The order matters: the cars are published and moved to their places before they are switched
    // on, and the player is bound before the sound and the listeners for the end of loading look
    // at the cars.
    GameWorldBlackboard::SetVehicleList(Cars);
    SetupVehiclesByStartPosTrans();
    ActiveCars();

    Cars[0]->SetBaseMaxAccel(PlayerAcceleration);
    Player::Ins()->Init(Cars[0]);
    Player::Ins()->IsInTutorial = true;
    for (const auto& car : Cars) AudioManager::Instance()->SetUpCar(car, car->IsPlayerCar);

    _onCompleteLoading.Raise();
    Broker().OnCompleteLoadingMatch.Raise();
}

void GamePlayTutorialManager::HandOver() {
    // The download layer goes only now, when the cars and the HUD are there.
    Destroy(GameCache::Current().RootDowloadDataLayerObj);

    std::vector<Weak<BaseCarController>> bots;
    for (const auto& car : Cars) {
        if (!car->IsPlayerCar) bots.push_back(car);
    }
    tutorialController->Init(Player::CurrentCar(), bots);
    // Set last, so that it implies a controller that already has its player and bots.
    IsCompleteInit = true;
}

}  // namespace race
