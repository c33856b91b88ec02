/*
 * Takes a race from loading to its results and sums it up in a report. PlayRace goes the whole
 * way: it loads the player, enters a campaign stage, lets FinishRace run frame by frame while a
 * RaceRecorder counts the cars' events, and then adds deeds, score and stars from the results. The
 * script commands offer such steps one by one, and other functions come in from the menu, the
 * tutorial or an online lobby. The steps use the game's static instances, so a race must be set
 * up, as WaitForRace ensures, before its start is awaited or a recorder is made.
 */
#include "tests/driver/race_run.h"

#include <chrono>

#include "app/campaign_race.h"
#include "common/events/static_event_broker.h"
#include "common/variables/variable_object.h"
#include "data/config/campaign_queries.h"
#include "data/config/car_queries.h"
#include "data/config/race_reward_queries.h"
#include "data/records/cars/car.h"
#include "data/records/cars/car_data.h"
#include "data/records/player/player_data.h"
#include "data/records/race/entrance_requirement.h"
#include "data/records/race/race_level.h"
#include "data/records/shop/car_pack.h"
#include "data/rules/race/race_limits.h"
#include "engine/content/content.h"
#include "engine/core/log.h"
#include "engine/gui/screen_reader.h"
#include "engine/json/json.h"
#include "engine/platform/device.h"
#include "engine/render/graphics.h"
#include "net/store/garage/cars.h"
#include "net/store/player.h"
#include "race/bots/settings/online_bots.h"
#include "race/items/vehicle_ability.h"
#include "race/results/scoring.h"
#include "race/session/game_play_manager.h"
#include "race/session/race_manager.h"
#include "race/session/race_scenes.h"
#include "race/session/session_slots.h"
#include "race/tracking/vehicle_action_tracker.h"
#include "race/tutorial/game_play_tutorial_manager.h"
#include "race/vehicle/base_car_controller.h"
#include "race/vehicle/player.h"
#include "services/events/loading_events.h"
#include "services/multiplayer/multiplay_data.h"
#include "services/race/game_static.h"
#include "services/user/load_scene_data.h"
#include "tests/driver/menu_scene.h"
#include "tests/driver/script.h"
#include "tests/driver/scripted_player.h"
#include "tests/support/built_bundles.h"

namespace driver {
namespace {

constexpr int LongestRaceSeconds = 600;
constexpr int SecondsBetweenShots = 5;

/// Whether the player has finished an online race. It goes on for the others.
bool HasFinishedOnline() {
    return GameStatic::Network() == GameMode::PvP && GamePlayManager::Instance()->CurrentPlayerCar->FinishedRace();
}

/// Fills in a report as the race goes on.
class RaceRecorder : public Tracked {
public:
    // Needs a race that has been set up. Bots that come later are watched through OnNewBotSpawned,
    // so their events count too.
    RaceRecorder() {
        const auto manager = GamePlayManager::Instance();
        for (const auto& car : manager->Cars) Watch(car);
        manager->OnNewBotSpawned += Bind(this, &RaceRecorder::Watch);
        Broker().OnFinishRace += Bind(this, [this] {
            Report.Finished = true;
            TakeStandings();
        });
    }

    // Can be called more than once, as it replaces the former standings. FinishRace calls it
    // itself when no finish event has done so.
    void TakeStandings() {
        const auto race = RaceManager::Instance();
        Report.Mode = EnumName(GameStatic::Mode());
        Report.Place = race->LeaderBoard->PlayerPosition();
        Report.Qualified = race->IsQualified(GamePlayManager::Instance()->CurrentPlayerCar);
        Report.SimulatedSeconds = race->Clock();
        Report.Timer = Content::Load<FloatVariable>("RaceTimer")->Value();
        Report.Standings.clear();
        for (const auto& car : race->LeaderBoard->CarLeaderBoard()) {
            Report.Standings.push_back(
                {car->Name(), car->IsPlayerCar, std::string(EnumName(car->CurrentState)), car->CurrentDistance()});
        }
    }

