#pragma once

#include <string_view>

#include "engine/core/date_time.h"
#include "tests/driver/truths/truth.h"

// What the truths about time have to be told, since it can't be read in the game.
namespace driver {

/// By the server's own clock. Call it ahead of each look, when the server is at hand.
void NoteServerTime(DateTime now);

/// A request that the game sends, whatever becomes of it.
void NoteRequest(std::string_view url, std::string_view body);
void ForgetRequests();

}  // namespace driver
