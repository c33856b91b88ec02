#pragma once

#include <span>

#include "engine/core/scratch.h"
#include "engine/render/render_queue.h"

namespace engine {

/// Items that can share a draw call: copies of one mesh with one look, or draw lists of one state and place.
using DrawGroup = Scratch<const RenderQueue::Item*>;

/// Takes the first of the sorted items, which must be there, and those that can be drawn with it. Their entries become
/// null.
DrawGroup TakeDrawGroup(std::span<const RenderQueue::Item*> sorted);

}  // namespace engine
