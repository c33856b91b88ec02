#pragma once

#include "engine/gui/graphics/image.h"
#include "engine/gui/text/text.h"
#include "menu/shop/contents/popup_chest_info_scroll_data.h"
#include "ui/layers/layer_base.h"

namespace menu {

/// Tells what a chest can give, and how likely each thing is.
class PopupChestInfoLayer : public LayerBase {
public:
    DESCRIBED(PopupChestInfoLayer);

    /// Without a chest it stays as it is.
    void SetupData(const PopupChestInfoLayerData& data);
    static ChestInfoType GetTypeChest(const String& chestId);

    void Close();
    void ShowHelp();

private:
    Weak<Text> _chestName;
    Weak<Image> _chestImage;
    Weak<PopupChestInfoScrollData> _chestInfoScrollData;
    Weak<DynamicScrollViewElement> buttonClaimDailyGift;  ///< Ends the list of the daily gift's chest.
};

}  // namespace menu
