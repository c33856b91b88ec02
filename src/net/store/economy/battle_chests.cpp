/*
 * Carries out the operations on the chests won in races, whose slots belong to the server. Each
 * one asks the server, takes its whole new record through TakeBattleChestInfo and then reports to
 * missions and analytics. What the reports need of the old slots is read before the call, because
 * the answer replaces the record. Opening a chest also charges the gold the server names and hands
 * out the rewards.
 */
#include "net/store/economy/battle_chests.h"

#include <algorithm>
#include <string>
#include <string_view>

#include "common/flow/guarded_calls.h"
#include "data/config/config_store.h"
#include "data/display/names.h"
#include "data/records/api/api_list.h"
#include "data/records/enums/progression_enums.h"
#include "data/records/quest/collection.h"
#include "data/records/quest/quest_config.h"
#include "data/records/values/price.h"
#include "data/rules/chests/chest_facts.h"
#include "engine/core/log.h"
#include "engine/math/scalar.h"
#include "net/api/chest_calls.h"
#include "net/api/developer_calls.h"
#include "net/api/tapped_calls.h"
#include "net/store/economy/currency.h"
#include "net/store/economy/rewards.h"
#include "net/store/garage/cars.h"
#include "net/store/menu_slots.h"
#include "net/store/operation.h"
#include "net/store/player.h"
#include "net/store/progress/quests.h"
#include "services/analytics/analytics.h"
#include "services/analytics/event_names.h"
#include "services/events/store_events.h"
#include "services/time/server_clock.h"
#include "services/user/user_data.h"

