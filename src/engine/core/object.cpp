#include "engine/core/object.h"

#include "engine/core/describe.h"

namespace engine {

DESCRIBE(Object);

const ClassInfo& Object::Class() const {
    return ClassInfo::Of(typeid(*this));
}

}  // namespace engine
