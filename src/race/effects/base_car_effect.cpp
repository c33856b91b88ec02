/*
 * Stores the flag that `On` reads, then runs `Listen` to add or remove handlers.
 */
#include "race/effects/base_car_effect.h"

#include "engine/core/describe.h"

namespace race {

DESCRIBE(BaseCarEffect);

void BaseCarEffect::SetListening(bool isListening) {
    _isListening = isListening;
    if (_controller) Listen(*_controller);
}

}  // namespace race
