#include "menu/shared/rewards/popup/reward_item_base.h"

#include "common/loading/loading_helper.h"
#include "common/pools/pool.h"
#include "data/config/car_queries.h"
#include "data/display/icon_keys.h"
#include "engine/core/describe.h"
#include "engine/text/format.h"
#include "menu/shared/rewards/open.h"
#include "ui/icons/assets_manager.h"

namespace menu {

DESCRIBE(RewardItemBase, FIELD(background).Optional(), FIELD(icon), FIELD(amount), FIELD(bgSprites),
         FIELD(_rewardEffect_PF), FIELD(_detailButton).Optional(), METHOD(ShowDetail));

void RewardItemBase::Init(Shared<RewardItem> rewardItem) {
    _rewardItem = rewardItem;
    ShowIcon();
    amount->SetText(AmountText());
    SetQuality(rewardItem->Quality);
    if (_detailButton) _detailButton->SetInteractable(HasPackDetail(*rewardItem));
    GetObject()->SetActive(true);
}

void RewardItemBase::ShowIcon() const {
    const bool hasPicture = _rewardItem->RewardType != RewardType::None;
    icon->GetObject()->SetActive(hasPicture);
    if (!hasPicture) return;

    // Those of a paint it showed before.
    icon->SetMaterial(nullptr);
    icon->SetColor(Colors::White);
    if (_rewardItem->RewardType != RewardType::Car) {
        AssetsManager::SetSpriteByRewardIcon(icon, _rewardItem);
    } else if (const auto car = ConfigData::GetCarById(_rewardItem->ItemId)) {
        LoadingHelper::LoadSpriteAsync(icon, IconKeys::OfCar(*car));
    }
}

std::string RewardItemBase::AmountText() const {
    switch (_rewardItem->RewardType) {
        case RewardType::None: return "";
        case RewardType::Currency: return ToText(_rewardItem->Quantity, "#,##0");
        default: return std::to_string(_rewardItem->Quantity);
    }
}

void RewardItemBase::SetQuality(int quality) {
    if (!background) return;
    if (bgSprites.empty()) return Log::Warning("Chưa setup phẩm cho background");

    const bool isKnown = quality >= 0 && quality < std::ssize(bgSprites);
    background->SetSprite(bgSprites[isKnown ? static_cast<std::size_t>(quality) : 0]);
}

void RewardItemBase::TriggerEffect() const {
    Pool::GetFromPool(_rewardEffect_PF)->Play(_rewardItem, GetTransform());
}

void RewardItemBase::ShowDetail() {
    const auto cell = RectTransform::Of(this);
    switch (_rewardItem->RewardType) {
        case RewardType::Car: ShowPopupPackDetailCar({_rewardItem->CarData, cell}); break;
        case RewardType::Accessory: ShowPopupPackDetailAccessory({_rewardItem->AccessoryData, cell}); break;
        default: ShowPopupPackDetailReward({_rewardItem, cell});
    }
}

}  // namespace menu
