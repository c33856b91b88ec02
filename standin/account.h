#pragma once

#include "data/records/chests/chest_reward.h"
#include "data/records/event/event_messages.h"
#include "data/records/player/player_data.h"
#include "data/records/player/profile.h"
#include "data/records/quest/collection.h"
#include "data/records/quest/quest_config.h"
#include "data/records/quest/quest_messages.h"
#include "data/records/quest/routine_trigger.h"
#include "data/records/showroom/showroom_data.h"
#include "data/records/values/price.h"
#include "data/records/values/reward_item.h"
#include "data/rules/change.h"
#include "data/rules/player/belongings.h"
#include "standin/refusal.h"

namespace standin {

/// Everything that the server keeps of one player, and the changes that many routes share. A check throws `Refusal`.
struct Account {
    DESCRIBED(Account);

    /// The configured starting state. Its cars take the ids that a device has already given them, if any.
    static Shared<Account> Create(const String& id, const List<String>& carInstanceIds);

    const String& Id() const { return Player->AccountId; }

    /// Keeps what a rule has done to the player: the missions count it, the collection and the showroom follow, and the
    /// rewards are granted.
    const Rules::Change& Keep(const Rules::Change& change);

    /// For a clock that was ahead: what was done then counts as done now, and so holds nothing up until that date.
    void ForgetFuture();
    /// Deals new quests when the day or the week has changed.
    void RenewQuests();
    void CountForQuests(QuestKeyType key, int amount = 1) const;
    /// The live events, for the player's game. Those begin now that the player qualifies for, at most once a week in
    /// each group. They are new until the game has heard of them.
    Shared<GetEventsResponseData> TellEvents();

    /// The earliest day that the server believes. Before their first contact, devices play by themselves.
    DateTime FirstPlayed() const;

    Shared<CarData> OwnedCar(const String& instanceId) const;
    Shared<AccessoryData> OwnedAccessory(const String& instanceId) const;
    /// The id that the device gave a new item while it was offline, or else a fresh one.
    String InstanceIdOr(const String& proposed) const;

    // The player gets a copy, and the collection an entry. An unknown design or a taken instance id is refused.
    Shared<CarData> AddCar(const CarData& car);
    Shared<AccessoryData> AddAccessory(const AccessoryData& accessory);
    /// It leaves the showroom, too. Its accessories stay.
    void RemoveCar(const Shared<CarData>& car) const;
    void Grant(const List<Shared<RewardItem>>& rewards);
    /// Fills the tank up to the time of a claim, or up to its day when no more is known. The energy that it gives then
    /// comes on top of that, as it does on the device, and what comes back later is not lost.
    void SettleEnergy(DateTime claimed) const;
    void GrantContents(const List<Shared<ChestReward>>& chests);

    // The game opens a race's chest just before it reports the race.
    /// False unless the player may just have won that chest.
    bool TakeChestAhead(const String& chestId);
    /// For a win that is reported. The chest is the player's to open unless that has been done.
    void SettleRaceChests(const List<String>& chestIds);

    /// Adds the cash and gold of the price, if there is one.
    void Earn(const Shared<Price>& price) const;
    /// Takes both the cash and the gold of the price.
    void Pay(const Price& price) const;

    Shared<PlayerData> Player{};
    Shared<GetProfileResponseData> Profile{};
    Shared<GetQuestsResponseData> Quests{};
    DateTime QuestDay{};  ///< When the daily quests were dealt.
    Shared<CollectionData> Collection{};
    Shared<GetRoutineTriggerAllResponse> AdOffers{};
    List<Shared<RewardItem>> RaceAdBonus{};  ///< What the ad after the last race has yet to add.
    float RaceAdTime{};                      ///< How long that race took, by which its ad is known.
    bool IsRaceAdAhead{};                    ///< An ad was watched after a race that has yet to be reported.
    Dictionary<String, int> WonChests{};     ///< Those that came as rewards and are not opened yet, by chest id.
    int RankSeason{};                        ///< The one that the rank score counts for; 0 before the first.
    Dictionary<String, int> ChestsAhead{};   ///< Those opened for a win that has yet to be reported.
    Shared<GetEventsResponseData> Events{};  ///< Absent until the first begins.
    int IncomeToMail{};                      ///< What cars had earned in the showroom that have gone in this call.
    Shared<ShowRoomData> ShowRoom{};         ///< Absent until the player first looks in; `ShowRooms::Of` opens it.
};

}  // namespace standin
