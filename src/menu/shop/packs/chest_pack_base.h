#pragma once

#include "engine/gui/controls/button.h"
#include "engine/gui/graphics/image.h"
#include "engine/gui/text/text.h"
#include "menu/shop/open.h"
#include "net/store/economy/chests.h"
#include "ui/dynamic_list/element.h"

namespace menu {

/// A chest on sale. It buys and opens the chest, and tells what is in it. Prices and progress are up to each kind of
/// pack.
class ChestPackBase : public Component, public IChestPack, public IDataLoader {
public:
    DESCRIBED(ChestPackBase);

    /// `popupID` names the screen in analytics when the gold falls short; null stands for the shop.
    virtual void SetData(Shared<ChestItem> chestItem, String popupID);
    /// In a list, for a `Shared<ChestItem>`.
    void LoadData(const std::any& data) override { SetData(std::any_cast<Shared<ChestItem>>(data), {}); }

    void UpdateChestContext() override {}
    void OpenTenFromChestScreen() override { OpenChestWithPrice(10, true, false); }
    void ShowDetailChest();

protected:
    using Reply = ApiReply<Shared<OpenChestResponseData>>;

    /// The price is in gold, and nothing for a free chest. The buttons rest until the end.
    Task<> OpenChestWithPrice(int amount, bool purchaseX10FromOpenChestLayer, bool openChestByWatchingAds);
    virtual void ButtonSetActive(bool isActive);
    virtual void SetTextButton() {}
    /// Before the chest screen comes.
    virtual void HandleSuccessfulResponse() {}

    Shared<ChestItem> _chestItem;
    Weak<Text> _content;  ///< The progress line.

private:
    /// Whether the chest screen has taken over.
    Task<bool> Open(int amount, bool purchaseX10FromOpenChestLayer, bool openChestByWatchingAds);

    Weak<Text> _chestName;
    Weak<Button> _detailButton;
    Weak<Image> _chestImage;
    String popupID;
    CancellationSource _pictureLoad;
};

/// How far the player is from what a chest gives at the latest after so many openings.
namespace ChestProgress {

/// In the quality's colour, and in capitals.
std::string GetHighestQualityLevelText(Quality quality);
/// `kindTerm` says what is certain then, and may be empty.
std::string LineOf(std::string_view kindTerm, Quality quality, int openingsLeft);
/// The line of a car, banner or accessory chest for its best quality.
std::string HighestQualityLine(const String& chestId);

}  // namespace ChestProgress
}  // namespace menu
