#pragma once

#include <deque>
#include <functional>
#include <map>
#include <string>
#include <string_view>

#include "engine/core/node.h"
#include "pipeline/layer.h"

namespace pipeline {

class Job;

/// Writes out the short notation of the design files: formulas, `for` with `if` and `item`, and `like`.
/// docs/design_configuration.md describes it. Throws `ContentError`, after which it is not used again.
class TableExpander {
public:
    /// Takes a member of a `let` map, whose key is `name` or `name(parameter)`. It must outlive the expander.
    void Define(const Node& definition);
    /// Takes a file's `let`: a map of definitions, or the name of another file whose `let` it shares.
    void DefineAll(Job& job, const Node& let);

    Node Expand(const Node& source) { return Expand(source, nullptr); }

private:
    /// A loop variable or a parameter, and through `Outer` those around it.
    struct Variable {
        std::string_view Name;
        const Node& Value;
        const Variable* Outer;
    };
    struct Definition {
        std::string Parameter;
        const Node* Body = nullptr;
        bool IsBeingExpanded = false;
    };
    using Round = std::function<void(const Variable*)>;

    Node Expand(const Node& source, const Variable* variables);
    Node ExpandText(std::string_view text, const Node& origin, const Variable* variables);
    Node ExpandList(const Node& source, const Variable* variables);
    /// One round of a map: what it is `like`, under its own members.
    Node ExpandMembers(const Node& source, const Variable* variables);

    /// Calls `round` for each combination of the map's `for` that passes its `if`; once when it has neither.
    void Repeat(const Node& source, const Variable* variables, const Round& round, std::size_t depth = 0);

    Node Evaluate(std::string_view formula, const Node& origin, const Variable* variables);
    Node ValueOf(std::string_view name, const Node* argument, const Node& origin, const Variable* variables);

    std::map<std::string, Definition, std::less<>> _definitions;
    std::deque<Node> _shared;  ///< What other files define.
};

}  // namespace pipeline
