#pragma once

#include "net/http/api_call.h"
#include "ui/layer.h"

namespace ui {

/// For a tap whose refusal the screen has no words for.
void TellOfRefusal();

/// Whether the server has agreed to what a tap has asked for. The player is told of a refusal here, and of silence by
/// the call itself.
template <class T>
bool CheckAccepted(const ApiReply<T>& reply) {
    if (reply && !reply->IsSuccess()) TellOfRefusal();
    return reply && reply->IsSuccess();
}

}  // namespace ui
