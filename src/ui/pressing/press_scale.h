#pragma once

#include "engine/animation/tween.h"
#include "ui/layer.h"

namespace ui {

/// Shrinks its object while it is held.
class AnimClickScaleItem : public Component, public IPressHandler, public IHoverHandler {
public:
    DESCRIBED(AnimClickScaleItem);

    void OnPointerDown(const PointerEvent& event) override;
    void OnPointerUp(const PointerEvent&) override { Restore(); }
    void OnPointerExit(const PointerEvent&) override { Restore(); }

    bool InteractableWithSelectable = true;  ///< It stays still while the object's control is not interactable.

private:
    void WhenCreated() override;
    void WhenDisabled() override { Restore(); }
    void Restore();

    float duration = 0.15f;
    float scaleValue = 0.95f;

    Vector3 _scaleOrigin;
    Tween _shrink;
    bool _isShrunk = false;
};

}  // namespace ui
