/*
 * Compiles shaders into GL programs, keeps the variants, and sets their uniforms for a draw call.
 * Use works out which textures are set, asks ProgramFor for a variant that fits them, the quality
 * and the number of places, then makes it current and fills its uniforms. A variant is compiled
 * when first asked for, and its uniforms are listed once, so that later calls just walk the list.
 * Failures are kept as programs named 0, which spares compiling them again.
 */
#include "engine/render/gl/gl_shader.h"

#include <string>
#include <utility>
#include <vector>

#include <glm/ext/matrix_float3x3.hpp>

#include "engine/core/log.h"
#include "engine/core/scratch.h"
#include "engine/platform/memory.h"
#include "engine/render/gl/gl_device.h"
#include "engine/render/gl/gl_texture.h"
#include "engine/render/mesh.h"

namespace engine {

namespace {

// The block must match PassUniforms member for member. Three matrices of 64 bytes and nine vectors
// of 16 make 336 bytes, with no padding under std140.
constexpr const char* CommonPreamble = R"(
precision highp float;
layout(std140) uniform Pass {
    mat4 uWorldToClip, uWorldToCamera, uProjection;
    vec4 uCameraPosition, uToSun, uSunColor, uAmbientAbove, uAmbientBelow, uZenith, uHorizon, uFogPlane, uTime;
};
uniform mat4 uModel;
uniform mat3 uNormalMatrix;
)";

// The locations are those of the Attribute enum in the geometry code. The macros come after the
// common preamble has declared the single uniforms, so a shader that writes uModel reads its own
// copy's matrix unchanged. The line number restarts so that messages count from the shader's own
// first line.
constexpr const char* VertexPreamble = R"(
#define VERTEX
#define varying out
layout(location = 0) in vec3 aPosition;
layout(location = 1) in vec3 aNormal;
layout(location = 2) in vec2 aUv;
layout(location = 3) in vec4 aColor;
layout(location = 4) in vec4 aExtra;
#ifdef COPIES
uniform mat4 uModels[COPIES];
uniform mat3 uNormalMatrices[COPIES];
#define uModel uModels[gl_InstanceID]
#define uNormalMatrix uNormalMatrices[gl_InstanceID]
#endif
#line 1
)";

constexpr const char* FragmentPreamble = R"(
#define varying in
out vec4 oColor;
#line 1
)";

/// Calls `visit(property, bit)` for each texture property.
template <class Visit>
void ForEachTexture(const Shader& shader, Visit visit) {
    // Bits go by the order of declaration among texture properties alone, so the second texture
    // has bit 2 whatever other kinds stand between. Use and ProgramFor both rely on this
    // numbering.
    std::uint32_t bit = 1;
    for (const auto& property : shader.DeclaredProperties()) {
        if (property.Kind != PropertyKind::Texture) continue;
        visit(property, bit);
        bit <<= 1;
    }
}

Texture* TextureIn(const PropertyValue* value) {
    // A null value and a value of another kind both come out as null here.
    const auto* const texture = std::get_if<Weak<Texture>>(value);
    return texture ? texture->Get() : nullptr;
}

std::string MessagesOf(GLuint object, decltype(&glGetShaderInfoLog) getLog) {
    std::array<char, 2048> text{};
    getLog(object, text.size(), nullptr, text.data());
    return text.data();
}

/// A software driver takes a megabyte for a program and fills little of it. So it makes the program once more, from its
/// binary and in new memory, as what compiling has left behind would count as filled.
GLuint InNewMemory(GLuint program) {
    GLint size = 0;
    glGetProgramiv(program, GL_PROGRAM_BINARY_LENGTH, &size);
    std::vector<char> binary(size);
    GLenum format = 0;
    glGetProgramBinary(program, size, &size, &format, binary.data());
    // The binary is already copied out, so what compiling has freed can go back before the second
    // program takes memory.
    Platform::ReturnFreeMemory();

    const GLuint copy = glCreateProgram();
    glProgramBinary(copy, format, binary.data(), size);
    GLint linked = GL_FALSE;
    glGetProgramiv(copy, GL_LINK_STATUS, &linked);
    // Just one of the two survives. If the driver refuses the binary, the program that was linked
    // first stays in use.
    glDeleteProgram(linked ? program : copy);
    return linked ? copy : program;
}

