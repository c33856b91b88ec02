#include "engine/render/shader.h"

#include <algorithm>
#include <charconv>
#include <sstream>

#include "engine/content/content.h"
#include "engine/core/describe.h"
#include "engine/core/global.h"
#include "engine/render/gl/gl_device.h"

namespace engine {

DESCRIBE_ENUM(BlendMode, Opaque, Alpha, Premultiplied, Additive, Multiply);
DESCRIBE_ENUM(CullMode, None, Front, Back);
DESCRIBE_ENUM(DepthMode, Write, Test, Decal, Off);
DESCRIBE_ENUM(PropertyKind, Float, Vector, Color, Matrix, Texture);
DESCRIBE(Shader);

namespace {

constexpr int MaxTextureProperties = 16;

struct ShaderGlobals {
    PropertyBlock Values;
};

std::string NextWord(std::istream& words) {
    std::string word;
    words >> word;
    return word;
}

template <class Enum>
Enum NextChoice(std::istream& words) {
    const std::string word = NextWord(words);
    if (const auto choice = ParseEnum<Enum>(word)) return *choice;
    throw FormatError(fmt::format("\"{}\" is no {}", word, TypeName<Enum>()));
}

int NextQueue(std::istream& words) {
    constexpr std::pair<std::string_view, int> names[]{{"Opaque", Queues::Opaque},
                                                       {"Sky", Queues::Sky},
                                                       {"Decal", Queues::Decal},
                                                       {"Transparent", Queues::Transparent}};
    const std::string word = NextWord(words);
    for (const auto& [name, queue] : names) {
        if (word == name) return queue;
    }
    int queue = 0;
    if (std::from_chars(word.data(), word.data() + word.size(), queue).ec != std::errc()) {
        throw FormatError(fmt::format("\"{}\" is no queue", word));
    }
    return queue;
}

PropertyValue NextDefault(PropertyKind kind, std::istream& words) {
    if (kind == PropertyKind::Matrix) return Matrix4(0);
    if (kind == PropertyKind::Texture) return Weak<Texture>();
    if (kind == PropertyKind::Color) {
        const std::string word = NextWord(words);
        if (const auto color = Color::Parse(word)) return color->ToVector();
        throw FormatError(fmt::format("\"{}\" is no colour", word));
    }
    Vector4 value;
    words >> value.x >> value.y >> value.z >> value.w;
    if (words.fail() && !words.eof()) throw FormatError("A default value is no number");
    return value;
}

const char* GlslTypeOf(PropertyKind kind) {
    switch (kind) {
        case PropertyKind::Float: return "float";
        case PropertyKind::Matrix: return "mat4";
        case PropertyKind::Texture: return "sampler2D";
        default: return "vec4";
    }
}

}  // namespace

Weak<Shader> Shader::Find(std::string_view name) {
    return Content::Load<Shader>(name);
}

PropertyBlock& Shader::Globals() {
    return Global<ShaderGlobals>().Values;
}

void Shader::SetSource(std::string_view source) {
    _gpu.reset();
    _code.clear();
    _properties.clear();

    std::istringstream lines{std::string(source)};
    for (std::string line; std::getline(lines, line);) {
        if (!ReadDeclaration(line)) _code += line;
        _code += '\n';
    }
    if (std::ranges::count(_properties, PropertyKind::Texture, &Property::Kind) > MaxTextureProperties) {
        throw FormatError("The shader has too many textures");
    }
}

bool Shader::ReadDeclaration(std::string_view line) {
    if (!line.starts_with("#pragma")) return false;

    std::istringstream words{std::string(line.substr(0, line.find("//")))};
    NextWord(words);
    const std::string subject = NextWord(words);
    if (subject == "blend") {
        _blend = NextChoice<BlendMode>(words);
    } else if (subject == "cull") {
        _cull = NextChoice<CullMode>(words);
    } else if (subject == "depth") {
        _depth = NextChoice<DepthMode>(words);
    } else if (subject == "queue") {
        _queue = NextQueue(words);
    } else if (subject == "property") {
        const auto kind = NextChoice<PropertyKind>(words);
        const std::string name = NextWord(words);
        if (name.empty() || FindProperty(name)) throw FormatError("A property needs a name of its own");
        _properties.push_back({name, kind, NextDefault(kind, words)});
        _code += fmt::format("uniform {} {};", GlslTypeOf(kind), name);
    } else {
        throw FormatError(fmt::format("\"#pragma {}\" is unknown", subject));
    }
    return true;
}

void Shader::WarmUp(ShaderUse use, bool forTextures) {
    if (auto* const device = GlDevice::Running()) device->WarmUp(*this, use, forTextures);
}

const Shader::Property* Shader::FindProperty(PropertyId id) const {
    const auto property = std::ranges::find(_properties, id, &Property::Id);
    return property == _properties.end() ? nullptr : &*property;
}

}  // namespace engine
