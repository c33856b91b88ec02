#pragma once

#include <string_view>

#include "common/layer.h"
#include "engine/core/handler.h"
#include "engine/core/log.h"

namespace common {

/// A handler knows no names, so the caller says what `action` is and where it came from.
inline void CallAndLogFailure(const Action<>& action, std::string_view what, std::string_view from) {
    try {
        action();
    } catch (...) {
        Log::Error("Error when invoke method {} from {} \n{}", what, from, MessageOf(std::current_exception()));
    }
}

}  // namespace common
