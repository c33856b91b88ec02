#pragma once

#include <algorithm>
#include <memory>
#include <optional>
#include <string_view>
#include <vector>

#include "engine/core/describe.h"
#include "engine/netplay/network_client.h"
#include "engine/netplay/remote_call.h"
#include "engine/netplay/synced.h"
#include "multiplayer/match/match_messages.h"
#include "multiplayer/server/server_network_manager.h"
#include "tests/support/content/content_test.h"

/// What a client makes of the server's objects when it has no race. Only the names of the types must be the same.
namespace stub {

using namespace engine;

class ClientConnection : public NetworkBehaviour {
public:
    DESCRIBED(ClientConnection);

    SyncedVariable<std::int8_t> NetWorkId{this, -1};
    ClientCall<> RpcNetworkId{this, &ClientConnection::Announce};
    ServerCall<std::int8_t> CmdNetworkId{this, &ClientConnection::Ignore};

    bool IsAsked = false;

private:
    void Announce() { IsAsked = true; }
    void Ignore(std::int8_t) {}
};
DESCRIBE(ClientConnection, DESCRIBED_AS("StubClientConnection"));

/// Arguments that no type has checked.
struct Raw {
    void Serialize(NetDataWriter& writer) const { writer.Put(Data); }
    void Deserialize(NetDataReader& reader) { reader.GetRemainingBytes(); }

    Bytes Data;
};

class Herald : public NetworkBehaviour {
public:
    DESCRIBED(Herald);

    /// Those to the server, in the order in which the real one declares them.
    enum Call {
        Rev,
        Input,
        State,
        Start,
        Nitro,
        Item,
        ItemUse,
        Skill,
        RevResult,
        Hit,
        Achievement,
        Finish,
        Emote,
        CallCount
    };
    static constexpr int AnswerCount = 7;

    Herald() {
        for (int call = 0; call < CallCount; ++call)
            Calls.push_back(std::make_unique<ServerCall<Raw>>(this, &Herald::Ignore));
        for (int answer = 0; answer < AnswerCount; ++answer)
            Answers.push_back(std::make_unique<ClientCall<Raw>>(this, &Herald::Ignore));
    }

    SyncedVariable<std::int8_t> NetworkId{this, -1};
    std::vector<std::unique_ptr<ServerCall<Raw>>> Calls;
    std::vector<std::unique_ptr<ClientCall<Raw>>> Answers;

private:
    void Ignore(Raw) {}
};
DESCRIBE(Herald, DESCRIBED_AS("StubHerald"));

}  // namespace stub

namespace multiplayer {

/// A match of four cars, two of which have a player.
class MatchServerTest : public test::ContentTest {
protected:
    struct Guest {
        Guest() {
            Client.AddTemplate<stub::ClientConnection>(
                SceneObject::CreateDetached("Player")->Add<stub::ClientConnection>());
            Client.AddTemplate<stub::Herald>(SceneObject::CreateDetached("Relay")->Add<stub::Herald>(),
                                             [this](Weak<stub::Herald> herald) { Heralds.push_back(herald); });
            Client.OnConnected = [this] {
                Client.Ready();
                Client.WantPlayer();
            };
            Client.Handle<AllReadyMessage>([this](AllReadyMessage) { ++Starts; });
            Client.Handle<RequestSyncMessage>(
                [this](RequestSyncMessage message) { SyncTick = message.StartPauseTick; });
        }

        bool Owns(int seat) const {
            return std::ranges::any_of(
                Heralds, [&](const auto& each) { return each && each->NetworkId == seat && each->IsOwned(); });
        }

        NetworkClient Client;
        std::vector<Weak<stub::Herald>> Heralds;
        int Starts = 0;
        std::optional<Tick> SyncTick;
    };

    MatchServerTest() {
        Manager = ServerNetworkManager::Instance();
        auto seats = List<Shared<StartUp::SeatToken>>::New();
        seats.Add(New<StartUp::SeatToken>({.NetworkId = 0, .Token = "ann"}));
        seats.Add(New<StartUp::SeatToken>({.NetworkId = 2, .Token = "bob"}));
        Manager->StartServerGame(0, 2, 4, seats);
    }

    void Join(Guest& guest, std::string_view token) {
        guest.Client.Connect("127.0.0.1", Manager->Port(), Bytes(token.begin(), token.end()));
        RunSeconds(0.5);
    }
    /// As a client does once its race is there.
    void Announce(Guest& guest, int seat) {
        const auto player = guest.Client.Player().As<stub::ClientConnection>();
        ASSERT_TRUE(player && player->IsAsked);
        player->CmdNetworkId(static_cast<std::int8_t>(seat));
        RunSeconds(0.2);
        guest.Client.Send(OnClientSetNetworkIdMessage{.NetworkId = seat});
        RunSeconds(0.2);
    }

    Weak<SceneObject> Scene = LoadObjects(R"(
        - name: Match
          GameMaster: {heraldTemplate: 'template:match/Relay'}
          ControlAuthoritySystem: {}
          ServerNetworkManager: {playerTemplate: 'template:match/Player'}
    )");
    Weak<ServerNetworkManager> Manager;
    Guest Ann, Bob;
};

/// Has a client say something of its car.
template <class... Values>
void Claim(const Weak<stub::Herald>& herald, stub::Herald::Call call, const Values&... values) {
    NetDataWriter claim;
    claim.PutAll(values...);
    (*herald->Calls[call])({claim.Data()});
}

}  // namespace multiplayer
