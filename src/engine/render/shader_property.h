#pragma once

#include <string>
#include <string_view>
#include <variant>
#include <vector>

#include "engine/core/weak.h"
#include "engine/math/color.h"
#include "engine/render/texture.h"

namespace engine {

/// The name of a shader property, as a number. Text converts to it; code that runs every frame keeps a constant:
/// `const PropertyId AlphaId("_Alpha");`. Main thread only.
class PropertyId {
public:
    PropertyId(std::string_view name);
    PropertyId(const char* name) : PropertyId(std::string_view(name)) {}
    PropertyId(const std::string& name) : PropertyId(std::string_view(name)) {}

    const std::string& Name() const;
    bool operator==(const PropertyId&) const = default;

private:
    int _number;
};

/// The properties that the engine itself reads or writes.
namespace Properties {
inline const PropertyId Tint("_Color");
inline const PropertyId MainTexture("_MainTex");
inline const PropertyId GlyphTexture("_GlyphTex");
/// Overrides the shader's face culling with the number of a `CullMode`.
inline const PropertyId Cull("_Cull");
}  // namespace Properties

/// A float is held as x, and a colour as a vector.
using PropertyValue = std::variant<Vector4, Matrix4, Weak<Texture>>;

struct PropertyValues {
    struct Entry {
        PropertyId Id;
        PropertyValue Value;
    };

    std::vector<Entry> Entries;
};

/// A map from name to a number, a colour, a list of up to four numbers or a texture's key.
void ReadContent(const Node& node, PropertyValues& values);

/// Values for shader properties: a material's, a renderer's or the global ones. Setting one that no shader declares is
/// harmless. One that is not set, or is of another kind, reads as zero.
class PropertyBlock {
public:
    PropertyBlock() = default;
    PropertyBlock(const PropertyBlock&) = default;
    PropertyBlock& operator=(const PropertyBlock&) = default;
    virtual ~PropertyBlock() = default;

    void SetFloat(PropertyId id, float value) { Set(id, Vector4(value, 0, 0, 0)); }
    void SetVector(PropertyId id, Vector4 value) { Set(id, value); }
    void SetColor(PropertyId id, Color value) { Set(id, value.ToVector()); }
    void SetMatrix(PropertyId id, const Matrix4& value) { Set(id, value); }
    void SetTexture(PropertyId id, Weak<Texture> value) { Set(id, value); }
    void Set(PropertyId id, const PropertyValue& value);

    float GetFloat(PropertyId id) const { return GetVector(id).x; }
    Vector4 GetVector(PropertyId id) const;
    Color GetColor(PropertyId id) const;
    Matrix4 GetMatrix(PropertyId id) const;
    Weak<Texture> GetTexture(PropertyId id) const;

    /// Null when it is not set here. For use on the spot.
    const PropertyValue* FindOwn(PropertyId id) const;
    bool IsEmpty() const { return _properties.Entries.empty(); }
    void Clear() { _properties.Entries.clear(); }

protected:
    /// What the getters read when the property is not set.
    virtual const PropertyValue* FindDefault(PropertyId) const { return nullptr; }

    PropertyValues _properties;

private:
    using Entry = PropertyValues::Entry;

    template <class T>
    T Get(PropertyId id, T zero) const;
};

}  // namespace engine
