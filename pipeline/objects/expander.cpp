/*
 * Turns the written form of scenes, templates and assets into plain nodes, with repeats,
 * conditions and variables worked out. An object is built in layers: ApplyLayer first applies the
 * template that a node uses, then its styles, then its own keys, so that later ones win. A
 * template may use another, which leads from ApplyTemplate back into ApplyLayer. Arguments are
 * resolved in the scope that wrote them, while a template or style starts from the constants.
 * Visit keeps the chain of definitions under way, which stops cycles, and object hooks run after
 * the layers are done.
 */
#include "pipeline/objects/expander.h"

#include <algorithm>
#include <array>
#include <set>

#include <fmt/core.h>

#include "engine/content/spelling.h"
#include "pipeline/objects/node_edits.h"
#include "pipeline/objects/object_tree.h"
#include "pipeline/objects/shorthand.h"

namespace pipeline {
namespace {

using Keys = std::span<const std::string_view>;

constexpr auto PlainKeys =
    std::to_array<std::string_view>({"name", "active", "tag", "layer", "position", "rotation", "scale"});
constexpr auto StructureKeys = std::to_array<std::string_view>({"use", "style", "children", "set", "remove"});
// AddObject deals with these and tells ApplyLayer to pass over them. At the top of a template they
// are reported as unknown keys.
constexpr auto ListItemKeys = std::to_array<std::string_view>({"repeat", "if", "before"});
constexpr auto TemplateKeys = std::to_array<std::string_view>({"params", "abstract"});
constexpr int MostRepeats = 10'000;

bool IsAmong(Keys keys, std::string_view key) {
    return std::ranges::find(keys, key) != keys.end();
}

std::span<const Node> ParametersOf(const Node& definition) {
    const Node* const parameters = definition.Find("params");
    return parameters ? std::span(parameters->Members()) : std::span<const Node>();
}

bool IsRequired(const Node& parameter) {
    return parameter.IsScalar() && parameter.Text() == "required";
}

// Null, an empty text and false do not hold. Anything else does, even 0 or an empty list.
bool IsTruthy(const Node& condition) {
    return !condition.IsNull() && !(condition.IsScalar() && (condition.Text().empty() || condition.Text() == "false"));
}

// ApplyLayer takes a member with a parameter's name as an argument, so a parameter called position
// would keep an object from setting its own position.
void ExpectFreeName(const Node& parameter) {
    for (const Keys keys : {Keys(PlainKeys), Keys(StructureKeys), Keys(ListItemKeys), Keys(TemplateKeys)}) {
        if (IsAmong(keys, parameter.Key())) parameter.Fail("a parameter cannot have the name of an object's key");
    }
}

[[noreturn]] void FailUnknownKey(const Node& member, std::vector<std::string_view> known) {
    known.insert(known.end(), PlainKeys.begin(), PlainKeys.end());
    known.insert(known.end(), StructureKeys.begin(), StructureKeys.end());
    for (const auto& shorthand : ShorthandRegistration::All()) known.push_back(shorthand.Key);
    member.Fail("unknown key of an object" + SpellingHint(member.Key(), known));
}

const Shorthand* FindShorthand(std::string_view key) {
    const auto all = ShorthandRegistration::All();
    const auto found = std::ranges::find(all, key, &Shorthand::Key);
    return found == all.end() ? nullptr : &*found;
}

bool IsObjectKey(std::string_view key) {
    return IsComponentKey(key) || IsAmong(PlainKeys, key) || IsAmong(StructureKeys, key) || FindShorthand(key);
}

/// The value under its key again, so that an error about it names the key.
Node ResolveMember(const Node& member, const Scope& scope) {
    Node holder;
    return std::move(holder.Set(member.Key(), scope.Resolve(member)));
}

// For a repeated object the scope is that of the copy, so the condition can depend on its index or
// item.
bool IsWanted(const Node& source, const Scope& scope) {
    const Node* const condition = source.Find("if");
    return !condition || IsTruthy(scope.Resolve(*condition));
}

/// One for each copy that a `repeat` asks for.
std::vector<Scope> RepeatScopes(const Node& written, const Scope& scope) {
    const Node repeat = ResolveMember(written, scope);
    // A repeat is a count or a list. The list [{x: 1}, {x: 2}] gives two scopes: index is 0 and 1,
    // number 1 and 2, item the map itself, and x 1 and 2.
    const int count = repeat.IsScalar() ? repeat.Int() : static_cast<int>(repeat.Items().size());
    // Checked before the loop, since each scope is a copy of the outer one.
    if (count < 0 || count > MostRepeats) repeat.Fail("the count is out of range");

    std::vector<Scope> scopes;
    for (int index = 0; index < count; ++index) {
        Scope& inner = scopes.emplace_back(scope);
        inner.Define("index", Node::Scalar(std::to_string(index), repeat.Where()));
        inner.Define("number", Node::Scalar(std::to_string(index + 1), repeat.Where()));
        if (!repeat.IsList()) continue;

        const Node& item = repeat.Items()[static_cast<std::size_t>(index)];
        inner.Define("item", item);
        if (!item.IsMap()) continue;
        for (const Node& variable : item.Members()) inner.Define(variable.Key(), variable);
    }
    return scopes;
}

bool IsOptionalOrRepeated(const Node& node) {
    return node.IsMap() && (node.Find("repeat") || node.Find("if"));
}

Node ResolveArgument(const Node& argument, const Scope& scope);

/// The copies of an object that its `repeat` and `if` leave.
Node ResolveCopies(const Node& source, const Scope& scope) {
    // With these two keys still there, ResolveArgument would send the object back here without
    // end.
    Node plain = source;
    plain.Remove("repeat");
    plain.Remove("if");

    // A list even for a lone condition: it then holds one object or none.
    Node copies(Node::Kind::List, source.Where());
    const Node* const repeat = source.Find("repeat");
    for (const Scope& inner : repeat ? RepeatScopes(*repeat, scope) : std::vector{scope}) {
        if (IsWanted(source, inner)) copies.Append(ResolveArgument(plain, inner));
    }
    return copies;
}

/// `Scope::Resolve` for a value that may hold objects: their `repeat` and `if` belong to the scope that wrote them.
Node ResolveArgument(const Node& argument, const Scope& scope) {
    if (!argument.IsMap() && !argument.IsList()) return scope.Resolve(argument);
    if (IsOptionalOrRepeated(argument)) return ResolveCopies(argument, scope);

    Node result(argument.GetKind(), argument.Where());
    for (const Node& child : argument.IsMap() ? argument.Members() : argument.Items()) {
        Node value = ResolveArgument(child, scope);
        // What was written referred to something empty, so the member is left out as if it were
        // not there.
        if (value.IsNull() && !child.IsNull()) continue;

        if (argument.IsMap()) {
            result.Set(scope.Interpolate(child.Key(), child), std::move(value));
        } else if (IsOptionalOrRepeated(child)) {
            // The copies join the list itself: one plain item and one repeated 3 times make 4
            // items, not 2.
            for (const Node& copy : value.Items()) result.Append(copy);
        } else {
            result.Append(std::move(value));
        }
    }
    return result;
}

}  // namespace

// Keeps a definition on the chain for as long as this object lives, also when an error unwinds the
// stack. It compares addresses, so it has to be given the library's own node and not a resolved
// copy. Make one before going deeper, or a cycle would recurse without end.
class Expander::Visit {
public:
    Visit(Expander& expander, std::string name, const Node& definition) : _chain(expander._chain) {
        const auto first = std::ranges::find(_chain, &definition, &Link::Definition);
        // Fails before anything is pushed: the destructor does not run for a failed constructor,
        // so the chain stays balanced.
        if (first != _chain.end()) FailCycle({first, _chain.end()});
        _chain.push_back({std::move(name), &definition});
    }
    ~Visit() { _chain.pop_back(); }

private:
    /// Starts from the same link wherever the cycle was entered, so that it is one fault and not one for each link.
    [[noreturn]] static void FailCycle(std::vector<Link> cycle) {
        // If b uses c, c uses a and a uses b, the route reads a > b > c > a, whichever of them was
        // visited first.
        std::ranges::rotate(cycle, std::ranges::min_element(cycle, {}, &Link::Name));
        std::string route;
        for (const auto& link : cycle) route += link.Name + " > ";
        Node(Node::Kind::Null, cycle.front().Definition->Where())
            .Fail(fmt::format("'{0}' includes itself: {1}{0}", cycle.front().Name, route));
    }

