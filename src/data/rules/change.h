#pragma once

#include <concepts>
#include <utility>
#include <vector>

#include "data/records/accessories/accessory_data.h"
#include "data/records/cars/car_data.h"
#include "data/records/quest/quest_config.h"
#include "data/records/values/reward_item.h"
#include "data/rules/economy/currencies.h"
#include "data/rules/player/quests.h"
#include "data/rules/refusal.h"

namespace data::Rules {

/// Something that cash, gold or watched ads can buy.
struct Offer {
    AdUnlockType Kind{};
    int Id{};
    data::Price Price{};
    String Item{};  ///< The item's name in the reports.
};

/// What a write does to an account. Each write has one function that gives this. It checks everything before it changes
/// anything, and throws `Refusal` for what the account does not allow. The server keeps the result, the player's store
/// announces it, and an offline twin tries the function on a copy of the player.
class Change {
public:
    /// What the player has received of a currency; what was spent is negative.
    struct Payment {
        CurrencyId Currency{};
        int Amount{};
        std::int64_t Balance{};  ///< What the player then has of the currency.
        String Item{};           ///< What it was for, as the reports name it.
        int Quantity = 1;        ///< Of that.
    };

    explicit Change(Shared<PlayerData> player) : _player(std::move(player)) {}

    // Each of these changes the player, and notes it.

    /// Takes both the cash and the gold.
    void Pay(const Price& price, const String& item, int quantity = 1);
    /// Takes the part that `paidWith` names, which must be one that the price has.
    void Pay(const Price& price, PriceType paidWith, const String& item);
    void PayShowRoomMoney(int price, const String& item);
    /// Takes one step of a purchase. False while more ads are to be watched for it.
    bool PayFor(const Offer& offer, PriceType paidWith, DateTime now);
    void Earn(CurrencyId currency, int amount, const String& item);
    /// Nothing for an absent price.
    void Earn(const Shared<Price>& price, const String& item);

    /// The player gets this very record, whose instance id must be new.
    void AddCar(const Shared<CarData>& car);
    void AddAccessory(const Shared<AccessoryData>& accessory);
    /// Its accessories stay with the player.
    void RemoveCar(const Shared<CarData>& car);
    void RemoveAccessory(const Shared<AccessoryData>& accessory);

    /// For the missions.
    void Count(QuestKeyType action, int amount = 1) { Counted.push_back({action, static_cast<float>(amount)}); }

    /// What the player gets for it. The server grants that at once, and on the device a screen shows it first.
    List<Shared<RewardItem>> Rewards;
    std::vector<Payment> Payments;
    std::vector<QuestAction> Counted;
    List<Shared<CarData>> NewCars;
    List<Shared<CarData>> GoneCars;
    List<Shared<AccessoryData>> NewAccessories;
    List<Shared<AccessoryData>> GoneAccessories;

private:
    void Settle(const Currency& currency, int amount, const String& item, int quantity = 1);

    Shared<PlayerData> _player;
};

/// Runs the function of a write, whether or not that needs to know the time.
template <class Rule, class Request>
Change Apply(Rule rule, const Shared<PlayerData>& player, const Request& request, DateTime now) {
    if constexpr (std::invocable<Rule, const Shared<PlayerData>&, const Request&>) {
        return rule(player, request);
    } else {
        return rule(player, request, now);
    }
}

}  // namespace data::Rules
