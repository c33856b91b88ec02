#include <array>
#include <cstdio>
#include <thread>

#include "common/console/console_extensions.h"
#include "engine/core/global.h"
#include "engine/platform/call_stack.h"
#include "engine/tasks/workers.h"
#include "engine/text/format.h"

namespace common {

namespace ConsoleExtensions {
namespace {

struct LevelStyle {
    std::string_view Name;
    LogLevel Level;
    std::string_view Colour;
};

const LevelStyle& StyleOf(LogType type) {
    static constexpr std::array<LevelStyle, 3> styles{{{"Log", LogLevel::Info, "\x1b[37m"},
                                                       {"Warning", LogLevel::Warning, "\x1b[33m"},
                                                       {"Error", LogLevel::Error, "\x1b[31m"}}};
    return styles.at(static_cast<std::size_t>(type));
}

LogType TypeOfLevel(LogLevel level) {
    if (level == LogLevel::Error) return LogType::Error;
    return level == LogLevel::Warning ? LogType::Warning : LogType::Log;
}

std::string Stamped(std::string_view message, LogType type) {
    return Format("[{0}] [Time: {1:HH:mm:ss}] {2}", StyleOf(type).Name, DateTime::UtcNow(), message);
}

void Forward(std::string line, std::string stackTrace, LogType type);

struct LogForwarding {
    ~LogForwarding() { Log::RemoveHook(Hook); }

    Event<std::string, std::string, LogType> OnReceived;
    bool IsRaising = false;
    int Hook =
        Log::AddHook([](LogLevel level, std::string_view line) { Forward(std::string(line), {}, TypeOfLevel(level)); });
};

const auto listenerThread = std::this_thread::get_id();

void Forward(std::string line, std::string stackTrace, LogType type) {
    if (std::this_thread::get_id() != listenerThread) return PostToMainThread([=] { Forward(line, stackTrace, type); });

    auto& forwarding = Global<LogForwarding>();
    if (std::exchange(forwarding.IsRaising, true)) return;
    forwarding.OnReceived.Raise(line, stackTrace, type);
    forwarding.IsRaising = false;
}

std::string FormatFrames(const std::vector<StackFrame>& frames) {
    std::string text;
    for (const auto& frame : frames)
        text += fmt::format("{} (at {}:{:#x})\n", frame.Function, frame.Module, frame.Offset);
    return text;
}

void LogWithCallers(std::string_view message, LogType type) {
    Log(fmt::format("{}\nCall Stack:\n{}", message, FormatFrames(CallStack(2))), type);
}

std::string DescribeException(const std::exception_ptr& thrown, bool isInner) {
    std::string type = "unknown";
    std::exception_ptr inner;
    try {
        std::rethrow_exception(thrown);
    } catch (const std::exception& error) {
        type = TypeName(typeid(error));
        if (const auto* nested = dynamic_cast<const std::nested_exception*>(&error)) inner = nested->nested_ptr();
    } catch (...) {  // NOLINT(bugprone-empty-catch): it has no type that could be named.
    }
    const auto lines =
        isInner ? "InnerException Type: {0}\nInnerException Message: {1}\n" : "Exception Type: {0}\nMessage: {1}\n";
    return Format(lines, type, MessageOf(thrown)) + (inner ? DescribeException(inner, true) : "");
}

}  // namespace

void Log(std::string_view message, LogType type) {
    if (!message.empty()) Log::Write(StyleOf(type).Level, Stamped(message, type));
}

void LogWarning(std::string_view message) {
    Log(message, LogType::Warning);
}

void LogError(std::string_view message) {
    Log(message, LogType::Error);
}

void LogWithStackTrace(std::string_view message) {
    LogWithCallers(message, LogType::Log);
}

void LogWarningWithStackTrace(std::string_view message) {
    LogWithCallers(message, LogType::Warning);
}

void LogErrorWithStackTrace(std::string_view message) {
    LogWithCallers(message, LogType::Error);
}

std::string GetFormattedStackTrace() {
    return FormatFrames(CallStack(2));
}

void LogFullException(const std::exception_ptr& error) {
    if (error) LogError(DescribeException(error, false));
}

void WriteLine(std::string_view message, LogType type) {
    const auto line = Stamped(message, type);
    std::puts(fmt::format("{}{}\x1b[0m", StyleOf(type).Colour, line).c_str());
    std::fflush(stdout);
    Forward(line, type == LogType::Error ? GetFormattedStackTrace() : "", type);
}

Event<std::string, std::string, LogType>& OnLogMessageReceived() {
    return Global<LogForwarding>().OnReceived;
}

}  // namespace ConsoleExtensions
}  // namespace common
