#pragma once

#include <string>

#include "engine/core/date_time.h"

namespace engine {

enum class Reachability { None, Carrier, Lan };

/// The machine that the game runs on.
namespace Device {

/// 32 hexadecimal digits, made on first use and kept in the persistent folder: each data folder is a device of its own.
std::string Id();

std::string Model();
std::string Name();
/// Its name and version.
std::string OperatingSystem();
int MemoryMegabytes();

/// `None` while requests go unanswered, and otherwise what the system reports.
Reachability NetworkReachability();
/// What the system reports: `Lan` until told otherwise, as a server may be on this very machine. A change deserves a
/// new try, so requests count as answered again.
void SetNetworkReachability(Reachability reachability);
/// Told by whoever sends requests, since only their outcome shows whether anybody can be reached.
void SetRequestsAnswered(bool areAnswered);
bool AreRequestsAnswered();

/// The user's language as an ISO 639 code; "en" when the system names none.
std::string Language();
/// The user's country as an ISO 3166 code such as "VN"; empty when the system names none.
std::string Region();

/// How far the local clock is ahead of UTC at that moment.
TimeSpan UtcOffset(DateTime utc = DateTime::UtcNow());
inline DateTime ToLocalTime(DateTime utc) {
    return utc + UtcOffset(utc);
}
inline DateTime LocalNow() {
    return ToLocalTime(DateTime::UtcNow());
}

}  // namespace Device

}  // namespace engine
