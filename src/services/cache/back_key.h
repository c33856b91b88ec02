#pragma once

#include "engine/core/weak.h"
#include "engine/scene/component.h"
#include "services/layer.h"

/// While anybody holds the back key, no screen answers it.
namespace services::BackKey {

/// Holds the key until `LetGo`. The hold also ends when the holder is destroyed or its layer closes.
void Hold(Weak<Component> holder);
/// Takes effect in the next frame, so that the press which has closed the holder does nothing else.
void LetGo(Weak<Component> holder);
bool IsHeld();

}  // namespace services::BackKey
