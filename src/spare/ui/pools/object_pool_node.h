#pragma once

#include "engine/core/dictionary.h"
#include "engine/scene/component.h"
#include "ui/layer.h"

namespace ui {

/// Keeps objects under names, and makes a missing one from its template.
class ObjectPoolNode : public Component {
public:
    DESCRIBED(ObjectPoolNode);

    /// The one created last.
    static Weak<ObjectPoolNode> Instance();

    /// A new one is inactive and has no parent.
    Weak<SceneObject> GetNode(const std::string& nodeId);
    /// Activates and keeps the node, unless the id is taken.
    void AddNode(const std::string& nodeId, Weak<SceneObject> node);
    /// It stays under its id.
    static void ReturnToPool(Weak<SceneObject> objectToReturn) { objectToReturn->SetActive(false); }

private:
    void WhenCreated() override;

    Weak<SceneObject> nodePrefab;
    Dictionary<std::string, Weak<SceneObject>> nodeDictionary;
};

}  // namespace ui
