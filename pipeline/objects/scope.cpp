/*
 * Puts the values of parameters and constants into a copy of a source node. `Resolve` walks the
 * node in depth: a scalar that is nothing but `$name` becomes the value itself, whatever its
 * shape, while other text and all map keys go through `Interpolate`. Both get their values from
 * `ValueOf`, which fails at the place of use when a name is unknown.
 */
#include "pipeline/objects/scope.h"

#include <algorithm>
#include <cctype>

#include <fmt/core.h>

#include "engine/content/spelling.h"

namespace pipeline {
namespace {

/// A price such as "$4" is plain text.
bool IsVariable(std::string_view text) {
    // Takes an unsigned char because `std::isalnum` is undefined for negative values. `$hp_2` is a
    // variable; `$` and `$a b` are not.
    const auto isNamePart = [](unsigned char letter) { return std::isalnum(letter) || letter == '_'; };
    return text.size() > 1 && text[0] == '$' && !std::isdigit(static_cast<unsigned char>(text[1])) &&
           std::ranges::all_of(text.substr(1), isNamePart);
}

}  // namespace

Node Scope::Resolve(const Node& node) const {
    if (node.IsNull()) return node;
    if (node.IsScalar()) {
        const std::string_view text = node.Text();
        if (IsVariable(text)) return ValueOf(text.substr(1), node);
        return text.find('$') == text.npos ? node : Node::Scalar(Interpolate(text, node), node.Where());
    }

    Node result(node.GetKind(), node.Where());
    for (const Node& child : node.IsMap() ? node.Members() : node.Items()) {
        Node value = Resolve(child);
        // Only a variable that holds nothing drops its key or item; a null written out in the
        // source stays.
        if (value.IsNull() && !child.IsNull()) continue;

        if (node.IsMap()) {
            // A key is always text, so `$name` without braces stays literal here.
            result.Set(Interpolate(child.Key(), child), std::move(value));
        } else {
            result.Append(std::move(value));
        }
    }
    return result;
}

std::string Scope::Interpolate(std::string_view text, const Node& origin) const {
    std::string result;
    for (auto dollar = text.find('$'); dollar != text.npos; dollar = text.find('$')) {
        result += text.substr(0, dollar);
        text.remove_prefix(dollar);
        // With n as 3, `cost $$${n}` first yields `cost `, then one dollar for the pair, then 3:
        // `cost $3`. A lone dollar stays.
        if (!text.starts_with("${")) {
            result += '$';
            text.remove_prefix(text.starts_with("$$") ? 2 : 1);
            continue;
        }
        const auto end = text.find('}');
        if (end == text.npos) origin.Fail("'${' is not closed");
        if (const Node value = ValueOf(text.substr(2, end - 2), origin); !value.IsNull()) result += value.Text();
        text.remove_prefix(end + 1);
    }
    return result += text;
}

Node Scope::ValueOf(std::string_view name, const Node& origin) const {
    // Variables come first, so a parameter hides a constant of the same name.
    if (const auto found = _variables.find(name); found != _variables.end()) return found->second;
    if (const auto found = _constants.find(name); found != _constants.end()) {
        // A constant in the wrong field is a fault of the place that uses it.
        return found->second.IsScalar() ? Node::Scalar(found->second.Text(), origin.Where()) : found->second;
    }

    std::vector<std::string_view> known;
    for (const auto* names : {&_variables, &_constants}) {
        for (const auto& entry : *names) known.push_back(entry.first);
    }
    origin.Fail(fmt::format("unknown constant or parameter '${}'{}", name, SpellingHint(name, known)));
}

}  // namespace pipeline
