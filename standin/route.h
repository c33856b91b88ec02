#pragma once

#include <concepts>
#include <functional>
#include <string_view>
#include <vector>

#include "data/records/api/api_list.h"
#include "data/wire/protobuf_serializer.h"
#include "engine/json/json_convert.h"
#include "engine/text/base64.h"
#include "engine/text/encoding.h"
#include "standin/design_files.h"
#include "standin/http_front.h"
#include "standin/tokens.h"

namespace standin {

/// One request, inside its transaction.
struct Call {
    /// The query's value; empty when it has none.
    std::string Query(const std::string& name) const {
        return Http.Query.contains(name) ? Http.Query.at(name) : std::string();
    }
    /// For a route that writes and yet has a fresh reply: false when this very call has been carried out before.
    bool IsFirst() const {
        if (Http.RequestId.empty()) return true;
        if (Store.ReplyTo(Caller->Id(), Http.RequestId)) return false;
        Store.KeepReply(Caller->Id(), Http.RequestId, "");
        return true;
    }

    const HttpCall& Http;
    const ServerOptions& Options;
    Database& Store;
    Tokens& AccessTokens;
    const DesignFiles& Design;
    std::string DeviceId{};
    Shared<Account> Caller{};  ///< Saved after the route, unless that lets go of it. Absent on an open route.
};

enum class Access {
    Open,  ///< Needs no token.
    Player,
    Developer,  ///< A player, on a server for developers.
};

enum class ReplyForm {
    Envelope,
    Secret,  ///< An envelope with a token, of which no copy is kept. The route has to bear a repeat by itself.
    Fresh,   ///< The same without a token: for a long reply, or one that a repeat should get as things are by then.
    Bare,    ///< Only the data; a refusal is then an HTTP status.
};

struct Route {
    std::string_view Path;
    std::function<Json(Call&)> Run;
    Access Needs = Access::Player;
    ReplyForm Form = ReplyForm::Envelope;
};

using Routes = std::vector<Route>;

/// Data that travels in wire form.
template <class T>
Shared<Bytes> Wire(const T& value) {
    return New<Bytes>(ProtobufSerializer::Serialize(value));
}

/// The longest request. As records in memory, it is up to a hundred times that size.
template <class Request>
inline constexpr std::size_t MostBodyBytes = 256 << 10;

/// Any route takes its record as JSON, in wire form, or in wire form as Base64 in a JSON text: a replay sends a call in
/// another form than its first attempt had. Throws `FormatError`.
template <class Request>
Request ReadBody(const HttpCall& http) {
    Require(http.Body.size() <= MostBodyBytes<Request>, ReturnCode::OutOfRange);
    if constexpr (Described<Request>) {
        const auto decode = [](const Bytes& bytes) {
            // One zero byte stands for a record without any field set.
            return *ProtobufSerializer::Deserialize<Shared<Request>>(bytes == Bytes{0} ? Bytes() : bytes);
        };
        if (http.HasWireBody) return decode(BytesOf(http.Body));
        const auto json = Json::Parse(http.Body);
        return json.IsText() ? decode(FromBase64(json.AsText())) : FromJsonValue<Request>(json);
    } else {
        return FromJson<Request>(http.Body);
    }
}

/// A route from a function. That takes the `Call`, or only the caller's `Account`, then the request if there is one,
/// and returns the reply's data if there is any.
template <class Result, class Subject, class... Request>
    requires std::same_as<Subject, Call> || std::same_as<Subject, Account>
Route On(std::string_view path, Result (*function)(Subject&, const Request&...), Access needs = Access::Player,
         ReplyForm form = ReplyForm::Envelope) {
    const auto invoke = [function](Call& call) {
        if constexpr (std::is_same_v<Subject, Call>) {
            return function(call, ReadBody<Request>(call.Http)...);
        } else {
            return function(*call.Caller, ReadBody<Request>(call.Http)...);
        }
    };
    const auto run = [invoke](Call& call) {
        if constexpr (std::is_void_v<Result>) {
            invoke(call);
            return Json();
        } else {
            return ToJsonValue(invoke(call));
        }
    };
    return {path, run, needs, form};
}

/// A write that its rule decides alone. Some rules need to know the time.
template <class Request, class... Time>
Route On(std::string_view path, Rules::Change (*rule)(const Shared<PlayerData>&, const Request&, Time...)) {
    return {path, [rule](Call& call) {
                const auto request = ReadBody<Request>(call.Http);
                call.Caller->Keep(Rules::Apply(rule, call.Caller->Player, request, DateTime::UtcNow()));
                return Json();
            }};
}

}  // namespace standin
