#pragma once

#include <span>
#include <string_view>
#include <vector>

#include "engine/content/load_value.h"
#include "engine/scene/component.h"

namespace engine {

/// Components are named as their classes are; every other key of an object begins in lower case.
bool IsComponentKey(std::string_view key);

/// Makes detached trees from expanded objects, in two steps so that any field can refer to any object. The nodes must
/// outlive it. Throws `ContentError`.
class ObjectBuilder {
public:
    /// Makes the objects and their components. Nothing is left behind if that fails.
    explicit ObjectBuilder(std::span<const Node> roots);

    /// Loads the components' fields and the objects' poses. The trees are destroyed if that fails.
    void Fill(InlineAssets* inlined = nullptr);

    const std::vector<Weak<SceneObject>>& Roots() const { return _roots; }

private:
    struct Pending {
        const Node* Source;
        Weak<SceneMember> Target;  ///< A component awaits its fields, an object its pose.
    };

    void Populate(const Node& source, Weak<SceneObject> object);
    void AddComponent(const Node& fields, Weak<SceneObject> object);
    void DestroyRoots();

    std::vector<Weak<SceneObject>> _roots;
    std::vector<Pending> _pending;
};

}  // namespace engine
