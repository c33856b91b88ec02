#pragma once

#include <chrono>
#include <map>
#include <string>

#include "standin/route.h"

namespace standin {

/// A local stand-in for the game server. It listens from its construction on, and answers on the main thread, by the
/// configuration that is installed in `ConfigData`. docs/network.md describes it.
class GameServer {
public:
    /// Throws when the database cannot be opened or the port cannot be had.
    explicit GameServer(ServerOptions options);

    int Port() const { return _front.Port(); }
    std::string Url() const;

    /// For a program of its own. Inside the game's, the server goes by the game's configuration.
    void InstallDesign() const { _design.Install(); }

    /// Answers the next call, waiting at most that long for one.
    void Serve(std::chrono::microseconds patience);

    /// A call that fails gets an envelope with the reason, so that a client does not queue it for ever. The
    /// HTTP status is other than 200 only for a bad token, a bare reply, and a fault of the server itself.
    HttpAnswer Answer(const HttpCall& http);

    Database& Store() { return _database; }

    /// Sees each call that came over a socket with its answer, which it may change. For tests.
    std::function<void(const HttpCall&, HttpAnswer&)> OnAnswer;

private:
    Json Run(const Route& route, const HttpCall& http);
    void Authorise(Call& call, Access needs);

    const ServerOptions _options;
    Database _database;
    DesignFiles _design;
    Tokens _tokens;
    std::map<std::string, Route> _routes;  ///< By the path in lower case.
    HttpFront _front;
};

}  // namespace standin
