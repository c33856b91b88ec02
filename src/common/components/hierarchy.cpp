#include "common/components/hierarchy.h"

namespace common {

bool Helper::IsInGame() {
    return static_cast<bool>(Scenes::Named(RaceSceneName));
}

void Helper::SetActive(Weak<SceneMember> member, bool active) {
    if (member) member->GetObject()->SetActive(active);
}

void Helper::DestroyAllChildren(Weak<SceneMember> parent) {
    if (!parent) return;

    const auto object = parent->GetObject();
    for (int index = object->ChildCount() - 1; index >= 0; --index) Destroy(object->Child(index));
}

Weak<Transform> Helper::FindTransformInChildrenWithName(Weak<SceneMember> parent, std::string_view name) {
    return parent->Name() == name ? parent->GetTransform() : QuorUtilGP::FindDeepChild(parent, name);
}

Weak<Transform> Helper::FindTransformInChildrenStartWith(Weak<SceneMember> parent, std::string_view prefix) {
    if (!parent) return nullptr;

    for (const auto& node : FindAllComponent<Transform>(parent)) {
        if (node->Name().starts_with(prefix)) return node;
    }
    return nullptr;
}

Weak<Transform> QuorUtilGP::FindDeepChild(Weak<SceneMember> parent, std::string_view name) {
    const auto found = parent->FindDescendant(name);
    return found ? found->GetTransform() : nullptr;
}

void QuorUtilGP::CheckSetupModel(Weak<SceneMember> model, std::string_view ownerName) {
    if (!model) Log::Warning("GameObj has not set model: {}", ownerName);
}

std::vector<Weak<Transform>> TorvicExtensions::GetChildren(Weak<SceneMember> parent) {
    std::vector<Weak<Transform>> children;
    for (const auto& child : parent->GetObject()->Children()) children.push_back(child->GetTransform());
    return children;
}

}  // namespace common
