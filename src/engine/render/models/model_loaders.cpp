// What a model's key gives: `key` is the whole of it as one mesh, and `key[name]` one of its meshes or materials.

#include <algorithm>
#include <utility>

#include <fmt/core.h>

#include "engine/content/content.h"
#include "engine/content/content_loader.h"
#include "engine/core/describe.h"
#include "engine/render/material.h"
#include "engine/render/models/model_data.h"

namespace engine {

/// Holds a model once it has been read, so that its parts do not each read it again.
class ParsedModel : public Asset {
public:
    DESCRIBED(ParsedModel);

    ModelData Data;
    std::vector<Weak<Texture>> Textures;
};

DESCRIBE(ParsedModel);

namespace {

LoadedContent LoadParsedModel(ContentEntry& entry, std::string_view /*part*/) {
    ModelData data;
    std::vector<Picture> pictures;
    try {
        data = ModelData::FromGltf(entry.Payload);
        for (const auto& image : std::exchange(data.Images, {})) pictures.push_back(Picture::Decode(image));
    } catch (const FormatError& error) {
        throw ContentError(fmt::format("{}: {}", entry.Key, error.what()));
    }

    const auto model = Asset::Create<ParsedModel>();
    model->Data = std::move(data);
    for (Picture& picture : pictures) {
        const auto texture = model->Textures.emplace_back(Texture::Create(std::move(picture)));
        texture->Filter = TextureFilter::Mipmapped;
        texture->Wrap = TextureWrap::Repeat;
    }
    return {model};
}

LoadedContent LoadModelMesh(ContentEntry& entry, std::string_view part) {
    auto& shapes = Content::Load<ParsedModel>(entry.Key)->Data.Shapes;
    if (part.empty()) return {Mesh::Create(ModelData::FromGltf(entry.Payload).Flattened())};

    const auto shape = std::ranges::find(shapes, part, &ModelData::Shape::Name);
    if (shape == shapes.end()) return {};

    // The mesh takes the geometry over, so it is read again only for a mesh that has been destroyed.
    const MeshData geometry = std::exchange(shape->Geometry, {});
    if (!geometry.Vertices.empty()) return {Mesh::Create(geometry)};
    return {Mesh::Create(ModelData::FromGltf(entry.Payload).Shapes.at(shape - shapes.begin()).Geometry)};
}

/// Nothing for a rigid shape.
LoadedContent LoadSkinnedMesh(ContentEntry& entry, std::string_view part) {
    if (part.empty()) return {};

    const ModelData& model = Content::Load<ParsedModel>(entry.Key)->Data;
    const auto shape = std::ranges::find(model.Shapes, part, &ModelData::Shape::Name);
    if (shape == model.Shapes.end()) return {};

    const auto place = static_cast<int>(shape - model.Shapes.begin());
    const auto user = std::ranges::find_if(
        model.Parts, [&](const ModelData::Part& each) { return each.Shape == place && each.Rig != ModelData::None; });
    if (user == model.Parts.end()) return {};
    return {SkinnedMesh::Create(shape->Geometry, {shape->Bones, model.Rigs[user->Rig].BindPoses})};
}

LoadedContent LoadModelMaterial(ContentEntry& entry, std::string_view part) {
    const auto model = Content::Load<ParsedModel>(entry.Key);
    const auto surface = std::ranges::find(model->Data.Surfaces, part, &ModelData::Surface::Name);
    if (surface == model->Data.Surfaces.end()) return {};
    if (const auto shared = Content::Find<Material>(part)) return {shared};

    const auto material = Material::Create(Shader::Find(surface->Shader));
    material->SetName(surface->Name);
    material->SetColor(Properties::Tint, surface->Tint);
    material->SetColor("_Emission", surface->Emission);
    if (surface->Image != ModelData::None)
        material->SetTexture(Properties::MainTexture, model->Textures[surface->Image]);
    if (surface->TwoSided) material->SetFloat(Properties::Cull, static_cast<float>(CullMode::None));
    for (const auto& [name, value] : surface->Properties) material->SetVector(name, value);
    return {material};
}

const LoaderRegistration parsedModelLoader({EntryKind::Model, &ParsedModel::DescribedClass, LoadParsedModel});
// Ahead of the plain meshes, which would do for a caller that does not mind.
const LoaderRegistration skinnedMeshLoader({EntryKind::Model, &SkinnedMesh::DescribedClass, LoadSkinnedMesh, true});
const LoaderRegistration modelMeshLoader({EntryKind::Model, &Mesh::DescribedClass, LoadModelMesh, true});
const LoaderRegistration modelMaterialLoader({EntryKind::Model, &Material::DescribedClass, LoadModelMaterial, true});

}  // namespace
}  // namespace engine
