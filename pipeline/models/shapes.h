#pragma once

#include <optional>

#include "pipeline/models/part_fields.h"
#include "pipeline/models/solid.h"

namespace pipeline {

/// The box, sphere, cylinder, cone, torus, lathe, extrusion or loft that a part names, if any.
std::optional<Solid> MakeShape(PartFields& part);

/// A body through cross-sections along z.
Solid MakeLoft(const Node& sections, PartFields& part);

/// A four-cornered patch that lies on `surface`, as a lamp or a window does. `placement` takes the patch into the
/// surface's space.
Solid MakePatch(const Node& corners, PartFields& part, const Solid& surface, const Matrix4& placement);

}  // namespace pipeline