    RaceReport Report;

private:
    // Counts for every watched car, not only the player's, and lumps six kinds of hit together.
    void Watch(Weak<BaseCarController> car) {
        car->OnRespawn += Bind(this, [this] { ++Report.Respawns; });
        car->OnUseAbility += Bind(this, [this] { ++Report.ItemsUsed; });
        for (auto* const hit :
             {&car->OnOilInteractCar, &car->OnRocketInteractCar, &car->OnBzkInteractCar, &car->OnSpikeInteractCar,
              &car->OnElectricStormInteractCar, &car->OnShockWaveInteractCar}) {
            *hit += Bind(this, [this] { ++Report.Hits; });
        }
    }
};

// Turns the equipped car into the one that the map asks for. Its InstanceID and State are carried
// over, so what refers to the car by them still finds it.
void PrepareCar(int map, int level) {
    const int id = ConfigData::GetCarIDRequiresByMapIndex(map).First();
    const auto car = DataManagerStatic::CarDataEquip();
    // A clone, because two of its fields are overwritten below and the design in the config must
    // stay as it is.
    const auto design = ConfigData::GetCarPackById(id)->CarData->Clone();
    design->InstanceID = car->InstanceID;
    design->State = car->State;
    *car = *design;

    const int power = ConfigData::GetRaceLevel(map, level)->EntranceRequirement->Power;
    // Power is asked for again after each level. If the top level comes first, the car stays
    // weaker than the stage demands.
    const int topLevel = ConfigData::GetCarById(id)->LevelMaxUpgrade();
    while (DataManagerStatic::GetCarEquippedPower() < power && car->Level < topLevel) ++car->Level;
}

const CommandSet raceCommands{
    {"race", "MAP LEVEL [prepared]",
     "enter a campaign stage, both from 0, up to its cut-scene, maybe with a car of the power that it asks for",
     [](Driver& driver, Words& words) {
         const int map = static_cast<int>(words.Number()), level = static_cast<int>(words.Number());
         EnterRace(driver, map, level, !words.IsEmpty() && words.Text() == "prepared");
     }},
    {"skip-tutorial", "", "leave the tutorial through its pause panel",
     [](Driver& driver, Words&) { SkipTutorial(driver); }},
    {"wait-start", "", "until the race's start signal", [](Driver& driver, Words&) { WaitForStartSignal(driver); }},
    {"give-item", "ITEM LEVEL", "put an item on the player's car at once; levels count from 0",
     [](Driver&, Words& words) {
         const auto item = ParseEnum<Ability::Identity>(words.Text());
         if (!item) throw Failure("There is no such item");
         Player::CurrentCar()->CarAbilityControl->QuickReceiveBoxItem(
             New<Ability>(*item, static_cast<int>(words.Number())));
     }},
    {"use-item", "", "use the player's item", [](Driver&, Words&) { Player::CurrentCar()->OnUseAbility.Raise(); }},
    {"use-skill", "", "use the player's skill", [](Driver&, Words&) { Player::CurrentCar()->OnUseSkill.Raise(); }},
    {"play", "", "let a scripted beginner drive this race", [](Driver&, Words&) { ScriptedPlayer::Join(); }},
    {"finish-in", "PLACE", "cut the race short, with the player home in that place",
     [](Driver& driver, Words& words) { FinishIn(driver, static_cast<int>(words.Number())); }},
    {"win-alone", "", "an online race that is about to load, without its match server",
     [](Driver& driver, Words&) { WinAlone(driver); }},
    {"read-results", "", "tap through the pages after a race, until it has gone",
     [](Driver& driver, Words&) { ReadResults(driver); }},
    {"wait-finish", "", "until the player's finish",
     [](Driver& driver, Words&) {
         if (!FinishRace(driver).Finished) throw Failure("The race did not finish");
     }},
};

}  // namespace

std::string RaceReport::ToJson() const {
    Json standings;
    for (const auto& car : Standings) {
        Json line;
        line.Set("name", car.Name);
        line.Set("player", car.IsPlayer);
        line.Set("state", car.State);
        line.Set("distance", static_cast<int>(car.Distance));
        standings.Add(line);
    }

    // Keeps three decimals: 12.34567 becomes 12.346.
    const auto rounded = [](double value) { return std::round(value * 1000) / 1000; };
    Json deeds;
    for (const auto& [deed, units] : Deeds) deeds.Set(deed, rounded(units));
    Json json;
    json.Set("mode", Mode);
    json.Set("finished", Finished);
    json.Set("cars", static_cast<int>(Standings.size()));
    json.Set("place", Place);
    json.Set("qualified", Qualified);
    json.Set("deeds", deeds);
    json.Set("score", Score);
    json.Set("stars", Stars);
    json.Set("simulated_s", rounded(SimulatedSeconds));
    json.Set("timer_s", rounded(Timer));
    json.Set("wall_s", rounded(WallSeconds));
    json.Set("respawns", Respawns);
    json.Set("items_used", ItemsUsed);
    json.Set("hits", Hits);
    json.Set("errors", Errors);
    json.Set("contest", Contest.ToJson());
    json.Set("standings", standings);
    return json.ToString();
}

void PrepareRace(Driver& driver) {
    if (driver.Options().Game.Server.empty()) Device::SetNetworkReachability(Reachability::None);

    test::MountBuiltBundles();
    const auto loading = LoadLocalGame();
    driver.WaitUntil("the player", [&] { return loading.IsDone(); });
    loading.Result();
    // Otherwise the HUD would hold the nitro button back.
    DataManagerStatic::PlayerData()->HasCompletedTutorialOne = true;
}

void WaitForRace(Driver& driver) {
    driver.WaitUntil("the race to be set up", [] {
        // The manager may not exist yet, and once it does it may not be ready, so both are tested
        // in this order.
        const auto manager = GamePlayManager::Instance();
        return manager && manager->IsCompleteInit;
    });
}

int LevelOf(int map, ModePlay mode) {
    for (int level = 0; level < ConfigData::GetMaxMatchOnMap(map); ++level) {
        if (ConfigData::GetRaceLevel(map, level)->ModePlay == mode) return level;
    }
    throw Failure(fmt::format("Map {} has no stage of the mode {}", map, EnumName(mode)));
}

void EnterRace(Driver& driver, int map, int level, bool isPrepared) {
    PrepareRace(driver);
    // PrepareCar works on the player's own car, so it comes after the player has been loaded and
    // before the stage starts.
    if (isPrepared) PrepareCar(map, level);
    const auto start = StartCampaignStage(map, level);
    driver.WaitUntil("the race's preparation", [&] { return start.IsDone(); });
    start.Result();
    WaitForRace(driver);
}

// Only lays the parameters ready in the game's statics and loads no scene. The track is that of
// the map's first stage.
void PrepareOnlineRace(const Shared<Lobby>& room, int seat, int map) {
    const auto track = ConfigData::GetRaceLevel(map, 0);
    RaceParameters race{.Network = GameMode::PvP,
                        .MapName = track->Scene,
                        .Layout = track->Layout,
                        .PlayerVehicleId = seat,
                        .LapCount = track->Laps,
                        .IsNotPvPCustom = room->IsRanked,
                        .LobbyMembers = room->Members()};
    // Has to happen before the parameters are moved into GameStatic.
    ChooseOnlineBots(race, 1, 0, room->Id);
    MultiplayData::SetCurrentLobbyRoomData(room);
    GameStatic::SetRace(std::move(race));
}

void EnterRaceFromMenu(Driver& driver, int map, int level) {
    SelectCampaignStage(map, level);
    EventManager::LoadNewScene(New<LoadSceneData>({.SceneName = RaceScenes::Preparation, .UnLoadMainMenu = false}));
    WaitForRace(driver);
    // The race can be set up while the loading screen still covers it, so this waits for more.
    driver.WaitUntil("a view of the race", [] { return !Driver::Visible("LoadingScreen"); });
}

void WaitForStage(Driver& driver) {
    const auto isInTutorial = [] {
        const auto tutorial = GamePlayTutorialManager::Instance();
        return tutorial && tutorial->IsCompleteInit;
    };
    driver.WaitUntil("the menu or the tutorial", [&] { return IsInMenu() || isInTutorial(); });
    if (isInTutorial()) {
        SkipTutorial(driver);
        driver.WaitUntil("the menu", IsInMenu);
    }
    EnterRaceFromMenu(driver, 0, 0);
}

void SkipTutorial(Driver& driver) {
    constexpr double OpeningSeconds = 0.5;  // A popup's buttons move while it opens.
    // The taps go in this order, each after its own half second, 1.5 virtual seconds in all.
    for (const auto* const button : {"PauseButton", "LeaveButton", "LeaveQuestion/Popup/Window/Buttons/SkipButton"}) {
        driver.RunSeconds(OpeningSeconds);
        driver.Tap(button);
    }
}

void HoldBack(Weak<BaseCarController> car) {
    constexpr float Crawl = 10;
    // A clamp and not a stop: the car goes on racing at 10 at most, and nothing here takes the
    // clamp off again.
    car->Machine->MaxSpeed.AddModify(
        New<FloatStatModify>("held back", FloatStatModify::ClampMax, Crawl, StatModifyLevel::High));
}

void FinishIn(Driver& driver, int place) {
    WaitForStartSignal(driver);
    const auto rivals = GamePlayManager::Instance()->Cars.Where([](const auto& car) { return !car->IsPlayerCar; });
    // For place 3, two rivals stop first and the player third; for place 1 the slice is empty. The
    // two frames before each stop let the cars finish one after another.
    for (const auto& rival : rivals.Slice(0, place - 1)) {
        driver.RunFrames(2);
        rival->StopRacing();
    }
    driver.RunFrames(2);
    Player::CurrentCar()->StopRacing();
}

void WinAlone(Driver& driver) {
    // Has to be emptied before the race loads, so that no client for a match server is started
    // from it.
    SessionSlots::Current().StartMatchClient = {};
    WaitForRace(driver);
    driver.RunSeconds(Rules::ShortestOnlineRaceSeconds);  // Before that, no server takes the result.
    // Raised by hand, as no server is there to start the race.
    Broker().OnStartRevPhase.Raise();
    WaitForStartSignal(driver);
    driver.RunSeconds(1);
    // Finish times are handed out in the order of Cars: 60 for the first, 61 for the next, and so
    // on. The event that ends the race comes only once every car has its own.
    for (float time = 60; const auto& car : GamePlayManager::Instance()->Cars) {
        car->ActionTracker->FinishRaceTime.SetValue(time++, 1000);
        car->StopRacing();
    }
    Broker().OnFinishRace.Raise();
}

void ReadResults(Driver& driver) {
    constexpr int MostPages = 20;
    // A weak reference becomes empty when the race is destroyed, which ends the loop.
    const Weak<GamePlayManager> race = GamePlayManager::Instance();
    for (int page = 0; race; ++page) {
        // Twenty rounds of 5 seconds, so 100 virtual seconds without an end are taken as a
        // failure.
        if (page == MostPages) throw Failure("The results never end");

        driver.RunSeconds(5);
        for (const auto* const way : {"TapToContinueBtn", "TabToContinuteButton", "FlipCardsButton", "ClaimButton",
                                      "ContinueBtn", "CutSceneLayer"}) {
            // The first of these names with a place to press wins, and only one is tapped per
            // round. A round without a hit still counts towards the limit.
            const auto place = ScreenReader::PressPoint(Driver::Visible(way));
            if (!place) continue;
            driver.Hold(*place, 0);
            break;
        }
    }
}

void WaitForStartSignal(Driver& driver) {
    // Only the state Race ends the wait, so call this after the race is set up and before it is
    // over.
    driver.WaitUntil("the start", [] { return RaceManager::Instance()->CurrentState == RaceManager::State::Race; });
}

RaceReport FinishRace(Driver& driver, const RaceOptions& options) {
    int shots = 0;
    const auto shoot = [&] {
        if (!options.ShotFolder.empty())
            Driver::Screenshot(options.ShotFolder / fmt::format("race_{:02}.png", shots++));
    };
    if (options.Draw) Graphics::SetDrawsWithoutWindow(true);
    if (options.Play) ScriptedPlayer::Join(options.Expert);

    // Made before the start is awaited, so that events from the first moment on are counted.
    RaceRecorder recorder;
    auto& report = recorder.Report;
    shoot();
    WaitForStartSignal(driver);

    const int framesPerSecond = driver.Options().FramesPerSecond;
    const auto began = std::chrono::steady_clock::now();
    const auto isOver = [&] { return report.Finished || HasFinishedOnline(); };
    // At 60 frames a second this gives up after 36000 frames, which are virtual time; only
    // WallSeconds is measured by the real clock.
    for (int frame = 0; !isOver() && frame < LongestRaceSeconds * framesPerSecond; ++frame) {
        // At 60 frames a second this means frames 0, 300, 600 and so on. With a folder given,
        // race_00 was taken before the start, so frame 0 gives race_01.
        if (frame % (SecondsBetweenShots * framesPerSecond) == 0) shoot();
        driver.RunFrames();
        if (!isOver()) report.Contest.Observe(RaceManager::Instance()->LeaderBoard->CarLeaderBoard());
    }
    report.WallSeconds = std::chrono::duration<double>(std::chrono::steady_clock::now() - began).count();
    shoot();

    // A finish event has already taken the standings at that very moment; otherwise they are taken
    // here. This must come before Finished is overwritten, or an online finish without that event
    // would leave them empty.
    if (!report.Finished) recorder.TakeStandings();
    report.Finished = isOver();
    report.Errors = Log::ErrorCount();
    return report;
}

RaceReport PlayRace(Driver& driver, const RaceOptions& options) {
    // LevelOf looks the stages up before EnterRace makes its own call of PrepareRace, so the game
    // has to be loaded by now.
    PrepareRace(driver);
    const int level = options.Mode ? LevelOf(options.Map, *options.Mode) : options.Level;
    EnterRace(driver, options.Map, level, options.Prepared);
    auto report = FinishRace(driver, options);
    // An unfinished race is returned without deeds, score and stars, as its results are not waited
    // for.
    if (!report.Finished) return report;

    const auto& results = EndGameUiData::Current();
    driver.WaitUntil("the results", [&] { return !results.RaceStandingItemDatas.IsEmpty(); });
    for (const auto& deed : results.AchivementDatas) report.Deeds[deed.Id.Str()] = deed.Unit;
    report.Score = EndGameManagerSharedProperties::FindPlayerRaceStandingItemData(results.RaceStandingItemDatas).Score;
    // Only a qualified player gets stars; the score is reported either way.
    if (report.Qualified)
        report.Stars = ConfigData::GetStarByPoint(options.Map, level, report.Score, GameStatic::LapCount());
    return report;
}

}  // namespace driver
