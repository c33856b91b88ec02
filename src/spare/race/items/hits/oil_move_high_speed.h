#pragma once

#include "race/items/hits/field_hits.h"

namespace race {

class OilMoveHighSpeed : public OilSkid {
public:
    DESCRIBED(OilMoveHighSpeed);

    OilMoveHighSpeed() : OilSkid("Oil Move High") {}

private:
    void Begin() override;
};

}  // namespace race
