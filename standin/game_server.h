#pragma once

#include <chrono>
#include <functional>
#include <map>
#include <optional>
#include <string>

#include "data/records/matchmaking/lobby.h"
#include "standin/file_front.h"
#include "standin/link_front.h"
#include "standin/route.h"

namespace standin {

/// A local stand-in for the game server. It listens from its construction on, and answers on the main thread, by the
/// configuration that is installed in `ConfigData`. docs/network.md describes it.
class GameServer {
public:
    /// Throws when the database cannot be opened or the port cannot be had.
    explicit GameServer(ServerOptions options);

    /// Of HTTP and of UDP.
    int Port() const { return _fronts.Http->Port(); }
    std::string Url() const;

    /// For a program of its own. Inside the game's, the server goes by the game's configuration.
    void InstallDesign() const { _design.Install(); }

    /// Handles the packets that have arrived, and answers the next call, waiting at most that long for one.
    void Serve(std::chrono::microseconds patience);

    /// A call that fails gets an envelope with the reason, so that a client does not queue it for ever. The
    /// HTTP status is other than 200 only for a bad token, a bare reply, and a fault of the server itself.
    HttpAnswer Answer(const HttpCall& http);

    Database& Store() { return _database; }
    /// Whether the process of a match server has yet to come up.
    bool IsStartingMatch() const { return _matches.IsStarting(); }
    bool HasMatch() const { return _matches.MatchCount() > 0; }
    /// The custom room or ranked search that the player is in; absent outside one.
    Shared<Lobby> RoomOf(const std::string& accountId) const { return _roomOf(accountId); }
    /// The testers' file server. Throws on a server that is not for developers.
    FileFront& FileServer() { return _fileServer.value(); }

    /// Takes the calls that come over a socket in place of `Answer`. For tests.
    std::function<HttpAnswer(const HttpCall&)> Proxy;

private:
    HttpAnswer Execute(const HttpCall& http);

    struct Fronts {
        /// Both get the same port.
        static Fronts Open(const ServerOptions& options);

        std::unique_ptr<HttpFront> Http;
        std::unique_ptr<LinkFront> Links;
    };

    /// Tells the way there, with a new password, in "file_server.json" in the data folder.
    void OpenFileServer();

    Json Run(const Route& route, const HttpCall& http);
    /// For a call with a valid token. A repeat of one that has changed anything gets that one's reply.
    Json RunOnce(const Route& route, const HttpCall& http, const Bearer& bearer);

    const ServerOptions _options;
    Database _database;
    DesignFiles _design;
    Tokens _tokens;
    std::map<std::string, Route> _routes;  ///< By the path in lower case.
    MatchAllocator _matches;
    Fronts _fronts;
    std::function<Shared<Lobby>(const std::string& accountId)> _roomOf;
    std::optional<FileFront> _fileServer;
};

}  // namespace standin