namespace net::DataManagerStatic {
namespace {

using ChestSlots = List<Shared<BattleChestItem>>;

ChestSlots BattleChestSlots() {
    // A player without a chest record yields a null list. The player itself must be there.
    const auto info = PlayerData()->BattleChestInfo;
    return info ? info->ChestItems : nullptr;
}

bool HoldsChest(const ChestSlots& slots, int index) {
    // A slot may lie beyond the list, or exist and be empty; both count as no chest.
    return slots.HasIndex(index) && !TorvicExtensions::IsNull(slots[index]);
}

int CountChests(const ChestSlots& slots) {
    return slots.Count([](const auto& slot) { return !TorvicExtensions::IsNull(slot); });
}

void ReportFirstNewChest(const ChestSlots& before, const ChestSlots& after) {
    for (int index = 0; index < after.Count(); ++index) {
        // Looks for the first slot that was empty before and is filled now. Slots that kept or
        // lost a chest are passed over.
        if (HoldsChest(before, index) || !HoldsChest(after, index)) continue;

        FirebaseManager::FirebaseLogEvent(FirebaseManager::EventName::CRATE_NONLINEAR_CLAIM,
                                          {{"crate_unique_id", after[index]->ChestUniqueId},
                                           {"play_id", UserData::Current().CurrentRacePlayID},
                                           {"map_id", std::to_string(UserData::MapSelectedOnSectionIndex() + 1)},
                                           {"stage_id", UserData::GetGameId()},
                                           {"crate_name", QuorUtils::GetChestNameInEnglish(after[index]->ChestId)},
                                           {"crate_slot", std::to_string(CountChests(before))}});
        // One event at most is sent for a race.
        return;
    }
}

void ReportOpenedChest(const Shared<BattleChestItem>& chest, int gold, int chestsHeld) {
    FirebaseManager::FirebaseLogEvent(FirebaseManager::EventName::CRATE_NONLINEAR_OPEN,
                                      {{"crate_unique_id", chest->ChestUniqueId},
                                       {"crate_name", QuorUtils::GetChestNameInEnglish(chest->ChestId)},
                                       {"gold_spend", std::max(gold, 0)},
                                       {"countdown_time", gold > 0 ? GetCountdownChestTimeInSeconds(chest) : 0},
                                       {"crate_slot", chestsHeld}});
}

/// A chest's drop stays marked as shown, although the server learns of it only after the animation.
void KeepShownDrops(const ChestSlots& before, const ChestSlots& after) {
    for (int index = 0; index < std::min(before.Count(), after.Count()); ++index) {
        // The unique id must match as well as the slot. Otherwise a new chest in a slot used
        // before would count as shown and its drop would not be played.
        if (before[index]->HasPlayedAnim && before[index]->ChestUniqueId == after[index]->ChestUniqueId)
            after[index]->HasPlayedAnim = true;
    }
}

template <class T>
void TakeBattleChestInfo(const ApiReply<T>& reply, const Shared<BattleChestInfo>& info) {
    // If the reply is not news, the slots, the save and the event are all left out.
    if (!CheckNews(reply)) return;
    // Has to come before the record is replaced, since it compares the new slots with those still
    // held by the player.
    KeepShownDrops(BattleChestSlots(), info->ChestItems);
    PlayerData()->BattleChestInfo = info;
    UpdateLocalUserData();
    Tell(EventManager::OnBattleChestItemsChangeStatusLocalSuccess);
}

}  // namespace

BytesCall UpdateBattleChestProgress(int mapIndex, int difficulty) {
    const auto car = GetCarEquipInfo();
    // The request carries the tier of the equipped car, so without one the race is not reported.
    if (!car) co_return nullptr;

    // Held across the wait, because afterwards the player has the new slots and a new chest could
    // no longer be told from an old one.
    const auto before = BattleChestSlots();
    const auto reply = co_await ApiManager::UpdateBattleChestProgress(
        New<UpdateBattleChestProgressRequestData>({mapIndex, static_cast<DifficultType>(difficulty), car->TierId}));

    const auto info = DataOf<Shared<BattleChestInfo>>(reply);
    if (!info) co_return nullptr;

    TakeBattleChestInfo(reply, info);
    ReportFirstNewChest(before, info->ChestItems);
    co_return reply;
}

ApiCall<Shared<UpdateBattleChestResponseData>> UpdateBattleChestStatus(int slotIndex, BattleChestState updateState,
                                                                       bool hasPlayedAnim) {
    if (ConfigData::NoInternet()) co_return nullptr;

    const auto reply = co_await ApiManager::UpdateBattleChestStatus(slotIndex, updateState, hasPlayedAnim);
    const auto updated = DataOf<Shared<UpdateBattleChestResponseData>>(reply);
    // An answer without a new record counts as no reply, and the player keeps the present slots.
    if (!updated || !updated->NewBattleChestInfo) co_return nullptr;

    TakeBattleChestInfo(reply, updated->NewBattleChestInfo);
    co_return MakeReply(reply->returnCode, updated);
}

ApiCall<Shared<OpenBattleChestResponseData>> OpenBattleChestAsync(int slotIndex) {
    if (ConfigData::NoInternet()) co_return nullptr;

    // The chest and the number held are taken now, since the answer brings slots in which this
    // chest has been opened.
    const auto chest = BattleChestSlots()[slotIndex];
    const int chestsHeld = CountChests(BattleChestSlots());
    const auto reply = co_await ApiManager::OpenBattleChest(slotIndex);
    if (!reply) co_return nullptr;
    // A refusal passes its code on without data, while no answer at all gives no reply. Callers
    // can tell the two apart, and neither costs gold.
    if (IsResponseFail(reply)) co_return MakeReply<Shared<OpenBattleChestResponseData>>(reply->returnCode);

    const auto opened = DataOf<Shared<OpenBattleChestResponseData>>(reply);
    Rules::Change change(PlayerData());
    // The price comes from the answer and not from the countdown on the device, so the player pays
    // what the server has settled.
    change.Pay({.Gold = opened->FinalOpenChestPrice}, "");
    Announce(change, ApiList::OpenNowBattleChest);
    if (!TorvicExtensions::IsNull(chest)) ReportOpenedChest(chest, opened->FinalOpenChestPrice, chestsHeld);

    TakeBattleChestInfo(reply, opened->NewBattleChestInfo);
    // A chest from a race counts for two missions: the one for these chests and the one for chests
    // of all kinds.
    UpdateQuestResponseData({QuestKeyType::OpenChestNonLinear});
    UpdateQuestResponseData({QuestKeyType::OpenChest});
    // A failure while the rewards are added is held here, so that the save and the reply below
    // still follow.
    QuorUtilGP::TryCatch([&] { HandleAddReward(opened->ChestRewards); }, "Cant add car reward to db ");
    UpdateLocalUserData();
    co_return MakeReply(reply->returnCode, opened);
}

BytesCall OnUnlockBattleChest() {
    return ApiManager::OnSpawnFullLockedBattleChests();
}

int GetCountdownChestTimeInSeconds(const Shared<BattleChestItem>& chestItem) {
    // UnlockTime is the start of the wait, not its end. With a base of 3 hours and a modifier of
    // 0.5 the chest is ready 1.5 hours later: unlocked at 10:00 and asked at 11:00, it has 1800
    // seconds left.
    const double hours = QuorUtils::GetDefaultUnlockDurationFromDifficulty(chestItem->Difficulty) *
                         QuorUtils::GetBattleChestWaitTimeModifier();
    return Math::TruncateToInt(
        (chestItem->UnlockTime.AddHours(hours) - RequestResponeHandler::UtcNow()).TotalSeconds());
}

}  // namespace net::DataManagerStatic
