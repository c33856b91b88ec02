/*
 * Runs a whole matchmaking server inside the test: the fixture joins a Matchmaker, a LinkFront, a
 * database and a MatchAllocator, and LinkedPlayers talk to it over local links. Do sends one
 * command and then calls Serve, which moves the virtual clock, lets matches and server work and
 * has the players listen, so that an answer can be checked on the next line. A player keeps the
 * latest packet of each code, so tests call Forget where an old answer could pass for a new one.
 * What RoomOf fetches shows the state on the server's side.
 */
#include "standin/matchmaking/matchmaker.h"

#include "data/config/car_queries.h"
#include "data/config/config_store.h"
#include "data/config/pvp_queries.h"
#include "data/packets/mm_utilities.h"
#include "data/packets/net_data_extensions.h"
#include "data/records/cars/car.h"
#include "data/records/social/chat.h"
#include "data/rules/cars/new_car.h"
#include "engine/math/random.h"
#include "standin/relations.h"
#include "tests/standin/matchmaking/linked_player.h"
#include "tests/standin/matchmaking/quiet_match.h"
#include "tests/support/game/sample_design.h"

namespace standin {
namespace {

/// A match server that ends at once.
class DeadMatch : public MatchProcess {
public:
    bool IsRunning() override { return false; }
};

class MatchmakerTest : public test::GameTest {
protected:
    MatchmakerTest() {
        ConfigData::GetLobbyRoomSetting()->TimeForceReady = 0;
        auto matchmaker = std::make_unique<Matchmaker>(Options, Store, Tokens, Matches);
        // The pointer is taken before the matchmaker moves into Front, so that tests can call
        // Invite on it directly.
        Service = matchmaker.get();
        Front.Add(std::move(matchmaker));
    }

    // Saves an account whose id and nickname are both the name, and issues a token for it, but
    // does not connect. From here on Serve listens for the player too.
    void Enrol(LinkedPlayer& player, const std::string& name, int finishedRaces = 5) {
        const auto account = Account::Create(name, {});
        account->Player->NickName = name;
        account->Player->TotalPvPRaceFinished = finishedRaces;
        Store.Save(account);
        player.AccountId = name;
        player.Token = Tokens.Issue({name, "device of " + name});
        Everyone.push_back(&player);
    }
    void Welcome(LinkedPlayer& player, const std::string& name, int finishedRaces = 5) {
        Enrol(player, name, finishedRaces);
        player.Connect(Front.Port());
        Serve(0.2);
    }
    // Makes one pass for each FrameSeconds of virtual time, so FrameSeconds has to be above zero.
    // The players listen last, to hear what the server has sent in the same pass.
    void Serve(double seconds = 0.1) {
        for (double end = seconds; end > 0; end -= FrameSeconds) {
            RunFrames();
            Matches.Service();
            Front.Serve();
            for (auto* const player : Everyone) player->Listen();
        }
    }
    template <class... Values>
    void Do(LinkedPlayer& player, ClientCommand command, const Values&... values) {
        player.Do(command, values...);
        Serve();
    }

    // Opens a room for five cars with no fixed track, as -1 stands for no choice of map or race.
    // If the server grants none and the owner has never entered one, Heard throws.
    int OpenRoom(LinkedPlayer& owner) {
        Do(owner, ClientCommand::CreateLobby,
           LobbySettingData{.MaxVehicle = 5,
                            .NumberOfLaps = 2,
                            .MapId = -1,
                            .RaceId = -1,
                            .NetMultiPlayMode = NetMultiPlayMode::Classic});
        return owner.Heard(ClientRemote::EnterLobby).Get<Shared<Lobby>>()->Id;
    }
    /// As the server has it now.
    Shared<Lobby> RoomOf(LinkedPlayer& player) {
        // This is a command as well as a question: a racer who sends it comes back from the race
        // to the room. Some tests call it for that alone.
        Do(player, ClientCommand::ReconnectLobbyRoom);
        return player.Heard(ClientRemote::ReconnectLobbyRoomSuccess).Get<Shared<Lobby>>();
    }
    // Gives the members in their order and then the owner, such as "Ann Cy of Ann"; a bot appears
    // as "bot".
    std::string MembersOf(const Lobby& room) {
        std::string names;
        for (const auto& member : room.Members())
            names += (member.As<Bot>() ? "bot" : member->Data->ProfileData->Name.Str()) + " ";
        return names + "of " + (room.Owner ? room.Owner->AccountId.Str() : "nobody");
    }

