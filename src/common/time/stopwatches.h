#pragma once

#include <string>
#include <string_view>

#include "common/layer.h"

namespace common {

/// Stopwatches by name, in real seconds as of the frame's start.
namespace TimeTracker {

/// From zero, also when it is already running.
void Start(const std::string& key);
void End(const std::string& key);
/// -1 for a key that has not been started.
float Get(const std::string& key);
/// Forgets the key.
void Reset(const std::string& key);
void Clear();

}  // namespace TimeTracker

/// One stopwatch that writes to the log, for measuring code.
namespace CodeExecutionTimer {

void Start(std::string_view classWatch, std::string_view methodWatch);
void StopAndLogTime(std::string_view classWatch, std::string_view methodWatch);

}  // namespace CodeExecutionTimer
}  // namespace common
