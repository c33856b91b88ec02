/*
 * Composes the content keys of pictures from the fields of designs and the ids of rewards.
 * `OfReward` chooses by the kind of reward: some keys come straight from the id, while cars and
 * accessories need their design first and then go through the same functions that other callers
 * use. An empty key stands for no picture.
 */
#include "data/display/icon_keys.h"

#include "common/loading/loading_helper.h"
#include "data/config/accessory_queries.h"
#include "data/config/car_queries.h"
#include "data/config/chest_queries.h"
#include "data/config/shop_queries.h"
#include "engine/core/log.h"
#include "engine/text/strings.h"

namespace data {
namespace {

// A decal's id is the car's id times this, plus the variant. `OfReward` and `ConvertRewardId` both
// rely on it.
constexpr int VariantsPerCar = 100;

}  // namespace

std::string IconKeys::OfCar(const Car& car) {
    return fmt::format("Sprite/IconCar/I_{0}[I_{0}]", car.Model.Str());
}

std::string IconKeys::OfFullCar(const Car& car) {
    return fmt::format("Sprite/IconCar/I_{0}[I_{0}_Full]", car.Model.Str());
}

std::string IconKeys::OfAccessory(const Accessory& accessory) {
    std::string model = accessory.Model;
    if (accessory.Type == AccessoryType::Engine) {
        if (model.empty()) return "";

        // Keeps the first part and the last two, which drops whatever tells the cars of a family
        // apart: "A_B_C_D" becomes "A_C_D", and "A_B_C" stays as it is. The size check also keeps
        // the index `size() - 2` in range.
        const auto parts = Strings::Split(model, "_");
        if (parts.size() > 1) model = fmt::format("{}_{}_{}", parts.front(), parts[parts.size() - 2], parts.back());
    }
    return fmt::format("Sprite/IconCarParts/{0}[{0}]", LoadingHelper::GetGCarBasePath(model));
}

std::string IconKeys::OfAccessorySet(const Accessory& accessory) {
    return fmt::format("Sprite/AccessorySetIcon/AccessorySet_{}", accessory.AccessorySetId);
}

std::string IconKeys::OfChest(const String& chestId) {
    return "Sprite/Chest/" + ConfigData::GetChestSpriteName(chestId).Str();
}

std::string IconKeys::OfChestDoor(const String& chestId) {
    return OfChest(chestId) + "_Door";
}

Shared<Car> IconKeys::CarOfReward(const RewardItem& reward) {
    auto car = ConfigData::GetCarById(reward.ItemId);
    if (!car) Log::Error("Can't find car with id {}", reward.ItemId);
    return car;
}

std::string IconKeys::OfReward(const RewardItem& reward) {
    switch (reward.RewardType) {
        case RewardType::Currency: return ConfigData::GetPathRewardIconByRewardAmount(reward.Quantity, reward.ItemId);
        case RewardType::Exp: return "Sprite/Item/Exp";
        case RewardType::Energy: return fmt::format("Sprite/Energy/Energy{}", reward.ItemId);
        case RewardType::Chest: return OfChest(std::to_string(reward.ItemId));
        case RewardType::Decal:
            // Only the variant counts, so cars share these pictures: 12345 and 67845 both give
            // "CarDecals_45.png".
            return fmt::format("Assets/_Game/Sprites/CarDecals/CarDecals_{}.png", reward.ItemId % VariantsPerCar);
        case RewardType::Car:
        case RewardType::Blueprint: {
            const auto car = CarOfReward(reward);
            return car ? OfCar(*car) : "";
        }
        case RewardType::Accessory: {
            const auto accessory = ConfigData::GetAccessoryById(reward.ItemId);
            if (!accessory) return "";

            auto key = OfAccessory(*accessory);
            // The key is empty only for an engine whose model is empty.
            if (key.empty()) Log::Error("Accessory can't model");
            return key;
        }
        default: return "";
    }
}

TUtilitis::DecalRewardId TUtilitis::ConvertRewardId(int rewardId) {
    // The range keeps both halves meaningful: 12345 gives car 123 and decal 45, while -1 and
    // 100000 throw. Smaller numbers pass as if padded with zeros, so 345 gives car 3 and decal 45.
    if (rewardId < 0 || rewardId > 99'999) throw ArgumentError("Mã không hợp lệ.");
    return {rewardId / VariantsPerCar, rewardId % VariantsPerCar};
}

}  // namespace data