    const ServerOptions Options{.Host = "10.0.0.9", .MostOnline = 4, .BannedWords = "darn"};
    Database Store{DataFolder.Path() / "server.sqlite"};
    standin::Tokens Tokens;
    bool MatchesDie = false;
    // Launch reads MatchesDie at each start, so a test can switch between matches that fail and
    // matches that come up while the server runs.
    MatchAllocator Matches{{.MaxMatches = 4,
                            .DataFolder = DataFolder.Path(),
                            .Launch = [this](auto, const auto& records) -> std::unique_ptr<MatchProcess> {
                                if (MatchesDie) return std::make_unique<DeadMatch>();
                                return std::make_unique<QuietMatch>(records);
                            }}};
    LinkFront Front{"127.0.0.1", 0};
    Matchmaker* Service;
    // The pointers own nothing, and Serve follows every one of them. A player that is local to a
    // test must therefore outlive the last Serve.
    std::vector<LinkedPlayer*> Everyone;
    LinkedPlayer Ann, Ben, Cy;
};

TEST_F(MatchmakerTest, TheDatabaseKnowsBetterThanThePlayer) {
    Enrol(Ann, "Ann");
    // The greeting claims another name, 9000 points and an absurd speed. The answer has to carry
    // what Enrol saved instead.
    Ann.Connect(Front.Port(), ConfigData::GetPVPDataVersion(), {.Name = "Champion", .RankPoint = 9000},
                {.VehicleName = "Spaceship", .MaxSpeed = 1e9f});
    Serve(0.2);

    const auto known = Ann.Heard(ClientRemote::Init).Get<Shared<Client>>();
    EXPECT_EQ(known->AccountId, "Ann");
    EXPECT_EQ(known->Data->ProfileData->Name, "Ann");
    EXPECT_EQ(known->Data->ProfileData->RankPoint, 0);
    EXPECT_LT(known->Data->VehicleData->MaxSpeed, 100);
    EXPECT_NE(known->Data->VehicleData->VehicleName, "Spaceship");
    EXPECT_EQ(Ann.Heard(ClientRemote::SetPublicIPAddress).Get<std::string>(), "127.0.0.1");
    // The address offered for matches comes from Options.Host, not from the address the player has
    // connected to.
    auto regions = Ann.Heard(ClientRemote::CheckConnection);
    EXPECT_EQ(regions.Get<int>(), 1);
    EXPECT_EQ(regions.Get<std::string>(), "10.0.0.9");
}

TEST_F(MatchmakerTest, TurnsAwayWhoMayNotComeIn) {
    Welcome(Ann, "Ann");
    LinkedPlayer old, again, stranger;
    Enrol(old, "Old");
    old.Connect(Front.Port(), "some other version");
    // This token is genuine and belongs to Ann's account, but to a second device, while Ann is
    // still online.
    again.Token = Tokens.Issue({"Ann", "another device"});
    again.Connect(Front.Port());
    stranger.Token = "made up";
    stranger.Connect(Front.Port());
    // These two were never enrolled, so they are added by hand; otherwise Serve would not listen
    // for them.
    Everyone.insert(Everyone.end(), {&again, &stranger});
    Serve(0.5);
    EXPECT_TRUE(old.HasHeard(ClientRemote::IsNotLastVersion) && !old.HasHeard(ClientRemote::Init));
    EXPECT_TRUE(again.HasHeard(ClientRemote::FailInitByExist) && !again.HasHeard(ClientRemote::Init));
    EXPECT_EQ(stranger.Farewell, MM_Utilities::UnknownToken);

    // MostOnline is 4: Ann, Ben, Cy and Fourth fill the server, and Fifth is one too many. That
    // Fourth still gets in shows that those turned away above hold no place.
    LinkedPlayer fourth, fifth;
    Welcome(Ben, "Ben");
    Welcome(Cy, "Cy");
    Welcome(fourth, "Fourth");
    Welcome(fifth, "Fifth");
    EXPECT_TRUE(fourth.HasHeard(ClientRemote::Init));
    EXPECT_TRUE(fifth.HasHeard(ClientRemote::FailInitByServerFull) && !fifth.HasHeard(ClientRemote::Init));
}

TEST_F(MatchmakerTest, ThoseWhoSearchMeetInOneRaceThatBotsFillUp) {
    Welcome(Ann, "Ann");
    Welcome(Ben, "Ben");
    Welcome(Cy, "Cy");
    // Ann and Cy leave the track open and Ben asks for map 1, so the three wishes agree and one
    // search can serve them all.
    Do(Ann, ClientCommand::QueueRank, RankSettingInfo{MultiPlayMode::Classic, -1, -1});
    Do(Ben, ClientCommand::QueueRank, RankSettingInfo{MultiPlayMode::Classic, 1, -1});
    Do(Cy, ClientCommand::QueueRank, RankSettingInfo{MultiPlayMode::Classic, -1, -1});
    // Ben's packet dates from his own entry, when only Ann was there before him. Cy's arrival has
    // not sent him a new one.
    EXPECT_EQ(Ben.Heard(ClientRemote::EnterRankRoom).Get<Shared<Lobby>>()->Members().Count(), 2);
    Do(Ann, ClientCommand::CancelQueueRank);
    // Ben owns the search now, and sees it anew.
    EXPECT_EQ(MembersOf(*Ben.Heard(ClientRemote::EnterRankRoom).Get<Shared<Lobby>>()), "Ben Cy of Ben");

    // A search lasts 20 seconds, so 21 are enough for its race to begin.
    Serve(21);
    EXPECT_FALSE(Ann.HasHeard(ClientRemote::StartGame));
    // The values of StartGame have to be read in order: connection, settings, then two strings, of
    // which the first is the same for both players and the second is not. Both readers must
    // therefore move on in step, and each comparison below takes the next value from each.
    auto forBen = Ben.Heard(ClientRemote::StartGame), forCy = Cy.Heard(ClientRemote::StartGame);
    EXPECT_EQ(forBen.Get<ConnectionInfo>().MirrorPort, forCy.Get<ConnectionInfo>().MirrorPort);
    const auto settings = forBen.Get<LobbySettingData>();
    EXPECT_EQ(settings.MapId, 1) << "Ben's wish";
    EXPECT_TRUE(ConfigData::GetRacePvPInfo(settings.MapId, settings.RaceId));
    EXPECT_EQ(forCy.Get<LobbySettingData>().RaceId, settings.RaceId);
    EXPECT_EQ(forBen.Get<String>(), forCy.Get<String>());
    EXPECT_NE(forBen.Get<String>(), forCy.Get<String>()) << "the tokens";

    const int cars = ConfigData::GetRankModeInfo(MultiPlayMode::Classic)->VehicleLimit;
    // The count covers every car in the race, bots included, although only Ben and Cy are players.
    EXPECT_EQ(Store.TakeMatch("Ben", true), cars);
    EXPECT_EQ(Store.TakeMatch("Ben", true), std::nullopt) << "Each match counts once";
    EXPECT_EQ(Store.TakeMatch("Ann", true), std::nullopt);
}

// Ben has opened a map that the others have not.
TEST_F(MatchmakerTest, AChosenTrackIsRacedByThoseWhoHaveOpenedIt) {
    constexpr int Map = 2;
    // Eight finished races open map 2 for Ben; five do not open it for Ann or Cy.
    Welcome(Ann, "Ann", 5);
    Welcome(Ben, "Ben", 8);
    Welcome(Cy, "Cy", 5);
    Do(Ann, ClientCommand::QueueRank, RankSettingInfo{MultiPlayMode::Classic, -1, -1});
    Do(Ben, ClientCommand::QueueRank, RankSettingInfo{MultiPlayMode::Classic, Map, 0});
    Do(Cy, ClientCommand::QueueRank, RankSettingInfo{MultiPlayMode::Classic, -1, -1});
    // Joining them would take Ann and Cy to a map they have not opened, so Ben searches alone and
    // the other two meet in a search of their own.
    EXPECT_EQ(MembersOf(*Ben.Heard(ClientRemote::EnterRankRoom).Get<Shared<Lobby>>()), "Ben of Ben");
    EXPECT_EQ(MembersOf(*Cy.Heard(ClientRemote::EnterRankRoom).Get<Shared<Lobby>>()), "Ann Cy of Ann");
    Do(Ben, ClientCommand::CancelQueueRank);
    Do(Cy, ClientCommand::CancelQueueRank);
    Ann.Forget();
    // Ann may not choose this map. Her search goes on, but with her wish dropped, hence the -1.
    Do(Ann, ClientCommand::QueueRank, RankSettingInfo{MultiPlayMode::Classic, Map, 0});
    EXPECT_EQ(Ann.Heard(ClientRemote::EnterRankRoom).Get<Shared<Lobby>>()->MapId(), -1);

    // A room has it for as long as he owns the room.
    const int room = OpenRoom(Ben);
    Do(Cy, ClientCommand::JoinRoom, room);
    auto settings = *RoomOf(Ben)->SettingData();
    settings.MapId = Map;
    Do(Ben, ClientCommand::UpdateLobbySetting, settings);
    EXPECT_EQ(RoomOf(Cy)->MapId(), Map);
    // The room passes to Cy, who has not opened the map, so the choice falls back to -1.
    Do(Ben, ClientCommand::LeaveLobbyRoom);
    EXPECT_EQ(RoomOf(Cy)->MapId(), -1);
}

TEST_F(MatchmakerTest, OnlyTheOwnerRulesARoom) {
    Welcome(Ann, "Ann");
    Welcome(Ben, "Ben");
    const int room = OpenRoom(Ann);
    Do(Ben, ClientCommand::JoinRoom, room);
    Do(Ann, ClientCommand::AddBot);
    const auto bot = Ben.Heard(ClientRemote::AddBot).Get<Shared<Bot>>();
    const auto before = RoomOf(Ann);

    // Writes a room out as the packet that would be sent, so that comparing bytes covers all its
    // transmitted fields at once.
    const auto packetOf = [](const Lobby& lobby) {
        NetDataWriter packet;
        packet.Put(lobby);
        return packet.Data();
    };
    auto settings = *before->SettingData();
    settings.NumberOfLaps = 3;
    // These requests name a real bot, a real player and laps that Ann may set further down, so it
    // is the sender that makes them fail. One comparison after the last of them covers them all.
    Do(Ben, ClientCommand::AddBot);
    Do(Ben, ClientCommand::KickBot, bot->Id);
    Do(Ben, ClientCommand::KickPlayer, Ann.Id());
    Do(Ben, ClientCommand::UpdateLobbySetting, settings);
    Do(Ben, ClientCommand::ChangeLobbyName, String("Ben's"));
    Do(Ben, ClientCommand::ForceStartLobbyMatch, 0);
    Do(Ben, ClientCommand::StartGame);
    Do(Ben, ClientCommand::DissolveLobbyRoom);
    EXPECT_EQ(packetOf(*RoomOf(Ann)), packetOf(*before));

    settings.NumberOfLaps = 200;  // Not even the owner gets what the design does not offer.
    Do(Ann, ClientCommand::UpdateLobbySetting, settings);
    Do(Ann, ClientCommand::ChangeLobbyName, String("   "));
    EXPECT_EQ(packetOf(*RoomOf(Ann)), packetOf(*before));

    settings.NumberOfLaps = 3;
    settings.MaxVehicle = 2;  // The owner has not heard yet that somebody has taken the third place.
    Do(Ann, ClientCommand::UpdateLobbySetting, settings);
    // Ann, Ben and the bot are three, so the requested limit of 2 is raised to 3 and nobody loses
    // a seat.
    EXPECT_EQ(Ann.Heard(ClientRemote::UpdateLobbySetting).Get<Shared<Lobby>>()->MaxVehicleCount(), 3);

    Do(Ann, ClientCommand::LeaveLobbyRoom);
    EXPECT_EQ(Ben.Heard(ClientRemote::PromoteToOwner).Get<int>(), Ben.Id());
    // The same command from Ben was ignored while Ann owned the room.
    Do(Ben, ClientCommand::KickBot, bot->Id);
    EXPECT_EQ(MembersOf(*RoomOf(Ben)), "Ben of Ben");
}

TEST_F(MatchmakerTest, ARoomRacesWithThoseWhoHaveConfirmedAndTakesThemBack) {
    Welcome(Ann, "Ann");
    Welcome(Ben, "Ben");
    Welcome(Cy, "Cy");
    const int room = OpenRoom(Ann);
    Do(Ben, ClientCommand::JoinRoom, room);
    Do(Cy, ClientCommand::JoinRoom, room);

    Do(Ann, ClientCommand::ForceStartLobbyMatch, 5);
    auto readiness = Ben.Heard(ClientRemote::SetReadyStatus);
    EXPECT_EQ(readiness.Get<int>(), Ann.Id());
    EXPECT_TRUE(readiness.Get<bool>());
    // Six seconds outlast the countdown of five. The room still holds the race back for Ben, and
    // only during the next four seconds does it start without him and put him out.
    Serve(6);
    Do(Ann, ClientCommand::ReadyStartGame, room);
    Do(Cy, ClientCommand::ReadyStartGame, room);
    EXPECT_FALSE(Ann.HasHeard(ClientRemote::StartGame)) << "Ben has not said a word";
    Serve(4);
    EXPECT_TRUE(Ann.HasHeard(ClientRemote::StartGame) && Cy.HasHeard(ClientRemote::StartGame));
    EXPECT_EQ(Ben.Heard(ClientRemote::KickOutOfLobby).Get<int>(), Ben.Id());
    EXPECT_EQ(Store.TakeMatch("Ann", true), std::nullopt) << "It is no ranked one";
    // Ann and Cy are the two who raced; Ben is not counted, and no bots were added.
    EXPECT_EQ(Store.TakeMatch("Ann", false), 2);

    // Cy loses the connection in the race, and comes back to the same seat before the server has noticed.
    const int id = Cy.Id();
    Cy.Connect(Front.Port());
    Serve(0.2);
    EXPECT_EQ(Cy.Id(), id);
    // The order of these two lines matters. Cy is back while Ann is still racing, so the room is
    // Playing; once Ann asks as well, nobody is left in the race and it is Waiting.
    EXPECT_EQ(RoomOf(Cy)->State, LobbyState::Playing);
    EXPECT_EQ(RoomOf(Ann)->State, LobbyState::Waiting);
    EXPECT_EQ(MembersOf(*RoomOf(Ann)), "Ann Cy of Ann");
}

// The owner has started a race of five seconds, which all devices take for ten, as Ben is not ready after all.
TEST_F(MatchmakerTest, ARoomWaitsForDevicesThatCountLongerThanItsOwnerHasSaid) {
    Welcome(Ann, "Ann");
    Welcome(Ben, "Ben");
    Welcome(Cy, "Cy");
    const int room = OpenRoom(Ann);
    Do(Ben, ClientCommand::JoinRoom, room);
    Do(Cy, ClientCommand::JoinRoom, room);
    Do(Ann, ClientCommand::ForceStartLobbyMatch, 5);
    // Eleven seconds are past the ten that the devices count. Ann confirms then and Ben about a
    // second later, and both must still be in time; Cy never confirms and is put out.
    Serve(11);
    Do(Ann, ClientCommand::ReadyStartGame, room);
    Serve(1);
    Do(Ben, ClientCommand::ReadyStartGame, room);
    Serve(3);
    EXPECT_TRUE(Ann.HasHeard(ClientRemote::StartGame) && Ben.HasHeard(ClientRemote::StartGame));
    EXPECT_EQ(Cy.Heard(ClientRemote::KickOutOfLobby).Get<int>(), Cy.Id());
}

TEST_F(MatchmakerTest, ARoomGoesOnWithoutWhomeverItsOwnerRemovesOrWhoLooksForAnother) {
    Welcome(Ann, "Ann");
    Welcome(Ben, "Ben");
    Welcome(Cy, "Cy");
    const int room = OpenRoom(Ann);
    Do(Ben, ClientCommand::JoinRoom, room);
    Do(Cy, ClientCommand::JoinRoom, room);
    Do(Ann, ClientCommand::ForceStartLobbyMatch, 0);
    Do(Ann, ClientCommand::ReadyStartGame, room);
    Do(Cy, ClientCommand::ReadyStartGame, room);
    EXPECT_FALSE(Ann.HasHeard(ClientRemote::StartGame)) << "Ben has not said a word";
    // Ben's was the only confirmation still missing, so his removal completes the set and the race
    // starts without another command.
    Do(Ann, ClientCommand::KickPlayer, Ben.Id());
    Serve(0.3);
    EXPECT_TRUE(Ann.HasHeard(ClientRemote::StartGame));

    // Cy asks for a new room while the race is on. That takes Cy out of the old one, which then
    // holds Ann alone.
    EXPECT_NE(OpenRoom(Cy), room) << "Cy has given up the race";
    EXPECT_EQ(MembersOf(*RoomOf(Ann)), "Ann of Ann");
}

TEST_F(MatchmakerTest, WhoeverHasConfirmedACancelledStartConfirmsTheNextAnew) {
    Welcome(Ann, "Ann");
    Welcome(Ben, "Ben");
    const int room = OpenRoom(Ann);
    Do(Ben, ClientCommand::JoinRoom, room);
    Do(Ann, ClientCommand::ForceStartLobbyMatch, 5);
    Do(Ben, ClientCommand::ReadyStartGame, room);
    // This cancels the first countdown, and Ben's confirmation with it. After the second start
    // only Ann has confirmed, so nothing may begin until Ben does so again.
    Do(Ann, ClientCommand::SetReadyStatus, false);
    Do(Ann, ClientCommand::ForceStartLobbyMatch, 5);
    Do(Ann, ClientCommand::ReadyStartGame, room);
    Serve(0.3);
    EXPECT_FALSE(Ann.HasHeard(ClientRemote::StartGame));
    Do(Ben, ClientCommand::ReadyStartGame, room);
    Serve(0.3);
    EXPECT_TRUE(Ann.HasHeard(ClientRemote::StartGame));
}

TEST_F(MatchmakerTest, ARoomWhoseOnlyRacerHasDiedCanRaceAgain) {
    Welcome(Ann, "Ann");
    const int room = OpenRoom(Ann);
    Do(Ann, ClientCommand::AddBot);
    for (int race = 0; race < 2; ++race) {
        // Without this the second round would pass on the StartGame of the first.
        Ann.Forget();
        Do(Ann, ClientCommand::ForceStartLobbyMatch, 0);
        EXPECT_EQ(RoomOf(Ann)->State, LobbyState::Waiting);
        Do(Ann, ClientCommand::ReadyStartGame, room);
        Serve(0.3);
        EXPECT_TRUE(Ann.HasHeard(ClientRemote::StartGame));
        // Ann drops out of the race without a word and joins the same room again. The next round
        // works only if her lost race no longer keeps the room busy.
        Ann.Connect(Front.Port());
        Serve(0.2);
        Do(Ann, ClientCommand::JoinRoom, room);
    }
}

// The owner's device dies in the race, and plays on from the menu.
TEST_F(MatchmakerTest, ARoomRacesAgainWithoutAnOwnerWhoConnectsAnewAndDoesNotReturn) {
    Welcome(Ann, "Ann");
    Welcome(Ben, "Ben");
    Welcome(Cy, "Cy");
    const int room = OpenRoom(Ann);
    // The first player in the list has to be the owner, as only the owner can start the countdown.
    // The result is read from Cy, so Cy must take part and must have forgotten any earlier
    // StartGame.
    const auto race = [&](std::initializer_list<LinkedPlayer*> players) {
        Do(**players.begin(), ClientCommand::ForceStartLobbyMatch, 0);
        for (auto* const player : players) Do(*player, ClientCommand::ReadyStartGame, room);
        Serve(0.3);
        return Cy.HasHeard(ClientRemote::StartGame);
    };
    Do(Ben, ClientCommand::JoinRoom, room);
    Do(Cy, ClientCommand::JoinRoom, room);
    EXPECT_TRUE(race({&Ann, &Ben, &Cy}));

    Ann.Connect(Front.Port());
    // Ben returns from the race here, and Cy does so ten seconds later. Ann is online again but
    // does not return.
    RoomOf(Ben);
    Do(Ben, ClientCommand::SetReadyStatus, true);
    Serve(10);
    RoomOf(Cy);
    EXPECT_EQ(MembersOf(*RoomOf(Ben)), "Ann Ben Cy of Ann");
    // After the first ten seconds Ann still had her seat and the room. By the end of these ten she
    // has lost both, and Ben, the next in order, owns it.
    Serve(10);
    const auto left = Cy.Heard(ClientRemote::UpdateLobbySetting).Get<Shared<Lobby>>();
    EXPECT_EQ(MembersOf(*left), "Ben Cy of Ben");
    EXPECT_EQ(left->State, LobbyState::Waiting);
    EXPECT_EQ(left->MemberStates()[Ben.Id()], MemberState::NotReady) << "The owner's readiness is the countdown";
    // Otherwise the StartGame of the first race would make the second seem to have begun.
    Cy.Forget();
    EXPECT_TRUE(race({&Ben, &Cy}));
}

TEST_F(MatchmakerTest, ACarThatIsChosenOutsideARoomIsThatOfTheNext) {
    Welcome(Ann, "Ann");
    const auto account = Store.Load("Ann");
    const auto other = ConfigData::GetCarById(102);
    // The account has to own the car before it can be chosen, so it is saved first.
    account->AddCar(*CarHelper::GenerateCarDataByCarID(other->Id));
    Store.Save(account);
    Do(Ann, ClientCommand::ChangeCar, NetVehicleInfo{.VehicleName = other->Name});
    OpenRoom(Ann);
    // The choice was made before there was a room, and must show in the one opened afterwards.
    EXPECT_EQ(RoomOf(Ann)->Members()[0]->Data->VehicleData->VehicleName, other->Name);
}

TEST_F(MatchmakerTest, AMatchThatDoesNotComeUpCanBeTriedAgain) {
    Welcome(Ann, "Ann");
    const int room = OpenRoom(Ann);
    MatchesDie = true;
    // The first round fails and the second succeeds in the same room, so a failed launch must
    // leave the room ready for another start. Each round expects just one of the two answers.
    for (const bool succeeds : {false, true}) {
        Ann.Forget();
        MatchesDie = !succeeds;
        Do(Ann, ClientCommand::ForceStartLobbyMatch, 0);
        Do(Ann, ClientCommand::ReadyStartGame, room);
        Serve(0.5);
        EXPECT_EQ(Ann.HasHeard(ClientRemote::StartGame), succeeds);
        EXPECT_EQ(Ann.HasHeard(ClientRemote::FailJoinLobbyRoom), !succeeds);
    }
}

TEST_F(MatchmakerTest, KeepsAPlaceForTheRaceOfAnotherAddress) {
    LinkedPlayer dan;
    int racing = 0;
    // All four players connect from the same address. Of the four places in Matches, one address
    // gets three, so Dan's race is refused although a place is free.
    for (const auto& [player, name] : {std::pair(&Ann, "Ann"), {&Ben, "Ben"}, {&Cy, "Cy"}, {&dan, "Dan"}}) {
        Welcome(*player, name);
        OpenRoom(*player);
        Do(*player, ClientCommand::StartGame);
        Serve(1);
        racing += player->HasHeard(ClientRemote::StartGame);
    }
    EXPECT_EQ(racing, 3);
    EXPECT_TRUE(dan.HasHeard(ClientRemote::FailJoinLobbyRoom));
}

TEST_F(MatchmakerTest, ASearchWhoseMatchDoesNotComeUpBeginsAnew) {
    Welcome(Ann, "Ann");
    MatchesDie = true;
    Do(Ann, ClientCommand::QueueRank, RankSettingInfo{MultiPlayMode::Classic, -1, -1});
    Serve(19);
    // Drops the EnterRankRoom of the first search at 19 seconds. The one read below can then come
    // only from the search that follows the failed match.
    Ann.Forget();
    Serve(3);
    EXPECT_TRUE(Ann.HasHeard(ClientRemote::FailJoinLobbyRoom));
    auto search = Ann.Heard(ClientRemote::EnterRankRoom);
    // The room comes before the remaining time in the packet, so it has to be read first, though
    // it is not needed.
    search.Get<Shared<Lobby>>();
    // The new search has its full 20,000 milliseconds again, not what was left of the old one.
    EXPECT_NEAR(search.Get<int>(), 20'000, 100);

    MatchesDie = false;
    Serve(21);
    EXPECT_TRUE(Ann.HasHeard(ClientRemote::StartGame));
}

TEST_F(MatchmakerTest, KeepsOutWhomARoomDoesNotAdmit) {
    using enum LobbyResponseState;
    Welcome(Ann, "Ann");
    Welcome(Ben, "Ben");
    Welcome(Cy, "Cy", 0);  // Has yet to unlock the rooms.
    const int room = OpenRoom(Ann);
    // Forgets first, so that the answer belongs to this request. Success is taken from EnterLobby,
    // since only a refusal carries a state; if neither came, Heard throws.
    const auto answerTo = [&](LinkedPlayer& player, int id) {
        player.Forget();
        Do(player, ClientCommand::JoinRoom, id);
        return player.HasHeard(ClientRemote::EnterLobby)
                   ? Success
                   : static_cast<LobbyResponseState>(player.Heard(ClientRemote::FailJoinLobbyRoom).Get<int>());
    };
    // No room has this number, so the answer is a plain Fail.
    EXPECT_EQ(answerTo(Ben, room + 1), Fail);
    EXPECT_EQ(answerTo(Cy, room), Fail);
    EXPECT_EQ(answerTo(Ann, room), AlreadyInLobby);

    auto settings = *RoomOf(Ann)->SettingData();
    settings.IsPrivate = true;
    Do(Ann, ClientCommand::UpdateLobbySetting, settings);
    EXPECT_EQ(answerTo(Ben, room), Private);
    Do(Ben, ClientCommand::GetLobbyList);
    EXPECT_EQ(Ben.Heard(ClientRemote::UpdateListLobby).Get<int>(), 0);
    Do(Ben, ClientCommand::QuickJoinLobbyRoom);
    EXPECT_TRUE(Ben.HasHeard(ClientRemote::QuickJoinLobbyRoomFail));

    Service->Invite(room, "Cy", "Ben");
    EXPECT_EQ(answerTo(Ben, room), Private) << "It is not Cy's room";
    // Ann owns the room, so this invitation counts. The next refusal names the countdown instead
    // of the privacy, and the invitation still holds once the countdown is cancelled.
    Service->Invite(room, "Ann", "Ben");
    Do(Ann, ClientCommand::ForceStartLobbyMatch, 5);
    EXPECT_EQ(answerTo(Ben, room), CountDownReady);
    Do(Ann, ClientCommand::SetReadyStatus, false);
    EXPECT_EQ(answerTo(Ben, room), Success);
}

TEST_F(MatchmakerTest, WhoeverIsBlockedStaysAway) {
    Welcome(Ann, "Ann");
    Welcome(Ben, "Ben");
    const int room = OpenRoom(Ann), ben = Ben.Id();
    const auto comesIn = [&](LinkedPlayer& player, auto... request) {
        player.Forget();
        Do(player, request...);
        return player.HasHeard(ClientRemote::EnterLobby);
    };
    // Ben gets in before he is blocked, so the later refusals are due to the block.
    EXPECT_TRUE(comesIn(Ben, ClientCommand::QuickJoinLobbyRoom));
    Relations::Block(Store, "Ann", "Ben");
    Do(Ann, ClientCommand::KickPlayer, ben);
    // Even the owner's invitation does not outweigh the block, whether the room is open or
    // private.
    Service->Invite(room, "Ann", "Ben");
    for (const bool isPrivate : {false, true}) {
        auto settings = *RoomOf(Ann)->SettingData();
        settings.IsPrivate = isPrivate;
        Do(Ann, ClientCommand::UpdateLobbySetting, settings);
        EXPECT_FALSE(comesIn(Ben, ClientCommand::QuickJoinLobbyRoom));
        EXPECT_FALSE(comesIn(Ben, ClientCommand::JoinRoom, room));
        Do(Ben, ClientCommand::GetLobbyList);
        EXPECT_EQ(Ben.Heard(ClientRemote::UpdateListLobby).Get<int>(), 0);
    }

    // Ann has to leave her room before she searches. Both then ask for the same kind of race, yet
    // Ben's search holds only himself.
    Do(Ann, ClientCommand::LeaveLobbyRoom);
    for (auto* const player : {&Ann, &Ben})
        Do(*player, ClientCommand::QueueRank, RankSettingInfo{MultiPlayMode::Classic, -1, -1});
    EXPECT_EQ(Ben.Heard(ClientRemote::EnterRankRoom).Get<Shared<Lobby>>()->Members().Count(), 1);
}

TEST_F(MatchmakerTest, AnInvitationEndsWithTheRemovalOfThePlayer) {
    Welcome(Ann, "Ann");
    Welcome(Ben, "Ben");
    const int room = OpenRoom(Ann);
    auto settings = *RoomOf(Ann)->SettingData();
    settings.IsPrivate = true;
    Do(Ann, ClientCommand::UpdateLobbySetting, settings);
    Service->Invite(room, "Ann", "Ben");
    Do(Ben, ClientCommand::JoinRoom, room);
    EXPECT_EQ(MembersOf(*RoomOf(Ann)), "Ann Ben of Ann");
    Do(Ann, ClientCommand::KickPlayer, Ben.Id());
    // The room is still private and the invitation went with the removal, so Ben stays outside.
    Do(Ben, ClientCommand::JoinRoom, room);
    EXPECT_EQ(MembersOf(*RoomOf(Ann)), "Ann of Ann");
}

TEST_F(MatchmakerTest, ChatBearsItsTrueSender) {
    Welcome(Ann, "Ann");
    OpenRoom(Ann);
    // The message claims to be from Ben and for another channel. The server puts in the sender and
    // the room it knows, and covers the banned word from Options with one star for each letter.
    Do(Ann, ClientCommand::Chat,
       MM_Utilities::ToByteArray(ChatItemData{.AccountId = "Ben",
                                              .hubName = "Global",
                                              .NickName = "Ben",
                                              .Message = "darn slow",
                                              .messageType = MessageType::Text}));
    auto packet = Ann.Heard(ClientRemote::ChatMessage);
    const auto message = MM_Utilities::GetInstance<Shared<ChatItemData>>(packet);
    EXPECT_EQ(message->AccountId, "Ann");
    EXPECT_EQ(message->NickName, "Ann");
    EXPECT_EQ(message->hubName, "Room");
    EXPECT_EQ(message->Message, "**** slow");
}

TEST_F(MatchmakerTest, NonsenseChangesNothing) {
    Welcome(Ann, "Ann");
    Welcome(Ben, "Ben");
    const int room = OpenRoom(Ann);
    Do(Ben, ClientCommand::JoinRoom, room);
    // The fixed seed gives the same packets in each run, so a failure can be repeated.
    RandomGenerator random(7);
    for (int packet = 0; packet < 2000; ++packet) {
        Bytes body(random.Range(0, 60));
        for (auto& byte : body) byte = static_cast<std::uint8_t>(random.Range(0, 256));
        // Commands by which a member may well leave or change something are left out.
        const auto command = static_cast<ClientCommand>(random.Range(5, 10));
        // Sends through the player itself, not through the fixture's Do, so all 2000 packets go
        // out before the server runs. The Serve below works them off, and the room must come out
        // unchanged.
        Ben.Do(command, body);
    }
    Serve(2);
    EXPECT_EQ(MembersOf(*RoomOf(Ann)), "Ann Ben of Ann");
}

}  // namespace
}  // namespace standin
