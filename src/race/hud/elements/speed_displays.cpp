/*
 * Refreshes the speed number and the speed gauge each frame from the player's current car. Without
 * a car, both keep what they last showed.
 */
#include "race/hud/elements/speed_displays.h"

#include "common/text/text_extensions.h"
#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "race/vehicle/base_car_controller.h"
#include "race/vehicle/player.h"

namespace race {

DESCRIBE(CarSpeedUI, FIELD(speedText), FIELD(_param));
DESCRIBE(SpeedBarUI, FIELD(_speedBar), FIELD(_speedPercentScale), FIELD(_fillAmountScale), FIELD(_lerpParam));

void CarSpeedUI::EachFrame() {
    const auto car = Player::CurrentCar();
    if (!car) return;
    // A negative forward speed is shown as 0, which also keeps the cache index valid.
    const int speed = std::max(0, Math::RoundToInt(car->ForwardSpeed() * KmhPerMetrePerSecond * _param.Value()));
    if (speed < StringCache::Count) speedText->SetText(StringCache::Number(speed));
}

void SpeedBarUI::EachFrame() {
    const auto car = Player::CurrentCar();
    if (!car || car->BaseMaxSpeed() <= 0) return;
    // With the default scales, top speed gives 1 * 0.75 * 0.25 = 0.1875 of the image.
    const float target = car->ForwardSpeed() / car->BaseMaxSpeed() * _speedPercentScale * _fillAmountScale;
    // Closes part of the gap per frame: at 0.02 s and a factor of 5, a tenth.
    _speedBar->SetFillAmount(Math::Lerp(_speedBar->FillAmount(), target, _lerpParam * Time::Delta()));
}

}  // namespace race
