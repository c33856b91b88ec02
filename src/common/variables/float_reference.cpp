/*
 * Reads a float reference: the text is tried as a variable's key first, and as a number only when
 * none is found.
 */
#include "common/variables/float_reference.h"

#include "engine/content/content.h"

namespace common {

void ReadContent(const Node& node, VariableReference<float>& reference) {
    reference.Variable = Content::Find<FloatVariable>(node.Text());
    reference.UseConstant = !reference.Variable;
    if (reference.UseConstant) reference.ConstantValue = node.Float();
}

}  // namespace common
