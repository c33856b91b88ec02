#pragma once

#include "engine/gui/input/pointer_event.h"

/// Turns the frame's input into pointer events for the GUI, before the frame callbacks run.
namespace engine::PointerRouter {

/// The object with the topmost graphic that catches a press at this pixel; empty when there is none.
Weak<SceneObject> HitTest(Vector2 screenPoint);
/// The object that a tap at this pixel would press or click.
Weak<SceneObject> FindPressTarget(Vector2 screenPoint);

/// The control that was pressed last. A press on anything else, or on a control that is not interactable, clears it.
Weak<SceneObject> Selected();
void SetSelected(Weak<SceneObject> object);

/// Delivers this frame's input. The frame calls it.
void Dispatch();

}  // namespace engine::PointerRouter
