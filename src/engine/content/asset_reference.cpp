#include "engine/content/asset_reference.h"

#include "engine/core/node.h"

namespace engine {

void ReadContent(const Node& node, AssetReference& reference) {
    reference.Key = node.IsNull() ? "" : node.Text();
    if (Content::AreChecksOn() && reference && !Content::Has(reference.Key)) {
        node.Fail(Content::NotFoundMessage(reference.Key, "content"));
    }
}

}  // namespace engine
