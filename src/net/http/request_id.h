#pragma once

#include <string>
#include <string_view>

#include "net/layer.h"

/// Every call has an id, which all its sends carry, and the queue's entry that stands in for it too. So a server can
/// count a call once whose reply was lost. Main thread only.
namespace net::RequestId {

/// The header that carries it. A server may ignore it.
inline constexpr std::string_view Header = "Idempotency-Key";

/// While this lives, the next call that is made or queued is a repeat of the call with this id.
class Repeating {
public:
    explicit Repeating(std::string id);
    Repeating(const Repeating&) = delete;
    ~Repeating();
};

/// For a call that begins: the id of the one that it repeats, or else a new one.
std::string Take();
/// Whether the next call is such a repeat.
bool IsRepeating();

}  // namespace net::RequestId
