/*
 * Keeps the account's record of collected cars and accessories, and the marks on its new entries.
 * Loading puts the record into the account; items received later go through Collect, which adds
 * the missing entries, raises the change event and saves. Claims and dismissals ask the server
 * first, then clear marks in that same record and save it, so it must be loaded before they are
 * answered. A pointer to member selects the car or the accessory list, which lets the same
 * templates serve both.
 */
#include "net/store/progress/collection.h"

#include "data/config/car_queries.h"
#include "data/config/progression_queries.h"
#include "engine/core/log.h"
#include "net/api/collection_calls.h"
#include "net/api/tapped_calls.h"
#include "net/http/api_call.h"
#include "net/offline/cached_records.h"
#include "net/store/operation.h"
#include "net/store/player.h"
#include "net/store/state.h"
#include "services/events/store_events.h"

namespace net::DataManagerStatic {
namespace {

template <class Entry>
using CollectedList = List<Shared<Entry>> CollectionData::*;
constexpr CollectedList<CarCollectedData> CollectedCars = &CollectionData::CarsCollected;
constexpr CollectedList<AccessoryCollectedData> CollectedAccessories = &CollectionData::AccessoriesCollected;

/// Adds an entry for each item that has none. True when the list has changed.
template <class Item, class Entry>
bool UpdateCollectedData(const List<Shared<Item>>& items, List<Shared<Entry>>& collected) {
    const int before = collected.Count();
    for (const auto& item : items) {
        // The test also sees entries added earlier in this loop, so two equal items in one batch
        // leave a single entry.
        if (!collected.Any([&](const auto& entry) { return *entry == *item; })) collected.Add(Entry::From(*item));
    }
    return collected.Count() > before;
}

// Without a loaded collection, or when nothing new was added, it returns false, raises no event
// and saves nothing.
template <class Item, class Entry>
bool Collect(const List<Shared<Item>>& items, CollectedList<Entry> list) {
    const auto collection = GetCollectionData();
    if (!collection || !UpdateCollectedData(items, (*collection).*list)) return false;

    Tell(EventManager::OnCollectionDataChanged);
    LocalDatabaseManager::SaveCollectionData(collection);
    return true;
}

List<Shared<RewardItem>> RewardsOfEntry(const Shared<CarCollectedData>& entry) {
    return ConfigData::GetCarCollectionRewards(entry, false);
}

List<Shared<RewardItem>> RewardsOfEntry(const Shared<AccessoryCollectedData>& entry) {
    return ConfigData::GetAccessoryCollectionRewards(entry, false);
}

// Decides what a claim without any marked entry means: for OneEntry it fails, for Several it
// succeeds with an empty list of rewards.
enum class ClaimOf { OneEntry, Several };

// Pays only for entries that `selects` accepts and that are still marked, so a repeated claim
// finds nothing more to pay. The reply carries no rewards; they are worked out from the device's
// own entries.
template <class Entry, class Selects>
Task<CollectionClaim> ClaimEntries(ApiCall<> call, CollectedList<Entry> list, Selects selects,
                                   ClaimOf scope = ClaimOf::Several) {
    if (IsResponseFail(co_await ApiManager::TellIfRefused(call))) co_return {};

    const auto collection = GetCollectionData();
    const auto marked = ((*collection).*list).Where(selects).Where(&Entry::IsNewlyCollected);
    if (scope == ClaimOf::OneEntry && marked.IsEmpty()) co_return {};

    auto rewards = List<Shared<RewardItem>>::New();
    for (const auto& entry : marked) {
        // The entries are shared with the collection, so this changes the record that is saved
        // below, although `marked` is a list of its own.
        entry->IsNewlyCollected = false;
        rewards.AddRange(RewardsOfEntry(entry));
    }
    LocalDatabaseManager::SaveCollectionData(collection);
    co_return {true, rewards};
}

constexpr auto EveryEntry = [](const auto&) { return true; };

// The test keeps the ids itself, because it is used only after the reply, when the caller's
// variables may be gone.
auto WithIdIn(List<int> ids) {
    return [ids = std::move(ids)](const auto& entry) { return ids.Contains(entry->Id); };
}

// Succeeds even if no id matches, provided that the list has entries. If 3 and 5 are asked for and
// only 3 is listed, 3 loses its mark and the answer is true.
template <class Entry>
Task<bool> DismissNotices(ApiCall<> call, CollectedList<Entry> list, List<int> ids) {
    if (IsResponseFail(co_await call)) co_return false;

    const auto collection = GetCollectionData();
    if (((*collection).*list).IsEmpty()) co_return false;

    for (const auto& entry : ((*collection).*list).Where(WithIdIn(ids))) entry->IsNewlyCollected = false;
    LocalDatabaseManager::SaveCollectionData(collection);
    co_return true;
}

}  // namespace

Shared<CollectionData> GetCollectionData() {
    return Account()._collectionData;
}

Task<Shared<CollectionData>> LoadCollectionDataAsync() {
    // Stays false after a failure, and after a reply that came from the device or is outdated, so
    // the next call asks again. Such a reply's data is still used meanwhile.
    if (!Account().IsCollectionFromServer) {
        const auto reply = co_await ApiManager::GetCollectionDataByteArray();
        // Bytes that do not decode throw in here. The guard stops the error, and the code after it
        // still provides a collection.
        Guarded("LoadCollectionDataAsync", [&] {
            if (IsResponseFail(reply)) return;
            const auto received = DataOf<Shared<CollectionData>>(reply);
            // Must be read before the record is replaced: it tells whether there was an earlier
            // collection that listeners may have shown.
            const bool isUpdate = received && GetCollectionData();
            if (received) Account()._collectionData = received;
            // CheckNews stands first so that it runs even when nothing was received, since it also
            // notes that the device's state is incomplete.
            Account().IsCollectionFromServer = CheckNews(reply) && received;
            if (Account().IsCollectionFromServer) LocalDatabaseManager::SaveCollectionData(received);
            Ensure(Account()._collectionData);
            // The default car is listed even if the reply lacks it. Collect raises the event
            // itself when it adds the car, so the other branch raises it only when nothing was
            // added, and listeners hear of a load at most once.
            if (Collect(List{ConfigData::GetCarDefault()}, CollectedCars)) {
                Log::Info("Update collection data");
            } else if (isUpdate) {
                Tell(EventManager::OnCollectionDataChanged);
            }
        });
    }

    // Reached after a failure too, so the caller gets a collection whose two lists exist, at worst
    // empty.
    const auto collection = Ensure(Account()._collectionData);
    Ensure(collection->CarsCollected);
    Ensure(collection->AccessoriesCollected);
    co_return collection;
}

void UpdateCarCollection(const List<Shared<CarData>>& newCars) {
    Collect(newCars, CollectedCars);
}

void UpdateAccessoryCollection(const List<Shared<AccessoryData>>& newAccessories) {
    Collect(newAccessories, CollectedAccessories);
}

Task<CollectionClaim> ClaimCollectionCarRewardByRarityAsync(int carId, Quality quality) {
    // The same record is sent to the server and selects the entry by comparison. The claim for all
    // rarities goes by the car's id alone, and so may take several entries.
    const auto request = New<CarCollectedData>({.Id = carId, .Quality = quality, .IsNewlyCollected = true});
    return ClaimEntries(
        ApiManager::ClaimCollectionCarRewardByRarity(request), CollectedCars,
        [request](const auto& entry) { return *entry == *request; }, ClaimOf::OneEntry);
}

Task<CollectionClaim> ClaimCollectionAccessoryRewardByRarityAsync(int id) {
    const auto request = New<AccessoryCollectedData>({.Id = id, .IsNewlyCollected = true});
    return ClaimEntries(ApiManager::ClaimCollectionAccessoryRewardByRarity(request), CollectedAccessories,
                        WithIdIn({id}), ClaimOf::OneEntry);
}

Task<CollectionClaim> ClaimCollectionCarRewardAllRaritiesAsync(int carId) {
    return ClaimEntries(ApiManager::ClaimCollectionCarRewardAllRarities(carId), CollectedCars, WithIdIn({carId}));
}

Task<CollectionClaim> ClaimAllCollectionCarRewardsAsync() {
    return ClaimEntries(ApiManager::ClaimAllCollectionCarRewards(), CollectedCars, EveryEntry);
}

Task<CollectionClaim> ClaimCollectionAccessoryRewardAllRarities(List<int> listIdAccessoryClaim) {
    // The ids sent are also those that select the entries, so marked accessories outside the list
    // keep their marks and can be claimed later.
    return ClaimEntries(ApiManager::ClaimCollectionAccessoryRewardAllRarities(listIdAccessoryClaim),
                        CollectedAccessories, WithIdIn(listIdAccessoryClaim));
}

Task<CollectionClaim> ClaimAllRewardCollectionAccessoryAsync() {
    return ClaimEntries(ApiManager::ClaimAllRewardCollectionAccessory(), CollectedAccessories, EveryEntry);
}

Task<bool> ClaimNotifyCarCollectionAsync(List<int> carIds) {
    return DismissNotices(ApiManager::ClaimNotifyCarCollection(carIds), CollectedCars, carIds);
}

Task<bool> ClaimNotifyAccessoryCollectionAsync(List<int> accessoryIds) {
    return DismissNotices(ApiManager::ClaimNotifyAccessoryCollection(accessoryIds), CollectedAccessories, accessoryIds);
}

}  // namespace net::DataManagerStatic
