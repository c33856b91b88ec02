#include "menu/shop/packs/cash_pack.h"

#include "common/flow/busy.h"
#include "data/records/api/api_list.h"
#include "data/records/enums/return_code.h"
#include "data/records/player/player_data.h"
#include "engine/core/describe.h"
#include "engine/text/format.h"
#include "menu/shared/prices/checkout.h"
#include "menu/shared/rewards/open.h"
#include "net/store/economy/currency.h"
#include "net/store/player.h"
#include "ui/icons/assets_manager.h"

namespace menu {

DESCRIBE(CashPack, FIELD(reward), FIELD(price), FIELD(iconItem), FIELD(buyButton), METHOD(Buy));

void CashPack::Setup(Shared<ShopCashItem> item) {
    currentItem = std::move(item);
    reward->SetText(ToText(currentItem->GetRewardAmount(), "N0"));
    price->SetText(ToText(currentItem->GetPrice(), "N0"));
    if (!currentItem->RewardDatas.IsEmpty())
        AssetsManager::SetSpriteByRewardIcon(iconItem, currentItem->RewardDatas.First());
}

Task<> CashPack::OnBuyCashPack() {
    if (_isBuying) co_return;

    const Busy buying(_isBuying);
    const auto item = currentItem;  // The list may give this pack another one before the answer comes.
    const auto reply = co_await CheckOut({.Costs = {{CurrencyId::Gold, item->GetPrice()}}},
                                         [=] { return DataManagerStatic::UpdateCash(item->Id); });
    if (!reply || !reply->data) co_return;

    const auto cash = New<RewardItem>({.RewardType = RewardType::Currency,
                                       .ItemId = static_cast<int>(CurrencyId::Cash),
                                       .Quantity = reply->data->cashReward});
    PopupReward::Show({cash}, ApiList::UpdateCash, std::to_string(item->Id), false);
}

}  // namespace menu
