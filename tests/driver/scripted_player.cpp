/*
 * Plays a race through the same pointer input that a person would use. Each frame counts down to
 * the next look; at a look, LookAhead gathers what lies on the road, Appeal rates a row of
 * offsets, and the best one is steered to by dragging a finger. Nitro is fired by a double tap,
 * and items and skills by pressing their buttons. `_finger` holds the place of the steering finger
 * while it is down and is empty otherwise, so input for that finger must keep it up to date.
 */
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
#include "race/vehicle/rev/rev.h"

namespace driver {
namespace {

constexpr float SecondsToUseItem = 1;
constexpr float NitroWorthFiring = 20;
constexpr float SteeringReach = 6.5f;  // The offset at full input.
constexpr float CarHalfWidth = 1.2f;
// Steps to each side, which with the middle makes 13 inputs from -1 to 1, about 1.08 apart in
// offset.
constexpr int InputSteps = 6;
constexpr float FullDrag = 0.3f;  // Of the screen's width, at the default sensitivity.
// A second pointer, so that pressing a button does not lift or move the steering finger.
constexpr int ButtonFinger = 1;

}  // namespace

// An ordinary player keeps the default reaction time and sight. An expert looks ten times a
// second, sees 100 metres, works the rev and uses the skill.
void ScriptedPlayer::Join(bool isExpert) {
    const auto player = SceneObject::Create("ScriptedPlayer")->Add<ScriptedPlayer>();
    if (!isExpert) return;

    player->_isExpert = true;
    player->_reactionSeconds = 0.1f;
    player->_sightMetres = 100;
}

void ScriptedPlayer::EachFrame() {
    const auto car = race::Player::CurrentCar();
    _untilNextLook -= Time::Delta();
    // Comes before the test of the countdown, because the rev needs an answer each frame and not
    // once a look.
    if (car && car->CurrentState == RacerState::Rev && _isExpert) return Rev(*car);
    if (!car || car->CurrentState != RacerState::Race || _untilNextLook > 0) return;
    _untilNextLook = _reactionSeconds;

    LookAhead(*car);
    float best = 0;
    // Starts from the middle, and others must be strictly better, so on an empty road with the car
    // at offset 0 the input stays 0.
    float highestAppeal = Appeal(*car, best);
    for (int step = -InputSteps; step <= InputSteps; ++step) {
        const float input = static_cast<float>(step) / InputSteps;
        const float appeal = Appeal(*car, input * SteeringReach);
        if (appeal <= highestAppeal) continue;
        highestAppeal = appeal;
        best = input;
    }
    // Ends this look without steering, as the double tap puts the finger down afresh in the
    // middle.
    if (car->NitroTankAmount() >= NitroWorthFiring && !car->IsNitroring()) return DoubleTap();
    // A drag is relative, so what counts is the gap between the wanted input and the present one.
    Steer(best - car->playerLaneControl->RawInput);

    const bool hasItem = car->CarAbilityControl && car->CarAbilityControl->CurrentAbility;
    // Runs once a look, so it adds the reaction time and not the frame time. Losing the item sets
    // it back to 0.
    _itemHeldFor = hasItem ? _itemHeldFor + _reactionSeconds : 0;
    if (_itemHeldFor >= SecondsToUseItem) {
        _itemHeldFor = 0;
        PressButton("ItemButton/Button");
    } else if (_isExpert) {
        PressButton("SkillButton/Button");  // It takes no press before the skill is ready.
    }
}

void ScriptedPlayer::Rev(const BaseCarController& car) {
    const auto engine = car.FindInChildren<race::Rev>();
    if (!engine || !engine->StartRev) return;

    const Vector2 green = engine->GetCurrentRevGreenrangeValue();
    // Aims at the middle of the green range: from 0.6 to 0.8, a value under 0.7 is low. The finger
    // is down while the value is low and up otherwise, and input is sent only when that has to
    // change.
    const bool isLow = engine->Value < (green.x + green.y) / 2;
    if (isLow == _finger.has_value()) return;
    if (isLow) return PutFingerDown();
    Input::PostPointerUp(*_finger);
    _finger.reset();
}

void ScriptedPlayer::PressButton(std::string_view name) {
    if (const auto button = ScreenReader::PressPoint(ScreenReader::Find(name))) {
        Input::PostPointerDown(*button, ButtonFinger);
        Input::PostPointerUp(*button, ButtonFinger);
    }
}

// The first call only puts the finger down, and moving starts with the next look. On a screen 1000
// wide, a change of 0.5 moves it by 0.5 × 0.3 × 1000 = 150.
void ScriptedPlayer::Steer(float change) {
    if (!_finger) return PutFingerDown();
    _finger->x += change * FullDrag * Screen::Size().x;
    Input::PostPointerMove(*_finger);
}

// A held finger is lifted first, or the first tap would not count as a new press. The last press
// stays down for steering.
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
    // What is right in front counts in full, and what is at the limit of sight not at all.
    const auto see = [&](float distance, float centre, float halfWidth, float appeal) {
        // With a sight of 100 metres, an obstacle 25 ahead weighs -4 × 0.75 = -3. Half the car's
        // width is added to each sight, so that Appeal can treat the car as a point.
        const float ahead = RacePathExtension::Distance(*car.Path(), car.DistanceOnPath(), distance);
        if (ahead < _sightMetres)
            _sights.push_back({centre, halfWidth + CarHalfWidth, appeal * (1 - ahead / _sightMetres)});
    };
    for (const auto& item : GameWorldBlackboard::GetItems()) {
        if (item && item->Active()) see(item->Coordinate.Distance, item->Coordinate.Offset, 0, 1);
    }
    for (const auto& obstacle : AICenter::Current().ObstacleInfos) {
        const auto& bounds = obstacle->Bounds;
        see(bounds.MaxDistance(), bounds.Offset(), bounds.OffsetExtent() + 0.5f, -4);
    }
    for (const auto& other : GameWorldBlackboard::GetStoredVehicleList()) {
        // Only cars slower by more than 1 are worth avoiding. The player's own car fails this test
        // if it is in the list, as it cannot be slower than itself.
        if (other->ForwardSpeed() < car.ForwardSpeed() - 1)
            see(other->DistanceOnPath(), other->Offset(), CarHalfWidth, -1);
    }
}

float ScriptedPlayer::Appeal(const BaseCarController& car, float offset) const {
    // A small cost for moving, which decides between offsets that are otherwise equal: 5 to the
    // side costs 0.05. Sights that overlap at an offset add up, so an item beside an obstacle does
    // not tempt the car into it.
    float appeal = -0.01f * std::abs(offset - car.Offset());
    for (const auto& sight : _sights) {
        if (std::abs(sight.Centre - offset) < sight.HalfWidth) appeal += sight.Appeal;
    }
    return appeal;
}

}  // namespace driver
