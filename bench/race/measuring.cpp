#include "bench/race/measuring.h"

#include <chrono>
#include <fstream>

#include <malloc.h>

#include "engine/core/log.h"

namespace driver {
namespace {

DriverOptions BeginMeasuring(const std::filesystem::path& data, std::string server) {
    Log::SetLevel(LogLevel::Error);
    malloc_trim(0);
    std::ofstream("/proc/self/clear_refs") << "5";  // Resets the peak.
    return {.Game = {.Server = std::move(server), .DataFolder = data}, .FramesPerSecond = BenchFramesPerSecond};
}

}  // namespace

FreshGame::FreshGame(std::string server) : Game(BeginMeasuring(Data.Path(), std::move(server))) {}

double SecondsFor(const std::function<void()>& work) {
    const auto began = std::chrono::steady_clock::now();
    work();
    return std::chrono::duration<double>(std::chrono::steady_clock::now() - began).count();
}

double PeakMegabytes() {
    std::ifstream status("/proc/self/status");
    for (std::string word; status >> word && word != "VmHWM:";) {
    }
    double kilobytes = 0;
    status >> kilobytes;
    return kilobytes / 1024;
}

}  // namespace driver
