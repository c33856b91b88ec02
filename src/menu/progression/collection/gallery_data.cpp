#include "menu/progression/collection/gallery_data.h"

#include <algorithm>
#include <map>

#include "data/config/accessory_queries.h"
#include "data/config/car_queries.h"
#include "data/config/progression_queries.h"
#include "data/rules/economy/rewards.h"
#include "engine/core/describe.h"
#include "engine/text/strings.h"

namespace menu {

DESCRIBE_ENUM(StatusItemData, islock, isUnlock, isFull, isHide);

namespace {

constexpr std::size_t QualityCount = 4;

}  // namespace

void GalleryItemData::SetStatus(const CollectionData& collection) {
    if (StatusItem == StatusItemData::isHide) return;
    Collected = CollectedOf(collection);
    Collected.erase(Quality::None);
    StatusItem = Collected.empty()                  ? StatusItemData::islock
                 : Collected.size() == QualityCount ? StatusItemData::isFull
                                                    : StatusItemData::isUnlock;
}

GalleryCarsDataObject::GalleryCarsDataObject(Shared<data::Car> car) : Car(std::move(car)) {
    if (!Car) StatusItem = StatusItemData::isHide;
}

std::set<Quality> GalleryCarsDataObject::CollectedOf(const CollectionData& collection) const {
    std::set<Quality> qualities;
    for (const auto& entry : collection.CarsCollected) {
        if (entry->Id == Car->Id) qualities.insert(entry->Quality);
    }
    return qualities;
}

std::set<Quality> GalleryAccessoryData::CollectedOf(const CollectionData& collection) const {
    std::set<Quality> qualities;
    for (const auto& accessory : AccessoryDictionary) {
        const auto isIt = [&](const auto& entry) { return entry->Id == accessory->Id; };
        if (collection.AccessoriesCollected.Any(isIt)) qualities.insert(accessory->Quality);
    }
    return qualities;
}

List<Shared<RewardItem>> GalleryCarsDataObject::RewardsToClaim(const CollectionData& collection) const {
    auto rewards = List<Shared<RewardItem>>::New();
    for (const auto& entry : collection.CarsCollected) {
        if (entry->IsNewlyCollected && entry->Id == Car->Id)
            rewards.AddRange(ConfigData::GetCarCollectionRewards(entry, false));
    }
    return Rules::MergeRewards(rewards);
}

Task<DataManagerStatic::CollectionClaim> GalleryCarsDataObject::ClaimRewards() const {
    return DataManagerStatic::ClaimCollectionCarRewardAllRaritiesAsync(Car->Id);
}

List<Shared<RewardItem>> GalleryAccessoryData::RewardsToClaim(const CollectionData& collection) const {
    auto rewards = List<Shared<RewardItem>>::New();
    for (const auto& entry : collection.AccessoriesCollected) {
        if (entry->IsNewlyCollected && Ids().Contains(entry->Id))
            rewards.AddRange(ConfigData::GetAccessoryCollectionRewards(entry, false));
    }
    return Rules::MergeRewards(rewards);
}

Task<DataManagerStatic::CollectionClaim> GalleryAccessoryData::ClaimRewards() const {
    return DataManagerStatic::ClaimCollectionAccessoryRewardAllRarities(Ids());
}

List<int> GalleryAccessoryData::Ids() const {
    auto ids = List<int>::New();
    for (const auto& accessory : AccessoryDictionary) ids.Add(accessory->Id);
    return ids;
}

int GalleryGroup::CollectedCount() const {
    return static_cast<int>(std::ranges::count_if(Items, [](const auto& item) { return item->IsCollected(); }));
}

std::vector<GalleryGroup> CarsByClass() {
    std::map<CarCategory, GalleryGroup> groups;
    for (const auto& car : ConfigData::GetCarList()) {
        auto& group = groups[car->Category];
        group.Id = static_cast<int>(car->Category);
        group.Tier = static_cast<FilterTier>(car->Category);
        group.IsGrowing = car->Category == CarCategory::ClassA;
        group.Items.push_back(New<GalleryCarsDataObject>(car));
    }
    std::vector<GalleryGroup> inOrder;
    for (auto& [category, group] : groups) inOrder.push_back(std::move(group));
    return inOrder;
}

std::vector<GalleryGroup> AccessoriesByCar() {
    std::map<int, GalleryGroup> groups;
    std::map<std::pair<int, std::string>, Shared<GalleryAccessoryData>> families;
    for (const auto& accessory : ConfigData::GetAccessoryAllByCarIdInConfig()) {
        const auto name = Strings::Trim(accessory->Name.Str());
        auto& family = families[{accessory->CarId, name}];
        if (!family) {
            family = New<GalleryAccessoryData>();
            family->Name = name;
            family->CarId = accessory->CarId;
            groups[accessory->CarId].Items.push_back(family);
        }
        family->AccessoryDictionary.push_back(accessory);
    }
    std::vector<GalleryGroup> inOrder;
    for (auto& [carId, group] : groups) {
        group.Id = carId;
        group.Tier = static_cast<FilterTier>(ConfigData::GetCarById(carId)->Category);
        inOrder.push_back(std::move(group));
    }
    return inOrder;
}

}  // namespace menu