/// 0, and an error in the log, when it fails.
GLuint LinkProgram(const std::string& name, const std::string& defines, const std::string& code) {
    const GLuint program = glCreateProgram();
    std::vector<GLuint> stages;
    std::string messages;
    for (const auto& [kind, preamble] :
         {std::pair(GL_VERTEX_SHADER, VertexPreamble), std::pair(GL_FRAGMENT_SHADER, FragmentPreamble)}) {
        // The version has to come first, and the defines before the preambles, since the vertex
        // preamble tests COPIES. Both stages get the same code and tell themselves apart by
        // VERTEX.
        const char* const sources[]{"#version 300 es\n", defines.c_str(), CommonPreamble, preamble, code.c_str()};
        const GLuint stage = glCreateShader(kind);
        glShaderSource(stage, std::size(sources), sources, nullptr);
        glCompileShader(stage);
        // A stage that fails to compile is not stopped here. It makes the link fail, and the
        // messages gathered so far are logged then.
        messages += MessagesOf(stage, glGetShaderInfoLog);
        glAttachShader(program, stage);
        stages.push_back(stage);
    }
    glLinkProgram(program);
    for (const GLuint stage : stages) {
        glDetachShader(program, stage);  // The program would keep all that the compiler knows of it.
        glDeleteShader(stage);
    }

    GLint linked = GL_FALSE;
    glGetProgramiv(program, GL_LINK_STATUS, &linked);
    if (linked) return GlDevice::Running()->IsSoftware() ? InNewMemory(program) : program;

    Log::Error("The shader \"{}\" does not compile:\n{}{}", name, messages, MessagesOf(program, glGetProgramInfoLog));
    glDeleteProgram(program);
    return 0;
}

/// Whether the program reads the place of a single object. In one that draws many copies at once, only the fragment
/// stage can still do so.
bool ReadsSinglePlace(GLuint program) {
    // GL gives -1 for a uniform that no stage uses, so a declaration alone does not count. With
    // copies, the macros hide both names from the vertex stage.
    return glGetUniformLocation(program, "uModel") >= 0 || glGetUniformLocation(program, "uNormalMatrix") >= 0;
}

}  // namespace

const PropertyValue* PropertySources::Find(PropertyId id) const {
    // The first block that has the property wins, so the order of the blocks is their rank.
    for (const PropertyBlock* block : Blocks) {
        if (const PropertyValue* value = block ? block->FindOwn(id) : nullptr) return value;
    }
    return nullptr;
}

GlShader::~GlShader() {
    if (!HasContext()) return;
    // GL ignores the name 0, so failed programs need no test.
    for (const Program& program : _programs) glDeleteProgram(program.Name);
}

bool GlShader::Use(Shader& shader, const PropertySources& sources, std::span<const Matrix4> places, int quality,
                   bool isSmall) {
    std::uint32_t textures = 0;
    ForEachTexture(shader, [&](const Shader::Property& property, std::uint32_t bit) {
        // Just the sources count here. A texture that is merely a property's default does not set
        // the bit.
        if (TextureIn(sources.Find(property.Id))) textures |= bit;
    });
    const Program& program =
        In<GlShader>(shader._gpu).ProgramFor(shader, textures, quality, places.size() > 1, isSmall);
    if (program.Name == 0) return false;

    glUseProgram(program.Name);
    const auto count = static_cast<GLsizei>(places.size());
    // There must be at least one place, and no more than MostCopies, the size of the shader's
    // arrays. A single place in a program for copies fills element 0 alone. GL ignores a location
    // of -1, so the model matrix needs no test, while the test below saves computing normal
    // matrices that nobody reads.
    glUniformMatrix4fv(program.Model, count, GL_FALSE, &places[0][0].x);
    if (program.NormalMatrix >= 0) {
        Scratch<glm::mat3> normalMatrices;
        for (const Matrix4& place : places) normalMatrices.emplace_back(NormalMatrix(place));
        glUniformMatrix3fv(program.NormalMatrix, count, GL_FALSE, &normalMatrices[0][0].x);
    }
    for (const Uniform& uniform : program.Uniforms) {
        const PropertyValue* value = sources.Find(uniform.Id);
        // A declared property falls back to its default, and one that is not declared to the
        // globals. If those lack it too, SetUniform gets null and sends zeros.
        if (!value) value = uniform.Default ? uniform.Default : Shader::Globals().FindOwn(uniform.Id);
        SetUniform(uniform, value);
    }
    return true;
}

