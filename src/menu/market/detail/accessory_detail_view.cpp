#include "menu/market/detail/accessory_detail_view.h"

#include "common/text/ui_text_content.h"
#include "data/config/accessory_queries.h"
#include "data/config/car_queries.h"
#include "data/display/names.h"
#include "engine/core/describe.h"
#include "net/store/economy/market.h"
#include "net/store/garage/accessories.h"
#include "ui/popups/popup_feedback.h"
#include "ui/popups/popup_ok_layer.h"

namespace menu {

DESCRIBE(MarketLayer_SellDataDetailAccessory, FIELD(accessoryDetailInfo), FIELD(accessoryDetailPassive),
         FIELD(accessoryDetailPreview), FIELD(currentAccessoryDetailInfo), FIELD(currentAccessoryDetailPassive),
         FIELD(otherAccessoryDetailInfo), FIELD(otherAccessoryDetailPassive), FIELD(txtCannotUseThisItem));

void MarketLayer_SellDataDetailAccessory::SetupData(const Shared<MarketSellData>& data) {
    const auto& accessory = data->AccessoryData;
    const auto design = ConfigData::GetAccessoryById(accessory->itemId);
    accessoryDetailInfo->LoadAccessoryData(accessory);
    accessoryDetailPassive->LoadPassiveItem(accessory, design);
    accessoryDetailPreview->LoadPreviewData(accessory, design);
    txtCannotUseThisItem->SetActive(!DataManagerStatic::CanUseThisAccessory(accessory));
}

bool MarketLayer_SellDataDetailAccessory::StartComparison() {
    const auto& accessory = CurrentData->AccessoryData;
    const auto design = ConfigData::GetAccessoryById(accessory->itemId);
    const auto worn = DataManagerStatic::GetListAccessoryDataEquip().GetOrDefault(design->Type);
    if (!worn) {
        const auto car = TUtilitis::StringColor(ConfigData::GetCarById(design->CarId)->Name.Str(), "FFDC30");
        ShowPopupFeedback(UITextContent::StringFormat(UITextContent::GetI2("ui_popup_fb_cantcompare"), car,
                                                      TUtilitis::FormatAccessoryName(design)));
        return false;
    }

    currentAccessoryDetailInfo->LoadAccessoryData(worn);
    currentAccessoryDetailPassive->LoadPassiveItem(worn, ConfigData::GetAccessoryById(worn->itemId));
    otherAccessoryDetailInfo->LoadAccessoryData(accessory);
    otherAccessoryDetailPassive->LoadPassiveItem(accessory, design);
    const auto ownPower = currentAccessoryDetailInfo->AccessoryPowerSkill()->Powervalue();
    otherAccessoryDetailInfo->AccessoryPowerSkill()->ComparePowerOtherItem(ownPower);
    otherAccessoryDetailInfo->StatsContainer()->CompareOtherAccesory(*currentAccessoryDetailInfo->StatsContainer());
    return true;
}

/// It can be bought without a car that it fits, but not by mistake.
void MarketLayer_SellDataDetailAccessory::CheckBeforeBuying(Action<> goOn) {
    if (DataManagerStatic::CanUseThisAccessory(CurrentData->AccessoryData)) return goOn();
    ShowPopupOk({.Title = UITextContent::GetI2("ui_utility_noti"),
                 .Content = UITextContent::GetI2("ui_market_purchase_donthavecar"),
                 .OkAction = std::move(goOn),
                 .OkButtonText = UITextContent::GetI2("ui_ingame_result_continue")});
}

}  // namespace menu
