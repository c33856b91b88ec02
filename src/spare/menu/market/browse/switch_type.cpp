#include "spare/menu/market/browse/switch_type.h"

#include "engine/core/describe.h"

namespace menu {

DESCRIBE(MarketLayer_SwitchType, FIELD(verticalLayoutGroup), FIELD(SelectColor), FIELD(textTitle), FIELD(imageCar),
         FIELD(textCarPosition), FIELD(imageAccessory), FIELD(textAccessoryPosition), METHOD(SetImage));

void MarketLayer_SwitchType::SetImage(MarketItemType itemType) {
    constexpr float carSpacing = 26, accessorySpacing = 6;
    const bool isCar = itemType == MarketItemType::Car;
    imageCar->SetColor(SelectColor.at(isCar ? 1 : 0));
    imageAccessory->SetColor(SelectColor.at(isCar ? 0 : 1));
    verticalLayoutGroup->SetSpacing(isCar ? carSpacing : accessorySpacing);
    textTitle->SetAnchoredPosition(isCar ? textCarPosition : textAccessoryPosition);
}

}  // namespace menu
