#include "race/effects/rendering/material_setters.h"

#include "engine/core/describe.h"

namespace race {

DESCRIBE(ShaderWarmer, FIELD(collections));

void ShaderWarmer::WhenCreated() {
    for (const auto& collection : collections) {
        if (collection) collection->WarmUp();
    }
    Initialized = true;
}

}  // namespace race
