#pragma once

#include "engine/core/described.h"
#include "ui/layer.h"

namespace ui {

/// Which of its fields names a pool's template.
enum class LoadPrefabType { LoadByName, LoadByPath, LoadByReference };
DESCRIBED_ENUM(LoadPrefabType);

}  // namespace ui
