#pragma once

#include <map>
#include <vector>

#include "data/records/values/reward_item.h"
#include "engine/gui/graphics/image.h"
#include "menu/layer.h"
#include "race/model/paint/car_surface.h"

namespace menu {

/// Draws the icon of a paint, a glass tint or a rim finish that is given as a reward.
class CarCustomHelper : public Component {
public:
    DESCRIBED(CarCustomHelper);

    /// Leaves the icon alone for any other reward. An unknown surface is white.
    void SetupRewardIcon(Shared<RewardItem> reward, Weak<Image> icon);

private:
    void WhenCreated() override;
    void WhenDestroyed() override;

    std::vector<Weak<CarSurfaceSetup>> bodySurfaceSetups;
    std::vector<Weak<CarSurfaceSetup>> glassSurfaceSetups;
    std::vector<Weak<CarSurfaceSetup>> rimSurfaceSetups;
    Weak<Sprite> bodySurfaceSetupsSprite;
    Weak<Sprite> glassSurfaceSetupsSprite;
    Weak<Sprite> rimSurfaceSetupsSprite;
    Weak<Sprite> rimSurfaceFictionSetupsSprite;
    Weak<Material> bodyMaterial;
    Weak<Material> glassMaterial;
    Weak<Material> rimMaterial;
    Weak<Material> rimFictionMaterial;                ///< Has two colours.
    std::map<int, Weak<Material>> _fictionMaterials;  ///< A copy of that for each surface.
};

}  // namespace menu
