#include "menu/showroom/shop/chest_product.h"

#include "common/flow/guarded_calls.h"
#include "common/text/ui_text_content.h"
#include "data/config/chest_queries.h"
#include "data/config/config_store.h"
#include "data/config/showroom_queries.h"
#include "data/display/names.h"
#include "engine/core/describe.h"
#include "engine/text/format.h"
#include "menu/shared/prices/checkout.h"
#include "menu/shop/open.h"
#include "net/store/economy/chests.h"
#include "net/store/player.h"
#include "ui/icons/item_pictures.h"
#include "ui/popups/no_internet.h"

namespace menu {

DESCRIBE(ShowroomChestProduct, FIELD(buyBtn), FIELD(rewardText), FIELD(chestPriceTxt), FIELD(chestName),
         FIELD(chestImg), FIELD(OnInit));
DESCRIBE(ShowroomChestProductController, FIELD(showroomProducts));
DESCRIBE(ShowRoom_PackTab, FIELD(controllers), FIELD(_itemScroller));

void ShowroomChestProduct::WhenCreated() {
    buyBtn->OnClick += Bind(this, [this] { OnBuyProduct(); });
}

void ShowroomChestProduct::InitOnlyExternal(Shared<ShowroomChestItemInfo> config) {
    _config = config;
    rewardText->SetText(Format(UITextContent::GetI2("showroom_shop_infochest"), config->ItemQuantity,
                               TUtilitis::GetQualityTxt(GetRewardQuality())));
    chestPriceTxt->SetText(ToText(config->ChestPrice, "N0"));
    chestName->SetText(QuorUtils::GetChestName(config->ChestId));
    QuorUtils::SetChestSpriteToImgAsync(chestImg, config->ChestId);
    OnInit.Raise();
}

Quality ShowroomChestProduct::GetRewardQuality() const {
    const auto entry = ConfigData::GetChestConfig()->ShowroomChestQualityCollection.Find(
        [&](const auto& other) { return other->ChestIds.Contains(_config->ChestId); });
    return entry ? entry->Quality : Quality::Common;
}

Task<> ShowroomChestProduct::OnBuyProduct() {
    if (NoInternetHelper::CheckNoInternet()) co_return;

    const auto chest = _config;
    const auto request = New<OpenChestRequestData>(
        {.ChestType = static_cast<ChestType>(chest->ChestType), .ChestAmount = 1, .ChestId = chest->ChestId});
    const auto reply = co_await CheckOut({.Costs = {{CurrencyId::ShowroomMoney, chest->ChestPrice}}},
                                         [=] { return DataManagerStatic::OpenShowroomChest(request); });
    if (!reply) co_return;

    ShowOpenChestLayer({.ChestRewardData = reply->data->ChestReward,
                        .ChestItem = ConfigData::GetChestItemById(chest->ChestId),
                        .IsShowRoomChest = true});
}

void ShowroomChestProductController::Init() {
    const auto chests = ConfigData::GetShowroomChestConfig();
    for (int index = 0; index < std::ssize(showroomProducts); ++index)
        showroomProducts[index]->InitOnlyExternal(chests[index]);
}

void ShowRoom_PackTab::WhenEnabled() {
    for (const auto& controller : controllers) {
        QuorUtilGP::CatchMsg([controller] { controller->Init(); },
                             Format("Khong the init controller : {0}", controller->Class().Name()));
    }
    _itemScroller->SetDefaultScrollPosition();
}

}  // namespace menu
