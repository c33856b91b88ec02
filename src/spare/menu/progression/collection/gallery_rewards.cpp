#include "spare/menu/progression/collection/gallery_rewards.h"

#include "common/text/ui_text_content.h"
#include "data/config/progression_queries.h"
#include "data/display/names.h"
#include "engine/core/describe.h"
#include "menu/shop/open.h"
#include "net/store/progress/collection.h"
#include "ui/icons/assets_manager.h"

namespace menu {

DESCRIBE(GalleryQualityTypeInfo, FIELD(_quality), FIELD(carQualityDisplaySO), FIELD(rewardAmountTxt), FIELD(rewardImg),
         FIELD(descriptionTxt), FIELD(shopButton), FIELD(claimButton), FIELD(claimedMark), METHOD(OnShopButtonClicked));

namespace {

constexpr Color NameColor = Color::FromRgb(0xF9C823);

}  // namespace

void GalleryQualityTypeInfo::SetQualityInfoData(bool isCollected, bool isNew, const std::string& carName) {
    Show(!isCollected ? Claim::Missing
         : isNew      ? Claim::Open
                      : Claim::Done,
         "ui_main_sidebar_collection_car_rarity", carName);
}

void GalleryQualityTypeInfo::SetQualityInfoData(const Shared<Accessory>& accessory, const std::string& accessoryName) {
    const auto collection = DataManagerStatic::GetCollectionData();
    const bool isNew = accessory && collection && collection->AccessoriesCollected.Any([&](const auto& entry) {
        return entry->Id == accessory->Id && entry->IsNewlyCollected;
    });
    Show(!accessory ? Claim::Missing
         : isNew    ? Claim::Open
                    : Claim::Done,
         "ui_main_sidebar_collection_accessory_rarity", accessoryName);
}

void GalleryQualityTypeInfo::Show(Claim claim, std::string_view term, const std::string& name) {
    const auto reward = ConfigData::GetCarCollectionRewards(_quality, false).FirstOrDefault();
    rewardAmountTxt->SetText(fmt::format("+{}", reward ? reward->Quantity : 0));
    if (reward) AssetsManager::SetSpriteByRewardIcon(rewardImg, reward);
    shopButton->SetActive(claim == Claim::Missing);
    claimButton->SetActive(claim == Claim::Open);
    claimedMark->SetActive(claim == Claim::Done);

    const auto quality = fmt::format("\"{}\"", TUtilitis::GetQualityTxt(_quality));
    descriptionTxt->SetText(
        UITextContent::StringFormat(QuorUtils::GetI2(term), TUtilitis::StringColor(name, NameColor),
                                    TUtilitis::StringColor(quality, carQualityDisplaySO->GetColor(_quality))));
}

void GalleryQualityTypeInfo::OnShopButtonClicked() {
    ShowShopCashWithBackLayer({.TabType = ShopCashTabType::CHEST});
}

}  // namespace menu
