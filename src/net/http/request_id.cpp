#include "net/http/request_id.h"

#include <utility>

#include <fmt/core.h>

#include "engine/core/date_time.h"
#include "engine/core/global.h"
#include "engine/platform/uuid.h"

namespace net::RequestId {
namespace {

struct RepeatedCall {
    std::string Id;
};

}  // namespace

Repeating::Repeating(std::string id) {
    Global<RepeatedCall>().Id = std::move(id);
}

Repeating::~Repeating() {
    Global<RepeatedCall>().Id.clear();
}

std::string Take() {
    auto id = std::exchange(Global<RepeatedCall>().Id, {});
    // The time tells apart the runs of a test driver, which seeds the UUIDs.
    return id.empty() ? fmt::format("{}-{:x}", Uuid::New(), DateTime::UtcNow().Ticks()) : id;
}

bool IsRepeating() {
    return !Global<RepeatedCall>().Id.empty();
}

}  // namespace net::RequestId
