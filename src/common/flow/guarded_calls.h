#pragma once

#include <exception>
#include <string_view>

#include "common/layer.h"
#include "engine/core/handler.h"
#include "engine/core/log.h"

/// Calls that may be left out or may fail.
namespace common::QuorUtilGP {

/// Hands what `action` throws to `catchAction`, and logs nothing.
inline void Catch(const Action<>& action, const Action<const std::exception&>& catchAction = {}) {
    try {
        action();
    } catch (const std::exception& error) {
        catchAction(error);
    }
}

/// Logs what `action` throws as a warning, straight after `message`.
inline void TryCatch(const Action<>& action, std::string_view message = {}) {
    try {
        action();
    } catch (const std::exception& error) {
        Log::Warning("{}{}", message, error.what());
    }
}
template <class Method, class A>
void TryCatch(const Method& method, const A& argument, std::string_view message) {
    TryCatch([&] { method(argument); }, message);
}
template <class Method, class A, class B>
void TryCatch(const Method& method, const A& first, const B& second, std::string_view message) {
    TryCatch([&] { method(first, second); }, message);
}
inline void CatchMsg(const Action<>& action, std::string_view message = {}) {
    TryCatch(action, message);
}

inline void Then(bool condition, const Action<>& action) {
    if (condition) action();
}
/// Returns whether the handle is true.
template <class Handle>
bool IfNotNull(const Handle& handle, const Action<>& action) {
    const bool isThere = static_cast<bool>(handle);
    Then(isThere, action);
    return isThere;
}

}  // namespace common::QuorUtilGP
