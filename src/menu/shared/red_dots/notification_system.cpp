#include "menu/shared/red_dots/notification_system.h"

#include "engine/core/describe.h"
#include "menu/shared/red_dots/notification_node.h"

namespace menu {

DESCRIBE(NotificationSystem);

void NotificationSystem::WhenCreated() {
    MonoSingleton::WhenCreated();
    NotificationEvents::OnStateChanged += Bind(this, &NotificationSystem::OnStateChanged);
}

void NotificationSystem::WhenDestroyed() {
    NotificationEvents::OnStateChanged -= Bind(this, &NotificationSystem::OnStateChanged);
    MonoSingleton::WhenDestroyed();
}

void NotificationSystem::Register(Weak<NotificationNode> node) {
    const auto& configuration = node->Configuration();
    if (configuration.Id.empty()) return node->SetVisibility(false);

    if (registeredNodes.try_emplace(configuration.Id, node).second) notificationTree.AddNode(configuration);
}

void NotificationSystem::TakeOver(Weak<NotificationNode> node) {
    const auto found = registeredNodes.find(node->Id());
    if (found == registeredNodes.end()) return Register(node);
    found->second = node;
}

void NotificationSystem::Unregister(const std::string& nodeId) {
    if (registeredNodes.erase(nodeId) > 0) notificationTree.RemoveNode(nodeId);
}

void NotificationSystem::SetState(const std::string& nodeId, bool isActive) {
    if (!registeredNodes.contains(nodeId)) return;

    if (isActive) {
        notificationTree.ActivateNode(nodeId);
    } else {
        notificationTree.DeactivateNode(nodeId);
    }
}

bool NotificationSystem::IsRegistered(const NotificationNode& node) const {
    const auto found = registeredNodes.find(node.Id());
    return found != registeredNodes.end() && found->second == &node;
}

void NotificationSystem::OnStateChanged(std::string nodeId, bool active) {
    const auto found = registeredNodes.find(nodeId);
    if (found != registeredNodes.end() && found->second) found->second->SetVisibility(active);
}

}  // namespace menu
