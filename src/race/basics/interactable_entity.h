#pragma once

#include <unordered_map>

#include "engine/scene/component.h"
#include "race/basics/interaction.h"

namespace race {

/// Something that a car can touch, and that then ignores the same car for a while.
class InteractableEntity : public Component, public IInteractable {
public:
    DESCRIBED(InteractableEntity);

    static constexpr float DefaultIgnoreDuration = 2;

    void Interact(Weak<BaseCarController> vehicle) override;
    /// Scaled seconds.
    virtual float IgnoreDuration() const { return DefaultIgnoreDuration; }

protected:
    virtual void HandleInteract(Weak<BaseCarController> vehicle) = 0;

private:
    std::unordered_map<Weak<BaseCarController>, double> _interactHistory;
};

}  // namespace race
