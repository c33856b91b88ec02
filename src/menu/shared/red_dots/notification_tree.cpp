#include "menu/shared/red_dots/notification_tree.h"

#include <algorithm>

#include "engine/core/describe.h"
#include "engine/core/log.h"

namespace menu {

DESCRIBE(NodeConfiguration, FIELD(Id), FIELD(ParentId));

void NotificationTree::AddNode(const NodeConfiguration& configuration) {
    const auto& [id, parentId] = configuration;
    if (parentId.empty()) return;
    if (IsWithin(parentId, id)) return Log::Error("The red dot {} cannot hang below itself", id);

    parentMap[id] = parentId;
    childrenMap[parentId].insert(id);
}

void NotificationTree::RemoveNode(const std::string& id) {
    if (const auto parentId = ParentOf(id); !parentId.empty()) childrenMap[parentId].erase(id);
    parentMap.erase(id);
    for (const auto& child : childrenMap[id]) parentMap.erase(child);
    childrenMap.erase(id);
    activeNodes.erase(id);
}

void NotificationTree::ActivateNode(const std::string& id) {
    for (auto lit = id; !lit.empty(); lit = ParentOf(lit)) {
        activeNodes.insert(lit);
        NotificationEvents::OnStateChanged.Raise(lit, true);
    }
}

void NotificationTree::DeactivateNode(const std::string& id) {
    DeactivateChildrenRecursively(id);
    auto cleared = id;
    do {
        activeNodes.erase(cleared);
        NotificationEvents::OnStateChanged.Raise(cleared, false);
        cleared = ParentOf(cleared);
    } while (!cleared.empty() && ShouldDeactivateParent(cleared));
}

bool NotificationTree::IsWithin(const std::string& id, const std::string& ancestor) const {
    auto place = id;
    while (!place.empty() && place != ancestor) place = ParentOf(place);
    return place == ancestor;
}

std::string NotificationTree::ParentOf(const std::string& id) const {
    const auto found = parentMap.find(id);
    return found == parentMap.end() ? std::string() : found->second;
}

void NotificationTree::DeactivateChildrenRecursively(const std::string& id) {
    const auto children = childrenMap.find(id);
    if (children == childrenMap.end()) return;

    const auto snapshot = children->second;
    for (const auto& child : snapshot) {
        DeactivateChildrenRecursively(child);
        activeNodes.erase(child);
        NotificationEvents::OnStateChanged.Raise(child, false);
    }
}

bool NotificationTree::ShouldDeactivateParent(const std::string& parentId) const {
    const auto children = childrenMap.find(parentId);
    return children == childrenMap.end() ||
           std::ranges::none_of(children->second, [this](const auto& child) { return activeNodes.contains(child); });
}

}  // namespace menu
