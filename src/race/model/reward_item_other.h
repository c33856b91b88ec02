#pragma once

#include "race/model/decals/car_decal.h"
#include "ui/rewards/reward_items.h"

namespace race {

struct RewardQualityBg {
    DESCRIBED(RewardQualityBg);

    CustomizeItemType Quality = CustomizeItemType::Rare;
    Weak<engine::Sprite> Sprite;
};

/// The card for a decal, a paint, a tint or a rim finish that a chest gave.
class RewardItemOther : public RewardItemView, public IRewardItemOther {
public:
    DESCRIBED(RewardItemOther);
    RewardItemOther() : RewardItemView(BlurLinger) {}

    void Setup(Shared<data::RewardItem> reward) override;

private:
    using SurfaceSets = std::vector<Weak<CarSurfaceSetup>>;

    void WhenDestroyed() override { DropTint(); }
    void ShowDecal(int id);
    void ShowSurface(int id, const SurfaceSets& sets, Weak<Sprite> preview, Weak<Material> material);
    void ShowRarity(int id, CustomizeItemType rarity);
    void DropTint();

    Weak<Image> iconImage;     ///< The car that it is for.
    Weak<Image> carIconImage;  ///< The item.
    Weak<Image> backgroundImage;
    std::vector<RewardQualityBg> rewardQualityBgBackgrounds;
    std::vector<Weak<CarDecalSO>> carDecalSriptableObjects;
    SurfaceSets bodySurfaceSetups;
    SurfaceSets glassSurfaceSetups;
    SurfaceSets rimSurfaceSetups;
    Weak<Sprite> bodySurfaceSetupsSprite;
    Weak<Sprite> glassSurfaceSetupsSprite;
    Weak<Sprite> rimSurfaceSetupsSprite;
    Weak<Material> bodyMaterial;
    Weak<Material> glassMaterial;
    Weak<Material> rimMaterial;
    Weak<Material> _cloneMaterial;
};

}  // namespace race
