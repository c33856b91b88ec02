#pragma once

#include <vector>

#include "engine/gui/canvas.h"
#include "engine/gui/controls/scroll_view.h"
#include "menu/shared/tutorial_targets/target_ui_tutorial.h"
#include "menu/shop/packs/cash_pack.h"
#include "menu/shop/packs/priced_chests.h"

// The pages of the shop with one page a tab.
namespace menu {

/// A page of the tabbed shop.
class ShopTabLayer : public Component {
public:
    DESCRIBED(ShopTabLayer);

    /// From its top. The first showing fills it.
    void Show();
    void SetActive(bool isActive);

protected:
    virtual void Setup() {}

private:
    Weak<CanvasGroup> tabCanvasGroup;
    Weak<ScrollView> _scroll;
    bool _isSetupDone = false;
};

class GoldTabLayer : public ShopTabLayer {
public:
    DESCRIBED(GoldTabLayer);

private:
    void WhenCreated() override;
    void Setup() override;

    Weak<GoldAdsPack> goldAdsPack;
};

class CashTabLayer : public ShopTabLayer {
public:
    DESCRIBED(CashTabLayer);

private:
    void WhenCreated() override;
    void Setup() override;

    Weak<CashPack> _cashBigPack;
    std::vector<Weak<CashPack>> _cashSmallPack;  ///< Those that no pack is left for are hidden.
};

/// Makes a pack for each chest.
class ChestTabLayerNew : public ShopTabLayer {
public:
    DESCRIBED(ChestTabLayerNew);

private:
    void WhenCreated() override;
    void Setup() override;
    Weak<TargetUiTutorialTap> GetChestTutorialUi() const;

    Weak<ChestPackBase> _pricedChest;
    Weak<ChestPackBase> _freeChest;
    Weak<Transform> _content;
};

/// A pack for the chest of one grade and kind.
class ChestPack : public NormalChest {
public:
    DESCRIBED(ChestPack);

    bool Suits(const ChestItem& chest) const {
        return chest.ChestType == _chestType && chest.ChestPackType == _chestPackType;
    }

private:
    data::ChestType _chestType = data::ChestType::Silver;
    data::ChestPackType _chestPackType = data::ChestPackType::Car;
};

/// The simpler page for chests: it has a place for each that it can show.
class ChestTabLayer : public ShopTabLayer {
public:
    DESCRIBED(ChestTabLayer);

private:
    void Setup() override;

    std::vector<Weak<ChestPack>> _chestPackTypes;
};

}  // namespace menu
