#pragma once

#include "data/records/chests/chest_messages.h"
#include "data/records/showroom/showroom_config.h"
#include "engine/gui/controls/button.h"
#include "engine/gui/graphics/image.h"
#include "engine/gui/text/text.h"
#include "engine/tasks/task.h"
#include "menu/showroom/car_choice/item_scroller.h"
#include "menu/showroom/shop/tab_content.h"

namespace menu {

/// A chest for showroom money.
class ShowroomChestProduct : public Component {
public:
    DESCRIBED(ShowroomChestProduct);

    void InitOnlyExternal(Shared<ShowroomChestItemInfo> config);

    Event<> OnInit;  ///< The card is filled.

private:
    void WhenCreated() override;

    Task<> OnBuyProduct();
    Quality GetRewardQuality() const;

    Weak<Button> buyBtn;
    Weak<Text> rewardText;
    Weak<Text> chestPriceTxt;
    Weak<Text> chestName;
    Weak<Image> chestImg;
    Shared<ShowroomChestItemInfo> _config;
};

/// Fills one card for each chest of the design.
class ShowroomChestProductController : public Component {
public:
    DESCRIBED(ShowroomChestProductController);

    void Init();

private:
    std::vector<Weak<ShowroomChestProduct>> showroomProducts;
};

/// What the showroom sells besides itself.
class ShowRoom_PackTab : public ShowRoom_TabContent {
public:
    DESCRIBED(ShowRoom_PackTab);

private:
    void WhenEnabled() override;

    std::vector<Weak<ShowroomChestProductController>> controllers;
    Weak<ShowRoom_ItemScroller> _itemScroller;
};

}  // namespace menu
