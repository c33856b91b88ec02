#pragma once

#include "engine/tasks/cancellation.h"
#include "menu/shop/packs/chest_pack_base.h"

namespace menu {

/// A chest that gold buys, singly or ten at a time.
class PricedChest : public ChestPackBase {
public:
    DESCRIBED(PricedChest);

    void OpenOne() { Buy(1); }
    void OpenTen() { Buy(10); }

protected:
    void ButtonSetActive(bool isActive) override;
    void SetTextButton() override;

private:
    void Buy(int cratesAmount);
    void TrackingHandle(int cratesAmount) const;

    Weak<Button> _openChestWithPrice;
    Weak<Button> _openChestWithPriceX10;
    Weak<Text> _openChestWithPriceText;
    Weak<Text> _openChestWithPriceX10Text;
};

class NormalChest : public PricedChest {
public:
    DESCRIBED(NormalChest);

    void SetData(Shared<ChestItem> chestItem, String popupID) override;
    void UpdateChestContext() override;

private:
    Weak<SceneObject> _bestValueImage;
};

/// The first chest for cars, where a popup offers it beside something else. The popup closes for it.
class NormalChestSimple : public ChestPackBase {
public:
    DESCRIBED(NormalChestSimple);

private:
    void WhenCreated() override;
    void ButtonSetActive(bool isActive) override;
    void SetTextButton() override;
    Task<> OpenAlone();

    Weak<Button> _openChestWithPriceX1;
    Weak<Text> _openChestWithPriceX10Text;  ///< The price of one.
};

/// The shop's chest for a limited time, with a car of its own. It goes when its time is up.
class BannerChest : public PricedChest {
public:
    DESCRIBED(BannerChest);

    void UpdateChestContext() override;

private:
    void WhenDestroyed() override { _countdown.Cancel(); }

    void SetData(Shared<ChestItem> chestItem, String popupID) override;

    Weak<Image> _carImage;
    Weak<Text> _content1;  ///< The progress towards that car.
    Weak<Text> _timeText;
    CancellationSource _countdown;
};

/// Offers the first chest for accessories where a screen asks for a stronger car.
class AccessoryChestOffer : public Component {
public:
    DESCRIBED(AccessoryChestOffer);

private:
    void WhenEnabled() override;

    Weak<NormalChest> chest;
    std::string popupID;  ///< The chest's id is added to it.
};

}  // namespace menu
