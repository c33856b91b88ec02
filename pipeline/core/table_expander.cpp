/*
 * Writes out the shorthand in YAML tables: `for`, `if`, `like` and values that begin with `$`.
 * Definitions are gathered first by `Define` and `DefineAll`, and then `Expand` walks a node and
 * builds a new one. Texts go through `Evaluate` to the formula reader, which asks `ValueOf` for
 * names, and that may expand a definition's body in turn. Loop variables form a chain from the
 * innermost outwards, whose links live on the stack of `Repeat`. Definitions are kept as pointers,
 * so their nodes must outlive the expander's use of them.
 */
#include "pipeline/core/table_expander.h"

#include <algorithm>
#include <vector>

#include <fmt/core.h>

#include "engine/content/spelling.h"
#include "pipeline/core/compiler.h"
#include "pipeline/core/formula.h"
#include "pipeline/core/yaml.h"
#include "pipeline/objects/node_edits.h"

namespace pipeline {
namespace {

bool IsNotation(std::string_view key) {
    return key == "for" || key == "if" || key == "like";
}

/// Where the parenthesis that opens at `open` closes.
std::size_t ClosingParenthesis(std::string_view text, std::size_t open, const Node& origin) {
    int depth = 0;
    for (std::size_t at = open; at < text.size(); ++at) {
        if (text[at] == '(') ++depth;
        // In "$(a * (b + 1))" the depth goes 1, 2, 1, 0, and the last parenthesis is the one
        // returned.
        if (text[at] == ')' && --depth == 0) return at;
    }
    origin.Fail("'$(' is not closed");
}

/// What a loop runs over: the items of a list, or the whole numbers of "first..last".
std::vector<Node> LoopValues(const Node& values) {
    if (!values.IsScalar()) return values.Items();

    const std::string& range = values.Text();
    const auto dots = range.find("..");
    if (dots == std::string::npos) values.Fail("a loop runs over a list or a range such as 1..5");

    std::vector<Node> numbers;
    const int last = Node::Scalar(range.substr(dots + 2), values.Where()).Int();
    // Both ends count: "1..3" gives 1, 2 and 3, while "3..1" gives no rounds at all.
    for (int number = Node::Scalar(range.substr(0, dots), values.Where()).Int(); number <= last; ++number) {
        numbers.push_back(Node::Scalar(std::to_string(number), values.Where()));
    }
    return numbers;
}

}  // namespace

void TableExpander::Define(const Node& definition) {
    const std::string& key = definition.Key();
    const auto open = key.find('(');
    if (open != std::string::npos && !key.ends_with(')')) definition.Fail("a parameter is written as name(parameter)");

    // For "price(level)", `open` is 5 and the size 12, so 5 letters from position 6 give "level",
    // and the name is "price". An empty parameter means that the definition takes no argument.
    const std::string parameter = open == std::string::npos ? "" : key.substr(open + 1, key.size() - open - 2);
    const auto [first, isNew] = _definitions.try_emplace(key.substr(0, open), Definition{parameter, &definition});
    if (!isNew) definition.Fail(fmt::format("is already defined at {}", PlaceText(*first->second.Body)));
}

void TableExpander::DefineAll(Job& job, const Node& let) {
    const Node* definitions = &let;
    if (let.IsScalar()) {
        const Bytes text = job.Read(let);
        // The parsed file is kept in `_shared` because the definitions point into it. Reading
        // through the job also makes it run again when that file changes.
        definitions = &_shared.emplace_back(
            ParseYaml({reinterpret_cast<const char*>(text.data()), text.size()}, let.Text()).At("let"));
    }
    for (const Node& definition : definitions->Members()) Define(definition);
}

Node TableExpander::Expand(const Node& source, const Variable* variables) {
    if (source.IsNull()) return source;
    if (source.IsScalar()) return ExpandText(source.Text(), source, variables);
    if (source.IsList()) return ExpandList(source, variables);

    Node map(Node::Kind::Map, source.Where());
    Repeat(source, variables, [&](const Variable* inner) {
        const Node round = ExpandMembers(source, inner);
        for (const Node& member : round.Members()) {
            // All rounds go into one map, so a looped key has to vary: "car$(n)" over 1..2 gives
            // "car1" and "car2", but plain "car" fails in the second round.
            if (map.Find(member.Key())) source.Fail(fmt::format("the loop gives the key '{}' twice", member.Key()));
            map.Set(member.Key(), member);
        }
    });
    return map;
}

Node TableExpander::ExpandText(std::string_view text, const Node& origin, const Variable* variables) {
    // After a leading `$` the whole rest is one formula, and its value keeps its shape. With n =
    // 4, "$n + 1" gives 5, while "$(n) + 1" gives the text "4 + 1".
    if (text.starts_with('$') && !text.starts_with("$(")) return Evaluate(text.substr(1), origin, variables);

    std::string result;
    for (auto start = text.find("$("); start != text.npos; start = text.find("$(")) {
        const auto end = ClosingParenthesis(text, start + 1, origin);
        result += text.substr(0, start);
        // For "a$(n+1)b" with n = 4, `start` is 1 and `end` is 6, so "n+1" is evaluated and the
        // result is "a5b". Inserted text is not searched for `$(` again.
        result += Evaluate(text.substr(start + 2, end - start - 2), origin, variables).Text();
        text.remove_prefix(end + 1);
    }
    return Node::Scalar(result.append(text), origin.Where());
}

Node TableExpander::ExpandList(const Node& source, const Variable* variables) {
    Node list(Node::Kind::List, source.Where());
    for (const Node& entry : source.Items()) {
        if (!entry.IsMap()) {
            list.Append(Expand(entry, variables));
            continue;
        }
        const Node* const item = entry.Find("item");
        if (item) ExpectKeys(entry, {"for", "if", "item"});
        // In a list, each round adds an entry of its own instead of sharing one map, and a
        // condition that fails adds none. With `item`, a round can also give a text or a list.
        Repeat(entry, variables,
               [&](const Variable* inner) { list.Append(item ? Expand(*item, inner) : ExpandMembers(entry, inner)); });
    }
    return list;
}

Node TableExpander::ExpandMembers(const Node& source, const Variable* variables) {
    Node own(Node::Kind::Map, source.Where());
    for (const Node& member : source.Members()) {
        if (!IsNotation(member.Key()))
            own.Set(ExpandText(member.Key(), member, variables).Text(), Expand(member, variables));
    }
    const Node* const like = source.Find("like");
    if (!like) return own;

    Node map(Node::Kind::Map, source.Where());
    for (const Node& model : OneOrMany(*like)) Merge(map, Expand(model, variables));
    // The models are merged in the order written, and the entry's own members after them.
    Merge(map, own);
    return map;
}

void TableExpander::Repeat(const Node& source, const Variable* variables, const Round& round, std::size_t depth) {
    if (const Node* const loops = source.Find("for"); loops && depth < loops->Members().size()) {
        const Node& loop = loops->Members()[depth];
        // Each level of recursion handles one loop, the first being the outermost: `a` over 1..2
        // and `b` over 1..3 give six rounds, with `b` changing fastest. A later range may use
        // earlier variables, as in "1..$(a)".
        for (const Node& value : LoopValues(Expand(loop, variables))) {
            // This link lives only as long as its round, so `round` must not keep the pointer.
            const Variable variable{loop.Key(), value, variables};
            Repeat(source, &variable, round, depth + 1);
        }
        return;
    }

    const auto holds = [&](const Node& condition) { return Expand(condition, variables).Bool(); };
    const Node* const conditions = source.Find("if");
    // Conditions are tested inside the innermost loop, where they see every loop variable, and all
    // of them must hold.
    if (!conditions || std::ranges::all_of(OneOrMany(*conditions), holds)) round(variables);
}

Node TableExpander::Evaluate(std::string_view formula, const Node& origin, const Variable* variables) {
    return EvaluateFormula(formula, origin, [&](std::string_view name, const Node* argument) {
        return ValueOf(name, argument, origin, variables);
    });
}

Node TableExpander::ValueOf(std::string_view name, const Node* argument, const Node& origin,
                            const Variable* variables) {
    // The search runs from the inside out, so an inner variable hides an outer one of the same
    // name, and both hide a definition. With an argument, only definitions are considered.
    for (const Variable* variable = variables; variable && !argument; variable = variable->Outer) {
        if (variable->Name == name) return variable->Value;
    }

    const auto found = _definitions.find(name);
    if (found == _definitions.end()) {
        std::vector<std::string_view> known;
        for (const auto& entry : _definitions) known.push_back(entry.first);
        origin.Fail(fmt::format("unknown name '{}'{}", name, SpellingHint(name, known)));
    }

    Definition& definition = found->second;
    // This is true when an argument comes without a parameter to take it, or a parameter is left
    // without an argument.
    if (definition.Parameter.empty() == (argument != nullptr)) {
        origin.Fail(fmt::format("'{}' takes {} argument", name, argument ? "no" : "an"));
    }
    // Without this test, `a: $b` with `b: $a` would recurse without end. A function that calls
    // itself is refused too, even with another argument.
    if (definition.IsBeingExpanded) origin.Fail(fmt::format("'{}' is defined by itself", name));

    // A definition sees its parameter, and nothing of the place where it is used.
    const Variable parameter{definition.Parameter, argument ? *argument : origin, nullptr};
    definition.IsBeingExpanded = true;
    // Without an argument, `parameter` is mere filler and the body gets no variables.
    Node value = Expand(*definition.Body, argument ? &parameter : nullptr);
    definition.IsBeingExpanded = false;
    return value;
}

}  // namespace pipeline
