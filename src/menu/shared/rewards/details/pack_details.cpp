#include "menu/shared/rewards/details/pack_details.h"

#include "common/loading/loading_helper.h"
#include "common/text/ui_text_content.h"
#include "data/config/car_queries.h"
#include "data/display/icon_keys.h"
#include "data/display/item_facts.h"
#include "data/rules/cars/combat_power.h"
#include "engine/core/describe.h"
#include "services/events/screen_events.h"
#include "ui/icons/assets_manager.h"
#include "ui/layers/open_layer.h"

namespace menu {

DESCRIBE(PopupPackDetail, FIELD(popupPlaceSetup));
DESCRIBE(PopupPackDetailCar, FIELD(carQualityItem), FIELD(carNameTxt), FIELD(combatPowerTxt), FIELD(carIconImg),
         FIELD(carIndexItems), FIELD(carCombatSkillItem), FIELD(panel), FIELD(_carPayloadText));
DESCRIBE(PopupPackDetailReward, FIELD(titleText), FIELD(iconImage), FIELD(descriptionText));

namespace {

struct RewardTerms {
    std::string_view Title;
    std::string_view Description;
};

RewardTerms TermsOf(CurrencyId currency) {
    switch (currency) {
        case CurrencyId::Gold: return {"popup_gold", "pack_info_gold"};
        case CurrencyId::ShowroomMoney: return {"Showroom/Money", "pack_info_showroom_money"};
        default: return {"popup_cash", "pack_info_cash"};
    }
}

RewardTerms TermsOf(const RewardItem& reward) {
    switch (reward.RewardType) {
        case RewardType::BodySurface: return {"Tuning/Paint", "pack_info_bodypaint"};
        case RewardType::GlassSurface: return {"Tuning/GlassSurface", "pack_info_glass"};
        case RewardType::RimSurface: return {"ui_garage_tunning_subtab_2", "pack_info_rimpaint"};
        case RewardType::Decal: return {"popup_decal", "pack_info_decal"};
        case RewardType::Currency: return TermsOf(static_cast<CurrencyId>(reward.ItemId));
        default: return {};
    }
}

}  // namespace

void PopupPackDetail::HideLayer() {
    LayerBase::HideLayer();
    EventManager::OnHidePopupPackInfo.Raise();
}

void PopupPackDetailCar::InitData(const PopupPackDetailCarData& data) {
    const auto& car = data.CarData;
    const auto design = QuorUtils::GetCarByCarData(car);
    panel->SetLocalScale(Vectors::One * (data.ScalePanel > 0 ? data.ScalePanel : 1));
    carQualityItem->SetupData(car);
    carNameTxt->SetText(design->Name);
    combatPowerTxt->SetText(std::to_string(CombatPowerHelper::CalculateCombatPower(car, nullptr, true)));
    for (const auto& row : carIndexItems) row->SetupData(car);
    carCombatSkillItem->SetupData(car);
    LoadingHelper::LoadSpriteAsync(carIconImg, IconKeys::OfFullCar(*design));
    _carPayloadText->SetText(fmt::format("0/{}", ConfigData::GetCarPayloadCapacity(car)));
    popupPlaceSetup->Setup(data.ItemRect);
}

void PopupPackDetailReward::InitData(const PopupPackDetailRewardData& data) {
    const auto terms = TermsOf(*data.RewardItem);
    titleText->SetText(UITextContent::GetI2(terms.Title));
    descriptionText->SetText(UITextContent::GetI2(terms.Description));
    // Those of a paint it showed before.
    iconImage->SetMaterial(nullptr);
    iconImage->SetColor(Colors::White);
    AssetsManager::SetSpriteByRewardIcon(iconImage, data.RewardItem);
    popupPlaceSetup->Setup(data.ItemRect);
}

Task<> ShowPopupPackDetailCar(PopupPackDetailCarData detailCarData, Action<> onDone) {
    return OpenLayer<PopupPackDetailCar>(
        ShowLayerData::NormalPopup(LayerType::PopupPackDetailCar),
        [detailCarData](PopupPackDetailCar& popup) { popup.InitData(detailCarData); }, std::move(onDone));
}

Task<> ShowPopupPackDetailReward(PopupPackDetailRewardData popupData, Action<> onDone) {
    return OpenLayer<PopupPackDetailReward>(
        ShowLayerData::NormalPopup(LayerType::PopupPackDetailReward),
        [popupData](PopupPackDetailReward& popup) { popup.InitData(popupData); }, std::move(onDone));
}

bool HasPackDetail(const RewardItem& reward) {
    switch (reward.RewardType) {
        case RewardType::Car: return static_cast<bool>(reward.CarData);
        case RewardType::Accessory: return static_cast<bool>(reward.AccessoryData);
        default: return !TermsOf(reward).Title.empty();
    }
}

}  // namespace menu
