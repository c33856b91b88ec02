#pragma once

#include "common/components/singleton.h"
#include "engine/gui/text/text.h"
#include "menu/market/selling/sell_slot.h"
#include "ui/pools/mono_pool.h"

namespace menu {

/// The player's stand on the market: its slots, and every trade with them. The popups that open over the market leave
/// the trade itself to this.
class MarketLayer_SellPanel : public MonoSingleton<MarketLayer_SellPanel> {
public:
    DESCRIBED(MarketLayer_SellPanel);

    void Init();

    int UnOccupiedSlotsCount() const;

    /// Puts something up, or changes what has run out; `isFirstTime` says which.
    Task<> ListItemOnMarket(Shared<MarketSellData> sellData, bool isFirstTime, Action<> whenPaid);
    /// Takes something back, with all that went with it.
    Task<> HandleUnListItemFromMarket(Shared<MarketSellData> sellData);
    /// Offers the next slot at its price. Nothing once the player has them all.
    void OfferNextSlot() const;

private:
    void WhenCreated() override;

    /// Fetches what is in the slots.
    Task<> InitPanel();
    void ShowSlots();
    void UpdateSlotItemState(Shared<MarketSellData> data, MarketSellSlotState state);
    void Empty(int slotIndex);

    void OnSlotClick(MarketSellSlotData slot);
    static void HandleClickActiveSlot(const Shared<MarketSellData>& sellData);
    static void HandleClickExpiredSlot(const Shared<MarketSellData>& sellData);
    Task<> HandleClickSoldItem(Shared<MarketSellData> sellData);
    void PlayCurrencyEffect(int slotIndex);
    void HandleReceiveNotiFromServerChat(int type, int slotIndex);
    void HandleBuySlotSuccessLocal(int price);

    Weak<Text> listOpenSlotText;
    Weak<MarketLayer_SellPanel_SlotItem> slotSource;
    Weak<Transform> slotContainer;
    Weak<RewardEffect> rewardEffect_PF;
    Weak<SceneObject> noConnectionObj;
    bool HackExpired = false;  ///< For testers: a tap on what is on offer acts as if its time were over.

    std::vector<MarketSellSlotData> slotDatas;
    int totalOwnedSlots = 0;
    int _trades = 0;  ///< That have changed a slot since the start.
    MonoPool<MarketLayer_SellPanel_SlotItem> _views;
    CancellationSource _fetch;
};

}  // namespace menu
