#include "tests/driver/scripted_player.h"

#include "engine/core/frame_time.h"
#include "engine/gui/screen_reader.h"
#include "engine/platform/input.h"
#include "engine/platform/screen.h"
#include "race/blackboard/game_world.h"
#include "race/bots/lanes/ai_center.h"
#include "race/bots/lanes/lane_object.h"
#include "race/items/pickups/game_item.h"
#include "race/items/vehicle_ability.h"
#include "race/track/race_path_extension.h"
#include "race/vehicle/driving/control_attachments.h"
#include "race/vehicle/player.h"

namespace driver {
namespace {

constexpr float ReactionSeconds = 0.3f;
constexpr float SecondsToUseItem = 1;
constexpr float NitroWorthFiring = 20;
constexpr float SightMetres = 60;
constexpr float SteeringReach = 6.5f;  // The offset at full input.
constexpr float CarHalfWidth = 1.2f;
constexpr int InputSteps = 6;
constexpr float FullDrag = 0.3f;  // Of the screen's width, at the default sensitivity.
constexpr int ButtonFinger = 1;

}  // namespace

void ScriptedPlayer::EachFrame() {
    const auto car = race::Player::CurrentCar();
    _untilNextLook -= Time::Delta();
    if (!car || car->CurrentState != RacerState::Race || _untilNextLook > 0) return;
    _untilNextLook = ReactionSeconds;

    LookAhead(*car);
    float best = 0;
    float highestAppeal = Appeal(*car, best);
    for (int step = -InputSteps; step <= InputSteps; ++step) {
        const float input = static_cast<float>(step) / InputSteps;
        const float appeal = Appeal(*car, input * SteeringReach);
        if (appeal <= highestAppeal) continue;
        highestAppeal = appeal;
        best = input;
    }
    if (car->NitroTankAmount() >= NitroWorthFiring && !car->IsNitroring()) return DoubleTap();
    Steer(best - car->playerLaneControl->RawInput);

    const bool hasItem = car->CarAbilityControl && car->CarAbilityControl->CurrentAbility;
    _itemHeldFor = hasItem ? _itemHeldFor + ReactionSeconds : 0;
    if (_itemHeldFor < SecondsToUseItem) return;

    _itemHeldFor = 0;
    if (const auto button = ScreenReader::PressPoint(ScreenReader::Find("ItemButton/Button"))) {
        Input::PostPointerDown(*button, ButtonFinger);
        Input::PostPointerUp(*button, ButtonFinger);
    }
}

void ScriptedPlayer::Steer(float change) {
    if (!_finger) return PutFingerDown();
    _finger->x += change * FullDrag * Screen::Size().x;
    Input::PostPointerMove(*_finger);
}

void ScriptedPlayer::DoubleTap() {
    if (_finger) Input::PostPointerUp(*_finger);
    for (int tap = 0; tap < 2; ++tap) {
        PutFingerDown();
        Input::PostPointerUp(*_finger);
    }
    PutFingerDown();
}

void ScriptedPlayer::PutFingerDown() {
    _finger = Screen::Size() / 2.0f;
    Input::PostPointerDown(*_finger);
}

void ScriptedPlayer::LookAhead(const BaseCarController& car) {
    _sights.clear();
    // It counts in full right in front, and not at all from the limit of sight on.
    const auto see = [&](float distance, float centre, float halfWidth, float appeal) {
        const float ahead = RacePathExtension::Distance(*car.Path(), car.DistanceOnPath(), distance);
        if (ahead < SightMetres)
            _sights.push_back({centre, halfWidth + CarHalfWidth, appeal * (1 - ahead / SightMetres)});
    };
    for (const auto& item : GameWorldBlackboard::GetItems()) {
        if (item && item->Active()) see(item->Coordinate.Distance, item->Coordinate.Offset, 0, 1);
    }
    for (const auto& obstacle : AICenter::Current().ObstacleInfos) {
        const auto& bounds = obstacle->Bounds;
        see(bounds.MaxDistance(), bounds.Offset(), bounds.OffsetExtent() + 0.5f, -4);
    }
    for (const auto& other : GameWorldBlackboard::GetStoredVehicleList()) {
        if (other->ForwardSpeed() < car.ForwardSpeed() - 1)
            see(other->DistanceOnPath(), other->Offset(), CarHalfWidth, -1);
    }
}

float ScriptedPlayer::Appeal(const BaseCarController& car, float offset) const {
    float appeal = -0.01f * std::abs(offset - car.Offset());
    for (const auto& sight : _sights) {
        if (std::abs(sight.Centre - offset) < sight.HalfWidth) appeal += sight.Appeal;
    }
    return appeal;
}

}  // namespace driver
