#pragma once

#include "engine/core/event.h"
#include "engine/gui/gui_component.h"
#include "engine/gui/input/pointer_event.h"
#include "menu/layer.h"

namespace menu {

/// The area of a screen in which a drag turns the car. A finger that slides off it pauses the turning.
class CamGaraRotaTouch : public GuiComponent, public IPressHandler, public IClickHandler, public IHoverHandler {
public:
    DESCRIBED(CamGaraRotaTouch);

    Event<> OnTap;  ///< The finger has not turned the car.

private:
    void OnPointerClick(const PointerEvent& event) override;
    void OnPointerDown(const PointerEvent&) override { SetPressing(true); }
    void OnPointerUp(const PointerEvent&) override { SetPressing(false); }
    void OnPointerEnter(const PointerEvent&) override;
    void OnPointerExit(const PointerEvent&) override;
    void SetPressing(bool isPressing);

    bool _isPressing = false;
};

}  // namespace menu
