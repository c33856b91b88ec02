#pragma once

#include <exception>
#include <string>
#include <string_view>
#include <vector>

#include "common/layer.h"
#include "engine/core/event.h"
#include "engine/platform/line_reader.h"

namespace common {

/// Log lines with a time stamp, and commands from the standard input. The match server uses them most.
namespace ConsoleExtensions {

enum class LogType { Log, Warning, Error };

/// Any thread may log. An empty message is not logged.
void Log(std::string_view message, LogType type = LogType::Log);
void LogWarning(std::string_view message);
void LogError(std::string_view message);

void LogWithStackTrace(std::string_view message);
void LogWarningWithStackTrace(std::string_view message);
void LogErrorWithStackTrace(std::string_view message);
/// A line for each caller, the innermost first, without the function that asks.
std::string GetFormattedStackTrace();

/// Logs the type and message of an exception, and of those that are nested in it.
void LogFullException(const std::exception_ptr& error = std::current_exception());

/// Writes to the standard output, in colour, and not to the log.
void WriteLine(std::string_view message, LogType type = LogType::Log);

/// Every line of the log and of `WriteLine`, with a call stack for the errors of `WriteLine`. It is raised on the main
/// thread, and not for what its own listeners log.
Event<std::string, std::string, LogType>& OnLogMessageReceived();

using CommandHandler = Action<std::vector<std::string>>;

/// `param` describes the arguments, for the help.
void RegisterCommand(const std::string& command, CommandHandler handler, std::string param = {});
void ExecuteCommand(const std::string& command, std::vector<std::string> args);
void LogHelpCommand();

/// Runs the lines "name param=value ..." that arrive, on the main thread, until the input ends. One that fails is
/// logged. Does nothing while a reader runs. `input` must outlive the reading.
void StartReadCommand(LineReader& input = StandardInput());

/// Forgets the commands and the listeners, and stops the reader.
void Dispose();

}  // namespace ConsoleExtensions

}  // namespace common
