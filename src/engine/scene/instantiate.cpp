/*
 * Copies a tree of scene objects in two passes and later moves the copy into a scene. The first
 * pass builds objects and components and records each original beside its copy; the second copies
 * field values and translates references through that record, so the record must be complete by
 * then. The copy stays detached until `BringToLife`, which leaves the caller time to change it
 * before callbacks run.
 */
#include "engine/scene/instantiate.h"

#include <unordered_map>
#include <vector>

#include "engine/core/copy.h"
#include "engine/scene/scene.h"

namespace engine {
namespace {

class TreeCloner {
public:
    /// Makes the objects and their components, still with default fields.
    void CopyStructure(Weak<SceneObject> original, Weak<SceneObject> copy) {
        _copies.emplace(original, copy);
        copy->SetTag(original->Tag());
        copy->SetLayer(original->Layer());
        copy->SetActive(original->IsActiveSelf());
        for (int index = 0; index < original->ComponentCount(); ++index) {
            const auto component = original->ComponentAt(index);
            // A new object already has a plain Transform at index 0, so a plain original is paired
            // with that one. A class derived from Transform is added, and `Attach` puts it in the
            // same front place.
            const bool isPlainTransform = &component->Class() == &Transform::DescribedClass();
            _copies.emplace(component, isPlainTransform ? copy->ComponentAt(0) : copy->Add(component->Class()));
            _components.push_back(component);
        }
        for (const auto& child : original->Children()) CopyStructure(child, SceneObject::Create(child->Name(), copy));
    }

    void CopyAllFields() const {
        const ReferenceMap remap = [this](Weak<Object> target) { return CopyOf(target); };
        for (const auto& component : _components) {
            const Instance from = InstanceOf(*component);
            CopyFields(*from.Class, InstanceOf(*CopyOf(component)).Address, from.Address, remap);
        }
    }

    /// Whatever lies outside the tree stands for itself.
    Weak<Object> CopyOf(Weak<Object> original) const {
        const auto found = _copies.find(original);
        return found == _copies.end() ? original : found->second;
    }

private:
    std::unordered_map<Weak<Object>, Weak<Object>> _copies;
    std::vector<Weak<Component>> _components;
};

}  // namespace

Weak<SceneMember> CloneDetached(Weak<SceneMember> original) {
    const auto root = SceneObject::CreateDetached(original->GetObject()->Name());
    try {
        TreeCloner cloner;
        cloner.CopyStructure(original->GetObject(), root);
        cloner.CopyAllFields();
        return cloner.CopyOf(original).As<SceneMember>();
    } catch (...) {
        // The detached scene owns the unfinished tree, so it would stay there after a failed copy.
        DestroyNow(root);
        throw;
    }
}

void BringToLife(Weak<SceneMember> detached, Weak<SceneMember> parent) {
    if (parent) {
        detached->GetObject()->SetParent(parent, Keep::LocalPose);
    } else {
        Scenes::Active()->Adopt(detached->GetObject());
    }
}

}  // namespace engine
