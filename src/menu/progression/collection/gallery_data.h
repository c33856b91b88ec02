#pragma once

#include <set>
#include <vector>

#include "data/records/accessories/accessory.h"
#include "data/records/cars/car.h"
#include "data/records/quest/collection.h"
#include "menu/layer.h"
#include "net/store/progress/collection.h"
#include "services/events/menu_enums.h"

namespace menu {

/// The tabs of the collection.
enum class GalleryType { Car, Accessory, SkillAndItem };

/// How much of something the player has collected.
enum class StatusItemData {
    islock,    ///< None of its qualities.
    isUnlock,  ///< Some.
    isFull,    ///< All four.
    isHide,    ///< It stands for what is yet to come to the game.
};
DESCRIBED_ENUM(StatusItemData);

/// Something of which the collection counts the qualities.
struct GalleryItemData {
    virtual ~GalleryItemData() = default;

    /// Reads it anew from what the player has collected.
    void SetStatus(const CollectionData& collection);
    bool IsCollected() const { return StatusItem != StatusItemData::islock; }
    /// For the qualities that are new in the collection.
    virtual List<Shared<RewardItem>> RewardsToClaim(const CollectionData& collection) const = 0;
    virtual Task<DataManagerStatic::CollectionClaim> ClaimRewards() const = 0;

    StatusItemData StatusItem = StatusItemData::islock;
    std::set<Quality> Collected;

private:
    virtual std::set<Quality> CollectedOf(const CollectionData& collection) const = 0;
};

struct GalleryCarsDataObject : GalleryItemData {
    /// Without a design it is one that is yet to come.
    explicit GalleryCarsDataObject(Shared<data::Car> car = {});

    List<Shared<RewardItem>> RewardsToClaim(const CollectionData& collection) const override;
    Task<DataManagerStatic::CollectionClaim> ClaimRewards() const override;

    Shared<data::Car> Car;

private:
    std::set<Quality> CollectedOf(const CollectionData& collection) const override;
};

/// The accessories of a car that share a name. There is one for each quality.
struct GalleryAccessoryData : GalleryItemData {
    const Accessory& First() const { return *AccessoryDictionary.front(); }
    List<Shared<RewardItem>> RewardsToClaim(const CollectionData& collection) const override;
    Task<DataManagerStatic::CollectionClaim> ClaimRewards() const override;

    std::string Name;
    int CarId = 0;
    std::vector<Shared<Accessory>> AccessoryDictionary;

private:
    List<int> Ids() const;
    std::set<Quality> CollectedOf(const CollectionData& collection) const override;
};

/// The items below one heading: the cars of a class, or the accessories of a car.
struct GalleryGroup {
    int Id = 0;  ///< Of the class or the car.
    FilterTier Tier{};
    std::vector<Shared<GalleryItemData>> Items;
    bool IsGrowing = false;  ///< It ends with an item that is yet to come.

    int CollectedCount() const;
};

/// By class, the lowest first.
std::vector<GalleryGroup> CarsByClass();
/// By car.
std::vector<GalleryGroup> AccessoriesByCar();

/// What a heading shows.
struct GroupElementData {
    int Id = 0;
    int Count = 0;  ///< Collected, whatever the list leaves out.
    int Total = 0;
};

}  // namespace menu
