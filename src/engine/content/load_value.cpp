/*
 * Fills values in memory from a tree of content nodes, guided by run-time type descriptions.
 * `LoadValue` switches on the kind of the type: simple kinds are stored at once, while lists,
 * dictionaries, optionals, structs and shared objects call back into it for their parts. Structs
 * and shared objects pass through `LoadFields`, which first loads what is written and then settles
 * the fields that are not. The same context travels down the whole recursion. A bad node ends the
 * load through `Fail`, and nothing here undoes values stored before that.
 */
#include "engine/content/load_value.h"

#include <algorithm>
#include <vector>

#include <fmt/core.h>

#include "engine/content/load_references.h"
#include "engine/content/spelling.h"
#include "engine/core/date_time.h"
#include "engine/core/string.h"
#include "engine/text/parse.h"

namespace engine {
namespace {

// `T` is deduced from the value and the cast is unchecked, so the value must have exactly the type
// that lives at `address`.
template <class T>
void StoreAs(void* address, T value) {
    *static_cast<T*>(address) = std::move(value);
}

// Names are tried first. A text made only of digits and minus signs is then read as an integer, so
// a value without a name can still be written; anything else fails with a hint drawn from the
// known names.
std::int64_t ReadEnumMember(const Node& node, const EnumInfo& names) {
    const std::string& text = node.Text();
    if (const auto value = names.ValueOf(text)) return *value;
    if (text.find_first_not_of("-0123456789") == text.npos) return node.Integer();

    std::vector<std::string_view> known;
    for (const auto& member : names.Members) known.push_back(member.Name);
    node.Fail(fmt::format("'{}' is no {}{}", text, names.Name, SpellingHint(text, known)));
}

void LoadInteger(const Node& node, const IntegerType& type, void* address) {
    std::int64_t number = 0;
    if (!type.Names()) {
        number = node.Integer();
    } else if (node.IsList()) {
        // Flags are joined by bitwise or: members worth 1 and 4 give 5, and an empty list gives 0.
        for (const Node& flag : node.Items()) number |= ReadEnumMember(flag, *type.Names());
    } else {
        number = ReadEnumMember(node, *type.Names());
    }
    // Checked once, on the combined 64-bit number, because the field behind `Set` may be narrower.
    if (number < type.Min || number > type.Max) node.Fail(fmt::format("{} is out of range", number));
    type.Set(address, number);
}

DateTime ReadDateTime(const Node& node) {
    const auto time = ParseDateTime(node.Text());
    if (!time) node.Fail(fmt::format("expected a date such as 2025-03-10 12:00:00, found '{}'", node.Text()));
    return *time;
}

TimeSpan ReadTimeSpan(const Node& node) {
    constexpr std::pair<char, double> unitSeconds[] = {{'s', 1}, {'m', 60}, {'h', 3600}, {'d', 86'400}};
    const std::string& text = node.Text();
    try {
        for (const auto& [unit, seconds] : unitSeconds) {
            if (!text.ends_with(unit)) continue;
            // For `1.5h` the last character is cut off and 1.5 * 3600 gives 5400 seconds. The
            // temporary scalar takes over the node's place, so a bad number is still reported
            // where it was written.
            return TimeSpan::FromSeconds(Node::Scalar(text.substr(0, text.size() - 1), node.Where()).Number() *
                                         seconds);
        }
        // Without a unit the number counts as seconds.
        return TimeSpan::FromSeconds(node.Number());
    } catch (const RangeError& error) {
        node.Fail(error.what());
    }
}

void LoadShared(const Node& node, const SharedType& type, void* address, const LoadContext& context) {
    if (node.IsNull()) return type.Reset(address);
    // The object is made first, in the class that the map names, and its fields are loaded in
    // place. Passing "class" as the own key keeps `LoadFields` from looking for a field of that
    // name.
    LoadFields(node, type.Emplace(address, WrittenClass(node, type.Class())), context, "class");
}

void LoadOptional(const Node& node, const OptionalType& type, void* address, const LoadContext& context) {
    if (node.IsNull()) return type.Reset(address);
    LoadValue(node, type.Element(), type.Emplace(address), context);
}

void LoadList(const Node& node, const ListType& type, void* address, const LoadContext& context) {
    // With `FillsCollections` a null goes on to `Renew` instead, so an explicit null gives an
    // empty list just as an unwritten field does.
    if (node.IsNull() && !context.FillsCollections) return type.Reset(address);

    type.Renew(address);
    for (const Node& item : OneOrMany(node)) {
        // One item may stand for many elements here, so it must be tried before the item is loaded
        // as a single element.
        if (LoadChildReferences(item, type, address, context)) continue;
        type.Append(address, [&](void* element) { LoadValue(item, type.Element(), element, context); });
    }
}

void LoadDictionary(const Node& node, const DictionaryType& type, void* address, const LoadContext& context) {
    if (node.IsNull() && !context.FillsCollections) return type.Reset(address);

    type.Renew(address);
    for (const Node& member : node.Members()) {
        const auto key = type.Key().Create();
        const auto value = type.Value().Create();
        // The key becomes a scalar node of its own, so it is parsed by its type like any other
        // value, and errors point at the member.
        LoadValue(Node::Scalar(member.Key(), member.Where()), type.Key(), key.get(), context);
        // Compares parsed keys, not their spelling: an enum key written once by name and once by
        // number is caught here.
        if (type.Contains(address, key.get())) member.Fail("the dictionary already has this key");
        LoadValue(member, type.Value(), value.get(), context);
        type.Set(address, key.get(), value.get());
    }
}

void LoadWrittenField(const Node& node, const FieldInfo& field, Instance object, const LoadContext& context) {
    // Without this check a written null would get past the rule that `BindUnwrittenReference`
    // enforces for a required reference that is left out.
    if (node.IsNull() && field.Type->Kind == TypeKind::Reference && !field.IsOptional) {
        node.Fail("the reference is required, so it cannot be left empty");
    }
    LoadValue(node, *field.Type, field.In(object.Address), context);
}

void SettleUnwrittenField(const Node& fields, const FieldInfo& field, Instance object, const LoadContext& context) {
    void* const address = field.In(object.Address);
    switch (field.Type->Kind) {
        case TypeKind::Reference: return BindUnwrittenReference(fields, field, object, context);
        case TypeKind::Struct:
            // A null node stands in for the missing map, so `LoadFields` finds nothing written and
            // settles each nested field in turn. It carries the place of the enclosing map, where
            // any failure is then reported.
            if (!field.IsOptional) LoadValue(Node(Node::Kind::Null, fields.Where()), *field.Type, address, context);
            return;
        case TypeKind::List:
        case TypeKind::Dictionary: {
            const auto& collection = field.Type->As<CollectionType>();
            // A collection that the object already holds is kept; only a null one is replaced.
            if (context.FillsCollections && collection.IsNull(address)) collection.Renew(address);
            return;
        }
        // Other kinds keep the value the object had before loading.
        default: return;
    }
}

}  // namespace

void LoadValue(const Node& node, const ValueType& type, void* address, const LoadContext& context) {
    switch (type.Kind) {
        case TypeKind::Bool: return StoreAs(address, node.Bool());
        case TypeKind::Integer:
        case TypeKind::Enum: return LoadInteger(node, type.As<IntegerType>(), address);
        case TypeKind::Float: return StoreAs(address, node.Float());
        case TypeKind::Double: return StoreAs(address, node.Number());
        case TypeKind::Text: return StoreAs(address, node.IsNull() ? std::string() : node.Text());
        case TypeKind::String: return StoreAs(address, node.IsNull() ? String() : String(node.Text()));
        case TypeKind::Bytes:
            // The bytes are the characters of the text as they stand, with no decoding.
            return StoreAs(address, node.IsNull() ? nullptr : New<Bytes>(node.Text().begin(), node.Text().end()));
        case TypeKind::DateTime: return StoreAs(address, ReadDateTime(node));
        case TypeKind::TimeSpan: return StoreAs(address, ReadTimeSpan(node));
        case TypeKind::Custom: return type.As<CustomType>().Read(node, address);
        case TypeKind::Struct: return LoadFields(node, {address, &type.As<StructType>().Class()}, context);
        case TypeKind::Shared: return LoadShared(node, type.As<SharedType>(), address, context);
        case TypeKind::Reference: return LoadReference(node, type.As<ReferenceType>(), address, context);
        case TypeKind::Optional: return LoadOptional(node, type.As<OptionalType>(), address, context);
        case TypeKind::List: return LoadList(node, type.As<ListType>(), address, context);
        case TypeKind::Dictionary: return LoadDictionary(node, type.As<DictionaryType>(), address, context);
        case TypeKind::Event: return LoadEvent(node, type.As<EventFieldType>(), address, context);
        case TypeKind::Opaque: node.Fail(fmt::format("a {} cannot be written in content", type.Name));
    }
}

void LoadFields(const Node& fields, Instance object, const LoadContext& context, std::string_view ownKey) {
    // `written` runs parallel to `described`. The pointer subtraction below gives a field's index,
    // which works only because `FindField` and `Fields` hand out elements of the same array.
    const auto described = object.Class->Fields();
    std::vector<bool> written(described.size());
    const auto load = [&](const Node& node, const FieldInfo& field) {
        LoadWrittenField(node, field, object, context);
        written[static_cast<std::size_t>(&field - described.data())] = true;
    };

    // A list gives the fields by position. For a class with three fields, a row of two fills the
    // first two and leaves the third to be settled; a row of four fails.
    if (fields.IsList()) {
        const auto& row = fields.Items();
        if (row.size() > described.size()) {
            fields.Fail(fmt::format("{} has only {} fields", object.Class->Name(), described.size()));
        }
        for (std::size_t index = 0; index < row.size(); ++index) load(row[index], described[index]);
    } else {
        for (const Node& member : fields.Members()) {
            if (member.Key() != ownKey) load(member, RequireField(member, *object.Class));
        }
    }
    // Runs after all the written fields are in place, so settling never touches a field that the
    // content has set.
    for (std::size_t index = 0; index < described.size(); ++index) {
        if (!written[index]) SettleUnwrittenField(fields, described[index], object, context);
    }
}

const FieldInfo& RequireField(const Node& member, const ClassInfo& info) {
    if (const FieldInfo* const field = info.FindField(member.Key())) return *field;

    // The names are gathered only on failure, for the spelling hint.
    std::vector<std::string_view> known;
    for (const auto& field : info.Fields()) known.push_back(field.Name);
    member.Fail(fmt::format("{} has no such field{}", info.Name(), SpellingHint(member.Key(), known)));
}

// For a single value the span points at `node` itself, so the node must outlive it. A null gives
// its own items rather than a list holding one null.
std::span<const Node> OneOrMany(const Node& node) {
    return node.IsList() || node.IsNull() ? std::span(node.Items()) : std::span(&node, 1);
}

}  // namespace engine
