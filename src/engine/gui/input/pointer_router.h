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

/// To be called when something opens or closes beneath the fingers, so that no tap works what the player can't have
/// meant. For `unseenSeconds` after the next frame, taps do nothing at all, or nothing on the object that has
/// `changed`. Where the last one has just been, they do nothing for somewhat longer, as the second one of a double tap,
/// unless that is on the same control. Drags, pedals and sticks go on.
void IgnoreSecondTap(float unseenSeconds = 0.3f, Weak<SceneObject> changed = nullptr);
/// To be called when the control that was tapped last does something else from now on, such as selling the next level.
/// The second tap of a double tap then does nothing on it either.
void IgnoreSecondTapThere();
/// Whether a tap at this pixel would count by now.
bool TakesTap(Vector2 screenPoint);

/// Delivers this frame's input. The frame calls it.
void Dispatch();

}  // namespace engine::PointerRouter