    std::vector<Link>& _chain;
};

Node Expander::ExpandScene(const Node& roots) {
    Node expanded(Node::Kind::List, roots.Where());
    AddObjects(roots, Scope(_library.Constants), expanded);
    // Waits until the layers of all roots are applied, so that a hook does not meet a half-built
    // object.
    for (Node& root : EditItems(expanded)) RunObjectHooks(root);
    return expanded;
}

// Gives nothing for a template that cannot stand alone: an abstract one, or one that still needs
// an argument. The key must be in the library.
std::optional<Node> Expander::ExpandTemplate(const std::string& key) {
    const Node& definition = _library.Templates.at(key);
    const Node name = Node::Scalar(key, definition.Where());
    const Node* const abstract = definition.Find("abstract");
    if ((abstract && abstract->Bool()) || LacksArguments(name)) return std::nullopt;

    Node object(Node::Kind::Map, definition.Where());
    ApplyTemplate(name, {}, object);
    RunObjectHooks(object);
    return object;
}

Node Expander::ExpandAsset(const std::string& key) {
    const Node& source = _library.Assets.at(key);
    const Visit visit(*this, key, source);
    const Node definition = Scope(_library.Constants).Resolve(source);
    Node asset(Node::Kind::Map, definition.Where());
    if (const Node* const base = definition.Find("use")) {
        // The result is not used: the call checks the name before ExpandAsset fetches the asset by
        // its key.
        LookUp(_library.Assets, *base, "asset");
        asset = ExpandAsset(base->Text());
    }
    for (const Node& member : definition.Members()) {
        // The base is already in place, so the asset's own fields go over it.
        if (member.Key() != "use") Merge(ObjectDraft{asset}.Component(member.Key(), member), member);
    }
    // Classes from the base count too: a base of one class with fields for another makes two
    // members, which fails.
    if (asset.Members().size() != 1) source.Fail("an asset is written as {ClassName: {fields}}, with one class");
    return asset;
}

// A text stands for objects given elsewhere, such as an argument of a template; it is resolved and
// gone through again. If it is still a text after that it fails, which also keeps the call from
// repeating forever. Nested lists end up flat among the same siblings.
void Expander::AddObjects(const Node& sources, const Scope& scope, Node& siblings) {
    if (sources.IsScalar()) {
        const Node given = scope.Resolve(sources);
        if (given.IsScalar()) sources.Fail(fmt::format("expected objects, found '{}'", given.Text()));
        return AddObjects(given, scope, siblings);
    }
    for (const Node& source : OneOrMany(sources)) {
        if (source.IsScalar() || source.IsList()) {
            AddObjects(source, scope, siblings);
        } else if (const Node* const repeat = source.Find("repeat")) {
            for (const Scope& inner : RepeatScopes(*repeat, scope)) AddObject(source, inner, siblings);
        } else {
            AddObject(source, scope, siblings);
        }
    }
}

void Expander::AddObject(const Node& source, const Scope& scope, Node& siblings) {
    if (!IsWanted(source, scope)) return;

    Node object(Node::Kind::Map, source.Where());
    ApplyLayer(source, scope, object, ListItemKeys);
    // Comes after the layers, since a template, a style or the object itself may have given a
    // name.
    if (!object.Find("name")) object.Set("name", Node::Scalar("Object", source.Where()));

    // Siblings holds what has been added so far, so an object written further down is not there
    // yet to be placed before.
    if (const Node* const before = source.Find("before")) {
        InsertBefore(siblings, std::move(object), ResolveMember(*before, scope));
    } else {
        siblings.Append(std::move(object));
    }
}

// The caller handles ownKeys itself, and passed holds arguments from further out. Parameters are
// gathered from the template and its bases, so that an object can give a value straight to a base.
// Members with those names are skipped at the end, as they are arguments and not keys of the
// object.
void Expander::ApplyLayer(const Node& layer, const Scope& scope, Node& object, Keys ownKeys, const NamedNodes& passed) {
    std::vector<std::string_view> parameters;
    if (const Node* const use = layer.Find("use")) {
        const Node name = ResolveMember(*use, scope);
        for (const Node* const definition : Ancestry(name)) {
            for (const Node& parameter : ParametersOf(*definition)) parameters.push_back(parameter.Key());
        }
        // Values from further out win, as try_emplace leaves them alone. If a template gives its
        // base size 2 and an object that uses the template says size 3, the base gets 3.
        NamedNodes arguments = passed;
        for (const Node& member : layer.Members()) {
            if (IsAmong(parameters, member.Key())) arguments.try_emplace(member.Key(), ResolveArgument(member, scope));
        }
        ApplyTemplate(name, arguments, object);
    }
    if (const Node* const style = layer.Find("style")) {
        const Node names = ResolveMember(*style, scope);
        for (const Node& name : OneOrMany(names)) ApplyStyle(name, object);
    }
    for (const Node& member : layer.Members()) {
        const std::string& key = member.Key();
        if (key == "use" || key == "style" || IsAmong(ownKeys, key) || IsAmong(parameters, key)) continue;
        if (!IsObjectKey(key)) FailUnknownKey(member, parameters);
        ApplyKey(member, scope, object);
    }
}

// Children and set come before the value is resolved, because the objects in them may repeat, and
// index and item exist only in the scope of a copy.
void Expander::ApplyKey(const Node& member, const Scope& scope, Node& object) {
    const std::string& key = member.Key();
    if (key == "children") return AddObjects(member, scope, ChildrenOf(object));
    if (key == "set") {
        for (const Node& change : member.Members()) {
            Node& inner = InnerObject(object, scope.Interpolate(change.Key(), change), change);
            // A text may stand for the whole layer. A map is handed over unresolved, as ApplyLayer
            // resolves its members one by one.
            ApplyLayer(change.IsScalar() ? scope.Resolve(change) : change, scope, inner);
        }
        return;
    }

    const Node value = ResolveMember(member, scope);
    if (value.IsNull() && !member.IsNull()) return;  // A parameter that was left empty.

    // Keys that a shorthand applies through this draft form a layer of their own, which sees the
    // constants but not the variables of the current scope.
    ObjectDraft draft{object, [&](const Node& keys) { ApplyLayer(keys, Scope(_library.Constants), object); }};
    if (key == "remove") {
        for (const Node& name : OneOrMany(value)) RemoveFromObject(object, name);
    } else if (IsComponentKey(key)) {
        // Merged with what earlier layers gave the component, whereas a plain key is set anew.
        Merge(draft.Component(key, member), value);
    } else if (const Shorthand* const shorthand = FindShorthand(key)) {
        shorthand->Expand(value, draft);
    } else {
        object.Set(key, value);
    }
}

// The arguments come resolved from the caller. Parameters are taken in the order written, so a
// default can use those before it. The values, defaults included, also go on to the base: if both
// have a parameter size, the base gets the one used here unless the template writes size itself.
void Expander::ApplyTemplate(const Node& name, const NamedNodes& arguments, Node& object) {
    const Node& definition = LookUp(_library.Templates, name, "template");
    const Visit visit(*this, name.Text(), definition);

    Scope scope(_library.Constants);
    NamedNodes passed = arguments;
    for (const Node& parameter : ParametersOf(definition)) {
        ExpectFreeName(parameter);
        const std::string& key = parameter.Key();
        if (!arguments.contains(key)) {
            if (IsRequired(parameter)) name.Fail(fmt::format("'{}' needs the parameter '{}'", name.Text(), key));
            passed[key] = scope.Resolve(parameter);
        }
        scope.Define(key, passed[key]);
        if (definition.Find(key)) passed.erase(key);  // The template says itself what its base gets.
    }

    // Noted before the layer is applied, because a base names the object too. That name is
    // replaced, so props/lamp gives lamp whatever its base is called; a name from before, or one
    // that the template writes, stays. A key without a slash is used whole, as npos + 1 is 0.
    const bool wasNamed = object.Find("name") != nullptr;
    ApplyLayer(definition, scope, object, TemplateKeys, passed);
    if (!wasNamed && (!definition.Find("name") || !object.Find("name"))) {
        object.Set("name", Node::Scalar(name.Text().substr(name.Text().rfind('/') + 1), name.Where()));
    }
}

void Expander::ApplyStyle(const Node& name, Node& object) {
    const Node& style = LookUp(_library.Styles, name, "style");
    const Visit visit(*this, name.Text(), style);
    ApplyLayer(style, Scope(_library.Constants), object);
}

// Nearest first: the template, its base, and so on. It stops at a use that begins with $, since
// that name depends on a value not known here. The pointers lead into the library.
std::vector<const Node*> Expander::Ancestry(const Node& name) const {
    std::vector<const Node*> ancestry;
    for (const Node* next = &name; next && !next->Text().starts_with('$'); next = ancestry.back()->Find("use")) {
        const Node* const definition = &LookUp(_library.Templates, *next, "template");
        if (std::ranges::count(ancestry, definition) > 0) break;  // Expanding it will report the cycle.
        ancestry.push_back(definition);
    }
    return ancestry;
}

// Follows the same rule as ApplyTemplate: the template nearest to the object settles a parameter
// for its bases, by a default or by requiring it.
bool Expander::LacksArguments(const Node& name) const {
    std::set<std::string_view> given;
    for (const Node* const definition : Ancestry(name)) {
        for (const Node& parameter : ParametersOf(*definition)) {
            if (given.insert(parameter.Key()).second && IsRequired(parameter)) return true;
        }
        // Added after the template's own parameters are checked, because its members are arguments
        // for its base and not for itself. If the base requires size and the template writes size
        // 2, nothing is lacking.
        for (const Node& member : definition->Members()) given.insert(member.Key());
    }
    return false;
}

}  // namespace pipeline
