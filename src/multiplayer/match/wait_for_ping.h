#pragma once

#include <memory>
#include <string>

#include "engine/net/echo_ping.h"
#include "engine/tasks/wait.h"
#include "multiplayer/layer.h"

namespace multiplayer {

/// Lets a routine wait for a server's echo. The `co_await` gives false when none has come in time.
class WaitForPing {
public:
    WaitForPing(const std::string& host, int port, float timeoutSeconds, CancellationToken token = {})
        : _ping(std::make_shared<EchoPing>(host, port)), _timeoutSeconds(timeoutSeconds), _token(std::move(token)) {}

    Wait::Awaiter operator co_await() const {
        return WaitUntil([ping = _ping] { return ping->IsDone(); }, _token)
            .OrAfterReal(_timeoutSeconds)
            .operator co_await();
    }
    /// The round trip in milliseconds, or -1 without an echo.
    int Result() const { return _ping->Milliseconds(); }

private:
    std::shared_ptr<EchoPing> _ping;
    float _timeoutSeconds;
    CancellationToken _token;
};

}  // namespace multiplayer
