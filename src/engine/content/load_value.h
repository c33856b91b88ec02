#pragma once

#include <span>
#include <unordered_map>

#include "engine/core/class_info.h"
#include "engine/core/node.h"

namespace engine {

class SceneObject;

/// The assets that are written in place, by their node.
using InlineAssets = std::unordered_map<const Node*, Weak<Object>>;

/// Where the value that is being loaded lives. The default suits a record.
struct LoadContext {
    Weak<SceneObject> Owner;                   ///< Paths start here.
    std::span<const Weak<SceneObject>> Roots;  ///< The owner's scene, where a path is looked for last.
    bool FillsCollections = false;             ///< Lists and dictionaries that are not written become empty, not null.
    InlineAssets* Inlined = nullptr;           ///< Lets a tree of nodes that is loaded many times make them only once.
};

/// Reads a node into the value at `address`; docs/content.md says how each type is written. Throws `ContentError`.
///
///     LoadValue(node, TypeOf<Price>(), &price);
void LoadValue(const Node& node, const ValueType& type, void* address, const LoadContext& context = {});

/// Reads a map of fields into a described object, then binds or faults the references that the map leaves out.
/// `ownKey` names one member of the map that is the caller's business and no field.
void LoadFields(const Node& fields, Instance object, const LoadContext& context = {}, std::string_view ownKey = {});

/// The items of a list, or the one value that stands in for a list of one.
std::span<const Node> OneOrMany(const Node& node);

}  // namespace engine
