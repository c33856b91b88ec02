#pragma once

#include "data/records/chests/battle_chest.h"
#include "data/records/chests/chest_config.h"
#include "data/records/chests/chest_reward.h"
#include "data/records/enums/economy_enums.h"
#include "engine/tasks/task.h"
#include "menu/layer.h"
#include "services/events/slots.h"
#include "ui/layers/play_match_layer_data.h"
#include "ui/popups/currency_shortfall.h"

namespace ui {
enum class ChestOpenProcessStep;
}

namespace menu {

struct ShopCashLayerData {
    ShopCashTabType TabType =
        ShopCashTabType::CHEST;   ///< The section to open. Other than chests, gold and cash, the top.
    bool IsForFreeChest = false;  ///< Which lies at the end of its section.
};

Task<> ShowShopCashLayer(ShopCashLayerData shop = {}, Action<> onDone = {});
/// Above the screen that the player comes from.
Task<> ShowShopCashWithBackLayer(ShopCashLayerData shop, PlayMatchLayerData back = {}, Action<> onDone = {});

/// Offers the missing currency for an ad. Screens call `PopupNotEnoughCurrency::Open`.
Task<> ShowPopupMoreCurrencyLayer(NotEnoughCurrencyData shortfall, Action<> onDone = {});

struct PopupChestInfoLayerData {
    Shared<data::ChestItem> ChestItem{};
    /// It is today's gift: the popup offers to claim it, and raises `EventManager::OnClaimChestDailyGift`.
    bool IsClaimableGift = false;
};

/// Tells what a chest can give, and how likely each thing is.
Task<> ShowPopupChestInfoLayer(PopupChestInfoLayerData chest, Action<> onDone = {});

struct PopupChestInProgressData {
    Shared<data::BattleChestItem> BattleChestItem{};
    int Index = 0;                 ///< Of the slot.
    int DefaultPrice = 0;          ///< In gold, to open it now.
    std::string DefaultTimeTxt{};  ///< How long it takes to unlock.
};

/// For a battle chest that cannot be opened free yet.
Task<> ShowPopupChestInProgress(PopupChestInProgressData chest, Action<> onDone = {});

/// What the chest screen asks of the shop's pack that opened the chest.
class IChestPack {
public:
    virtual void UpdateChestContext() = 0;
    /// Buys ten more, not by ads, and on success shows the screen again.
    virtual void OpenTenFromChestScreen() = 0;

protected:
    ~IChestPack() = default;
};

struct OpenChestData {
    List<Shared<ChestReward>> ChestRewardData{};
    Weak<IChestPack> ChestPack{};  ///< Absent unless it was bought in the shop.
    Shared<data::ChestItem> ChestItem{};
    bool IsShowRoomChest = false;  ///< Also a battle chest. It leads neither to ten more nor to the garage.
    String ChestInstanceID{};
};

/// Opens the garage's list on the panel for the kind of card that was shown last. The garage provides it.
inline constexpr Provider<void(ChestOpenProcessStep)> ShowGarageForChestCards;

/// The screen shows itself once its clip is ready, which is after `onDone`.
Task<> ShowOpenChestLayer(OpenChestData data, Action<> onDone = {});

}  // namespace menu
