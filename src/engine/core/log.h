#pragma once

#include <exception>
#include <functional>
#include <string>
#include <string_view>
#include <utility>

#include <fmt/core.h>

namespace engine {

enum class LogLevel { Debug, Info, Warning, Error, Silent };

/// The program's log; any thread may write to it. Patterns are fmt's: `Log::Info("Lap {}", lap)`.
namespace Log {

/// Sees every message, whatever the level that is printed. It runs on the thread that logs.
using Hook = std::function<void(LogLevel, std::string_view)>;

void Write(LogLevel level, std::string_view message);

/// Messages below this level are not printed. They still reach the hooks, and errors are still counted.
void SetLevel(LogLevel level);
LogLevel Level();

/// Returns the number with which to remove the hook.
int AddHook(Hook hook);
void RemoveHook(int hook);

/// How many errors have been logged since the program started.
int ErrorCount();

template <class... Args>
void Debug(fmt::format_string<Args...> pattern, Args&&... args) {
    Write(LogLevel::Debug, fmt::format(pattern, std::forward<Args>(args)...));
}
template <class... Args>
void Info(fmt::format_string<Args...> pattern, Args&&... args) {
    Write(LogLevel::Info, fmt::format(pattern, std::forward<Args>(args)...));
}
template <class... Args>
void Warning(fmt::format_string<Args...> pattern, Args&&... args) {
    Write(LogLevel::Warning, fmt::format(pattern, std::forward<Args>(args)...));
}
template <class... Args>
void Error(fmt::format_string<Args...> pattern, Args&&... args) {
    Write(LogLevel::Error, fmt::format(pattern, std::forward<Args>(args)...));
}

/// Logs an exception as an error that came out of `context`. A cancellation is not logged.
void Exception(std::string_view context, const std::exception_ptr& error = std::current_exception());

}  // namespace Log

/// The text of an exception.
std::string MessageOf(const std::exception_ptr& error);

/// Runs `action`; whatever it throws is logged and goes no further. Returns whether it ran to its end.
template <class Work>
bool Guarded(std::string_view context, Work&& action) {
    try {
        std::forward<Work>(action)();
        return true;
    } catch (...) {
        Log::Exception(context);
        return false;
    }
}

}  // namespace engine
