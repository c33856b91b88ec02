#include "menu/stand/room/car_custom_helper.h"

#include "engine/core/describe.h"
#include "race/effects/shader_id_lib.h"
#include "ui/icons/assets_manager.h"

namespace menu {
namespace {

/// The finishes of the special car's rims.
bool IsFictionRim(int surfaceId) {
    return surfaceId >= 11000 && surfaceId <= 11099;
}

Shared<CarSurface> FindSurface(const std::vector<Weak<CarSurfaceSetup>>& tables, int surfaceId) {
    for (const auto& table : tables) {
        if (const auto surface = table->FindSurface(surfaceId)) return surface;
    }
    return nullptr;
}

}  // namespace

DESCRIBE(CarCustomHelper, FIELD(bodySurfaceSetups), FIELD(glassSurfaceSetups), FIELD(rimSurfaceSetups),
         FIELD(bodySurfaceSetupsSprite), FIELD(glassSurfaceSetupsSprite), FIELD(rimSurfaceSetupsSprite),
         FIELD(rimSurfaceFictionSetupsSprite), FIELD(bodyMaterial).Optional(), FIELD(glassMaterial).Optional(),
         FIELD(rimMaterial).Optional(), FIELD(rimFictionMaterial));

void CarCustomHelper::WhenCreated() {
    ui::AssetsManager::SetupSurfaceRewardIcon.Set(Bind(this, &CarCustomHelper::SetupRewardIcon));
}

void CarCustomHelper::WhenDestroyed() {
    for (const auto& [surfaceId, material] : _fictionMaterials) Destroy(material);
}

void CarCustomHelper::SetupRewardIcon(Shared<RewardItem> reward, Weak<Image> icon) {
    const int surfaceId = reward->ItemId;
    const auto show = [&](Weak<Sprite> shape, Weak<Material> material, const auto& tables) {
        const auto surface = FindSurface(tables, surfaceId);
        icon->SetSprite(shape);
        icon->SetMaterial(material);
        icon->SetColor(surface ? surface->Base : Colors::White);
    };
    switch (reward->RewardType) {
        case RewardType::BodySurface: return show(bodySurfaceSetupsSprite, bodyMaterial, bodySurfaceSetups);
        case RewardType::GlassSurface: return show(glassSurfaceSetupsSprite, glassMaterial, glassSurfaceSetups);
        case RewardType::RimSurface: break;
        default: return;
    }
    if (!IsFictionRim(surfaceId)) return show(rimSurfaceSetupsSprite, rimMaterial, rimSurfaceSetups);

    auto& material = _fictionMaterials[surfaceId];
    if (!material) {
        material = Instantiate(rimFictionMaterial);
        if (const auto surface = FindSurface(rimSurfaceSetups, surfaceId)) {
            material->SetColor(ShaderIDLib::Base, surface->Base);
            material->SetColor(ShaderIDLib::Color, surface->Color);
        }
    }
    icon->SetSprite(rimSurfaceFictionSetupsSprite);
    icon->SetMaterial(material);
}

}  // namespace menu
