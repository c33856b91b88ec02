#pragma once

#include "common/components/singleton.h"
#include "menu/shared/red_dots/notification_tree.h"

namespace menu {

class NotificationNode;

/// Shows and hides the menu's red dots. Features never do that themselves: they say which id has something new.
class NotificationSystem : public MonoSingleton<NotificationSystem> {
public:
    DESCRIBED(NotificationSystem);

    /// A node without an id is hidden, and one whose id is taken is ignored.
    void Register(Weak<NotificationNode> node);
    /// The same, also where another node has the id: in a list that is filled anew, that one gets its own later.
    void TakeOver(Weak<NotificationNode> node);
    void Unregister(const std::string& nodeId);
    /// Does nothing for an id that is not registered, and remembers nothing of it.
    void SetState(const std::string& nodeId, bool isActive);

    bool IsRegistered(const NotificationNode& node) const;

private:
    void WhenCreated() override;
    void WhenDestroyed() override;
    void OnStateChanged(std::string nodeId, bool active);

    NotificationTree notificationTree;
    std::map<std::string, Weak<NotificationNode>> registeredNodes;
};

}  // namespace menu
