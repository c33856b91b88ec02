#include "spare/menu/showroom/avatar/skinned_mesh_merger_with_material.h"

#include <algorithm>

#include "engine/core/describe.h"
#include "engine/render/render_texture.h"
#include "engine/scene/transform.h"
#include "spare/engine/render/texture_packing.h"

namespace menu {

DESCRIBE(SkinnedMeshMergerWithMaterial, FIELD(meshesToMerge), FIELD(keepOriginals), FIELD(mergeShader).Optional());

namespace {

constexpr int AtlasSide = 2048;
constexpr int AtlasSpacing = 2;
constexpr const char* UsualShader = "lit";

/// The texture of its first material, or `plain` when it has none.
Weak<Texture> MainTextureOf(const SkinnedMeshRenderer& renderer, Weak<Texture> plain) {
    const auto material = renderer.SharedMaterial();
    const auto texture = material ? material->GetTexture(Properties::MainTexture) : nullptr;
    return texture && !texture.As<RenderTexture>() ? texture : plain;
}

Weak<Texture> MakePlainTexture() {
    Picture white(1, 1);
    white.Set(0, 0, {});
    return Texture::Create(std::move(white));
}

}  // namespace

void SkinnedMeshMergerWithMaterial::WhenDestroyed() {
    for (const auto& asset : _made) Destroy(asset);
}

void SkinnedMeshMergerWithMaterial::MergeSkinnedMeshesWithMaterials() {
    std::erase_if(meshesToMerge, [](const auto& part) { return !part || !part->SharedMesh(); });
    if (meshesToMerge.empty()) return;

    const auto plain = MakePlainTexture();
    std::vector<Weak<Texture>> textures;
    for (const auto& part : meshesToMerge) {
        const auto texture = MainTextureOf(*part, plain);
        if (std::ranges::count(textures, texture) == 0) textures.push_back(texture);
    }
    const PackedTextures atlas = PackTextures(textures, AtlasSide, AtlasSpacing);

    const auto first = meshesToMerge.front();
    const Matrix4 toFirst = first->GetTransform()->WorldToLocal();
    SkinnedPieces pieces;
    std::vector<Weak<Transform>> bones;
    std::vector<Matrix4> bindPoses;
    for (const auto& part : meshesToMerge) {
        std::vector<int> places;
        for (std::size_t bone = 0; bone < part->SharedMesh()->GetSkin().BindPoses.size(); ++bone) {
            const auto transform = bone < part->Bones().size() ? part->Bones()[bone] : nullptr;
            const auto place = std::ranges::find(bones, transform) - bones.begin();
            if (place == std::ssize(bones)) {
                bones.push_back(transform);
                bindPoses.push_back(part->SharedMesh()->GetSkin().BindPoses[bone]);
            }
            places.push_back(static_cast<int>(place));
        }

        const auto firstVertex = pieces.Vertices.size();
        pieces.Append(*part->SharedMesh(), toFirst * part->GetTransform()->LocalToWorld(), places, true);
        const Rect area = atlas.Areas.at(std::ranges::find(textures, MainTextureOf(*part, plain)) - textures.begin());
        for (auto vertex = firstVertex; vertex < pieces.Vertices.size(); ++vertex) {
            // Beyond its edge a texture shows that, and not what lies next to it now.
            Vector2& uv = pieces.Geometry.Vertices[vertex].Uv;
            uv = area.PointAt({Math::Clamp01(uv.x), Math::Clamp01(uv.y)});
        }
    }

    const auto material = Material::Create(mergeShader ? mergeShader : Shader::Find(UsualShader));
    material->SetTexture(Properties::MainTexture, atlas.Whole);
    const auto mesh = SkinnedMesh::Create(pieces.Geometry, {std::move(pieces.Vertices), std::move(bindPoses)});
    _made = {atlas.Whole, material, mesh};
    Destroy(plain);

    const auto merged = SceneObject::Create("MergedCharacter")->Add<SkinnedMeshRenderer>();
    merged->SetSharedMesh(mesh);
    merged->SetBones(std::move(bones));
    merged->SetRootBone(first->RootBone());
    merged->SetSharedMaterial(material);
    if (keepOriginals) return;
    for (const auto& part : meshesToMerge) Destroy(part->GetObject());
}

}  // namespace menu
