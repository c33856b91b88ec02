#pragma once

#include <string>
#include <string_view>
#include <utility>

#include "data/records/enums/return_code.h"
#include "data/records/record.h"
#include "engine/json/json_convert.h"

namespace data {

/// What every reply has, whatever its data.
struct ReplyStatus {
    DESCRIBED(ReplyStatus);

    /// Only `OK` and `OfflineMode` count; `Created` and `NoContent` do not.
    bool IsSuccess() const { return returnCode == ReturnCode::OK || returnCode == ReturnCode::OfflineMode; }

    ReturnCode returnCode{};
    String message{};
    bool isLocal{};     ///< The device answered, and not the server.
    bool isOutdated{};  ///< The device knows of later changes to the account already.

protected:
    /// Reads these members, and returns the data that is left.
    const Json& ReadAllButData(const Json& reply);
    Json WithData(Json data) const;
};

/// The envelope of every reply of the game server. It travels only as JSON. T is the whole type of the data, such as
/// `Shared<Bytes>` for a wire message; the default takes anything, for a reply whose data does not matter.
template <class T = Json>
struct HttpResponse : ReplyStatus {
    HttpResponse() = default;
    HttpResponse(ReturnCode code, String text, T value) : ReplyStatus{code, std::move(text)}, data(std::move(value)) {}

    /// Absent for the text "null". Throws `FormatError` for text that is no such reply.
    static Shared<HttpResponse> Parse(std::string_view text) {
        const auto json = Json::Parse(text);
        if (json.IsNull()) return nullptr;
        const auto reply = New<HttpResponse>();
        if (const auto& value = reply->ReadAllButData(json); !value.IsNull()) reply->data = FromJsonValue<T>(value);
        return reply;
    }

    /// As a server sends it, without `isLocal`.
    std::string ToJsonText() const { return WithData(ToJsonValue(data)).ToString(); }

    T data{};
};

/// An absent reply stands for a transfer that failed.
template <class T>
bool IsSuccess(const Shared<HttpResponse<T>>& reply) {
    return reply && reply->IsSuccess();
}

}  // namespace data
