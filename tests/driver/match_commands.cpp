/*
 * Lets a script take this game into the race of a match server without a matchmaker, then watch
 * the race or misbehave in it. join-match builds the line-up itself, puts it and the server's port
 * and token into the race settings and begins to load; wait-race waits for the rest. record-race,
 * lie, cheat and flood each add a component that acts in LateInFrame from then on, while the print
 * commands read what was recorded or what the live objects hold. record-race listens only to cars
 * that are already stored, so it belongs after wait-race and before print-places, print-events and
 * print-emotes.
 */
#include <map>

#include "data/records/matchmaking/lobby.h"
#include "data/records/matchmaking/net_vehicle_info.h"
#include "engine/content/scene_loading.h"
#include "engine/netplay/network_time.h"
#include "engine/scene/scene.h"
#include "multiplayer/match/client_network_manager.h"
#include "multiplayer/match/herald.h"
#include "multiplayer/match/network_updater.h"
#include "net/store/social/emotes.h"
#include "race/blackboard/game_world.h"
#include "race/results/result_records.h"
#include "race/session/leader_board_controller.h"
#include "race/session/race_manager.h"
#include "race/session/race_scenes.h"
#include "race/tracking/vehicle_action_tracker.h"
#include "race/vehicle/base_car_controller.h"
#include "race/vehicle/player.h"
#include "services/race/game_static.h"
#include "tests/driver/race_run.h"
#include "tests/driver/script.h"

