// Has two players send the stand-in server arbitrary packets, over the links for rooms and for chat. Each packet
// follows a byte that chooses the player and the link, and one with its length. Other choices let time pass, in which
// their races start, delete an account, or fill the disk.

#include <filesystem>

#include "data/config/config_store.h"
#include "data/packets/mm_utilities.h"
#include "data/packets/social_packets.h"
#include "data/records/enums/social_enums.h"
#include "data/records/matchmaking/match_settings.h"
#include "data/records/matchmaking/participant.h"
#include "data/records/social/chat.h"
#include "engine/core/log.h"
#include "engine/platform/files.h"
#include "engine/scene/engine.h"
#include "standin/matchmaking/matchmaker.h"
#include "standin/social/social_server.h"
#include "tests/standin/matchmaking/quiet_match.h"
#include "tests/support/full_disk.h"
#include "tests/support/game/sample_design.h"
#include "tests/support/temporary_folder.h"

namespace {

using namespace standin;

// The order must match that of the enums below, because a player's position here is worked out
// from their values.
constexpr const char* Players[] = {"ann", "ben"};

/// What the first byte chooses.
enum Connection : std::uint8_t { AnnInRooms, AnnInChat, BenInRooms, BenInChat };
// These take the top of the byte's range, and smaller values choose a link. The two deletions must
// follow each other in the order of Players: 252 - 251 gives 1, which is ben.
enum Incident : std::uint8_t { TimePasses = 250, AnnIsDeleted, BenIsDeleted, DiskFills, DiskEmpties };

// One end of a link without a network. What the server sends is dropped, and only the state is
// kept, from which Session::Connect sees whether the server accepted the player.
class FakePeer : public LinkPeer {
public:
    explicit FakePeer(int id) : _id(id) {}

    void Send(std::span<const std::uint8_t>, Delivery) override {}
    std::string EndPoint() const override { return "127.0.0.1:9"; }
    int Id() const override { return _id; }
    LinkState State() const override { return _state; }
    double RoundTripSeconds() const override { return 0; }
    void Accept() override { _state = LinkState::Connected; }
    void Disconnect(std::string_view) override { _state = LinkState::Disconnected; }

private:
    const int _id;
    LinkState _state = LinkState::Connecting;
};

/// What outlasts an input.
struct World {
    World() {
        test::InstallSampleDesign();
        // What is caught is logged, and is a fault all the same.
        Log::AddHook([this](LogLevel level, std::string_view) {
            // An error is forgiven only while the disk is full, when failing writes are to be
            // expected.
            if (level == LogLevel::Error && !Disk) std::abort();
        });
    }

    // The clock starts at a fixed date, so the servers do not depend on the day of the run.
    engine::Engine Engine{{.VirtualStart = DateTime(2025, 3, 10, 12)}};
    // Must stand before Options and Store, which take their paths from it, since members are built
    // in the order of declaration.
    test::TemporaryFolder Folder;
    ServerOptions Options{.Host = "127.0.0.1", .DataFolder = Folder.Path(), .SocialKey = "key", .BannedWords = "dumb"};
    Database Store{Folder.Path() / "server.sqlite"};
    Tokens Known;
    std::optional<test::FullDisk> Disk;  ///< Only while it is full.
};

// Built on the first call and kept until the process ends, so the accounts and the clock carry
// over from one input to the next.
World& TheWorld() {
    static World world;
    return world;
}

/// The servers anew, with both players connected to both.
class Session {
public:
    Session() {
        for (std::size_t player = 0; player < std::size(Players); ++player) {
            // An earlier input may have deleted the account, so it is created again where it is
            // missing.
            if (!TheWorld().Store.Load(Players[player])) TheWorld().Store.Save(Account::Create(Players[player], {}));
            const auto token = TheWorld().Known.Issue({Players[player], Players[player]});
            Client claimed(Players[player]);
            claimed.ChangeProfile(New<NetProfileData>());
            claimed.ChangeCar(New<NetVehicleInfo>());
            NetDataWriter toRooms, toChat;
            // The order is that of the greeting the room server reads: header, data version,
            // client, token.
            toRooms.PutAll(Header::Client, ConfigData::GetPVPDataVersion(), claimed, token);
            toChat.Put(SocialPackets::Greeting{TheWorld().Options.SocialKey, token});
            // Connecting each player to the rooms first and then to the chat gives _links the
            // order of Connection, on which Take relies.
            Connect(_rooms, toRooms.Data());
            Connect(_chat, toChat.Data());
        }
    }

