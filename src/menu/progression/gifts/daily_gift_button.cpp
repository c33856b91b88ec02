#include "menu/progression/gifts/daily_gift_button.h"

#include "common/text/ui_text_content.h"
#include "data/config/accessory_queries.h"
#include "data/config/car_queries.h"
#include "data/config/chest_queries.h"
#include "data/config/config_store.h"
#include "data/display/names.h"
#include "data/records/api/api_list.h"
#include "data/records/quest/daily_gift.h"
#include "data/rules/economy/currencies.h"
#include "engine/core/describe.h"
#include "engine/text/format.h"
#include "menu/shared/bundles/missing_bundles.h"
#include "menu/shared/events/reward_events.h"
#include "menu/shared/item_popups/open.h"
#include "menu/shared/rewards/open.h"
#include "menu/shop/open.h"
#include "net/store/economy/free_rewards.h"
#include "services/analytics/analytics.h"
#include "ui/icons/assets_manager.h"
#include "ui/popups/refusal.h"
#include "ui/popups/response_cover.h"

namespace menu {

namespace {

std::string NameOfCurrency(const RewardItem& reward) {
    if (reward.RewardType != RewardType::Currency) return "";
    const auto* const currency = Rules::FindCurrency(static_cast<CurrencyId>(reward.ItemId));
    return currency ? UITextContent::GetI2(currency->Term) : "";
}

}  // namespace

DESCRIBE(DailyGiftSlotUI, FIELD(Icon), FIELD(LoadingIcon), FIELD(NameField), FIELD(QuantityField), FIELD(TypeField),
         FIELD(QualityField), FIELD(QualityBG), FIELD(carQualityDisplaySO));
DESCRIBE(DailyGiftButton, FIELD(_normalSlot), FIELD(_carSlot).Optional(), FIELD(_dayText), FIELD(_claimedObject),
         FIELD(_claimObject), FIELD(_commingSoonObject), FIELD(_flareEffect), FIELD(dailyGiftButtonNode),
         FIELD(OnClaimed), METHOD(OnClick), METHOD(OnClaimClick));

void DailyGiftSlotUI::LoadingUI() {
    Icon->SetEnabled(false);
    LoadingIcon->SetActive(true);
    for (const auto& text : {NameField, QuantityField, TypeField, QualityField}) text->SetText("");
}

void DailyGiftSlotUI::Show(const Shared<RewardItem>& reward, const std::string& name, const std::string& quantity) {
    GetObject()->SetActive(true);
    Icon->SetEnabled(true);
    LoadingIcon->SetActive(false);
    AssetsManager::SetSpriteByRewardIcon(Icon, reward);
    NameField->SetText(name);
    QuantityField->SetText(quantity);
}

void DailyGiftSlotUI::ShowCar(const Shared<RewardItem>& reward, const Car& car) {
    const auto quality = reward->CarData ? reward->CarData->Quality : Quality::None;
    Show(reward, car.Name.Str());
    TypeField->SetText(TUtilitis::GetCarTypeTxt(car.Type));
    QualityField->SetText(TUtilitis::GetQualityTxt(quality));
    QualityBG->SetSprite(carQualityDisplaySO->GetQualityDisplay(quality).backGround);
}

void DailyGiftSlotUI::SetName(std::string_view prefix, std::string_view name) {
    NameField->SetText(fmt::format("<color=#FFFFFF>{}</color>  {}", prefix, name));
}

void DailyGiftButton::WhenCreated() {
    EventManager::OnClaimChestDailyGift += Bind(this, &DailyGiftButton::OnClaimChestDailyGift);
}

void DailyGiftButton::WhenDestroyed() {
    EventManager::OnClaimChestDailyGift -= Bind(this, &DailyGiftButton::OnClaimChestDailyGift);
}

void DailyGiftButton::LoadingUI() {
    for (const auto& slot : {_normalSlot, _carSlot}) {
        if (slot) slot->LoadingUI();
    }
}

void DailyGiftButton::SetData(DailyGiftDay day) {
    _day = std::move(day);
    _dayText->SetText(UITextContent::StringFormat(UITextContent::GetI2("ui_main_sidebar_gift_day"), _day.Number));
    dailyGiftButtonNode->SetId(fmt::format("DAILY_GIFT_{}", _day.Number), "DAILY_GIFT");
    dailyGiftButtonNode->SetState(_day.IsAction);
    _flareEffect->SetActive(_day.IsAction);
    _claimObject->SetActive(_day.IsAction);
    _claimedObject->SetActive(_day.IsClaimed);
    _commingSoonObject->SetActive(_day.IsComingSoon);
    InitializeUI();
}

void DailyGiftButton::InitializeUI() {
    const auto reward = _day.Rewards.FirstOrDefault();
    const bool isSeventh = _day.Number % 7 == 0;
    const auto car = reward && reward->RewardType == RewardType::Car ? ConfigData::GetCarById(reward->ItemId) : nullptr;
    const bool isLargeCar = isSeventh && car && _carSlot;
    if (_carSlot) _carSlot->GetObject()->SetActive(isLargeCar);
    _normalSlot->GetObject()->SetActive(!isLargeCar && reward);
    if (!reward) return;

    switch (reward->RewardType) {
        case RewardType::None: _normalSlot->GetObject()->SetActive(false); break;
        case RewardType::Chest: _normalSlot->Show(reward, "", ToText(reward->Quantity, "D2")); break;
        case RewardType::Car:
            if (isLargeCar) {
                _carSlot->ShowCar(reward, *car);
            } else if (car) {
                _normalSlot->Show(reward, "", car->Name.Str());
            }
            break;
        case RewardType::Accessory: {
            const auto part = ConfigData::GetAccessoryById(reward->ItemId);
            _normalSlot->Show(reward, part ? TUtilitis::FormatAccessoryName(part) : "Accessory");
            break;
        }
        default: _normalSlot->Show(reward, isSeventh ? NameOfCurrency(*reward) : "", ToText(reward->Quantity, "0,0"));
    }
}

void DailyGiftButton::OnClick() {
    const auto gift = _day.Rewards.FirstOrDefault();
    if (!gift || _day.IsClaimed) return;

    if (gift->RewardType == RewardType::Chest) {
        ShowPopupChestInfoLayer({.ChestItem = ConfigData::GetChestItemById(std::to_string(gift->ItemId)),
                                 .IsClaimableGift = _day.IsAction});
    } else if (gift->RewardType == RewardType::Accessory) {
        ShowPopupAccessoryDetail({gift->AccessoryData, LayerType::OpenChestLayer});
    } else if (_day.IsAction) {
        OnClaimClick();
    }
}

Task<> DailyGiftButton::OnClaimClick() {
    if (!_day.IsAction) co_return;
    // A chest may hold any car, and its screen plays a film. Without a network the gift is not lost over that.
    const bool hasChest = _day.Rewards.Any([](const auto& gift) { return gift->RewardType == RewardType::Chest; });
    if (hasChest && !ConfigData::NoInternet() && OfferDownload(MissingBundlesOfAllCars({"video"}), {})) co_return;

    const auto day = std::to_string(_day.Number);
    FirebaseManager::FirebaseUITrackingLog("ui_dailygift", fmt::format("popup_dailygift_day{}_claim", day));
    const ResponseCover cover;
    const auto reply = co_await DataManagerStatic::ClaimDailyGift();
    if (!CheckAccepted(reply) || !reply->data) co_return;

    PopupReward::Show(reply->data->Rewards, ApiList::ClaimDailyGift, day, false);
    if (IsAlive()) OnClaimed.Raise();
}

/// Another day of the week may have the same chest.
void DailyGiftButton::OnClaimChestDailyGift(Shared<ChestItem> chest) {
    const auto gift = _day.Rewards.FirstOrDefault();
    if (_day.IsAction && gift && gift->RewardType == RewardType::Chest &&
        chest->ChestId == std::to_string(gift->ItemId))
        OnClaimClick();
}

}  // namespace menu
