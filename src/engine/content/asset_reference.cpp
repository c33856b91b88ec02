#include "engine/content/asset_reference.h"

#include "engine/core/node.h"

namespace engine {

void ReadContent(const Node& node, AssetReference& reference) {
    reference.Key = node.IsNull() ? "" : node.Text();
    if (!Content::AreChecksOn() || !reference) return;

    // Only loading tells whether an entry has a part.
    const bool exists =
        reference.Key.ends_with(']') ? bool(Content::Find<Object>(reference.Key)) : Content::Has(reference.Key);
    if (!exists) node.Fail(Content::NotFoundMessage(reference.Key, "content"));
}

}  // namespace engine
