/*
 * Sends each message to standard error, to a log file once one is set, and to registered hooks.
 * Write takes the hidden text out first, so all three get the same message, and counts errors
 * whatever the level. The level limits only standard error. The state sits in one object made on
 * first use; the secret and the hooks have a mutex each, while the level, the error count and the
 * file pointer are atomic.
 */
#include "engine/core/log.h"

#include <atomic>
#include <map>
#include <memory>
#include <mutex>

#include <spdlog/logger.h>
#include <spdlog/sinks/rotating_file_sink.h>
#include <spdlog/sinks/stdout_color_sinks.h>

#include "engine/core/errors.h"
#include "engine/core/log_file.h"

namespace engine {
namespace {

struct LogState {
    LogState() {
        Printer.set_pattern("%T.%e %^%L%$ %v");
        // The logger's own default would drop debug messages; Level does the filtering in Write.
        Printer.set_level(spdlog::level::debug);
    }

    spdlog::logger Printer{"", std::make_shared<spdlog::sinks::stderr_color_sink_mt>()};
    std::atomic<spdlog::logger*> File = nullptr;
    std::atomic<LogLevel> Level = LogLevel::Info;
    std::atomic<int> Errors = 0;
    std::mutex SecretMutex;
    std::string Secret;
    // Recursive, because a hook that logs comes back to TellHooks on the same thread, and may add
    // or remove hooks.
    std::recursive_mutex HookMutex;
    std::map<int, Log::Hook> Hooks;
    int LastHook = 0;
    bool InHook = false;
};

/// Never destroyed, because destructors of other statics may still log.
LogState& TheLog() {
    static auto* const state = new LogState;
    return *state;
}

spdlog::level::level_enum PrinterLevel(LogLevel level) {
    switch (level) {
        case LogLevel::Debug: return spdlog::level::debug;
        case LogLevel::Info: return spdlog::level::info;
        case LogLevel::Warning: return spdlog::level::warn;
        default: return spdlog::level::err;
    }
}

std::string WithoutSecret(LogState& log, std::string_view message) {
    std::string rest(message);
    const std::scoped_lock lock(log.SecretMutex);
    // An empty text is found at every position, so the loop below would never end.
    if (log.Secret.empty()) return rest;
    for (auto at = rest.find(log.Secret); at != std::string::npos; at = rest.find(log.Secret, at))
        rest.erase(at, log.Secret.size());
    return rest;
}

void TellHooks(LogState& log, LogLevel level, std::string_view message) {
    const std::scoped_lock lock(log.HookMutex);
    if (log.InHook) return;  // A hook that logs would otherwise call itself without end.

    log.InHook = true;
    // Walks a copy, so a hook may add or remove hooks; the change counts from the next message.
    for (const auto& [id, hook] : std::map(log.Hooks)) Guarded("Log hook", [&] { hook(level, message); });
    log.InHook = false;
}

}  // namespace

void Log::Write(LogLevel level, std::string_view text) {
    auto& log = TheLog();
    const auto message = WithoutSecret(log, text);
    if (level == LogLevel::Error) ++log.Errors;
    if (level >= log.Level) log.Printer.log(PrinterLevel(level), message);
    if (auto* const file = log.File.load()) file->log(PrinterLevel(level), message);
    TellHooks(log, level, message);
}

void Log::KeepIn(const std::filesystem::path& file) {
    constexpr std::size_t MostBytes = 4 << 20;
    // Rotates on opening and at 4 MiB (4 << 20 bytes), keeping one older file.
    const auto sink = std::make_shared<spdlog::sinks::rotating_file_sink_mt>(file, MostBytes, 1, true);
    auto* const logger = new spdlog::logger("", sink);  // Like the rest of the log, it is never destroyed.
    logger->set_pattern("%Y-%m-%d %T.%e %L %v");
    logger->set_level(spdlog::level::debug);
    logger->flush_on(spdlog::level::debug);  // The last lines before a crash are the ones that matter.
    // Published only when fully set up, since another thread may log through it at once.
    TheLog().File = logger;
}

void Log::SetLevel(LogLevel level) {
    TheLog().Level = level;
}

LogLevel Log::Level() {
    return TheLog().Level;
}

int Log::AddHook(Hook hook) {
    auto& log = TheLog();
    const std::scoped_lock lock(log.HookMutex);
    // Ids start at 1 and are not reused, so an old id cannot remove a newer hook.
    log.Hooks.emplace(++log.LastHook, std::move(hook));
    return log.LastHook;
}

void Log::RemoveHook(int hook) {
    auto& log = TheLog();
    const std::scoped_lock lock(log.HookMutex);
    log.Hooks.erase(hook);
}

void Log::Hide(std::string secret) {
    auto& log = TheLog();
    const std::scoped_lock lock(log.SecretMutex);
    log.Secret = std::move(secret);
}

int Log::ErrorCount() {
    return TheLog().Errors;
}

// Rethrows to learn the type: a cancellation is dropped without a trace, while anything else
// becomes one error message. The pointer must not be null.
void Log::Exception(std::string_view context, const std::exception_ptr& error) {
    try {
        std::rethrow_exception(error);
    } catch (const CancelledError&) {
        return;
    } catch (...) {
        Error("{}: {}", context, MessageOf(error));
    }
}

std::string MessageOf(const std::exception_ptr& error) {
    try {
        std::rethrow_exception(error);
    } catch (const std::exception& exception) {
        return exception.what();
    } catch (...) {
        return "unknown error";
    }
}

}  // namespace engine
