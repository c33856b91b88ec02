#include "spare/common/components/movers.h"

#include "engine/core/describe.h"
#include "engine/core/frame_time.h"

namespace common {

DESCRIBE(Mover, FIELD(Space), FIELD(Velocity));

void Mover::EachFrame() {
    const Vector3 step = Velocity * Time::Delta();
    GetTransform()->Translate(Space == MoveSpace::Self ? GetTransform()->TransformDirection(step) : step);
}

DESCRIBE(ForcePusher, FIELD(_rb), FIELD(_force), FIELD(_relative), FIELD(_forceMode), METHOD(Push));

void ForcePusher::Push() {
    if (_rb) _rb->AddForce(_relative ? _rb->Rotation() * _force : _force, _forceMode);
}

}  // namespace common
