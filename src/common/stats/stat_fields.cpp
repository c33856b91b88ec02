/*
 * Reads float modifiers and the base values of stats from content nodes. A scalar changes only a
 * modifier's Value, while a map replaces the whole modifier.
 */
#include "common/stats/stat_fields.h"

#include "engine/core/describe.h"

namespace common {

DESCRIBE_ENUM(FloatStatModify::Operator, Add, Multiply, Override, ClampMin, ClampMax, Max);

void ReadContent(const Node& node, FloatModifier& modifier) {
    if (node.IsScalar()) {
        modifier->Value = node.Float();
        return;
    }

    const auto operation = ParseEnum<FloatStatModify::Operator>(node.At("operator").Text());
    if (!operation) node.At("operator").Fail("This is no operator of a modifier");

    const Node* const name = node.Find("name");
    const Node* const order = node.Find("order");
    // An absent name or order is taken from the old modifier. The assignment copies into the
    // object that is already shared, so a stat that holds it sees the new values at its next
    // Update.
    modifier = FloatModifier(name ? name->Text() : modifier->Name(), *operation, node.At("value").Float(),
                             order ? order->Int() : modifier->Order());
}

void ReadContent(const Node& node, ModifiableStat<float>& stat) {
    stat.SetBaseStat(node.Float());
    // Without this the final value would not yet reflect the base that was read.
    stat.Update();
}

void ReadContent(const Node& node, ModifiableStat<bool>& stat) {
    stat.SetBaseStat(node.Bool());
    stat.Update();
}

}  // namespace common
