#pragma once

#include "engine/core/list.h"
#include "engine/scene/component.h"
#include "race/audio/items_sound_config.h"
#include "race/items/item_rates.h"

namespace race {

class Attachment;

// What a pickup gives. Content binds these to its `_onCarInteract`. Online every box is a plain one, which the relay
// hands out.

/// Nitro, or the boost of a pad.
class AttachmentGiver : public Component {
public:
    DESCRIBED(AttachmentGiver);

    void GiveAttachment(Weak<BaseCarController> car);

private:
    Weak<Attachment> _attachment;
};

/// The sound of a pickup, which only the player hears.
class InventoryItemController : public Component {
public:
    DESCRIBED(InventoryItemController);

    void PlayAudioIfIsPlayer(Weak<BaseCarController> car);

private:
    Weak<ItemAudioEnhancer> _audioEnhancer;
};

struct ItemBoxChance {
    DESCRIBED(ItemBoxChance);

    ItemBox Item;
    float Percent = 0;
};

struct SuperItemBoxChance {
    DESCRIBED(SuperItemBoxChance);

    ItemBox Item;
    float PlayerPercent = 0;
    float BotsPercent = 0;
};

/// A box with a list of its own. With neither option the car gets its own copy of the item that is drawn, or a plain
/// box if it has none.
class ListItemBox : public Component {
public:
    DESCRIBED(ListItemBox);

    bool UseThisListWithNewRatio = false;  ///< The item that is drawn, at the list's level.
    bool UseThisListWithOldRatio = false;  ///< One of the list's, by the odds of the car's rank. Holds over the other.

protected:
    /// `rest` takes what the percentages leave. `levelShift` is added to the level of an item drawn by rank.
    void Give(Weak<BaseCarController> car, const List<ItemBoxChance>& chances, ItemBox rest, int levelShift) const;
};

class CustomItemBox : public ListItemBox {
public:
    DESCRIBED(CustomItemBox);

    void GiveCustomItemBox(Weak<BaseCarController> car);

    List<ItemBoxChance> ListItemsBox;
};

/// Has other chances for bots than for the player.
class CustomSuperItemBox : public ListItemBox {
public:
    DESCRIBED(CustomSuperItemBox);

    void ReceivedSuperCustomItemBox(Weak<BaseCarController> car);

    List<SuperItemBoxChance> ListSuperItemsBox;
};

}  // namespace race
