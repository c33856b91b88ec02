#pragma once

#include <string_view>

#include "engine/content/object_builder.h"
#include "engine/core/node.h"
#include "pipeline/layer.h"

// Finding one's way in an expanded object.

namespace pipeline {

/// The list of an object's children, added if it has none.
Node& ChildrenOf(Node& object);

/// The inner object at a path, whose first name may lie at any depth. Fails at `origin` when there is none.
Node& InnerObject(Node& object, std::string_view path, const Node& origin);

/// Takes away the component, key or inner object that `name` gives.
void RemoveFromObject(Node& object, const Node& name);

/// Adds an object to a list of them, ahead of the one that `before` names.
void InsertBefore(Node& siblings, Node object, const Node& before);

/// Runs the registered hooks over an object and all under it.
void RunObjectHooks(Node& object, const Node* parent = nullptr);

}  // namespace pipeline