const GlShader::Program& GlShader::ProgramFor(const Shader& shader, std::uint32_t textures, int quality,
                                              bool drawsCopies, bool isSmall) {
    for (const Program& program : _programs) {
        // A small shape may use a copies variant that already exists, which saves compiling one
        // for single objects. A failed one is no spare, so the single variant still gets its
        // chance.
        const bool isSpare = isSmall && program.DrawsCopies && program.Name != 0;
        if (program.Textures == textures && program.Quality == quality &&
            (program.DrawsCopies == drawsCopies || isSpare)) {
            return program;
        }
    }

    ++GlDevice::Running()->Statistics.CompiledPrograms;
    std::string defines = fmt::format("#define QUALITY {}\n", quality);
    if (drawsCopies) defines += fmt::format("#define COPIES {}\n", MostCopies);
    ForEachTexture(shader, [&](const Shader::Property& property, std::uint32_t bit) {
        if (textures & bit) defines += fmt::format("#define HAS{}\n", property.Id.Name());
    });
    Program program{.Textures = textures,
                    .Quality = quality,
                    .DrawsCopies = drawsCopies,
                    .Name = LinkProgram(shader.Name(), defines, shader._code)};
    // A fragment stage cannot tell the copies apart, so the variant is thrown away but remembered
    // as failed, and Use returns false for it.
    if (drawsCopies && program.Name != 0 && ReadsSinglePlace(program.Name))
        glDeleteProgram(std::exchange(program.Name, 0));
    if (program.Name != 0) FindUniforms(shader, program);
    // The reference points into the vector, so it holds until another variant is added.
    return _programs.emplace_back(std::move(program));
}

void GlShader::FindUniforms(const Shader& shader, Program& program) {
    // Setting the samplers' units below writes to the current program, so it must be this one.
    glUseProgram(program.Name);
    program.Model = glGetUniformLocation(program.Name, program.DrawsCopies ? "uModels" : "uModel");
    program.NormalMatrix =
        glGetUniformLocation(program.Name, program.DrawsCopies ? "uNormalMatrices" : "uNormalMatrix");

    GLint count = 0;
    glGetProgramiv(program.Name, GL_ACTIVE_UNIFORMS, &count);
    int nextUnit = 0;
    for (int index = 0; index < count; ++index) {
        std::array<char, 128> name{};
        GLint size = 0;
        GLenum type = 0;
        glGetActiveUniform(program.Name, index, name.size(), nullptr, &size, &type, name.data());
        const GLint location = glGetUniformLocation(program.Name, name.data());
        // Members of the Pass block have no location and are skipped here, and the two matrices
        // are set by Use itself.
        if (location < 0 || location == program.Model || location == program.NormalMatrix) continue;

        const PropertyId id(name.data());
        const auto* const declared = shader.FindProperty(id);
        // The unit is stored before it is counted up. If the first and third uniforms are
        // samplers, they get units 0 and 1, and the second holds a number that is not used.
        program.Uniforms.push_back({id, location, type, declared ? &declared->Default : nullptr, nextUnit});
        if (type == GL_SAMPLER_2D) glUniform1i(location, nextUnit++);
    }
}

void GlShader::SetUniform(const Uniform& uniform, const PropertyValue* value) {
    static const Matrix4 zeros(0);
    const auto* const vector = std::get_if<Vector4>(value);
    const auto* const matrix = std::get_if<Matrix4>(value);
    // Shorter types take the first components of the vector. Without a vector they read from a
    // zero matrix, whose sixteen numbers are enough for them.
    const float* const numbers = vector ? &vector->x : &zeros[0].x;

    switch (uniform.Type) {
        case GL_FLOAT: return glUniform1fv(uniform.Location, 1, numbers);
        case GL_FLOAT_VEC2: return glUniform2fv(uniform.Location, 1, numbers);
        case GL_FLOAT_VEC3: return glUniform3fv(uniform.Location, 1, numbers);
        case GL_FLOAT_VEC4: return glUniform4fv(uniform.Location, 1, numbers);
        case GL_FLOAT_MAT4: return glUniformMatrix4fv(uniform.Location, 1, GL_FALSE, &(matrix ? *matrix : zeros)[0].x);
        case GL_SAMPLER_2D: {
            Texture* const texture = TextureIn(value);
            // Texture binds go to the active unit, so it is chosen first. The sampler already
            // points at that unit since FindUniforms.
            glActiveTexture(GL_TEXTURE0 + uniform.TextureUnit);
            return GlTexture::Bind(texture ? *texture : GlDevice::Running()->White());
        }
        default: return;
    }
}

}  // namespace engine
