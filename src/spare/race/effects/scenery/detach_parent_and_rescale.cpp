/*
 * Makes its object a root at the origin with unit scale, and has it outlive scene loads.
 */
#include "spare/race/effects/scenery/detach_parent_and_rescale.h"

#include "common/components/singleton.h"
#include "engine/core/describe.h"
#include "engine/scene/transform.h"

namespace race {

DESCRIBE(DetachParentAndRescale, METHOD(DestroyThis));

void DetachParentAndRescale::WhenStarted() {
    GetObject()->SetParent(nullptr);
    // Without a parent, the local scale is the world scale.
    GetTransform()->SetLocalScale(Vectors::One);
    GetTransform()->SetPosition(Vectors::Zero);
    GetObject()->FindOrAdd<DontDestroyOnLoadGameObject>();
}

}  // namespace race
