#pragma once

#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "pipeline/objects/library.h"
#include "pipeline/objects/scope.h"

namespace pipeline {

/// Turns the source form of docs/content.md into the plain one that the game loads: objects with only their own keys,
/// components and children. Throws `ContentError`, after which it is not used again.
class Expander {
public:
    explicit Expander(const Library& library) : _library(library) {}

    Node ExpandScene(const Node& roots);
    /// Nothing for a template that only serves to be used: an abstract one, or one that lacks a required parameter.
    std::optional<Node> ExpandTemplate(const std::string& key);
    Node ExpandAsset(const std::string& key);

private:
    /// Keeps a definition on the chain of those being expanded, to catch one that includes itself.
    class Visit;
    struct Link {
        std::string Name;
        const Node* Definition;
    };

    void AddObjects(const Node& sources, const Scope& scope, Node& siblings);
    void AddObject(const Node& source, const Scope& scope, Node& siblings);

    /// Lays a map of keys over an object. `ownKeys` are the caller's; `passed` are arguments on their way to the `use`.
    void ApplyLayer(const Node& layer, const Scope& scope, Node& object, std::span<const std::string_view> ownKeys = {},
                    const NamedNodes& passed = {});
    void ApplyKey(const Node& member, const Scope& scope, Node& object);
    void ApplyTemplate(const Node& name, const NamedNodes& arguments, Node& object);
    void ApplyStyle(const Node& name, Node& object);

    /// The template's definition, then the one that it uses, and so on.
    std::vector<const Node*> Ancestry(const Node& name) const;
    bool LacksArguments(const Node& name) const;

    const Library& _library;
    std::vector<Link> _chain;
};

}  // namespace pipeline
