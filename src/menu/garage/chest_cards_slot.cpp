#include "engine/core/describe.h"
#include "menu/garage/open.h"
#include "menu/shop/open.h"
#include "ui/chests/chest_opening.h"
#include "ui/layers/menu_place.h"

namespace menu {

/// Lets a chest's last cards lead to the tab where they are kept. It lives on the persistent root.
class ChestCardsSlot : public Component {
public:
    DESCRIBED(ChestCardsSlot);

private:
    void WhenCreated() override { ShowGarageForChestCards.Set(&ChestCardsSlot::ShowTabOf); }

    static void ShowTabOf(ChestOpenProcessStep lastCards) {
        const auto tab = lastCards == ChestOpenProcessStep::Accessory   ? GaragePanelType::Accessory
                         : lastCards == ChestOpenProcessStep::Blueprint ? GaragePanelType::BluePrint
                                                                        : GaragePanelType::CarOwner;
        const auto garage = New<GarageSelectCarLayerData>({.GaragePanelType = tab});
        if (MenuPlace::Now().Race == RaceAhead::Room) {
            ShowGarageLayerWithBack(garage, {});  // The others wait there.
        } else {
            ShowGarageSelectLayer(garage);
        }
    }
};

DESCRIBE(ChestCardsSlot);

}  // namespace menu
