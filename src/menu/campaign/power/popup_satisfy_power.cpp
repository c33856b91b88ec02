/*
 * Tells the player that the equipped car is too weak for the selected stage and shows the buttons
 * for one way to mend that. InitLayer opens a showing and LoadData does the work: it asks
 * PowerAdvice for the advice, then fills in the numbers, the text and the matching buttons. Game
 * events run LoadData again while the popup is open, so the advice moves on as the car improves,
 * and the popup closes itself once there is none left to give. _isOnHide keeps those events out of
 * a closed popup, and changed limits the report to one per showing.
 */
#include "menu/campaign/power/popup_satisfy_power.h"

#include "common/text/ui_text_content.h"
#include "common/time/delays.h"
#include "data/config/campaign_queries.h"
#include "data/config/car_queries.h"
#include "data/records/chests/chest_messages.h"
#include "engine/animation/tweens.h"
#include "engine/core/describe.h"
#include "engine/text/format.h"
#include "menu/campaign/campaign_helper.h"
#include "menu/campaign/events.h"
#include "menu/campaign/open.h"
#include "menu/shared/events/car_events.h"
#include "menu/shared/events/reward_events.h"
#include "menu/stand/events.h"
#include "net/store/garage/cars.h"
#include "services/analytics/tracking.h"
#include "services/events/store_events.h"
#include "services/user/user_data.h"
#include "ui/layers/open_layer.h"

