#pragma once

#include <span>

#include "data/records/cars/car.h"
#include "data/records/cars/car_data.h"
#include "data/rules/cars/finishes.h"
#include "engine/gui/graphics/image.h"
#include "menu/shared/marks/customize_notify_control.h"
#include "menu/stand/holder/car_garage_holder.h"
#include "net/http/api_call.h"
#include "race/model/decals/car_decal.h"
#include "race/model/paint/car_surface.h"
#include "services/ads/ad_placements.h"
#include "services/events/menu_enums.h"

namespace menu {

/// What shows a rim finish: the car model's own rim.
struct RimIcon {
    DESCRIBED(RimIcon);

    Weak<Sprite> Icon;
    Weak<engine::Material> Material;  ///< Takes the colours of the surface.
};

/// The rims of the car models. The game's is the asset `CustomizeRimIconSO`.
class CustomizeRimIconSO : public Asset {
public:
    DESCRIBED(CustomizeRimIconSO);

    RimIcon GetRimIcon(int carId) const { return RimIconDict.GetOrDefault(carId, Default); }

private:
    Dictionary<int, RimIcon> RimIconDict;  ///< By the car's design id.
    RimIcon Default;
};

/// A paint, a rim finish, a glass tint or a decal that a car model can wear.
struct FinishItem {
    int Id = 0;
    CustomizeItemType Rarity{};
    Shared<CarSurface> Surface{};  ///< Absent for a decal, as is the material.
    Weak<Sprite> Picture{};
    Weak<engine::Material> Material{};  ///< Takes the surface's colours.
};

/// What tells the four kinds apart; everything else that the customise tab does is the same for all.
struct FinishKind {
    static const FinishKind& Of(CustomizeKind kind);
    static const FinishKind& Of(GarageTurningTab view);

    /// All that the model offers, what it comes with included. Null when the stand does not have the model.
    List<FinishItem> ItemsOf(const Car& design) const { return Items(design); }
    /// What the car wears when the player has chosen nothing; -1 for decals.
    int StockOf(const Car& design) const { return Stock ? design.*Stock : -1; }
    int WornBy(const CarData& car) const { return car.*Rule.Worn; }

    CustomizeKind Kind;
    const Rules::Finish& Rule;
    int Car::* Stock;
    GarageTurningTab View;
    std::string_view SlotName;  ///< In analytics, as the next.
    std::string_view Word;
    std::string_view ShortfallId;
    RewardedVideoType Placement;

    List<FinishItem> (*Items)(const Car& design);
    void (*Preview)(CarGarageHolder& stand, int id);
    ApiCall<> (*Buy)(int id, String carInstanceId, PriceType priceType);
    ApiCall<> (*Wear)(int id, String carInstanceId);
    void (*AnnounceBought)(const CarData& car, const FinishItem& item);
    /// `id` is -1 for a decal that has been taken off.
    void (*AnnounceWorn)(const CarData& car, int id);
};

/// Draws an item on the background of its rarity.
struct FinishPicture {
    DESCRIBED(FinishPicture);

    void Show(const FinishItem& item);
    /// For its component, as that is destroyed.
    void Release() const {
        if (_cloneMaterial) Destroy(_cloneMaterial);
    }

    Weak<Image> Icon;
    Weak<Image> Background;
    std::vector<Weak<Sprite>> Backgrounds;  ///< By rarity.

private:
    Weak<engine::Material> _cloneMaterial;
};

}  // namespace menu
