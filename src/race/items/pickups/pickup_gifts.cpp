#include "race/items/pickups/pickup_gifts.h"

#include "engine/core/describe.h"
#include "engine/math/random.h"
#include "engine/scene/transform.h"
#include "race/items/ability_core.h"
#include "race/vehicle/base_car_controller.h"
#include "services/race/game_static.h"

namespace race {
namespace {

/// Without an item it is a plain box.
void HandOverBox(Weak<BaseCarController> car, const Shared<Ability>& item) {
    if (GameStatic::Network() == GameMode::PvP) return car->OnHeraldReceiveMisteryBox.Raise();
    if (!item) return car->OnReceiveMisteryBox.Raise();

    car->OnReceiveSpecificallyBox.Raise(item);
}

ItemBox DrawFrom(const List<ItemBoxChance>& chances, ItemBox rest) {
    const float roll = Random::Value();
    float sum = 0;
    for (const auto& chance : chances) {
        sum += chance.Percent / 100;
        if (sum > roll) return chance.Item;
    }
    return rest;
}

}  // namespace

DESCRIBE(AttachmentGiver, FIELD(_attachment), METHOD(GiveAttachment));
DESCRIBE(InventoryItemController, FIELD(_audioEnhancer), METHOD(PlayAudioIfIsPlayer));
DESCRIBE(ItemBoxChance, FIELD(Item), FIELD(Percent));
DESCRIBE(SuperItemBoxChance, FIELD(Item), FIELD(PlayerPercent), FIELD(BotsPercent));
DESCRIBE(ListItemBox, FIELD(UseThisListWithNewRatio), FIELD(UseThisListWithOldRatio));
DESCRIBE(CustomItemBox, FIELD(ListItemsBox), METHOD(GiveCustomItemBox));
DESCRIBE(CustomSuperItemBox, FIELD(ListSuperItemsBox), METHOD(ReceivedSuperCustomItemBox));

void AttachmentGiver::GiveAttachment(Weak<BaseCarController> car) {
    _attachment->AttachInstance(car);
}

void InventoryItemController::PlayAudioIfIsPlayer(Weak<BaseCarController> car) {
    if (car->IsPlayerCar) _audioEnhancer->PlaySound();
}

void ListItemBox::Give(Weak<BaseCarController> car, const List<ItemBoxChance>& chances, ItemBox rest,
                       int levelShift) const {
    if (UseThisListWithOldRatio) {
        const auto listed = AbilityCore::GetListAbilityFromListItemBox(chances.Select(&ItemBoxChance::Item));
        const auto item = AbilityCore::GetAbilityWithListItemCustom(car, listed);
        if (item) item->Level += levelShift;
        return HandOverBox(car, item);
    }

    const auto drawn = DrawFrom(chances, rest);
    if (UseThisListWithNewRatio) return HandOverBox(car, New<Ability>(drawn.Id, drawn.Level - 1));

    HandOverBox(car, AbilityCore::GetListCarItem(car).Find([&](const auto& own) { return own->Id == drawn.Id; }));
}

void CustomItemBox::GiveCustomItemBox(Weak<BaseCarController> car) {
    Give(car, ListItemsBox, {Ability::Identity::Blink, 9}, -1);
}

void CustomSuperItemBox::ReceivedSuperCustomItemBox(Weak<BaseCarController> car) {
    const auto chances = ListSuperItemsBox.Select([&](const SuperItemBoxChance& chance) {
        return ItemBoxChance{chance.Item, car->IsPlayerCar ? chance.PlayerPercent : chance.BotsPercent};
    });
    Give(car, chances, {Ability::Identity::Blink, 10}, 0);
}

}  // namespace race
