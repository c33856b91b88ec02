#pragma once

#include "engine/content/pack.h"

namespace engine {

/// Throws `ContentError` when an archive needs what this program lacks, as one of a later version may: a class, a
/// field, a member of an enum, or content that is neither mounted nor in the archive. Loads nothing.
void RequireKnown(const Pack& pack);

}  // namespace engine
