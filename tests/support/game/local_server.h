#pragma once

#include <optional>
#include <set>

#include "engine/net/udp_socket.h"
#include "engine/platform/files.h"
#include "engine/platform/platform.h"
#include "engine/tasks/waiting_work.h"
#include "services/settings/deployment.h"
#include "standin/game_server.h"
#include "standin/mailbox.h"
#include "standin/residents.h"
#include "tests/support/game/sample_design.h"

namespace test {

/// The stand-in game server inside a test, on a free loopback port and with an empty database. Make it once content is
/// mounted and before the persistent root; the test program has to link `standin`. It answers while a frame of the
/// virtual clock waits for its transfers, and outlasts restarts of the engine.
class LocalServer {
public:
    /// Points the game at itself. Change `Options` and `Start` again for another set-up.
    LocalServer() {
        using data::UploadFileType;
        Options = {.DataFolder = _folder.Path(),
                   .ClientId = services::Deployment::Get("ClientId"),
                   .SecretKey = services::Deployment::Get("SecretKey"),
                   .VersionPassword = services::Deployment::Get("VersionPassword"),
                   .SocialKey = services::Deployment::Get("SocialKey"),
                   .BannedWords = "dumb\nidiot",
                   .DesignFiles = {{UploadFileType::ShareData, SampleDesignFile("shared_data.bytes")},
                                   {UploadFileType::BattleData, SampleDesignFile("battle_data.bytes")},
                                   {UploadFileType::MetaData, SampleDesignFile("meta_collection.bytes")},
                                   {UploadFileType::SchedulerData, SampleDesignFile("scheduler_data.bytes")}}};
        StartOnFreePort();
        _url = _server->Url();
        PointGameHere();
    }
    LocalServer(const LocalServer&) = delete;
    ~LocalServer() { Stop(); }

    /// Again after the game's data folder has been emptied.
    void PointGameHere() const {
        const engine::Json settings = engine::Json::Members{{"ServerUrl", _url}};
        engine::Files::Write(engine::Platform::PersistentFolder() / "settings.json", settings.ToString());
        services::Deployment::Override(services::Deployment::ServerUrl, _url);
    }

    /// On the same port and database as before, but without the tokens.
    void Start() {
        _server.emplace(Options);
        AddColumnsOfLaterVersion();
        _server->Proxy = [this](const standin::HttpCall& call) {
            Routes.push_back(call.Route);
            constexpr int BadGateway = 502;
            const bool isFirstSend = !call.RequestId.empty() && _requestIds.insert(call.RequestId).second;
            if (isFirstSend && Fault == Loss::FirstRequest) return standin::HttpAnswer{BadGateway};
            const int changesBefore = _server->Store().ChangeCount();
            const auto answer = _server->Answer(call);
            if (_server->Store().ChangeCount() != changesBefore) Writes.push_back(call.Route);
            const bool isLost =
                (isFirstSend && Fault == Loss::FirstReply) || Fault == Loss::EveryReply || call.Route == LoseRepliesOf;
            return isLost ? standin::HttpAnswer{BadGateway} : answer;
        };
        engine::Workers::SetWaitingWork([this](auto patience) { _server->Serve(patience); });
    }

    void Stop() {
        engine::Workers::SetWaitingWork({});
        _server.reset();
    }

    const std::string& Url() const { return _url; }
    standin::GameServer* operator->() { return &_server.value(); }

    /// A copy of what the server keeps.
    engine::Shared<standin::Account> Account(const std::string& id) { return _server.value().Store().Load(id); }

    /// Gives a device an account with an id and cars of the test's choice, as the server itself does with ids of its
    /// own.
    void AddAccount(const std::string& deviceId, const std::string& id,
                    const engine::List<engine::String>& carIds = nullptr) {
        auto& store = _server.value().Store();
        if (store.Load(id)) return;
        store.Save(standin::Account::Create(id, carIds));
        store.Link(deviceId, id);
        standin::Mailbox::Welcome(store, id);
        standin::Residents::Greet(store, id);
    }

    /// Has the account join a ranked match, long enough ago for its result.
    void AddRankedMatch(const std::string& id, int cars) {
        _server.value().Store().AddMatch(id, true, cars, engine::DateTime::UtcNow().AddMinutes(-5));
    }

    /// Sets a scene: `Server.Change(id, [](auto& account) { account.Player->Gold = 500; })`.
    template <class Edit>
    void Change(const std::string& id, Edit edit) {
        const auto account = Account(id);
        edit(*account);
        _server.value().Store().Save(account);
    }

    /// What the connection loses of every call.
    enum class Loss { None, FirstRequest, FirstReply, EveryReply };

    standin::ServerOptions Options;
    std::vector<std::string> Routes;  ///< Of every call so far.
    std::vector<std::string> Writes;  ///< Of every call that has changed what the server keeps.
    std::string LoseRepliesOf;        ///< A route whose calls are carried out, but whose answers do not arrive.
    Loss Fault = Loss::None;

private:
    /// So every test shows that a server can work on the tables that a later one has left.
    void AddColumnsOfLaterVersion() {
        auto& store = _server->Store();
        store.InTransaction([&store] {
            const auto tables = store.Run(
                "SELECT name FROM sqlite_master WHERE type = 'table' AND name NOT LIKE 'sqlite_%' AND sql NOT LIKE "
                "'% later %'");
            for (const auto& table : tables)
                store.Run(("ALTER TABLE " + table[0] + " ADD COLUMN later INTEGER NOT NULL DEFAULT 0").c_str());
        });
    }

    /// One that no other program gets while the server is stopped.
    void StartOnFreePort() {
        constexpr int MostAttempts = 20;
        for (int attempt = 1;; ++attempt) {
            Options.Port = engine::UdpSocket::FreePort();
            try {
                return Start();
            } catch (const engine::IoError&) {
                if (attempt == MostAttempts) throw;
            }
        }
    }

    TemporaryFolder _folder;
    std::string _url;
    std::set<std::string> _requestIds;
    std::optional<standin::GameServer> _server;
};

}  // namespace test
