#pragma once

#include <functional>
#include <span>
#include <string_view>

#include "engine/core/node.h"
#include "pipeline/layer.h"

namespace pipeline {

/// An object that is being put together. It already holds what its template, its styles and its earlier keys gave it,
/// so a shorthand writes only what it was told, and fills in a default only where nothing stands yet.
struct ObjectDraft {
    /// A component's map of fields; the component is added, placed at `origin`, when the object lacks it. The reference
    /// holds until the object's next change.
    Node& Component(std::string_view name, const Node& origin) const;

    Node& Object;
    /// Lays further keys in the source form over the object: components, `children`, `use`, other shorthands.
    std::function<void(const Node& keys)> Apply;
};

/// A lower-case key of an object that stands for something longer. Its value arrives with constants and parameters put
/// in.
///
///     void ExpandModel(const Node& value, ObjectDraft& draft) { draft.Component("MeshFilter", value).Set("mesh",
///     value); } const ShorthandRegistration model({"model", ExpandModel});
struct Shorthand {
    std::string_view Key;
    void (*Expand)(const Node& value, ObjectDraft& draft) = nullptr;
};

class ShorthandRegistration {
public:
    explicit ShorthandRegistration(Shorthand shorthand);

    static std::span<const Shorthand> All();
};

/// Has the last word on every object of a scene or template, once all is expanded, parents before their children.
/// `parent` is null for a root. A hook may add components and fields, in their expanded form.
using ObjectHook = void (*)(Node& object, const Node* parent);

class ObjectHookRegistration {
public:
    explicit ObjectHookRegistration(ObjectHook hook);

    static std::span<const ObjectHook> All();
};

}  // namespace pipeline
