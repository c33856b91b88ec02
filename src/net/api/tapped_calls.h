#pragma once

#include <string>

#include "engine/core/log.h"
#include "net/http/api_call.h"
#include "services/events/slots.h"

/// The changes that only the server can make, and that a player has asked for by a tap. Until such a call is answered,
/// the same tap is the same call, with the same id, so that nothing is paid twice. Main thread only.
namespace net::ApiManager {

struct Endpoint;

/// Raised when nobody has answered a tap. True when the server may have made the change all the same.
inline constexpr Multicast<bool> OnTapUnanswered;
/// True when a tap begins to be sent again, or to wait for what was done offline, and false when that is over.
inline constexpr Multicast<bool> OnTapRepeated;
/// Raised by `TellIfRefused`.
inline constexpr Multicast<> OnTapRefused;

/// For a tap whose screen has no words for a refusal, or does not get to see the code.
template <class T>
void TellIfRefused(const ApiReply<T>& reply) {
    if (reply && !reply->IsSuccess()) Guarded("A refused tap", [] { OnTapRefused.Raise(); });
}
template <class T>
ApiCall<T> TellIfRefused(ApiCall<T> call) {
    const auto reply = co_await call;
    TellIfRefused(reply);
    co_return reply;
}

namespace TappedCalls {

/// The id of the same call if that is yet to be answered, and otherwise a new one.
std::string TakeIdOf(const Endpoint& endpoint);
/// Whether an earlier tap had no answer.
bool IsKept(const Endpoint& endpoint);
/// Whether it is still being sent again.
bool IsSending(const Endpoint& endpoint);

/// Remembers a call that nobody has answered so far.
void Keep(const Endpoint& endpoint, const std::string& id, bool isSending);
void Drop(const Endpoint& endpoint);
/// Whether, since the last question, the server has answered a choice in whose place another had gone unanswered. It
/// may have made both, and the device knows of one.
bool TakeReplacedChoice();
/// Notes that the device's player may differ from the server's for another reason: it comes from the last save, or the
/// server may have made a change that nobody asks for again.
void NoteLostChange();
/// Whether the device can't be sure that its player is the server's. Not while a tap is still being sent again.
bool IsChangeLost();
/// Forgets all calls, once the player's state has come from the server with all that they have done.
void DropAll();

}  // namespace TappedCalls

}  // namespace net::ApiManager
