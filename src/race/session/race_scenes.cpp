/*
 * Keeps the pending payment and the failure flag in one global record, so that they outlast the
 * change of scenes.
 */
#include "race/session/race_scenes.h"

#include <utility>

#include "engine/content/scene_loading.h"
#include "engine/core/global.h"
#include "engine/core/log.h"

namespace race {
namespace {

struct Departure {
    Action<> Pay;
    bool HasFailed = false;
};

}  // namespace

void RaceScenes::PayOnceLoaded(Action<> pay) {
    Global<Departure>().Pay = std::move(pay);
}

void RaceScenes::Pay() {
    // The slot is emptied before the payment runs, so one payment cannot run twice.
    std::exchange(Global<Departure>().Pay, {})();
}

void RaceScenes::Abandon(Weak<Component> caller, std::string_view reason) {
    if (!caller) return;

    caller->GetObject()->SetActive(false);
    // Replacing the whole record also drops the pending payment.
    Global<Departure>() = {.HasFailed = true};
    Log::Error("The race cannot start: {}", reason);
    Scenes::LoadAsync(std::string(Menu));
}

bool RaceScenes::TakeFailure() {
    return std::exchange(Global<Departure>().HasFailed, false);
}

}  // namespace race
