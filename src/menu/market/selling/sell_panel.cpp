#include "menu/market/selling/sell_panel.h"

#include <algorithm>
#include <optional>

#include "common/pools/pool.h"
#include "common/text/ui_text_content.h"
#include "data/config/config_store.h"
#include "data/config/shop_queries.h"
#include "data/records/player/player_data.h"
#include "data/rules/economy/market_fees.h"
#include "engine/core/describe.h"
#include "engine/tasks/wait.h"
#include "menu/market/events.h"
#include "menu/market/goods/listing_facts.h"
#include "menu/shared/locks/lock_tab.h"
#include "menu/shared/prices/checkout.h"
#include "net/store/account/player_lookups.h"
#include "net/store/economy/market.h"
#include "net/store/player.h"
#include "net/store/social/mail.h"
#include "services/cache/menu_flags.h"
#include "services/events/market_events.h"
#include "services/events/store_events.h"
#include "ui/popups/no_internet.h"
#include "ui/popups/refusal.h"
#include "ui/popups/response_cover.h"
#include "ui/popups/screen_chores.h"

namespace menu {
namespace {

/// Keeps further trades away while one runs, and for a moment after it.
class MarketOperation {
public:
    MarketOperation() { QuorUtils::Flags().IsMarketOnOperation = true; }
    ~MarketOperation() { ReleaseLater(); }
    MarketOperation(const MarketOperation&) = delete;

private:
    static Task<> ReleaseLater() {
        co_await WaitSeconds(QuorUtils::MenuFlags::DelayLoadingMarket / 1000.0f);
        QuorUtils::Flags().IsMarketOnOperation = false;
    }
};

Shared<MarketSellRequestData> RequestFor(const MarketSellData& listing) {
    return New<MarketSellRequestData>(
        {.MarketItemType = listing.GetMarketItemType(),
         .ItemInstanceId = listing.AccessoryData ? listing.AccessoryData->instanceId : listing.CarData->InstanceID,
         .Price = listing.Price,
         .SlotIndex = listing.SlotIndex,
         .ReceiveAmount = listing.ReceiveAmount,
         .ListingDuration = listing.ListingDuration});
}

}  // namespace

DESCRIBE(MarketLayer_SellPanel, FIELD(listOpenSlotText), FIELD(slotSource), FIELD(slotContainer),
         FIELD(rewardEffect_PF), FIELD(noConnectionObj), FIELD(HackExpired));

void MarketLayer_SellPanel::WhenCreated() {
    MonoSingleton::WhenCreated();
    _views = {slotSource, slotContainer};
    EventManager::OnReceiveNotiBuyItemFromMarketSuccess +=
        Bind(this, &MarketLayer_SellPanel::HandleReceiveNotiFromServerChat);
    // The server may have put up or taken back something without an answer.
    EventManager::UpdateLocalDataDone += Bind(this, [this] {
        if (IsActiveAndEnabled()) InitPanel();
    });
    EventManager::OnBuyMoreSellSlotSuccessLocal += Bind(this, &MarketLayer_SellPanel::HandleBuySlotSuccessLocal);
}

void MarketLayer_SellPanel::Init() {
    QuorUtils::Flags().IsMarketOnOperation = false;
    InitPanel();
}

int MarketLayer_SellPanel::UnOccupiedSlotsCount() const {
    return static_cast<int>(std::ranges::count(slotDatas, MarketSellSlotState::Empty, &MarketSellSlotData::State));
}

Task<> MarketLayer_SellPanel::InitPanel() {
    const auto token = _fetch.Restart().Or(DestructionToken());
    noConnectionObj->SetActive(false);
    std::optional<ResponseCover> cover;
    if (slotDatas.empty()) cover.emplace();
    const int trades = _trades;
    auto ownFetch = DataManagerStatic::GetMySellData();
    auto salesFetch = QuorUtils::GetMyUnclaimedBills();
    const auto own = co_await ownFetch;
    const auto sales = co_await salesFetch;
    token.ThrowIfCancelled();
    if (trades != _trades) co_return co_await InitPanel();  // The answers may be from before the last one.
    // Without an answer, the slots stay as they were last known, if they were.
    if (!own && NoInternetHelper::CheckNoInternet()) {
        cover.reset();
        noConnectionObj->SetActive(slotDatas.empty());
        co_await WaitUntil([] { return !ConfigData::NoInternet(); }, token);
        co_return co_await InitPanel();
    }

    totalOwnedSlots = QuorUtils::GetFreeSlotFromConfig() + DataManagerStatic::PlayerData()->NumberMarketSlotBought;
    slotDatas.clear();
    for (int index = 0; index < ConfigData::GetMarketSlotsConfig().Count(); ++index)
        slotDatas.push_back({New<MarketSellData>({.SlotIndex = index}),
                             index < totalOwnedSlots ? MarketSellSlotState::Empty : MarketSellSlotState::Locked});
    for (const auto& listing : own ? own->data->MySellData : List<Shared<MarketSellData>>()) {
        const bool isRunning = ListingFacts::TimeLeft(*listing) > TimeSpan();
        UpdateSlotItemState(listing,
                            isRunning ? MarketSellSlotState::FilledActive : MarketSellSlotState::FilledExpired);
    }
    for (const auto& bill : sales) UpdateSlotItemState(bill->MarketSellData, MarketSellSlotState::FilledSold);
    ShowSlots();
    if (!sales.IsEmpty()) DataManagerStatic::RegainMailDataOnServer();
}

void MarketLayer_SellPanel::UpdateSlotItemState(Shared<MarketSellData> data, MarketSellSlotState state) {
    const int index = data->SlotIndex;
    if (index < 0 || index >= std::ssize(slotDatas)) {
        Log::Warning("There is no sell slot {}", index);
        return;
    }
    slotDatas.at(index) = {std::move(data), state};
}

void MarketLayer_SellPanel::Empty(int slotIndex) {
    ++_trades;
    UpdateSlotItemState(New<MarketSellData>({.SlotIndex = slotIndex}), MarketSellSlotState::Empty);
    ShowSlots();
}

void MarketLayer_SellPanel::ShowSlots() {
    listOpenSlotText->SetText(fmt::format("{} {}/{}", UITextContent::GetI2("ui_market_purchase_forsale"),
                                          totalOwnedSlots - UnOccupiedSlotsCount(), totalOwnedSlots));
    _views.BeginSetup();
    for (const auto& slot : slotDatas) _views.Get()->SetupItem(slot, Bind(this, &MarketLayer_SellPanel::OnSlotClick));
    _views.EndSetup();
}

void MarketLayer_SellPanel::OnSlotClick(MarketSellSlotData slot) {
    if (QuorUtils::Flags().IsMarketOnOperation) return;
    const bool isFree = slot.State == MarketSellSlotState::Empty || slot.State == MarketSellSlotState::Locked;
    if (isFree && LockTab::TellIfLocked(LockTab::Tab::MarketSell)) return;

    switch (slot.State) {
        case MarketSellSlotState::Empty:
            ListingFacts::Track("ui_market_sell_slot_empty");
            ShowMarketInventory(slot.Data->SlotIndex);
            break;
        case MarketSellSlotState::Locked:
            ListingFacts::Track("ui_market_sell_slot_lock");
            OfferNextSlot();
            break;
        case MarketSellSlotState::FilledSold: HandleClickSoldItem(slot.Data); break;
        default:
            if (!ListingFacts::HasDesign(*slot.Data)) {
                HandleUnListItemFromMarket(slot.Data);  // An item without a design cannot be shown.
            } else if (slot.State == MarketSellSlotState::FilledActive && !HackExpired) {
                HandleClickActiveSlot(slot.Data);
            } else {
                HandleClickExpiredSlot(slot.Data);
            }
    }
}

void MarketLayer_SellPanel::HandleClickActiveSlot(const Shared<MarketSellData>& sellData) {
    ListingFacts::Track("ui_market_sell_" + ListingFacts::KeyOf(*sellData) + "_detail");
    ShowMarketSellItemLayer({ListingFacts::ItemOf(*sellData), SellItemState::ViewOnly, sellData});
}

void MarketLayer_SellPanel::HandleClickExpiredSlot(const Shared<MarketSellData>& sellData) {
    ListingFacts::Track("ui_market_sell_slot_expired");
    ShowPopupListingOptions(sellData, ListingOptionsState::Modify);
}

void MarketLayer_SellPanel::OfferNextSlot() const {
    const auto slots = ConfigData::GetMarketSlotsConfig();
    if (slots.HasIndex(totalOwnedSlots))
        ShowPopupBuyMoreSellSlotMarket(slots[totalOwnedSlots]->Price->Gold, totalOwnedSlots);
}

void MarketLayer_SellPanel::HandleBuySlotSuccessLocal(int /*price*/) {
    const MarketOperation operation;
    Empty(totalOwnedSlots++);
}

Task<> MarketLayer_SellPanel::ListItemOnMarket(Shared<MarketSellData> sellData, bool isFirstTime, Action<> whenPaid) {
    if (QuorUtils::Flags().IsMarketOnOperation) co_return;
    const auto fees = QuorUtils::GetMarketListingFinalResultUpdate(ListingFacts::PriceOf(*sellData),
                                                                   ListingFacts::IsHalfDay(sellData->ListingDuration));
    const MarketOperation operation;
    const auto request = RequestFor(*sellData);
    request->ReceiveAmount = New<Price>({.Gold = fees.ReceiveAmount});
    const Bill deposit{.Costs = {{CurrencyId::Gold, fees.DepositFee}}, .ShortfallId = "103_1_15_2"};
    const auto reply = co_await CheckOut(deposit, [&] {
        whenPaid();
        return isFirstTime ? DataManagerStatic::SellItemToMarket(request)
                           : DataManagerStatic::ModifyListedItem(request);
    });
    if (!reply || !IsAlive()) co_return;

    ++_trades;
    // Only the server's record has all that went with a car.
    UpdateSlotItemState(reply->data->MarketSellData, MarketSellSlotState::FilledActive);
    ShowSlots();
    EventManager::OnRemoveItemFromInventorySuccessLocal.Raise(sellData->CarData);
    QuorUtils::ShowPopupFeedBack("ui_popup_fb_list_successful");
}

Task<> MarketLayer_SellPanel::HandleUnListItemFromMarket(Shared<MarketSellData> sellData) {
    const MarketOperation operation;
    ApiReply<Shared<Bytes>> reply;
    {
        const ResponseCover cover;
        reply = co_await DataManagerStatic::OnUnListItemFromMarket(RequestFor(*sellData), sellData);
    }
    if (!reply || !IsAlive()) co_return;
    if (reply->returnCode != ReturnCode::OK) {
        QuorUtils::ShowPopupFeedBack("ui_popup_fb_unlist_fail");
        InitPanel();
        co_return;
    }

    QuorUtils::ShowPopupFeedBack("ui_popup_fb_sent_to_inventory");
    Empty(sellData->SlotIndex);
}

Task<> MarketLayer_SellPanel::HandleClickSoldItem(Shared<MarketSellData> sellData) {
    ListingFacts::Track("ui_market_sell_" + ListingFacts::KeyOf(*sellData) + "_claimgold");
    const MarketOperation operation;
    if (!CheckAccepted(co_await Covered(DataManagerStatic::OnClaimCurrencyFromSoldItem(RequestFor(*sellData)))))
        co_return;
    if (!IsAlive()) co_return;

    PlayCurrencyEffect(sellData->SlotIndex);
    Empty(sellData->SlotIndex);
}

void MarketLayer_SellPanel::PlayCurrencyEffect(int slotIndex) {
    const auto slot = _views.Data()[slotIndex];
    Pool::GetFromPool(rewardEffect_PF)
        ->Play(RewardType::Currency, static_cast<int>(CurrencyId::Gold), 1, slot->GetTransform());
}

/// Only what was on offer until now can have been sold. A mail has come too.
void MarketLayer_SellPanel::HandleReceiveNotiFromServerChat(int /*type*/, int slotIndex) {
    DataManagerStatic::RegainMailDataOnServer();
    if (slotIndex < 0 || slotIndex >= std::ssize(slotDatas)) return;
    auto& slot = slotDatas.at(slotIndex);
    if (slot.State != MarketSellSlotState::FilledActive) return;
    slot.State = MarketSellSlotState::FilledSold;
    ShowSlots();
}

}  // namespace menu
