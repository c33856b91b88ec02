#pragma once

#include "common/events/delegates.h"
#include "engine/animation/tween.h"
#include "engine/gui/controls/control.h"
#include "engine/gui/graphics/image.h"
#include "ui/layer.h"

namespace ui {

/// A control that draws its own state, where the engine's are tinted.
class ClickableElement : public Control, public IClickHandler, public IHoverHandler {
public:
    DESCRIBED(ClickableElement);

    bool IsPointerDown() const { return _isPointerDown; }
    /// It changes only during a press.
    bool IsPointerInside() const { return _isPointerInside; }

    virtual void InvokeClick() = 0;

    void OnPointerDown(const PointerEvent& event) override;
    void OnPointerUp(const PointerEvent& event) override;
    void OnPointerClick(const PointerEvent& event) override;
    void OnPointerEnter(const PointerEvent&) override { SetPointerInside(true); }
    void OnPointerExit(const PointerEvent&) override { SetPointerInside(false); }

protected:
    ClickableElement();

    virtual void UpdateState(bool /*instant*/) {}

    void WhenEnabled() override;
    void WhenDisabled() override;

    Weak<Image> _image;  ///< The object's own, unless content names another.

private:
    void SetPointerInside(bool isInside);

    bool _isPointerDown = false;
    bool _isPointerInside = false;
};

/// Calls its handlers, oldest first.
class BaseButton : public ClickableElement {
public:
    DESCRIBED(BaseButton);

    void AddListener(Action<> action) { _responses.Add(std::move(action)); }
    void RemoveListener(const Action<>& action) { _responses.Remove(action); }
    void InvokeClick() override { _responses.Invoke(false); }

private:
    DelegateCollection<> _responses;
};

/// Fades its image to another colour while it is pressed.
class ColorButton : public BaseButton {
public:
    DESCRIBED(ColorButton);

    void StartColorTween(Color targetColor, bool instant);

    Color NormalColor = Colors::White;
    Color PressColor = Colors::White;

private:
    void UpdateState(bool instant) override;

    Tween _fade;
};

}  // namespace ui
