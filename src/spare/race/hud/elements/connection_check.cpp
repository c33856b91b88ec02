#include "spare/race/hud/elements/connection_check.h"

#include "engine/core/describe.h"
#include "engine/tasks/wait.h"
#include "ui/popups/no_internet.h"

namespace race {

DESCRIBE(NoInternetCheckButton, FIELD(_button), FIELD(_i2Key));
DESCRIBE(EllipsisTextAnimation, FIELD(text));

void NoInternetCheckButton::CheckNoInternet() {
    NoInternetHelper::OnCheckNoInternet.Raise(_i2Key, {});
}

void EllipsisTextAnimation::Tick() {
    constexpr int MostDots = 3;
    text->SetText(std::string(loadTick, '.'));
    loadTick = (loadTick + 1) % (MostDots + 1);
}

Routine EllipsisTextAnimation::Animate() {
    constexpr float SecondsPerDot = 0.2f;
    while (true) {
        co_await WaitSeconds(SecondsPerDot);
        Tick();
    }
}

}  // namespace race
