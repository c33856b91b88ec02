/*
 * Applies one modifier's operator to the value that ModifiableStat::Update passes from step to
 * step, so order matters. From a base of 10, adding 5 and then multiplying by 2 gives 30; the
 * other way round gives 25.
 */
#include "common/stats/modifiable_stat.h"

namespace common {

float FloatStatModify::Calculate(float stat) const {
    switch (_operator) {
        case Add: return Value + stat;
        case Multiply: return Value * stat;
        case Override: return Value;
        // A lower bound: a stat of 3 with a Value of 5 becomes 5, and one of 8 stays.
        case ClampMin: return std::max(stat, Value);
        case ClampMax: return std::min(stat, Value);
        case Max: return std::max(Value, stat);
    }
    return stat;
}

bool BooleanStatModify::Calculate(bool stat) const {
    switch (_operator) {
        case And: return Value && stat;
        case Or: return Value || stat;
        case Override: return Value;
    }
    // Float and integer modifiers pass the stat through unchanged in this case.
    throw RangeError("Unknown operator of a boolean modifier");
}

int IntegerStatModify::Calculate(int stat) const {
    switch (_operator) {
        case Add: return Value + stat;
        case Multiply: return Value * stat;
    }
    return stat;
}

}  // namespace common
