#pragma once

#include <vector>

#include "engine/core/event.h"
#include "engine/gui/graphics/image.h"
#include "engine/gui/input/pointer_event.h"
#include "ui/layer.h"

namespace ui {

/// On a tutorial's dim: catches every touch but those inside the allowed rectangles, which reach the controls below.
class CustomRaycastFilter : public Component, public IHitFilter, public IClickHandler {
public:
    DESCRIBED(CustomRaycastFilter);

    void ActiveRaycastTarget(bool isActive) { _image->SetCatchesTouches(isActive); }

    /// This one is kept apart from the list.
    void SetRectAllow(Weak<RectTransform> rect) { _rectAllow = rect; }
    void AddRectAllow(Weak<RectTransform> rect);
    void RemoveRectAllow(Weak<RectTransform> rect) { std::erase(_rectAllows, rect); }
    void RemoveAllRectAllow() { _rectAllows.clear(); }

    bool CatchesPoint(Vector2 screenPoint) override;
    void OnPointerClick(const PointerEvent&) override { OnInteract.Raise(); }

    bool OffRectAllow = false;  ///< Every touch is caught.
    Event<> OnInteract;         ///< The dim itself has been clicked.

private:
    Weak<Image> _image;
    Weak<RectTransform> _rectAllow;
    std::vector<Weak<RectTransform>> _rectAllows;
};

}  // namespace ui
