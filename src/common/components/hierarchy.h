#pragma once

#include <string_view>
#include <vector>

#include "common/layer.h"
#include "engine/core/list.h"
#include "engine/scene/scene.h"
#include "engine/scene/transform.h"

// Searching and switching trees of objects. A search goes depth first, an object before its children, and includes
// inactive objects unless it says otherwise.

namespace common {

constexpr std::string_view RaceSceneName = "GamePlay";

namespace Helper {

/// Whether the race scene is loaded.
bool IsInGame();

/// Ignores an absent object, as do `DestroyAllChildren` and `FindComponent`.
void SetActive(Weak<SceneMember> member, bool active);
/// At the end of the frame.
void DestroyAllChildren(Weak<SceneMember> parent);

// These two begin with the parent itself.
Weak<Transform> FindTransformInChildrenWithName(Weak<SceneMember> parent, std::string_view name);
Weak<Transform> FindTransformInChildrenStartWith(Weak<SceneMember> parent, std::string_view prefix);

/// On the root or below it.
template <class T>
Weak<T> FindComponent(Weak<SceneMember> root) {
    return root ? root->FindInChildren<T>(Inactive::Include) : nullptr;
}
template <class T>
std::vector<Weak<T>> FindAllComponent(Weak<SceneMember> root) {
    return root->FindAllInChildren<T>(Inactive::Include);
}

/// Below the parent only.
template <class T>
Weak<T> FindComponentInChildren(Weak<SceneMember> parent) {
    for (const auto& child : parent->GetObject()->Children()) {
        if (const auto found = FindComponent<T>(child)) return found;
    }
    return nullptr;
}
template <class T>
std::vector<Weak<T>> FindAllInChildren(Weak<SceneMember> root) {
    auto found = FindAllComponent<T>(root);
    found.erase(found.begin(), found.begin() + std::ssize(root->FindAll<T>()));
    return found;
}
/// The same, appended to a list.
template <class T>
void FindAllComponentsInChildren(Weak<SceneMember> root, List<Weak<T>>& outputList) {
    outputList.AddRange(FindAllInChildren<T>(root));
}

/// The outputs, where there is one, of the transforms that meet the condition. A condition that throws is not met.
template <class Condition, class GetOutput>
auto FindAll(Weak<SceneMember> parent, Condition condition, GetOutput getOutput, bool ignoreParent = false) {
    const auto meets = [&](Weak<Transform> node) -> bool {
        try {
            return condition(node);
        } catch (const std::exception&) {
            return false;
        }
    };
    std::vector<decltype(getOutput(Weak<Transform>()))> outputs;
    for (const auto& node : ignoreParent ? FindAllInChildren<Transform>(parent) : FindAllComponent<Transform>(parent)) {
        const auto output = getOutput(node);
        if (meets(node) && output) outputs.push_back(output);
    }
    return outputs;
}

}  // namespace Helper

namespace QuorUtilGP {

/// Ignores an absent object, and gives the handle back.
template <class T>
Weak<T> TrySetActive(Weak<T> member, bool isActive) {
    Helper::SetActive(member, isActive);
    return member ? member : nullptr;
}

/// On the object or its active descendants. A miss is logged.
template <class T>
Weak<T> GetComponentExtend(Weak<SceneMember> member) {
    const auto found = member->FindInChildren<T>();
    if (!found) Log::Error("Khong tim thay component {} trong {}", TypeName<T>(), member->Name());
    return found;
}

template <class T>
Weak<T> GetComponentInRoot(Weak<SceneMember> member) {
    return member->GetObject()->Root()->Find<T>();
}

/// On the active objects of all loaded scenes.
template <class T>
std::vector<Weak<T>> FindAll() {
    return Scenes::FindAll<T>();
}

/// Below the parent only.
Weak<Transform> FindDeepChild(Weak<SceneMember> parent, std::string_view name);

/// Warns when the model is absent.
void CheckSetupModel(Weak<SceneMember> model, std::string_view ownerName);

}  // namespace QuorUtilGP

namespace TorvicExtensions {

std::vector<Weak<Transform>> GetChildren(Weak<SceneMember> parent);

}  // namespace TorvicExtensions

namespace TransformHandleGeneral {

template <class Members>
void SetActiveListObjects(const Members& members, bool isActive) {
    for (const auto& member : members) member->GetObject()->SetActive(isActive);
}
inline void SetActiveListChilds(Weak<SceneMember> parent, bool isActive) {
    SetActiveListObjects(parent->GetObject()->Children(), isActive);
}
template <class T>
std::vector<Weak<T>> GetComponentsInChildren(Weak<SceneMember> parent) {
    return Helper::FindAllComponent<T>(parent);
}

}  // namespace TransformHandleGeneral
}  // namespace common
