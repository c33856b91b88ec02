#pragma once

#include "common/stats/stat_fields.h"
#include "race/bots/brain/shared_attributes.h"
#include "race/vehicle/attachments/attachment.h"

namespace race {

class Director;

/// Multiplies a car's acceleration from `Buff` until it is detached.
class AccelerationBreakthroughBuff : public UniqueAttachment {
public:
    DESCRIBED(AccelerationBreakthroughBuff);

    std::string_view Code() const override { return "AccelBuff"; }
    void SetAccelerationBuffValue(float scaler) { CarAccelerationScaler = scaler; }
    void Buff();
    void Debuff();

    float CarAccelerationScaler = 1;

private:
    void WhenDisabled() override;

    FloatModifier _AccelBuffScaler{"Accel_buff", FloatStatModify::Multiply, 0};
};

/// Helps the stragglers in the last phase of a race.
class DirectorCompetitorsBuff : public Component {
public:
    DESCRIBED(DirectorCompetitorsBuff);

    /// Moves the buffs to the cars that are last now, the player's too.
    void BuffAccelerationBottomPositions();
    /// The same with a fresh ranking.
    void BuffAccelerationBottomPositionsNotInOrdered();
    /// Gives a box to the bots after the player, or after the first two, in the order of the race's vehicle list.
    void GiveRandomItemToBottomPosition();
    void RemoveAllBuffes();

    CarList CurrentCarsBuffedAccel;

private:
    void Buff(Weak<BaseCarController> car);
    void Debuff(Weak<BaseCarController> car);

    Weak<Director> RaceLevelDirector;
    Weak<AccelerationBreakthroughBuff> AccelerationBuffAttachment;
};

}  // namespace race
