#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/content/pack.h"
#include "pipeline/layer.h"

namespace pipeline {

/// Nodes by their name.
using NamedNodes = std::map<std::string, Node, std::less<>>;

/// What sources can draw on, in the source form. A build saves its own, so that galleries and tests can start from it.
struct Library {
    static Library From(const Pack& pack);
    std::vector<ContentEntry> ToEntries() const;

    NamedNodes Constants;  ///< Without their dollar.
    NamedNodes Styles;
    NamedNodes Templates;
    NamedNodes Assets;
};

/// Finds the definition that `name` names, or fails at `name` with a hint. `what` is the word for it in the message.
const Node& LookUp(const NamedNodes& definitions, const Node& name, std::string_view what);

}  // namespace pipeline
