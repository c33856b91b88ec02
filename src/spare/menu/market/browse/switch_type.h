#pragma once

#include "data/records/enums/economy_enums.h"
#include "engine/gui/graphics/image.h"
#include "engine/gui/layout/layout_group.h"
#include "menu/layer.h"

namespace menu {

/// Tells by two pictures whether cars or accessories are listed.
class MarketLayer_SwitchType : public Component {
public:
    DESCRIBED(MarketLayer_SwitchType);

    void SetImage(MarketItemType itemType);

private:
    void WhenCreated() override { SetImage(MarketItemType::Car); }

    Weak<ColumnLayout> verticalLayoutGroup;
    std::vector<Color> SelectColor;  ///< Of the kind that is not listed, then of the one that is.
    Weak<RectTransform> textTitle;   ///< Moves to the picture of what is listed.
    Weak<Image> imageCar;
    Vector2 textCarPosition;
    Weak<Image> imageAccessory;
    Vector2 textAccessoryPosition;
};

}  // namespace menu
