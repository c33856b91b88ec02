#pragma once

#include "engine/gui/rect_transform.h"
#include "menu/layer.h"

namespace menu {

/// Opens a small popup beside the finger, towards the wider side of the screen. A quarter of it lies above the finger,
/// unless the screen ends there.
class TapPopup : public Component {
public:
    DESCRIBED(TapPopup);

    /// For a tap at these pixels. What is in the popup has to be settled.
    void PlaceAt(Vector2 tap);

private:
    void WhenEnabled() override;
    void WhenDisabled() override;
    void Place();

    Vector2 _tap{0.5f};              ///< As a part of the screen, which can be resized meanwhile.
    Weak<RectTransform> _container;  ///< Anchored to the bottom left corner of the screen.
    Weak<Transform> _background;     ///< Points to the left, and is mirrored for a tap on the right.
};

}  // namespace menu
