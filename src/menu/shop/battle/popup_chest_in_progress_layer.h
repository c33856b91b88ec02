#pragma once

#include "engine/gui/graphics/image.h"
#include "engine/gui/text/text.h"
#include "menu/shop/battle/battle_chest_item_controller.h"
#include "menu/shop/open.h"
#include "ui/layers/layer_base.h"

namespace menu {

/// What a battle chest can give, how long it takes to unlock, and the gold that opens it now.
class PopupChestInProgressLayer : public LayerBase {
public:
    DESCRIBED(PopupChestInProgressLayer);

    void SetupData(PopupChestInProgressData data);
    /// The chest whose contents it tells: the best that one of its kind can turn out to be.
    static String GetDisplayChestId(const BattleChestItem& chest);

    void OnLayerClose();
    void OnOpenNowBtnClicked();
    void HandleClickStartOpenBtn();
    void HandleInfoBtnClicked();

private:
    void WhenCreated() override;
    void ShowContents(const ChestItem& chest);
    /// While the chest counts down, the popup shows what its slot does, and closes at the end.
    void Follow(Weak<BattleChestItemController> controller);
    void HandleOpenNowPriceChange(std::string price) { opeNowPriceText->SetText(std::move(price)); }
    void HandleUnlockDurationChanged(std::string left) { timeToUnlockText->SetText(std::move(left)); }

    Weak<SceneObject> chestInProgressContentTrans;
    Weak<SceneObject> anotherUnlockTransWarning;
    Weak<Text> timeToUnlockText;
    Weak<Text> opeNowPriceText;
    Weak<Text> chestNameText;
    Weak<Text> carText;
    Weak<Text> carQuantityText;
    Weak<Text> accessoriesText;
    Weak<Text> accessoriesQuantityText;
    Weak<Text> bluePrintText;
    Weak<Text> bluePrintQuantityText;
    Weak<Image> chestIcon;
    Weak<Button> openNowBtn;
    Weak<Button> startOpenBtn;

    Shared<BattleChestItem> _battleChestItem;
    int _index = 0;
    Weak<BattleChestItemController> _controller;
    Shared<ChestItem> _chestItemConfig;
};

}  // namespace menu
