#pragma once

#include <vector>

#include "race/items/item_tuning.h"
#include "race/items/running_attachment.h"

namespace race {

/// Sucks in what lies ahead of the car's nozzle, the nearest first. At its end the car gets a box if it has seen one,
/// or else one of the hazards that it has taken, unless it has an item by then. A second one takes over from the first.
class VacuumAttachment : public Interruptible<UniqueAttachment> {
public:
    DESCRIBED(VacuumAttachment);

    std::string_view Code() const override { return "Vacuum"; }

private:
    void Combine(Weak<UniqueAttachment> additive) override;
    void Begin() override;
    void Tick(float dt) override;
    void End() override;
    void Interrupt() override;

    void StartClock();
    /// Whether something was taken.
    bool ScanItem();
    bool Considers(const Collider& collider);
    void Take(const Collider& collider);
    void PlaySuckFx(Vector3 from) const;
    Ability::Identity RandomSkill();

    Vector3 _defaultBoxSize{1, 1, 1};  ///< The tuning changes its size, but not its proportions.
    float _duration = 5;               ///< Without tuning.
    float _suckInterval = 0.5f;
    Weak<SceneObject> _suckVfx;
    Weak<SceneObject> _vaporVfx;

    VacuumAttributes _vacuumAttributes;
    float _suckTimer = 0;
    float _intervalTimer = 0;
    int _inventoryItemBox = 0;
    List<Ability::Identity> suckedItems;
    std::vector<Weak<Collider>> _found;
};

}  // namespace race
