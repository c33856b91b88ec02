#include "race/items/gadgets/blink.h"

#include "engine/core/describe.h"
#include "engine/render/material.h"
#include "engine/scene/instantiate.h"
#include "engine/scene/transform.h"
#include "race/blackboard/blackboard_keys.h"
#include "race/effects/combat/blink_effects.h"
#include "race/items/item_effects.h"
#include "race/items/item_hits.h"
#include "race/items/item_tuning.h"
#include "race/track/road_below.h"
#include "race/vehicle/car_operations.h"

namespace race {

DESCRIBE(BlinkAction, FIELD(_ghost), FIELD(_distance), FIELD(_timeDelay), FIELD(_defaultShieldMaterial).Optional());

void BlinkAction::TickUpdate(float dt) {
    constexpr float settleDistance = 2;
    if ((_timer += dt) <= _timeDelay) return;

    _timer = 0;
    if (!std::exchange(_hasBlinked, true)) return Teleport();

    _target->OnCarBlinkSuccess.Raise(settleDistance);
    Detach();
}

void BlinkAction::WhenEnabled() {
    const auto look = _target->Data().TryGetValue(BlackboardKeys::BlinkVisualAttributes);
    _currentMaterial = look && look->material ? look->material : _defaultShieldMaterial;
    if (look) {
        _timeDelay = look->timeDelay;
        if (look->blinkEffect) {
            const auto effect = Instantiate(look->blinkEffect, _target)->Find<BlinkEffect>();
            effect->SetTarget(_target, _timeDelay);
            effect->SetEnabled(true);
        }
    }
    _hasBlinked = false;
    _timer = 0;
    _ghost->AttachInstance(_target);
    GameCore::Add(this);
}

void BlinkAction::Teleport() {
    constexpr float widestOffset = 6.5f;
    constexpr float searchHeight = 15;
    constexpr float searchDepth = 13;
    const auto tuning = _target->Data().TryGetValue(BlackboardKeys::BlinkAttributes);
    const float distance =
        (tuning ? tuning->BlinkDistance : _distance) * SpecialFactor(_target, Ability::Identity::Blink);

    auto point = BaseCarControllerExtensions::GetPointOnPath(_target, distance, -widestOffset, widestOffset);
    if (const auto raised = RoadBelow(point.Position + Vectors::Up * searchHeight, searchDepth))
        point.Position = raised->Point + Vectors::Up * 0.1f;
    _target->Blink(point);
    _target->OnPlayBlinkVFXSFX.Raise(distance, _currentMaterial);
    _target->OnCarBlink.Raise();
    _target->OnCarBlinkSuccess.Raise(distance);
}

}  // namespace race
