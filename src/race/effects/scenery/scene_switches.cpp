#include "race/effects/scenery/scene_switches.h"

#include "common/components/singleton.h"
#include "engine/core/describe.h"
#include "engine/scene/transform.h"

namespace race {

DESCRIBE(InvokeOnOff, FIELD(On), FIELD(Off));
DESCRIBE(DetachParentAndRescale, METHOD(DestroyThis));

void DetachParentAndRescale::WhenStarted() {
    GetObject()->SetParent(nullptr);
    GetTransform()->SetLocalScale(Vectors::One);
    GetTransform()->SetPosition(Vectors::Zero);
    GetObject()->FindOrAdd<DontDestroyOnLoadGameObject>();
}

}  // namespace race
