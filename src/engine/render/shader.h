#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/asset.h"
#include "engine/render/gpu_copy.h"
#include "engine/render/shader_property.h"

namespace engine {

enum class BlendMode : std::uint8_t { Opaque, Alpha, Premultiplied, Additive, Multiply };
DESCRIBED_ENUM(BlendMode);

/// Which faces are not drawn.
enum class CullMode : std::uint8_t { None, Front, Back };
DESCRIBED_ENUM(CullMode);

enum class DepthMode : std::uint8_t {
    Write,  ///< Hidden by what is nearer, and hides what is farther.
    Test,   ///< Hidden by what is nearer.
    Decal,  ///< Like `Test`, but wins against a surface that it lies on.
    Off,
};
DESCRIBED_ENUM(DepthMode);

enum class PropertyKind : std::uint8_t { Float, Vector, Color, Matrix, Texture };
DESCRIBED_ENUM(PropertyKind);

/// What a shader is warmed up for.
enum class ShaderUse : std::uint8_t {
    Plain,     ///< Single things without pictures, such as text.
    Pictures,  ///< Single things with all of its textures, but no glyphs.
    Copies,    ///< Several copies of a mesh at once, without textures.
};

/// Lower queues are drawn first: front to back up to the sky, back to front after it.
namespace Queues {
inline constexpr int Opaque = 2000;
inline constexpr int Sky = 2500;
inline constexpr int Decal = 2700;
inline constexpr int Transparent = 3000;
}  // namespace Queues

/// The `Payload` of both is the file's text.
namespace EntryKind {
inline constexpr const char* Shader = "shader";
inline constexpr const char* ShaderInclude = "shader include";
}  // namespace EntryKind

/// A GLSL ES 3.0 program with its declared properties and drawing state. docs/drawing.md describes the file.
class Shader : public Asset {
public:
    DESCRIBED(Shader);

    struct Property {
        PropertyId Id;
        PropertyKind Kind;
        PropertyValue Default;
    };

    /// The shader in content/shaders of that name. Throws when there is none.
    static Weak<Shader> Find(std::string_view name);
    /// The values that every shader sees, unless a material or a renderer has its own.
    static PropertyBlock& Globals();

    /// Takes a shader file whose includes have been expanded. Throws `FormatError` for a bad declaration; faults in the
    /// GLSL itself are logged when it is first drawn.
    void SetSource(std::string_view source);
    /// Compiles it now rather than in the middle of a race, and draws with it unseen in one of the next frames, on the
    /// screen or in render textures. Does nothing while nothing draws.
    void WarmUp(ShaderUse use, bool forTextures = false);

    const std::vector<Property>& DeclaredProperties() const { return _properties; }
    /// Null when the shader does not declare it.
    const Property* FindProperty(PropertyId id) const;

    BlendMode Blend() const { return _blend; }
    CullMode Cull() const { return _cull; }
    DepthMode Depth() const { return _depth; }
    int Queue() const { return _queue; }

private:
    friend class GlShader;

    /// False for a line that is not one of our declarations.
    bool ReadDeclaration(std::string_view line);

    std::string _code;
    std::vector<Property> _properties;
    BlendMode _blend = BlendMode::Opaque;
    CullMode _cull = CullMode::Back;
    DepthMode _depth = DepthMode::Write;
    int _queue = Queues::Opaque;
    GpuSlot _gpu;
};

}  // namespace engine
