#include "ui/icons/assets_manager.h"

#include "common/loading/loading_helper.h"
#include "data/config/accessory_queries.h"
#include "data/config/profile_queries.h"
#include "data/display/icon_keys.h"
#include "ui/icons/item_pictures.h"

namespace ui::AssetsManager {
namespace {

/// 1010101 for the front bumper, 1010201 for the rear one, and so on.
int DefaultAccessoryId(AccessoryType type) {
    const int slot = static_cast<int>(type) / static_cast<int>(AccessoryType::FrontBumper);
    return type >= AccessoryType::FrontBumper && type <= AccessoryType::Skirt ? 1'010'001 + 100 * slot : 0;
}

std::string ImagePathOf(const Shared<IdentifiData>& decoration) {
    return decoration ? decoration->ImagePath.Str() : "";
}

Task<> ShowAccessoryReward(Weak<Image> image, const RewardItem& reward) {
    auto design = ConfigData::GetAccessoryById(reward.ItemId);
    if (!design && reward.AccessoryData)
        design = ConfigData::GetAccessoryById(DefaultAccessoryId(reward.AccessoryData->Type));
    if (!design) return {};

    return ShowWhenLoaded(image, LoadingHelper::AssetBundleLoadDataByKeyAsync<Sprite>(IconKeys::OfAccessory(*design)));
}

Task<> ShowCarReward(Weak<Image> image, const RewardItem& reward) {
    const auto car = IconKeys::CarOfReward(reward);
    if (!car) return {};

    return LoadingHelper::LoadSpriteAsync(
        image, reward.RewardType == RewardType::Car ? IconKeys::OfFullCar(*car) : IconKeys::OfCar(*car));
}

}  // namespace

Task<Weak<Sprite>> GetSpriteRewardIcon(Shared<RewardItem> reward) {
    co_return co_await LoadingHelper::AssetBundleLoadDataByKeyAsync<Sprite>(IconKeys::OfReward(*reward));
}

Task<Weak<Sprite>> GetSpriteRewardIcon(RewardType type, int quantity, int id) {
    return GetSpriteRewardIcon(New<RewardItem>({.RewardType = type, .ItemId = id, .Quantity = quantity}));
}

Task<> SetSpriteByRewardIcon(Weak<Image> image, Shared<RewardItem> reward) {
    if (!image || !reward) co_return;

    switch (reward->RewardType) {
        case RewardType::Car:
        case RewardType::Blueprint: co_await ShowCarReward(image, *reward); break;
        case RewardType::Accessory: co_await ShowAccessoryReward(image, *reward); break;
        case RewardType::BodySurface:
        case RewardType::GlassSurface:
        case RewardType::RimSurface: SetupSurfaceRewardIcon.CallIfSet(reward, image); break;
        default: co_await ShowWhenLoaded(image, GetSpriteRewardIcon(reward));
    }
}

std::string GetSpriteAvatarPathById(int id) {
    return ImagePathOf(ConfigData::GetAvatarItemById(id));
}

std::string GetSpriteFramePathById(int id) {
    return ImagePathOf(ConfigData::GetBorderItemById(id));
}

std::string GetSpriteRegionPathById(int id) {
    return ImagePathOf(ConfigData::GetRegionItemById(id));
}

std::string GetSpritePathById(const DecorationItemData& decoration) {
    switch (decoration.ProfileTabType) {
        case ProfileTabType::Avatar: return GetSpriteAvatarPathById(decoration.ID);
        case ProfileTabType::Frame: return GetSpriteFramePathById(decoration.ID);
        case ProfileTabType::Region: return GetSpriteRegionPathById(decoration.ID);
    }
    return "";
}

}  // namespace ui::AssetsManager
