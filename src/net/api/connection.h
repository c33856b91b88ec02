#pragma once

#include <memory>
#include <variant>

#include "net/layer.h"

/// Whether the game server can be reached. Only the outcome of the calls shows it, and the call sequence tells.
namespace net::ApiManager {

/// A call has been answered.
void NoteAnswer();
/// Nobody has answered a call that began at that `Time::UnscaledNow`. Unless another has had an answer since, the
/// device counts as offline from now on, and asks quietly until the server answers.
void NoteSilence(float begunAt);

/// Every call holds one of these for as long as it lasts.
using CallMark = std::shared_ptr<const std::monostate>;
CallMark MarkCall();
bool AreCallsUnderWay();

}  // namespace net::ApiManager
