#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "data/device/config_helper.h"
#include "data/records/api/api_list.h"
#include "data/records/enums/return_code.h"
#include "engine/core/handler.h"
#include "engine/json/json_convert.h"
#include "engine/text/encoding.h"
#include "net/layer.h"

namespace net::ApiManager {

/// What a server answers that does not have the route.
inline constexpr auto MissingRoute = static_cast<ReturnCode>(501);

enum class Verb { Get, PostJson, PostBytes };

/// What happens about the token before the first send. Finding or fetching one replays the queued offline calls.
enum class TokenStep {
    Fetch,  ///< Fetches one when none is held, and sends even if that fails.
    FetchWithoutReplay,
    Require,       ///< Fetches one when none is held, and sends nothing if that fails.
    RequireTwice,  ///< The same, and a held token is checked twice: a replay that broke off gets a second go.
    RequireHeld,   ///< Fetches none, and sends nothing without one.
    Skip,          ///< Sends whatever is held.
};

/// What follows a first send that brought no reply.
enum class Retry {
    Once,       ///< One more send, with a new token after a 401.
    Plain,      ///< One more send, never with a new token.
    OtherVerb,  ///< As `Once`, but a GET follows a POST, and an empty POST a GET.
    /// As `Once`, for a change that only the server can make. If it may have had a send, four more follow, 1, 2, 4 and
    /// 8 seconds after one another.
    UntilAnswered,
    Never,
};

/// When the offline twin answers in the server's place.
enum class TwinAnswers {
    WithoutReply,  ///< Offline, without a required token, or when no send brought a reply.
    IfNotDone,     ///< The same, but not when the server may have drawn something that the twin would draw otherwise.
    Offline,
    OnlineWithoutReply,
    UnlessOk,  ///< As `WithoutReply`, and also when the server refuses.
};

/// One call as a row of options. Start from `Get` or one of the `Post`s, and name only what differs from the usual.
struct Endpoint {
    /// Time-outs are for each send.
    Endpoint Within(int seconds) const { return Changed(&Endpoint::TimeoutSeconds, seconds); }
    Endpoint RetryWithin(int seconds) const { return Changed(&Endpoint::RetryTimeoutSeconds, seconds); }
    /// Sends although the device reports no network.
    Endpoint EvenOffline() const { return Changed(&Endpoint::SendsOffline, true); }
    /// A first reply with any other code is retried as if none had come.
    Endpoint RetryUnless(std::vector<ReturnCode> codes) const {
        return Changed(&Endpoint::FinalCodes, std::move(codes));
    }
    /// When the retry brings no reply either, a GET of the same address is the third send.
    Endpoint ThenGet() const { return Changed(&Endpoint::EndsWithGet, true); }
    Endpoint At(std::string baseAddress) const { return Changed(&Endpoint::BaseAddress, std::move(baseAddress)); }
    Endpoint Reporting(Action<float> progress) const { return Changed(&Endpoint::Progress, std::move(progress)); }
    /// A change that only the server can make, and that the player has asked for by a tap. See `TappedCalls`.
    Endpoint OnTap() const { return With(Retry::UntilAnswered).Changed(&Endpoint::IsTapped, true); }
    /// The same for a choice, which the next one of its route replaces.
    Endpoint OnChoice() const { return OnTap().Changed(&Endpoint::IsChoice, true); }
    /// Sends this token, of another of the player's accounts, in place of the one that is held.
    Endpoint As(std::string accessToken) const {
        return With(TokenStep::Skip).Changed(&Endpoint::AccessToken, std::move(accessToken));
    }
    Endpoint With(TokenStep step) const { return Changed(&Endpoint::Token, step); }
    Endpoint With(Retry retry) const { return Changed(&Endpoint::Resend, retry); }
    Endpoint With(TwinAnswers when) const { return Changed(&Endpoint::TwinUse, when); }
    /// Adds an escaped value to the address.
    Endpoint Query(std::string_view name, std::string_view value) const {
        const auto* const separator = Route.find('?') == std::string::npos ? "?" : "&";
        return Changed(&Endpoint::Route, Route + separator + std::string(name) + "=" + PercentEncode(value));
    }

    std::string Route{};
    Verb Method = Verb::Get;
    std::string Body{};  ///< Encoded once, so every send carries the same bytes.
    int TimeoutSeconds = 8;
    std::optional<int> RetryTimeoutSeconds{};
    bool SendsOffline = false;
    bool EndsWithGet = false;
    bool IsTapped = false;
    bool IsChoice = false;
    TokenStep Token = TokenStep::Fetch;
    Retry Resend = Retry::Once;
    TwinAnswers TwinUse = TwinAnswers::WithoutReply;
    std::vector<ReturnCode> FinalCodes{};  ///< Empty for any.
    std::optional<std::string> BaseAddress{};
    std::optional<std::string> AccessToken{};
    Action<float> Progress{};

private:
    template <class Member, class Value>
    Endpoint Changed(Member Endpoint::* member, Value value) const {
        auto changed = *this;
        changed.*member = std::move(value);
        return changed;
    }
};

inline Endpoint Get(std::string_view route) {
    return {.Route = std::string(route)};
}

/// Any record, list or plain value as JSON. Without one the body is "null".
template <class T = std::nullptr_t>
Endpoint Post(std::string_view route, const T& request = nullptr) {
    return {.Route = std::string(route), .Method = Verb::PostJson, .Body = ToJson(request, {JsonDialect::Request})};
}

template <class T>
Endpoint PostFullJson(std::string_view route, const T& request) {
    return {.Route = std::string(route), .Method = Verb::PostJson, .Body = ToJson(request)};
}

template <class T>
Endpoint PostProtobuf(std::string_view route, const Shared<T>& request) {
    const auto bytes = ConfigHelper::ProtobufSerialize(request);
    return {.Route = std::string(route), .Method = Verb::PostBytes, .Body = bytes ? TextOf(*bytes) : ""};
}

}  // namespace net::ApiManager
