#pragma once

#include <array>
#include <cstdint>
#include <span>
#include <vector>

#include "engine/render/gl/gl_resource.h"
#include "engine/render/shader.h"

namespace engine {

/// The uniforms that stay the same through one camera's pass, laid out as the shaders' preamble declares them.
struct PassUniforms {
    Matrix4 WorldToClip;
    Matrix4 WorldToCamera;
    Matrix4 Projection;
    Vector4 CameraPosition;
    Vector4 ToSun;
    Vector4 SunColor;
    Vector4 AmbientAbove;
    Vector4 AmbientBelow;
    Vector4 Zenith;
    Vector4 Horizon;
    Vector4 FogPlane;  ///< Its dot product with a world position is the share of fog there, before clamping.
    Vector4 Time;      ///< x: scaled seconds; y: real seconds.
};

/// Where the properties of one draw call come from, the strongest first. Any may be null.
struct PropertySources {
    /// Null when no source has it.
    const PropertyValue* Find(PropertyId id) const;

    std::array<const PropertyBlock*, 3> Blocks{};
};

/// A shader on the graphics device: one program for each quality level and set of textures that it is drawn with.
class GlShader : public GlResource {
public:
    /// How many places one call can draw in.
    static constexpr std::size_t MostCopies = 16;

    ~GlShader() override;

    /// Makes it the current program, with every uniform set. False when it does not compile, and when there are several
    /// places but its fragment stage reads the place. A small shape also does with a program that draws copies.
    static bool Use(Shader& shader, const PropertySources& sources, std::span<const Matrix4> places, int quality,
                    bool isSmall);

private:
    struct Uniform {
        PropertyId Id;
        GLint Location;
        GLenum Type;
        const PropertyValue* Default;  ///< Null for one that is no declared property, and so reads the globals.
        int TextureUnit;
    };

    struct Program {
        std::uint32_t Textures = 0;  ///< A bit for each texture property that is set.
        int Quality = 0;
        bool DrawsCopies = false;
        GLuint Name = 0;  ///< 0 when it does not compile.
        GLint Model = -1;
        GLint NormalMatrix = -1;
        std::vector<Uniform> Uniforms;
    };

    const Program& ProgramFor(const Shader& shader, std::uint32_t textures, int quality, bool drawsCopies,
                              bool isSmall);
    static void FindUniforms(const Shader& shader, Program& program);
    static void SetUniform(const Uniform& uniform, const PropertyValue* value);

    std::vector<Program> _programs;
};

}  // namespace engine
