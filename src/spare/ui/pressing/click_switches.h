#pragma once

#include "common/events/delegates.h"
#include "engine/gui/input/pointer_event.h"
#include "engine/scene/component.h"
#include "ui/layer.h"

namespace ui {

/// Tells its handlers of a click, newest first. It needs a graphic on or below its object.
class ClickEventDetect : public Component, public IClickHandler {
public:
    DESCRIBED(ClickEventDetect);

    void OnPointerClick(const PointerEvent&) override { OnClick.Raise(); }

    DelegateCollection<> OnClick;
};

/// Lets a button show and hide an object in turn.
class ClickShowHide : public Component {
public:
    DESCRIBED(ClickShowHide);

    void SetStatus() { uiObject->SetActive(!uiObject->IsActiveSelf()); }

private:
    Weak<SceneObject> uiObject;
};

/// Lets a button that covers toggles pass its click on to the topmost of them.
class ToggleCheckAndPassClick : public Component {
public:
    DESCRIBED(ToggleCheckAndPassClick);

    void OnClick();
};

}  // namespace ui
