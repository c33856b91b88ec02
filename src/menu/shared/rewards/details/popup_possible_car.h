#pragma once

#include "engine/gui/controls/recycling_list.h"
#include "menu/shared/items/cars/car_sheet.h"
#include "ui/layers/layer_base.h"

namespace menu {

/// A car of the list, with a mark on the one that the player races with.
class PossibleCarItem : public Component {
public:
    DESCRIBED(PossibleCarItem);

    void InitData(int carId);

private:
    Weak<CarInfoItem> carInfoItem;
    Weak<SceneObject> checkEquipGO;
};

/// Lists the cars that an accessory may turn out to be for.
class PopupPossibleCarLayer : public LayerBase {
public:
    DESCRIBED(PopupPossibleCarLayer);

    void InitLayerData(const List<int>& carIds) {
        cars->Show<PossibleCarItem>(carIds, &PossibleCarItem::InitData);
        cars->JumpTo(0);
    }
    void ClosePopup();

private:
    Weak<RecyclingList> cars;
};

}  // namespace menu
