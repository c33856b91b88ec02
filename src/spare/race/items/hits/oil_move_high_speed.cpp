#include "spare/race/items/hits/oil_move_high_speed.h"

#include "engine/core/describe.h"

namespace race {

DESCRIBE(OilMoveHighSpeed);

void OilMoveHighSpeed::Begin() {
    _target->OnGetOilHighSpeed.Raise();
    _target->Rb()->ClearRotation();
    OilSkid::Begin();
}

}  // namespace race
