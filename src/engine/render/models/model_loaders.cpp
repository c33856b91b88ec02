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

    ModelData Data;  ///< Without the geometry, which the meshes have.
    std::vector<Weak<Mesh>> Meshes;
    std::vector<Weak<Texture>> Textures;
};

DESCRIBE(ParsedModel);

namespace {

ModelData ReadModelAgain(std::string_view key) {
    return ModelData::FromGltf(std::move(Content::ReadEntries(key, EntryKind::Model).back().Payload));
}

/// What a mesh has given up, the other meshes of the model will want as well.
MeshData ReadGeometryAgain(const std::string& key, std::string_view name) {
    MeshData wanted;
    const auto model = Content::Load<ParsedModel>(key);
    for (auto& shape : ReadModelAgain(key).Shapes) {
        const auto known = std::ranges::find(model->Data.Shapes, shape.Name, &ModelData::Shape::Name);
        if (shape.Name == name) {
            wanted = std::move(shape.Geometry);
        } else if (known != model->Data.Shapes.end()) {
            if (const auto mesh = model->Meshes[known - model->Data.Shapes.begin()])
                mesh->Restore(std::exchange(shape.Geometry, {}));
        }
    }
    return wanted;
}

/// Takes the shape's geometry. It is a skinned one if something in the model bends the shape.
Weak<Mesh> CreateModelMesh(const std::string& key, ModelData& model, int shapeIndex) {
    ModelData::Shape& shape = model.Shapes[shapeIndex];
    const auto user = std::ranges::find_if(model.Parts, [=](const ModelData::Part& part) {
        return part.Shape == shapeIndex && part.Rig != ModelData::None;
    });
    if (user != model.Parts.end()) {
        return SkinnedMesh::Create(shape.Geometry, {shape.Bones, model.Rigs[user->Rig].BindPoses});
    }
    const auto mesh = Mesh::Create(std::exchange(shape.Geometry, {}));
    mesh->SetSource([key, name = shape.Name] { return ReadGeometryAgain(key, name); });
    return mesh;
}

LoadedContent LoadParsedModel(ContentEntry& entry, std::string_view /*part*/) {
    ModelData data;
    std::vector<Picture> pictures;
    try {
        data = ModelData::FromGltf(std::move(entry.Payload));
        for (const auto& image : std::exchange(data.Images, {})) pictures.push_back(Picture::Decode(image));
    } catch (const FormatError& error) {
        throw ContentError(fmt::format("{}: {}", entry.Key, error.what()));
    }

    const auto model = Asset::Create<ParsedModel>();
    for (int shape = 0; shape < std::ssize(data.Shapes); ++shape) {
        model->Meshes.push_back(CreateModelMesh(entry.Key, data, shape));
    }
    for (auto& shape : data.Shapes) {
        shape.Geometry = {};
        shape.Bones = {};
    }
    model->Data = std::move(data);
    for (Picture& picture : pictures) {
        const auto texture = model->Textures.emplace_back(Texture::Create(std::move(picture)));
        texture->Filter = TextureFilter::Mipmapped;
        texture->Wrap = TextureWrap::Repeat;
    }
    return {model};
}

LoadedContent LoadModelMesh(ContentEntry& entry, std::string_view part) {
    if (part.empty()) {
        const auto mesh = Mesh::Create(ModelData::FromGltf(std::move(entry.Payload)).Flattened());
        mesh->SetSource([key = entry.Key] { return ReadModelAgain(key).Flattened(); });
        return {mesh};
    }

    const auto model = Content::Load<ParsedModel>(entry.Key);
    const auto& shapes = model->Data.Shapes;
    const auto shape = std::ranges::find(shapes, part, &ModelData::Shape::Name);
    if (shape == shapes.end()) return {};

    auto& mesh = model->Meshes[shape - shapes.begin()];
    if (!mesh) {
        ModelData again = ReadModelAgain(entry.Key);
        mesh = CreateModelMesh(entry.Key, again, shape - shapes.begin());
    }
    return {mesh};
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
const LoaderRegistration modelMeshLoader({EntryKind::Model, &Mesh::DescribedClass, LoadModelMesh, true, true});
const LoaderRegistration modelMaterialLoader({EntryKind::Model, &Material::DescribedClass, LoadModelMaterial, true,
                                              true});

}  // namespace
}  // namespace engine