namespace driver {
namespace {

using namespace multiplayer;

// Every car gets the same numbers, so differences between cars in a race do not come from their
// data. Each call makes a new object, so participants do not share one.
Shared<NetVehicleInfo> MakeCar() {
    return New<NetVehicleInfo>({.MaxSpeed = 55,
                                .MaxAcceleration = 20,
                                .Durability = 100,
                                .NitroDuration = 4,
                                .MaxSpeedOnNitro = 260,
                                .AccelerationOnNitro = 25,
                                .AdaptiveAccelerationPresets = {{100, 20}, {160, 12}, {200, 6}},
                                .BaseModel = "Sport_Kestrel",
                                .Skill = CarType::Sport});
}

/// A line-up of so many cars, the first of them players, as a matchmaker would send it.
Shared<Lobby> MakeLobby(int playerCount, int botCount) {
    // Everything in the line-up follows from the two counts. Games that are to meet in one match
    // therefore need the same PLAYERS and BOTS, or each would build a different line-up.
    const auto lobby = New<Lobby>();
    lobby->Id = 1;
    lobby->IsRanked = true;
    lobby->SettingData()->MaxVehicle = playerCount + botCount;
    // Seats run on from the players to the bots. With 2 players and 1 bot, seats 0 and 1 are
    // "Player 1" and "Player 2", and seat 2 is "Bot 3". The seat is also the NetWorkId, which is
    // cast to eight bits, so there must be no more than 256 cars.
    for (int seat = 0; seat < playerCount + botCount; ++seat) {
        const bool isPlayer = seat < playerCount;
        const auto name = fmt::format("{} {}", isPlayer ? "Player" : "Bot", seat + 1);
        const auto data = New<MatchParticipantData>({.NetWorkId = static_cast<std::uint8_t>(seat),
                                                     .ProfileData = New<NetProfileData>({.Name = name, .RankId = 1}),
                                                     .VehicleData = MakeCar()});
        if (isPlayer) {
            const auto client = New<Client>(String(name));
            // Client ids start at 1 although seats start at 0. Bots are numbered from 100 plus
            // their seat, so with any number of players the two ranges do not meet: the last
            // client has the number of players as its id, the first bot that number plus 100.
            client->Id = seat + 1;
            client->Data = data;
            lobby->Add(client);
        } else {
            lobby->AddBot(New<Bot>(100 + seat, data));
        }
    }
    return lobby;
}

void JoinMatch(Driver& driver, Words& words) {
    // Each call takes the next word, so these lines must keep the order given in the usage text of
    // join-match.
    const int port = static_cast<int>(words.Number());
    const auto token = words.Text();
    const int seat = static_cast<int>(words.Number());
    const int playerCount = static_cast<int>(words.Number());
    const int botCount = static_cast<int>(words.Number());
    const int map = static_cast<int>(words.Number());
    const int laps = static_cast<int>(words.NumberOr(0));

    PrepareRace(driver);
    DataManagerStatic::SetEquippedEmotes({1, 2, 3});

    PrepareOnlineRace(MakeLobby(playerCount, botCount), seat, map);
    // Address, port, token and laps are written after PrepareOnlineRace and before the scene is
    // loaded, so they are in place when loading begins. The server is expected on this same
    // machine; only its port varies.
    auto& race = *GameStatic::Setting();
    race.MirrorAddress = "127.0.0.1";
    race.MirrorPort = port;
    race.MatchToken = token;
    // With LAPS left out or 0, the lap count already in the settings stays.
    if (laps > 0) race.LapCount = laps;
    // Loading only begins here. wait-race is the command that waits until the race is set up.
    Scenes::Load(RaceScenes::Preparation);
    driver.RunFrames();
}

/// Prints the parameters of the race.
void PrintRace(Driver&, Words&) {
    const auto& race = GameStatic::Race();
    // Ranked is asked first, so a race that is both ranked and from a room prints "ranked". One
    // that is neither counts as a campaign race.
    fmt::print("{} {} {}\n",
               race.IsRanked()     ? "ranked"
               : race.IsFromRoom() ? "room"
                                   : "campaign",
               EnumName(race.Mode), GameWorldBlackboard::GetStoredVehicleList().Count());
}

/// A line for each car: its seat, state, place and time.
void PrintResults(Driver&, Words&) {
    const auto cars = GameWorldBlackboard::GetStoredVehicleList();
    // The seat is the car's index in the stored list, the same number that RaceRecord uses for
    // events and emotes, so these outputs can be set side by side.
    for (int seat = 0; seat < cars.Count(); ++seat) {
        const auto& car = cars[seat];
        fmt::print("{} {} {} {:.3f}\n", seat, EnumName(car->CurrentState),
                   RaceManager::Instance()->LeaderBoard->RankOf(car), car->ActionTracker->FinishRaceTime.Value());
    }
}

/// As the results show them.
void PrintPoints(Driver&, Words&) {
    for (const auto& row : EndGameUiData::Current().RaceStandingItemDatas)
        fmt::print("{} {}\n", row.RankNumber(), row.Score);
}

/// Notes how far each car has come, tick by tick, and what happens to it, so that two games can be compared.
class RaceRecord : public Component {
public:
    // Grows by a line for each racing car and tick, until print-places takes the text and leaves
    // this empty.
    std::string Places;
    // The key is the seat and what happened, such as "2 slips on oil". The map sorts keys as text,
    // so when printed, seat 10 comes before seat 2.
    std::map<std::string, int> Events;
    std::string Emotes;

private:
    // Subscribes once, to the cars stored at this moment. A car that is added later has no events
    // or emotes in the record.
    void WhenCreated() override {
        const auto cars = GameWorldBlackboard::GetStoredVehicleList();
        for (int seat = 0; seat < cars.Count(); ++seat) {
            auto& car = *cars[seat];
            // The key is put together now and stored in the handler itself. This matters because
            // count refers to variables of the loop, which are gone by the time an event fires.
            const auto count = [&](auto& event, std::string_view name) {
                event += Bind(this, [this, key = fmt::format("{} {}", seat, name)] { ++Events[key]; });
            };
            // The seat comes from the car that the event passes along, not from the car whose
            // event it is. If the event of car 0 names car 2, the hit is counted for seat 2. The
            // list is captured by value, since the local one ends with this method.
            const auto countHits = [&](Event<Weak<BaseCarController>>& event, std::string_view what) {
                event += Bind(this, [this, cars, what](Weak<BaseCarController> hitCar) {
                    ++Events[fmt::format("{} {}", cars.IndexOf(hitCar), what)];
                });
            };
            count(car.OnUseAbility, "uses an item");
            count(car.OnUseSkill, "uses a skill");
            count(car.ReceiveEmote, "sends an emote");
            // Both events write lines in the same form, tick, seat and emote: "340 1 2" is emote 2
            // at seat 1 in tick 340. Only ReceiveEmote is also counted among the events above.
            for (auto* const event : {&car.SendEmote, &car.ReceiveEmote}) {
                *event += Bind(this, [this, seat](int emote) {
                    Emotes += fmt::format("{} {} {}\n", NetworkUpdater::Get().CurrentTick().Value, seat, emote);
                });
            }

            countHits(car.OnOilInteractCar, "slips on oil");
            countHits(car.OnRocketInteractCar, "is hit by a rocket");
            countHits(car.OnBzkInteractCar, "is hit by a bazooka");
            countHits(car.OnSpikeInteractCar, "is hit by a mine");
            countHits(car.OnElectricStormInteractCar, "is hit by a storm");
            countHits(car.OnShockWaveInteractCar, "is hit by a wave");
            countHits(car.OnStealNitroInteractCar, "loses nitro");
        }
    }

