/*
 * Turns property names into numbers and keeps property values in a flat list that is searched by
 * number. Content nodes become values of the same kinds that the setters store, so both end up in
 * one form. Every typed getter goes through `Get`, which looks at the block's own entries first
 * and then at `FindDefault`, which derived blocks can override.
 */
#include "engine/render/shader_property.h"

#include <algorithm>
#include <deque>

#include "engine/content/load_value.h"
#include "engine/core/type_of.h"

namespace engine {

namespace {

/// Not a `Global`: constants hold these numbers for the life of the program.
std::deque<std::string>& PropertyNames() {
    // A deque that grows at its end leaves its strings where they are, so references from `Name`
    // stay valid. Being local, it is made on first use, even by a constant that is initialised
    // before this file's own.
    static std::deque<std::string> names;
    return names;
}

PropertyValue ReadPropertyValue(const Node& node) {
    if (node.IsList()) {
        // Numbers that the list leaves out keep these values: `[1, 2]` becomes (1, 2, 0, 1).
        Vector4 vector(0, 0, 0, 1);
        if (node.Items().size() > 4) node.Fail("a vector has at most four numbers");
        for (int axis = 0; const Node& item : node.Items()) vector[axis++] = item.Float();
        return vector;
    }

    const std::string& text = node.Text();
    if (const auto color = Color::Parse(text)) return color->ToVector();
    // Only signs, dots and digits make a number, so `1e3` is not read as one. What is neither a
    // colour nor a number is taken for a texture's key.
    if (text.find_first_not_of("+-.0123456789") == std::string::npos) return Vector4(node.Float(), 0, 0, 0);

    Weak<Texture> texture;
    LoadValue(node, TypeOf<Weak<Texture>>(), &texture);
    return texture;
}

}  // namespace

void ReadContent(const Node& node, PropertyValues& values) {
    values.Entries.clear();
    for (const Node& member : node.Members()) values.Entries.push_back({member.Key(), ReadPropertyValue(member)});
}

PropertyId::PropertyId(std::string_view name) {
    auto& names = PropertyNames();
    // A name's number is its index. For an unknown name the search stops at the end, which is the
    // index that the new name then gets: with three names known, the next is 3.
    _number = static_cast<int>(std::ranges::find(names, name) - names.begin());
    if (_number == std::ssize(names)) names.emplace_back(name);
}

const std::string& PropertyId::Name() const {
    return PropertyNames()[_number];
}

void PropertyBlock::Set(PropertyId id, const PropertyValue& value) {
    const auto entry = std::ranges::find(_properties.Entries, id, &Entry::Id);
    if (entry == _properties.Entries.end()) {
        _properties.Entries.push_back({id, value});
    } else {
        entry->Value = value;
    }
}

// The pointer leads into the vector of entries, so a `Set` that adds an entry, or a `Clear`, can
// leave it dangling.
const PropertyValue* PropertyBlock::FindOwn(PropertyId id) const {
    const auto entry = std::ranges::find(_properties.Entries, id, &Entry::Id);
    return entry == _properties.Entries.end() ? nullptr : &entry->Value;
}

// The default is only asked for when the block has no entry of its own. An entry of another kind
// gives `zero` and does not fall through to the default.
template <class T>
T PropertyBlock::Get(PropertyId id, T zero) const {
    const PropertyValue* const own = FindOwn(id);
    const T* const value = std::get_if<T>(own ? own : FindDefault(id));
    return value ? *value : zero;
}

Vector4 PropertyBlock::GetVector(PropertyId id) const {
    return Get(id, Vector4());
}

Color PropertyBlock::GetColor(PropertyId id) const {
    const Vector4 value = GetVector(id);
    return {value.x, value.y, value.z, value.w};
}

Matrix4 PropertyBlock::GetMatrix(PropertyId id) const {
    return Get(id, Matrix4(0));
}

Weak<Texture> PropertyBlock::GetTexture(PropertyId id) const {
    return Get(id, Weak<Texture>());
}

}  // namespace engine
