/*
 * A registry of scene objects by id, reached through a global that each new instance overwrites.
 * GetNode creates what it can't find, AddNode takes in objects made elsewhere, and returning one
 * only hides it, so the next GetNode finds it still inactive.
 */
#include "spare/ui/pools/object_pool_node.h"

#include "engine/core/describe.h"
#include "engine/core/global.h"
#include "engine/scene/instantiate.h"

namespace ui {

DESCRIBE(ObjectPoolNode, FIELD(nodePrefab));

Weak<ObjectPoolNode> ObjectPoolNode::Instance() {
    return Global<Weak<ObjectPoolNode>>();
}

void ObjectPoolNode::WhenCreated() {
    Global<Weak<ObjectPoolNode>>() = this;
}

Weak<SceneObject> ObjectPoolNode::GetNode(const std::string& nodeId) {
    auto node = nodeDictionary.GetOrDefault(nodeId);
    if (node) return node;

    node = Instantiate(nodePrefab);
    node->SetName(nodeId);
    node->SetActive(false);
    nodeDictionary.Set(nodeId, node);
    return node;
}

void ObjectPoolNode::AddNode(const std::string& nodeId, Weak<SceneObject> node) {
    // The first object under an id wins; the newcomer is left as it was, neither activated nor
    // stored.
    if (nodeDictionary.GetOrDefault(nodeId)) {
        Log::Warning("Node with id {} already exists in the pool.", nodeId);
        return;
    }
    node->SetActive(true);
    nodeDictionary.Set(nodeId, node);
}

}  // namespace ui