    // The full disk belongs to World and would outlast this input, so the next session could not
    // save its accounts. This body runs before the members are destroyed, so the servers already
    // have room on the disk again when they go.
    ~Session() { TheWorld().Disk.reset(); }

    // Carries out one step of an input. The function's own try block swallows Error, with which a
    // packet may be refused. Other exceptions are passed on as crashes, unless the disk is full.
    void Take(std::uint8_t choice, const Bytes& packet) try {
        switch (choice) {
            case TimePasses: return LetTimePass();
            case AnnIsDeleted:
            case BenIsDeleted: return TheWorld().Store.Delete(Players[choice - AnnIsDeleted]);
            case DiskFills: return void(TheWorld().Disk.emplace());
            case DiskEmpties: return TheWorld().Disk.reset();
            default: break;
        }
        // With four links, 6 chooses BenInRooms. The value 255, which lies above the incidents,
        // also ends up here and chooses BenInChat.
        const auto& [service, peer] = _links[choice % _links.size()];
        service->Receive(peer, packet);
        // Updating at once lets the packet take effect before the next step of the script.
        service->Update();
    } catch (const Error&) {
    } catch (const std::exception& error) {
        if (TheWorld().Disk) return;
        std::fprintf(stderr, "%s\n", error.what());
        throw;
    }

private:
    // Ten frames of half a second make five seconds, so a search of twenty seconds needs four such
    // steps. The clock moves first, and then the matches and servers see the new time.
    void LetTimePass() {
        constexpr int Steps = 10;
        for (int step = 0; step < Steps; ++step) {
            TheWorld().Engine.RunFrame(0.5);
            _matches.Service();
            _rooms.Update();
            _chat.Update();
        }
    }

    void Connect(LinkService& service, const Bytes& greeting) {
        const auto peer = New<FakePeer>(static_cast<int>(_links.size()));
        service.Greet(peer, greeting);
        // A player who was not let in would make the rest of the input pointless, so a refused
        // greeting ends the run.
        if (peer->State() != LinkState::Connected) std::abort();
        _links.emplace_back(&service, peer);
    }

    // Stands before _rooms, which is given a reference to it. Launch supplies a QuietMatch, so a
    // race that starts in here needs no real match server.
    MatchAllocator _matches{{.DataFolder = TheWorld().Folder.Path(), .Launch = [](auto, const auto& records) {
                                 return std::make_unique<QuietMatch>(records);
                             }}};
    Matchmaker _rooms{TheWorld().Options, TheWorld().Store, TheWorld().Known, _matches};
    SocialServer _chat{TheWorld().Options, TheWorld().Store, TheWorld().Known};
    std::vector<std::pair<LinkService*, Shared<LinkPeer>>> _links;
};

// Writes examples in the form LLVMFuzzerTestOneInput reads: a byte of choice, a byte of length,
// then the packet. The calls return the script itself, so that one statement can describe a whole
// scene.
class Script {
public:
    /// Something that is no packet.
    Script& Then(Incident incident) {
        // The length of 0 is needed although an incident has no packet, because the reader takes
        // two bytes for each step.
        _bytes.insert(_bytes.end(), {incident, 0});
        return *this;
    }
    template <class... Values>
    Script& Ask(Connection player, ClientCommand command, const Values&... values) {
        return Add(player, Header::Client, command, values...);
    }
    template <class... Values>
    Script& Add(Connection link, const Values&... values) {
        NetDataWriter packet;
        packet.PutAll(values...);
        _bytes.push_back(link);
        // The length has a single byte, so an example packet must stay below 256 bytes. One of 260
        // would be noted as 4, and its remaining bytes would be read as further steps.
        _bytes.push_back(static_cast<std::uint8_t>(packet.Data().size()));
        _bytes.insert(_bytes.end(), packet.Data().begin(), packet.Data().end());
        return *this;
    }
    void WriteTo(const std::filesystem::path& file) const { Files::Write(file, _bytes); }

private:
    Bytes _bytes;
};

}  // namespace

