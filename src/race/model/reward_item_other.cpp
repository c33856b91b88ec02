#include "race/model/reward_item_other.h"

#include <array>

#include "data/display/icon_keys.h"
#include "engine/core/describe.h"
#include "engine/core/log.h"
#include "ui/icons/icon_tables.h"

namespace race {

DESCRIBE(RewardQualityBg, FIELD(Quality), FIELD(Sprite));
DESCRIBE(RewardItemOther, FIELD(iconImage), FIELD(carIconImage), FIELD(backgroundImage),
         FIELD(rewardQualityBgBackgrounds), FIELD(carDecalSriptableObjects), FIELD(bodySurfaceSetups),
         FIELD(glassSurfaceSetups), FIELD(rimSurfaceSetups), FIELD(bodySurfaceSetupsSprite),
         FIELD(glassSurfaceSetupsSprite), FIELD(rimSurfaceSetupsSprite), FIELD(bodyMaterial), FIELD(glassMaterial),
         FIELD(rimMaterial));

void RewardItemOther::Setup(Shared<data::RewardItem> reward) {
    if (!reward) return;

    RewardItem = reward;
    const int id = reward->ItemId;
    Conceal();
    SetCarIcon(iconImage, TUtilitis::ConvertRewardId(id).CarId);
    switch (reward->RewardType) {
        case RewardType::Decal: return ShowDecal(id);
        case RewardType::BodySurface: return ShowSurface(id, bodySurfaceSetups, bodySurfaceSetupsSprite, bodyMaterial);
        case RewardType::GlassSurface:
            return ShowSurface(id, glassSurfaceSetups, glassSurfaceSetupsSprite, glassMaterial);
        case RewardType::RimSurface: return ShowSurface(id, rimSurfaceSetups, rimSurfaceSetupsSprite, rimMaterial);
        default: return;
    }
}

void RewardItemOther::ShowDecal(int id) {
    DropTint();
    carIconImage->SetMaterial(nullptr);
    carIconImage->SetSprite(nullptr);
    for (const auto& set : carDecalSriptableObjects) {
        if (const auto decal = set->FindDecal(id)) {
            carIconImage->SetSprite(decal->Icon);
            return ShowRarity(id, decal->Type);
        }
    }
}

void RewardItemOther::ShowSurface(int id, const SurfaceSets& sets, Weak<Sprite> preview, Weak<Material> material) {
    DropTint();
    carIconImage->SetSprite(preview);
    carIconImage->SetMaterial(material);
    for (const auto& set : sets) {
        if (const auto surface = set->FindSurface(id)) {
            _cloneMaterial = Instantiate(material);
            _cloneMaterial->SetColor("_Base", surface->Base);
            _cloneMaterial->SetColor("_Color", surface->Color);
            carIconImage->SetMaterial(_cloneMaterial);
            return ShowRarity(id, surface->Type);
        }
    }
}

void RewardItemOther::ShowRarity(int id, CustomizeItemType rarity) {
    const auto sprite = EntryOrBlank(rewardQualityBgBackgrounds, &RewardQualityBg::Quality, rarity).Sprite;
    if (!sprite) Log::Error("[Error] {} {}", id, EnumName(rarity));
    backgroundImage->SetSprite(sprite);
    constexpr std::array qualities{Quality::Rare, Quality::Epic, Quality::Legendary};
    SetQuality(qualities.at(static_cast<std::size_t>(rarity)));
}

void RewardItemOther::DropTint() {
    if (_cloneMaterial) Destroy(_cloneMaterial);
}

}  // namespace race
