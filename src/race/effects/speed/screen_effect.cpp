/*
 * Plays particles on the events of the player's car. CachePlayer waits for that car, and only then
 * sets the controller on which the handlers rely. Speed lines can have several askers, so these
 * are kept by key and the lines stop when the last one leaves.
 */
#include "race/effects/speed/screen_effect.h"

#include <algorithm>

#include "engine/core/describe.h"
#include "engine/tasks/wait.h"
#include "race/vehicle/player.h"

namespace race {

DESCRIBE(ScreenEffect, FIELD(_starFieldBlue), FIELD(_startFieldPurple), FIELD(_startFieldYellow), FIELD(_rainBow),
         FIELD(_speedLine));

void ScreenEffect::PlaySpeedLine(Weak<Object> key) {
    // SpeedLineController asks again each frame while the car is fast, so a repeated key must
    // neither lengthen the list nor restart the particles.
    if (std::ranges::count(_speedLineRequests, key) > 0) return;
    _speedLineRequests.push_back(key);
    if (!_controller->FinishedRace()) _speedLine->Play();
}

void ScreenEffect::StopSpeedLine(Weak<Object> key) {
    if (std::erase(_speedLineRequests, key) > 0 && _speedLineRequests.empty()) _speedLine->Stop();
}

void ScreenEffect::DisableEffectAll() {
    for (const auto& effect : {_starFieldBlue, _startFieldPurple, _startFieldYellow, _rainBow, _speedLine})
        effect->Stop();
}

void ScreenEffect::Listen(CarEvents& car) {
    On(car.OnPlayStarFieldBlue, &ScreenEffect::PlayStarFieldBlue);
    On(car.OnPlayStarFieldPurple, &ScreenEffect::PlayStarFieldPurple);
    On(car.OnPlayStarFieldYello, &ScreenEffect::PlayStarFieldYellow);
    On(car.OnPlayCarBecomeInvisible, &ScreenEffect::HandleInvisibleEffect);
    On(car.OnPlaySpeedLine, &ScreenEffect::PlaySpeedLine);
    On(car.OnStopSpeedLine, &ScreenEffect::StopSpeedLine);
}

Routine ScreenEffect::CachePlayer() {
    while (!Player::CurrentCar()) co_await NextFrame();
    _controller = Player::CurrentCar();
    _controller->OnFinish.AddListener(Bind(this, &ScreenEffect::DisableEffectAll));
    // If the component is off by now, this step is left to the next switch-on.
    if (IsEnabled()) BaseCarEffect::WhenEnabled();
}

void ScreenEffect::HandleInvisibleEffect(bool enable) {
    if (enable) _rainBow->Play();
}

}  // namespace race
