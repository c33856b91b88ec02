// How long a world message takes to reach 500 players, and what memory the stand-in server needs for them.

#include <chrono>
#include <fstream>

#include <benchmark/benchmark.h>

#include "data/packets/social_packets.h"
#include "data/records/account/account.h"
#include "data/records/api/api_list.h"
#include "data/records/enums/social_enums.h"
#include "data/records/social/chat.h"
#include "engine/content/content.h"
#include "engine/json/json_convert.h"
#include "engine/net/http.h"
#include "engine/net/link.h"
#include "engine/platform/child_process.h"
#include "engine/platform/platform.h"
#include "engine/scene/engine.h"
#include "engine/text/parse.h"
#include "services/settings/deployment.h"
#include "standin/layer.h"
#include "tests/support/temporary_folder.h"

namespace standin {
namespace {

using services::Deployment::Get;

constexpr int PlayerCount = 500;

// Linux lists the resident memory in kB after the word "VmRSS:"; 512000 kB gives 500. If the
// process or the entry is missing, the loop runs to the end, the last read fails and the result is
// 0.
double ResidentMegabytes(int process) {
    std::ifstream status("/proc/" + std::to_string(process) + "/status");
    for (std::string word; status >> word && word != "VmRSS:";) {
    }
    double kilobytes = 0;
    status >> kilobytes;
    return kilobytes / 1024;
}

/// The server as a program of its own, and the players' links in this one.
class Crowd {
public:
    Crowd() {
        Content::Mount(Platform::ReadOnlyFolder() / "content");
        // The server is started with port 0, so its real port is known only from the line it
        // prints: an ending of ":4000" gives 4000.
        _url = _server.ReadLine();
        const int port = ToNumber<int>(_url.substr(_url.rfind(':') + 1));
        for (int player = 0; player < PlayerCount; ++player) {
            NetDataWriter greeting;
            greeting.Put(SocialPackets::Greeting{Get("SocialKey"), Token(player)});
            _players.push_back(_link.Connect("127.0.0.1", port, greeting.Data()));
            // Token runs frames too while it waits, so the links made so far are polled all
            // through the connecting.
            if (player % 20 == 0) Frame();
        }
        while (_connected < PlayerCount) Frame();
    }

    /// Seconds until the last player has it.
    double SayToAll() {
        const ChatItemData message{.Message = "Who is up for a race tonight?", .messageType = MessageType::Text};
        NetDataWriter packet;
        packet.PutAll(LiteNetClientInOutType::SendNewChatToServer, SocialPackets::WorldHub,
                      SocialPackets::Sized(message));
        // Must be reset before sending. The speaker's own link counts as well, since the wait ends
        // at 500. Frame counts packets without looking into them, so the result is the last
        // player's time only if each link gets just this one packet meanwhile.
        _heard = 0;
        const auto began = std::chrono::steady_clock::now();
        // Each call lets the next player speak, and starts over after the last.
        _players.at(_speaker++ % PlayerCount)->Send(packet.Data(), Delivery::ReliableOrdered);
        while (_heard < PlayerCount) Frame();
        return std::chrono::duration<double>(std::chrono::steady_clock::now() - began).count();
    }

    double ServerMegabytes() const { return ResidentMegabytes(_server.Id()); }

private:
    // Fetches the access token for a device id of the player's own. Waiting by Frame keeps the
    // engine running while the request is under way.
    std::string Token(int player) {
        const GetAccessTokenRequestData request{
            .deviceId = "device " + std::to_string(player), .clientId = Get("ClientId"), .secretKey = Get("SecretKey")};
        Http::Request call{.Url = _url + "/" + std::string(ApiList::GetToken)};
        call.Verb = Http::Method::Post;
        call.Headers["Content-Type"] = "application/json";
        call.Body = ToJson(request);
        const auto reply = Http::Send(call);
        while (!reply.IsDone()) Frame();
        // The body is a JSON string, so it is parsed rather than used as it came.
        return Json::Parse(reply.Result().Body).AsText();
    }

    void Frame() {
        _engine.RunFrame(0.001);
        // Takes all waiting events, so one frame can count many; a comparison adds 1 or 0.
        while (const auto event = _link.Poll()) {
            _connected += event->Type == LinkEvent::Connected;
            _heard += event->Type == LinkEvent::Received;
        }
    }

    Engine _engine;
    test::TemporaryFolder _data;
    // Declared after the folder whose path it gets, and therefore destroyed before it.
    ChildProcess _server{{ProgramBesideThis("tessaloon-server"), "--port", "0", "--data-dir", _data.Path()}};
    std::string _url;
    Link _link{{.MaxPeers = PlayerCount}};
    std::vector<Shared<LinkPeer>> _players;
    int _connected = 0, _heard = 0, _speaker = 0;
};

void WorldMessage(benchmark::State& state) {
    Crowd crowd;
    // The benchmark uses the time SayToAll returns, not its own clock.
    for (auto _ : state) state.SetIterationTime(crowd.SayToAll());
    // Read while all the players are still connected.
    state.counters["server MB"] = crowd.ServerMegabytes();
}
// The server passes no more on at once from one address.
BENCHMARK(WorldMessage)->UseManualTime()->Unit(benchmark::kMillisecond)->Iterations(20);

}  // namespace
}  // namespace standin
