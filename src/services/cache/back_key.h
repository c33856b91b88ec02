#pragma once

#include "engine/core/weak.h"
#include "engine/scene/component.h"
#include "services/layer.h"

/// While anybody holds the back key, no screen answers it.
namespace services::BackKey {

/// Until the holder lets go. That also happens by itself, when it is destroyed or its layer closes.
void Hold(Weak<Component> holder);
/// From the next frame on, so that the press which has closed the holder does nothing else.
void LetGo(Weak<Component> holder);
bool IsHeld();

}  // namespace services::BackKey
