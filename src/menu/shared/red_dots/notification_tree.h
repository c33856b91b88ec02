#pragma once

#include <map>
#include <set>
#include <string>

#include "engine/core/described.h"
#include "menu/layer.h"
#include "services/events/slots.h"

namespace menu {

/// Where a red dot hangs in the tree. Ids are in upper case.
struct NodeConfiguration {
    DESCRIBED(NodeConfiguration);

    std::string Id;        ///< Empty in a cell's template: the screen gives each cell an id of its own.
    std::string ParentId;  ///< Empty for a root.
};

namespace NotificationEvents {

/// An id has been lit or cleared.
inline constexpr Multicast<std::string, bool> OnStateChanged;

}  // namespace NotificationEvents

/// Which ids are lit. One that is lit lights all above it, and those stay lit while anything below them is.
class NotificationTree {
public:
    void AddNode(const NodeConfiguration& configuration);
    /// Its children become roots.
    void RemoveNode(const std::string& id);
    void ActivateNode(const std::string& id);
    /// Clears all below it too.
    void DeactivateNode(const std::string& id);

private:
    bool IsWithin(const std::string& id, const std::string& ancestor) const;
    /// Empty for a root.
    std::string ParentOf(const std::string& id) const;
    void DeactivateChildrenRecursively(const std::string& id);
    bool ShouldDeactivateParent(const std::string& parentId) const;

    std::map<std::string, std::set<std::string>> childrenMap;
    std::map<std::string, std::string> parentMap;
    std::set<std::string> activeNodes;  ///< Also ids that have no dot yet.
};

}  // namespace menu
