// Shaders and materials, and the shorthands that put a mesh and its materials on an object.

#include <filesystem>

#include "engine/content/load_value.h"
#include "engine/render/shader.h"
#include "pipeline/core/compiler.h"
#include "pipeline/objects/shorthand.h"

namespace pipeline {
namespace {

void CompileShader(Job& job) {
    const std::filesystem::path name = job.Files().front().Name;
    // The key is the file name without folder and suffix, so "a/Glow.shader" becomes "Glow".
    // Shaders in different folders therefore need different names.
    job.Emit({.Key = name.stem(), .Kind = EntryKind::Shader, .Payload = job.Read(name.string())});
}

void CompileShaderInclude(Job& job) {
    const std::filesystem::path name = job.Files().front().Name;
    // Unlike a shader, an include keeps its suffix in the key, as in "Common.glsl".
    job.Emit({.Key = name.filename(), .Kind = EntryKind::ShaderInclude, .Payload = job.Read(name.string())});
}

/// The fields of a `Material`, from the short form in which properties stand beside `shader` and `queue`.
Node MaterialFields(const Node& definition) {
    Node fields(Node::Kind::Map, definition.Where());
    Node properties(Node::Kind::Map, definition.Where());
    for (const Node& member : definition.Members()) {
        // A leading underscore marks a property. From shader, queue and _Shine, the first two stay
        // fields and _Shine moves under properties. The "use" key is no field of the material, so
        // it is left out here.
        if (member.Key() != "use") (member.Key().starts_with('_') ? properties : fields).Set(member.Key(), member);
    }
    fields.Set("properties", std::move(properties));
    return fields;
}

void CompileMaterials(Job& job) {
    for (const Node& definition : job.Definitions()) {
        Node asset(Node::Kind::Map, definition.Where());
        // The base goes beside the Material component, not inside it, so that it applies to the
        // whole asset.
        if (const Node* const base = definition.Find("use")) asset.Set("use", *base);
        asset.Set("Material", MaterialFields(definition));
        job.Emit({.Key = definition.Key(), .Kind = EntryKind::Asset, .Data = std::move(asset)});
    }
}

void ExpandMesh(const Node& key, ObjectDraft& draft) {
    Node& renderer = draft.Component("MeshRenderer", key);
    renderer.Set("mesh", key);
    // Only a default: materials that are already there stay. ExpandMaterials replaces the list
    // instead, so mesh and materials can be expanded in either order.
    if (!renderer.Find("materials")) renderer.Set("materials", Node::Scalar("lit", key.Where()));
}

void ExpandMaterials(const Node& value, ObjectDraft& draft) {
    Node materials(Node::Kind::List, value.Where());
    for (const Node& material : OneOrMany(value)) {
        // Anything but a map is kept as written, as a reference to a material. A map defines a
        // material in place, with "lit" as its shader if it names none.
        if (!material.IsMap()) {
            materials.Append(material);
        } else if (Node& fields = materials.Append(MaterialFields(material)); !fields.Find("shader")) {
            fields.Set("shader", Node::Scalar("lit", material.Where()));
        }
    }
    draft.Component("MeshRenderer", value).Set("materials", std::move(materials));
}

// Nothing refers to these objects by name; constructing them is what registers the functions.
const CompilerRegistration shaderCompiler({.Suffix = ".shader", .Compile = CompileShader});
const CompilerRegistration shaderIncludeCompiler({.Suffix = ".glsl", .Compile = CompileShaderInclude});
const CompilerRegistration materialCompiler({.Suffix = ".materials.yaml", .Compile = CompileMaterials});
const ShorthandRegistration meshShorthand({"mesh", ExpandMesh});
const ShorthandRegistration materialsShorthand({"materials", ExpandMaterials});

}  // namespace
}  // namespace pipeline