/// The last argument is the folder of examples.
extern "C" int LLVMFuzzerInitialize(const int* argc, char*** argv) {
    Log::SetLevel(LogLevel::Silent);
    // Builds the world now, so that its cost does not fall on the first input.
    TheWorld();
    const std::filesystem::path folder = (*argv)[*argc - 1];
    if (!std::filesystem::is_directory(folder)) return 0;

    using enum ClientCommand;
    using Social = LiteNetClientInOutType;
    // Ben joins by number, so this has to be the one that a new Matchmaker gives to its first
    // room.
    constexpr int FirstRoom = 1001;
    const ChatItemData greeting{.Message = "Hello", .messageType = MessageType::Text};
    // Takes a room through its whole life: Ann opens it, Ben joins, chats and gets ready, and Ann
    // starts the game and leaves. The order matters, as Ben can only join a room that exists.
    Script()
        .Ask(AnnInRooms, CreateLobby,
             LobbySettingData{.Name = "Room", .MaxVehicle = 4, .NumberOfLaps = 2, .MapId = 1, .RaceId = 1})
        .Ask(BenInRooms, GetLobbyList)
        .Ask(BenInRooms, JoinRoom, FirstRoom)
        .Ask(AnnInRooms, AddBot)
        .Ask(BenInRooms, Chat, MM_Utilities::ToByteArray(greeting))
        .Ask(BenInRooms, ChangeCar, NetVehicleInfo())
        .Ask(BenInRooms, SetReadyStatus, true)
        .Ask(AnnInRooms, ForceStartLobbyMatch, 3)
        .Ask(AnnInRooms, StartGame)
        .Ask(AnnInRooms, LeaveLobbyRoom)
        .WriteTo(folder / "room");
    Script()
        .Ask(AnnInRooms, QueueRank, RankSettingInfo{MultiPlayMode::Classic, -1, -1})
        .Ask(BenInRooms, QueueRank, RankSettingInfo{MultiPlayMode::Classic, -1, -1})
        .Ask(AnnInRooms, CancelQueueRank)
        .WriteTo(folder / "search");
    // A search takes twenty seconds.
    for (const auto incident : {TimePasses, AnnIsDeleted, DiskFills}) {
        // The incident comes ten seconds into the search, and the three steps after it add
        // fifteen, which is enough to pass the twenty. With TimePasses as the incident nothing
        // disturbs the search; the others strike while it is still going on.
        Script()
            .Ask(AnnInRooms, QueueRank, RankSettingInfo{MultiPlayMode::Classic, -1, -1})
            .Then(TimePasses)
            .Then(TimePasses)
            .Then(incident)
            .Then(TimePasses)
            .Then(TimePasses)
            .Then(TimePasses)
            .WriteTo(folder / ("race" + std::to_string(incident)));
    }
    Script()
        .Add(AnnInChat, Social::SendNewChatToServer, SocialPackets::WorldHub, SocialPackets::Sized(greeting))
        .Add(BenInChat, Social::SendRequestListChatFromServer, SocialPackets::WorldHub)
        .Add(BenInChat, Social::SendRequestListPlayerOnlineFromServer, 20)
        .Add(BenInChat, Social::SendNotificatonToServer, NotificatonType::FriendRequest, Players[0])
        .Add(AnnInChat, Social::SendShowRoomVisitorToServer, Players[1])
        .Add(AnnInChat, Social::SearchForSpecificPlayersOnline, Players[1])
        .WriteTo(folder / "chat");
    return 0;
}

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* bytes, std::size_t size) {
    Session session;
    // Each step needs its two leading bytes, so a single byte left at the end is ignored.
    for (std::span rest(bytes, size); rest.size() >= 2;) {
        // A length beyond the end is cut to what is left: 200 with 10 bytes remaining gives a
        // packet of 10.
        const auto packet = rest.subspan(2, std::min<std::size_t>(rest[1], rest.size() - 2));
        session.Take(rest[0], {packet.begin(), packet.end()});
        // Moves on by at least two bytes even for an empty packet, so the loop always ends.
        rest = rest.subspan(2 + packet.size());
    }
    return 0;
}
