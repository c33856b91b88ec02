/*
 * Puts a stored placement onto a transform: position and rotation in the world, but the scale
 * relative to the parent.
 */
#include "spare/common/geometry/virtual_transform.h"

#include "engine/core/describe.h"

namespace common {

DESCRIBE(VirtualTransform, FIELD(Position), FIELD(Rotation), FIELD(Scale));

void Library::SetValue(Weak<Transform> main, const VirtualTransform& target) {
    main->SetPositionAndRotation(target.Position, target.Rotation);
    main->SetLocalScale(target.Scale);
}

}  // namespace common
