#pragma once

#include <functional>
#include <string_view>

#include "engine/core/node.h"
#include "pipeline/layer.h"

namespace pipeline {

/// Gives the value of a name in a formula; `argument` is null unless it is written as `name(argument)`.
using NameLookup = std::function<Node(std::string_view name, const Node* argument)>;

/// Works out a formula such as `car.id * 100 + 5 * level ^ 2`. A formula that only names a value gives that value,
/// whatever its shape. Faults are thrown as those of `origin`.
///
/// From the loosest to the tightest: `==` and `<=`, whose true and false count as 1 and 0; `+ -`; `* /`; `^`. Operands
/// are numbers, 'text', names and parentheses, each with any number of `.member`. `.member?` is nothing when there is
/// no such member.
Node EvaluateFormula(std::string_view formula, const Node& origin, const NameLookup& lookup);

}  // namespace pipeline