namespace menu {
namespace {

using enum SatisfyConditionType;

constexpr float SuccessSeconds = 1;

// Term is the key of the text that the player reads, Report the wording sent to analytics.
struct Advice {
    const char* Term;
    const char* Report;
};

// Where a button handler below tracks the same step, its wording matches Report, so that advice
// given and advice taken can be compared. Keep the two in step.
Advice AdviceFor(SatisfyConditionType type) {
    switch (type) {
        case Upgrade: return {"ui_main_linfo_cp_upgrade", "upgrade car"};
        case QuickTurning: return {"ui_main_linfo_cp_tuning", "tuning car"};
        case ChangeCar: return {"ui_main_linfo_cp_change", "change car"};
        case BuyCar: return {"ui_main_linfo_cp_buy", "buy car"};
        // Both leave the switch for the chest advice below it. OnSatisfy does not get here from
        // LoadData, which closes the popup first.
        case ChestAccessory:
        case OnSatisfy: break;
    }
    return {"ui_main_linfo_cp_getmore", "open accessories chest"};
}

}  // namespace

DESCRIBE(ButtonSatisfy, FIELD(_satisfyConditionType));
DESCRIBE(PowerConditionData, FIELD(difficultThreshold), FIELD(sprite));
DESCRIBE(PowerCondition, FIELD(_iconSatisfy), FIELD(_powerText), FIELD(_difficultThresholds), FIELD(_difficulty));
DESCRIBE(PopupSatisfyPower, FIELD(_descriptionContent), FIELD(_listButtonSatisfy), FIELD(_buttonGroup),
         FIELD(_upgradeSuccess), FIELD(_successBanner), FIELD(_successText), FIELD(_powerCondition),
         FIELD(_carRecommendPanel), FIELD(_upgradePrice), METHOD(OnHidePopup), METHOD(OnUpgradeCarEquiped),
         METHOD(OnQuickTurning), METHOD(OnChangeCar), METHOD(OnPlayAnyway));

void PowerCondition::LoadSatisfyTextAndSprite(int carEquipedPowerValue, int powerRequire) {
    const int gap = powerRequire - carEquipedPowerValue;
    // The last threshold that the gap exceeds wins, which is why the list has to rise. With
    // thresholds 0, 50 and 100, a gap of 100 gives band 1, since 100 is not more than 100, and a
    // gap of 101 gives band 2.
    for (int band = 0; band < std::ssize(_difficultThresholds); ++band) {
        if (gap > _difficultThresholds[band].difficultThreshold) _difficulty = band;
    }
    _powerText->SetText(fmt::format("{}/{}", carEquipedPowerValue, powerRequire));
    _iconSatisfy->SetSprite(_difficultThresholds.at(_difficulty).sprite);
}

void PopupSatisfyPower::WhenCreated() {
    LayerBase::WhenCreated();
    // The events carry different arguments, and none of the actions needs them, so the wrapper
    // takes whatever comes and drops it. It tests _isOnHide when the event fires, not when the
    // handler is added.
    const auto whileOpen = [this](void (PopupSatisfyPower::*action)()) {
        return [this, action](const auto&...) {
            if (!_isOnHide) (this->*action)();
        };
    };
    EventManager::OnUpgradeCarSuccess += Bind(this, whileOpen(&PopupSatisfyPower::LoadSuccessContent));
    EventManager::OnOpenChestPackDone += Bind(this, whileOpen(&PopupSatisfyPower::LoadData));
    EventManager::UpdateLocalDataDone += Bind(this, whileOpen(&PopupSatisfyPower::LoadData));
    EventManager::OnHidePopupRewardCar += Bind(this, whileOpen(&PopupSatisfyPower::CheckAndShowPopupReadyToRace));
    OnHideLayer += Bind(this, [this] {
        _isOnHide = true;
        changed = false;
    });
}

void PopupSatisfyPower::InitLayer() {
    // Has to come before LoadData, which may find the car strong enough and close the popup at
    // once. Set afterwards, it would mark a closed popup as open.
    _isOnHide = false;
    _upgradeSuccess->SetActive(false);
    _buttonGroup->SetActive(true);
    LoadData();
}

void PopupSatisfyPower::LoadData() {
    const auto car = DataManagerStatic::CarDataEquip();
    if (!car) return;

    const auto advice = PowerAdvice::GetCurrentSatisfyConditionType(car);
    // This is how the popup closes by itself. Past this line the car is short of power, so the gap
    // shown below is above zero.
    if (advice == OnSatisfy) return OnHidePopup();
    _powerCondition->LoadSatisfyTextAndSprite(PowerAdvice::PowerOf(car),
                                              CampaignHelper::GetPowerRequire(UserData::SelectedStage()));
    if (advice == Upgrade) {
        // Upgrade is advised only while the car is not at its maximum level, so there is a next
        // level to price.
        const auto price = ConfigData::GetCarById(car->Id)->GetPriceUpgradeToLevel(car->Level, car->Level + 1);
        _upgradePrice->SetText(ToText(price->Cash, "N0"));
    }
    LoadSatisfyPowerLayout(advice);
}

void PopupSatisfyPower::LoadSatisfyPowerLayout(SatisfyConditionType type) {
    const auto [term, report] = AdviceFor(type);
    // LoadData comes through here at each refresh, but only the first pass of a showing is
    // reported, with the advice given at that moment. The map index counts from zero and is
    // reported from one.
    if (!std::exchange(changed, true)) {
        FirebaseManager::LogTrackingCombatPowerShowup(UserData::Current().CurrentTriggerStartRaceSessionID.Str(),
                                                      std::to_string(UserData::MapSelectedOnSectionIndex() + 1),
                                                      UserData::GetGameId(), report);
    }
    _descriptionContent->SetText(UITextContent::GetI2(term));
    if (type == BuyCar) ActiveRecommendCarPanel();
    for (const auto& button : _listButtonSatisfy)
        button->GetObject()->SetActive(button->SatisfyConditionType() == type);
}

void PopupSatisfyPower::ActiveRecommendCarPanel() {
    const auto map = ConfigData::GetMapConfig(UserData::MapSelectedOnSectionIndex());
    if (map && map->RaceConfig) _carRecommendPanel->LoadCarRecommendData(map->RaceConfig->RaceRequirement);
}

void PopupSatisfyPower::LoadSuccessContent() {
    _upgradeSuccess->SetActive(true);
    _buttonGroup->SetActive(false);
    _successText->SetText(UITextContent::GetI2("ui_workshop_upgrade_successful"));
    _successBanner->GetTransform()->SetLocalScale(Vectors::Zero);
    Tweens::Scale(_successBanner->GetTransform(), 1, 0.2f);
    Helper::Delay(this, SuccessSeconds, [this] {
        // The panels are put back before the test for a hidden popup, so that one closed during
        // the delay does not keep its success banner.
        _upgradeSuccess->SetActive(false);
        _buttonGroup->SetActive(true);
        if (_isOnHide) return;
        CheckAndShowPopupReadyToRace();  // Before this one closes, or the screen behind would flash up in between.
        // Closes this popup if the upgrade was enough, or else shows the next advice, such as the
        // price of the following level.
        LoadData();
    });
}

void PopupSatisfyPower::CheckAndShowPopupReadyToRace() {
    const auto car = DataManagerStatic::CarDataEquip();
    if (car && PowerAdvice::GetCurrentSatisfyConditionType(car) == OnSatisfy) ShowPopupReadyToRace();
}

void PopupSatisfyPower::OnHidePopup() {
    changed = false;
    // Set before the layer is closed, so that an event raised on the way out finds the popup
    // hidden already.
    _isOnHide = true;
    CloseLayer(LayerType::PopupSatisfyPowerLayer);
    PowerAdvice::TrackAction("close");
}

void PopupSatisfyPower::OnUpgradeCarEquiped() {
    PowerAdvice::TrackAction("upgrade car");
    EventManager::OnRequestUpgradeCarEquiped.CallIfSet("103_2_17");
}

void PopupSatisfyPower::OnQuickTurning() {
    const auto car = DataManagerStatic::CarDataEquip();
    // Worked out afresh at the press, because the accessories may have changed since the advice
    // was given. If nothing stronger is left, the popup stays open and nothing is tracked.
    const auto better = car ? PowerAdvice::FirstImprovement(*car) : PowerAdvice::Fitting();
    if (!better.Accessory) return;

    OnHidePopup();
    PowerAdvice::TrackAction("tuning car");
    EventManager::OnTurningCarAccessory.CallIfSet(better.Type, better.Accessory);
}

void PopupSatisfyPower::OnChangeCar() {
    PowerAdvice::TrackAction("change car");
    // PlayMatchLayer listens to both events: the first makes the equipped car the one it shows,
    // the second opens the garage at the best car that the map asks for.
    EventManager::OnChangeCar.Raise(DataManagerStatic::CarDataEquip());
    if (const auto car = PowerAdvice::BestRequiredCar()) EventManager::OnRequestChangeCar.CallIfSet(car);
}

void PopupSatisfyPower::OnPlayAnyway() {
    PowerAdvice::TrackAction("play anyway");
    // PlayMatchLayer answers by starting the race without testing the power again.
    EventManager::OnPlayAnywayClick.CallIfSet();
}

Task<> ShowPopupSatisfyPowerLayer(Action<> onDone) {
    return OpenLayer<PopupSatisfyPower>(
        ShowLayerData::NormalPopup(LayerType::PopupSatisfyPowerLayer),
        [](PopupSatisfyPower& popup) { popup.InitLayer(); }, std::move(onDone));
}

}  // namespace menu
