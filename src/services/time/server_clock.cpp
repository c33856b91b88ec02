/*
 * Keeps one reading of the server's time and adds the seconds that the engine's sleepless clock
 * has counted since.
 */
#include "services/time/server_clock.h"

#include "engine/core/global.h"
#include "engine/platform/device.h"
#include "engine/scene/engine.h"

namespace services::RequestResponeHandler {
namespace {

struct Reading {
    DateTime ServerTime = DateTime::UtcNow();
    double ReceivedAt = Engine::SleeplessClock();
    TimeSpan AheadOfDevice{};
};

}  // namespace

DateTime UtcNow() {
    const auto& reading = Global<Reading>();
    return reading.ServerTime.AddSeconds(Engine::SleeplessClock() - reading.ReceivedAt);
}

DateTime ServerTime() {
    return Global<Reading>().ServerTime;
}

void SetServerTime(DateTime time) {
    // `ReceivedAt` is left to its default, which reads the sleepless clock at this moment.
    Global<Reading>() = {.ServerTime = time, .AheadOfDevice = time - DateTime::UtcNow()};
}

DateTime GetClientTimeFromServerTime(DateTime serverTime) {
    // With the server 5 minutes ahead, its 12:05 is 12:00 on the device.
    return serverTime - Global<Reading>().AheadOfDevice;
}

DateTime ConvertUtcToLocal(DateTime utc) {
    return Device::ToLocalTime(utc);
}

}  // namespace services::RequestResponeHandler
