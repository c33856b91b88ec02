/*
 * Splits a reply into status and data on reading, and joins them again on writing, for the
 * HttpResponse template.
 */
#include "data/records/api/http_response.h"

#include "data/wire/describe_record.h"
#include "engine/text/strings.h"

namespace data {

// Without `isLocal` and `isOutdated`, which only the device can tell.
DESCRIBE(ReplyStatus, FIELD(returnCode), FIELD(message));

// The result refers into `reply`, which must outlive it.
const Json& ReplyStatus::ReadAllButData(const Json& reply) {
    FromJsonValue(reply, TypeOf<ReplyStatus>(), this);
    // Takes the first member that matches in any case, so "Data" works too.
    for (const auto& [name, value] : reply.AsObject()) {
        if (Strings::EqualsIgnoringCase(name, "data")) return value;
    }
    return reply["data"];
}

// Writes the code as a number and leaves out the device's own flags.
Json ReplyStatus::WithData(Json data) const {
    Json reply = Json::Members{{"returnCode", static_cast<int>(returnCode)}, {"message", message}};
    reply.Set("data", std::move(data));
    return reply;
}

}  // namespace data
