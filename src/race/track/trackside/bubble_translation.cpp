/*
 * Moves the object along a cosine of its own clock, applying only the change since the last step,
 * so that movement from elsewhere is kept.
 */
#include "race/track/trackside/bubble_translation.h"

#include "engine/core/describe.h"
#include "engine/scene/transform.h"

namespace race {

DESCRIBE(BubbleTranslation, FIELD(_frequency), FIELD(_amplitude));

void BubbleTranslation::Process(float dt) {
    _timer += dt;
    // Half the amplitude goes each way: 0.2 gives offsets between -0.1 and 0.1.
    MoveToOffset(_amplitude * 0.5f * std::cos(2 * Math::Pi * _frequency * _timer));
}

void BubbleTranslation::WhenDisabled() {
    DiscreteUpdater::RemoveEven(this);
    MoveToOffset(0);
}

void BubbleTranslation::MoveToOffset(float offset) {
    GetTransform()->Translate(GetTransform()->Up() * (offset - _previousOffset));
    _previousOffset = offset;
}

}  // namespace race
