#pragma once

#include "race/vehicle/attachments/attachment.h"

namespace race {

/// A car's nitro. A pickup attaches another tank, which pours its amount into the car's own.
class NitroTankAttachment : public UniqueAttachment {
public:
    DESCRIBED(NitroTankAttachment);

    static constexpr float Capacity = 100;

    std::string_view Code() const override { return "Nitro"; }
    float Amount() const { return _amount; }
    bool IsHaveNitro() const { return _amount >= 1; }

    void AddNitro(float addition);
    void AddNitroWithoutEffect(float addition);
    void AddFullNitro(bool withEffect);
    // These three change the amount without raising any event.
    void AddNitroWithoutEffectStartGame(float addition) { SetNitroStartGame(_amount + addition); }
    void SetNitroStartGame(float amount);
    /// May leave less than nothing in the tank.
    void Consume(float amount) { _amount -= amount; }

    float LastTimeGetNitro = 0;  ///< Race time of the player's last pickup.

private:
    void Combine(Weak<UniqueAttachment> additive) override;
    void TrackPickup(float amount);

    float _amount = 0;
};

}  // namespace race
