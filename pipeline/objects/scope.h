#pragma once

#include <string>
#include <string_view>

#include "pipeline/objects/library.h"

namespace pipeline {

/// What `$name` means at one place in a source: a parameter, a repeat's variable, or else a constant of the theme.
class Scope {
public:
    explicit Scope(const NamedNodes& constants) : _constants(constants) {}

    void Define(std::string name, Node value) { _variables.insert_or_assign(std::move(name), std::move(value)); }

    /// A copy with the values put in. `$name` as a whole scalar stands for a value of any shape, and leaves out its key
    /// or list item when that value is nothing. `${name}` goes inside text and keys; `$$` is a dollar.
    Node Resolve(const Node& node) const;
    std::string Interpolate(std::string_view text, const Node& origin) const;

private:
    Node ValueOf(std::string_view name, const Node& origin) const;

    const NamedNodes& _constants;
    NamedNodes _variables;
};

}  // namespace pipeline
