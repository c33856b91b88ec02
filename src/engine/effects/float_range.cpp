/*
 * Reads a range from content, keeping the two numbers in the order written; a list of another
 * length fails.
 */
#include "engine/effects/float_range.h"

#include "engine/core/node.h"

namespace engine {

void ReadContent(const Node& node, FloatRange& value) {
    if (node.IsScalar()) {
        value = node.Float();
        return;
    }
    if (node.Items().size() != 2) node.Fail("expected a number or [min, max]");
    value = {node.Items()[0].Float(), node.Items()[1].Float()};
}

}  // namespace engine
