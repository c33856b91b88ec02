#include "menu/workshop/workshop_tracking.h"

#include <string>

#include "engine/core/log.h"
#include "engine/tasks/wait.h"
#include "services/analytics/analytics.h"

namespace menu::WorkShopUtility {
namespace {

/// A frame later, so that it never delays the answer to a tap.
Task<> SendWorkshopEvent(std::string value) {
    co_await NextFrame();
    FirebaseManager::FirebaseUITrackingLog("ui_workshop", value);
}

}  // namespace

void TrackingWSEvent(std::string_view value) {
    Log::Info("{}", value);
    SendWorkshopEvent(std::string(value));
}

}  // namespace menu::WorkShopUtility