    void LateInFrame() override {
        const auto tick = NetworkUpdater::Get().CurrentTick();
        // The exchange stores the new tick and yields the former one, so several frames within one
        // tick are recorded once: frames at ticks 7, 7 and 9 give lines for 7 and 9. A tick that
        // no frame falls on has no lines.
        if (tick == std::exchange(_lastTick, tick)) return;
        for (const auto& herald : ClientNetworkManager::Instance()->Heralds()) {
            const auto car = herald->Vehicle();
            // A herald can be without a car, which has to be ruled out before its state is read.
            // Cars that are not in the Race state add nothing.
            if (!car || car->CurrentState != RacerState::Race) continue;
            // The second number is the herald's NetworkId, not an index in the stored list. The
            // last is 1 if this game owns the herald and 0 if not, which tells a car driven here
            // from one that is only shown here.
            Places += fmt::format("{} {} {:.3f} {:d}\n", tick.Value, int{herald->NetworkId.Get()},
                                  car->TraveledDistance(), herald->IsOwned());
        }
    }

    Tick _lastTick;
};

/// Says all the time of the player's car that it is elsewhere, and maybe that it has finished.
class Liar : public Component {
public:
    // Added to the car's true distance in each report. The lie command sets it right after adding
    // the component; 0 reports the true distance.
    float MetresAhead = 0;
    bool HasFinished = false;

private:
    void LateInFrame() override {
        const auto manager = ClientNetworkManager::Instance();
        const auto car = Player::CurrentCar();
        // Reports go out only while the player's car is in the Race state, so the command may be
        // given before the start and falls silent after the finish.
        if (!manager || !car || car->CurrentState != RacerState::Race) return;
        for (const auto& herald : manager->Heralds()) {
            // Speaks only through the herald that belongs to the player's car and is owned by this
            // game; those of all other cars are passed over.
            if (!herald || herald->Vehicle() != car || !herald->IsOwned()) continue;
            // Only the report is changed, not the car: at 120 metres along the path with
            // MetresAhead at 500, it says 620 while the car drives on from 120.
            herald->CmdSendStatToServer(
                StatePayload{NetworkUpdater::Get().CurrentTick(), car->DistanceOnPath() + MetresAhead, 100});
            // Repeated in each frame rather than sent once, for as long as the car is in the Race
            // state.
            if (HasFinished) herald->CmdEndRace(static_cast<float>(NetworkTime::Now()));
        }
    }
};

/// Takes an oil slick out of no box and lays it, in every frame.
class Cheat : public Component {
private:
    void LateInFrame() override {
        const auto manager = ClientNetworkManager::Instance();
        const auto car = Player::CurrentCar();
        if (!manager || !car || car->CurrentState != RacerState::Race) return;
        for (const auto& herald : manager->Heralds()) {
            if (!herald || herald->Vehicle() != car || !herald->IsOwned()) continue;
            // The item is claimed before it is used, within one frame. The other way round, the
            // first use would be sent with no claim before it.
            herald->CmdReceiveMisteryBox(static_cast<int>(Ability::Identity::Oil), 0);
            herald->CmdUseAbility(NetworkTick::Now());
        }
    }
};

/// Burns nitro, waves, is hit and gathers points more often than any car can, in every frame.
class Flood : public Component {
public:
    // Rounds in each frame. At 0, its value until the command sets it, the loop sends nothing.
    int Times = 0;

private:
    void LateInFrame() override {
        const auto manager = ClientNetworkManager::Instance();
        const auto car = Player::CurrentCar();
        if (!manager || !car || car->CurrentState != RacerState::Race) return;
        for (const auto& herald : manager->Heralds()) {
            if (!herald || herald->Vehicle() != car || !herald->IsOwned()) continue;
            // Each round sends four commands, so 50 rounds make 200 commands in a single frame,
            // all through the herald of the player's own car.
            for (int time = 0; time < Times; ++time) {
                herald->CmdUseNitro();
                herald->CmdSendEmoteInGame(1);
                herald->CmdInteract(0, MultiplayerInteractType::Oil);
                herald->CmdRecordAction(0, 1e6f);
            }
        }
    }
};

void PrintPlaces(Driver&, Words&) {
    // Hands out the text and empties the record in one step, so each call prints only what came
    // since the last one. Like the two commands below, it needs a RaceRecord in the scene, which
    // record-race creates.
    fmt::print("{}", std::exchange(Scenes::Find<RaceRecord>()->Places, {}));
}

void PrintEvents(Driver&, Words&) {
    // Nothing is cleared here: the counts are totals since record-race, and a second call prints
    // them again with whatever has been added.
    for (const auto& [event, count] : Scenes::Find<RaceRecord>()->Events) fmt::print("{} {}\n", event, count);
}

void PrintEmotes(Driver&, Words&) {
    fmt::print("{}", Scenes::Find<RaceRecord>()->Emotes);
}

void PrintTraffic(Driver&, Words&) {
    const auto& connection = ClientNetworkManager::Instance()->Connection();
    // The tick stands beside the byte counts so that the difference between two such lines can be
    // related to the ticks between them.
    fmt::print("{} {} {}\n", NetworkTick::Now().Value, connection.SentBytes(), connection.ReceivedBytes());
}

// The commands that add a component create a new object each time, so giving one twice adds to its
// effect: "flood 5" given twice makes ten rounds in each frame.
const CommandSet matchCommands{
    {"record-race", "", "note how far each car has come and what happens to it, from now on",
     [](Driver&, Words&) { SceneObject::Create("RaceRecord")->Add<RaceRecord>(); }},
    {"lie", "METRES [finished]",
     "from now on, say that the player's car is so far ahead of where it is, and maybe that it has finished",
     [](Driver&, Words& words) {
         const auto liar = SceneObject::Create("Liar")->Add<Liar>();
         liar->MetresAhead = static_cast<float>(words.Number());
         // The word is optional, so IsEmpty has to be asked before Text. Any word other than
         // "finished" leaves that claim out without an error.
         liar->HasFinished = !words.IsEmpty() && words.Text() == "finished";
     }},
    {"cheat", "", "from now on, lay an oil slick in every frame",
     [](Driver&, Words&) { SceneObject::Create("Cheat")->Add<Cheat>(); }},
    {"flood", "TIMES", "from now on, claim one of everything so often in every frame",
     [](Driver&, Words& words) {
         SceneObject::Create("Flood")->Add<Flood>()->Times = static_cast<int>(words.Number());
     }},
    {"print-places", "", "of each tick and car: seat, distance, whether this game drives it", PrintPlaces},
    {"print-events", "", "how often what happened to each car", PrintEvents},
    {"print-emotes", "", "of each emote that shows: tick, seat and number", PrintEmotes},
    {"print-traffic", "", "the tick, and the bytes sent to and received from the match server", PrintTraffic},
    {"print-ping", "", "the way to the match server and back, in milliseconds",
     [](Driver&, Words&) {
         // Turned from seconds into milliseconds and rounded to a whole number: 0.0426 prints as
         // 43.
         fmt::print("{:.0f}\n", ClientNetworkManager::Instance()->Connection().RoundTripSeconds() * 1000);
     }},
    {"print-race", "", "what kind of race this is, its mode and its number of cars", PrintRace},
    {"print-results", "", "each car's seat, state, place and time", PrintResults},
    {"print-points", "", "the place and the points of each car in the results", PrintPoints},
    {"join-match", "PORT TOKEN SEAT PLAYERS BOTS MAP [LAPS]", "begin to load the race of a match server", JoinMatch},
    {"wait-race", "", "until the race is set up", [](Driver& driver, Words&) { WaitForRace(driver); }},
};

}  // namespace
}  // namespace driver
