#pragma once

#include "common/variables/variable_object.h"
#include "engine/core/list.h"
#include "engine/math/curve.h"

namespace common {

class AnimationCurveObject : public VariableObject<Curve> {
public:
    DESCRIBED(AnimationCurveObject);
};

class CurveListVariable : public VariableObject<List<Curve>> {
public:
    DESCRIBED(CurveListVariable);
};

/// Presets of the distances that the bots try to keep.
class DesiredDistanceGroup : public CurveListVariable {
public:
    DESCRIBED(DesiredDistanceGroup);

    /// An index out of range is logged, and gives the nearest preset.
    Weak<CurveListVariable> Get(int data) const;

    List<Weak<CurveListVariable>> Set;
};

class RandomAnimationCurveCollection : public CurveListVariable {
public:
    DESCRIBED(RandomAnimationCurveCollection);

    Weak<CurveListVariable> Get() const;

    List<Weak<CurveListVariable>> Pool;
};

}  // namespace common
