#include "menu/market/selling/sell_slot.h"

#include "engine/core/describe.h"
#include "engine/text/format.h"
#include "menu/market/goods/listing_facts.h"
#include "ui/setters/safe_setters.h"

namespace menu {

DESCRIBE(MarketLayer_SellPanel_SlotItem_DurationCountDown, FIELD(textRemainingTime));
DESCRIBE(MarketLayer_SellPanel_SlotItem, FIELD(_emptySlot), FIELD(_lockedSlot), FIELD(_filledSlot), FIELD(runningMark),
         FIELD(expiredSlot), FIELD(soldSlot), FIELD(receiveAmountText), FIELD(goods), FIELD(timeLeftText),
         FIELD(actionButton), METHOD(HandleClickActionButton));

void MarketLayer_SellPanel_SlotItem_DurationCountDown::Init(Shared<MarketSellData> listing, Action<> whenOver) {
    _listing = std::move(listing);
    _whenOver = std::move(whenOver);
    StopRoutines();
    StartRoutine(CountDown());
}

Routine MarketLayer_SellPanel_SlotItem_DurationCountDown::CountDown() {
    constexpr float seconds = 5;
    while (ListingFacts::TimeLeft(*_listing) > TimeSpan()) {
        textRemainingTime->SetText(ListingFacts::TimeText(ListingFacts::TimeLeft(*_listing)));
        co_await WaitSeconds(seconds);
    }
    _whenOver();
}

void MarketLayer_SellPanel_SlotItem::SetupItem(MarketSellSlotData slot, Action<MarketSellSlotData> onClick) {
    using enum MarketSellSlotState;
    _slotData = std::move(slot);
    _onClick = std::move(onClick);
    const auto state = _slotData.State;
    const bool isFilled = state != Empty && state != Locked;
    _emptySlot->SetActive(state == Empty);
    _lockedSlot->SetActive(state == Locked);
    _filledSlot->SetActive(isFilled);
    runningMark->SetActive(state == FilledActive);
    expiredSlot->SetActive(state == FilledExpired);
    soldSlot->SetActive(state == FilledSold);
    if (!isFilled) return;

    if (ListingFacts::HasDesign(*_slotData.Data)) ShowGoods(*goods, *_slotData.Data);
    receiveAmountText->SetText(ToText(_slotData.Data->ReceiveAmount->Gold, "N0"));
    if (state != FilledActive) return;
    timeLeftText->Init(_slotData.Data, Bind(this, [this] {
                           _slotData.State = FilledExpired;
                           SetupItem(_slotData, _onClick);
                       }));
}

void MarketLayer_SellPanel_SlotItem::HandleClickActionButton() {
    QuorUtils::PreventDoubleClick(this, actionButton);
    _onClick(_slotData);
}

}  // namespace menu
