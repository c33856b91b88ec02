#include "menu/tuning/upgrade_car_panel.h"

#include "common/flow/busy.h"
#include "common/text/ui_text_content.h"
#include "data/display/level_texts.h"
#include "data/records/cars/car_messages.h"
#include "data/rules/cars/car_stats.h"
#include "data/rules/cars/combat_power.h"
#include "engine/animation/tweens.h"
#include "engine/core/describe.h"
#include "menu/shared/events/car_events.h"
#include "menu/shared/events/tutorial_events.h"
#include "menu/shared/items/garage_tracking.h"
#include "menu/shared/prices/checkout.h"
#include "menu/stand/events.h"
#include "menu/tuning/upgrade_car_layer.h"
#include "net/store/garage/garage.h"
#include "net/store/player.h"
#include "net/store/progress/tutorials.h"
#include "services/analytics/tracking.h"
#include "services/cache/garage_tutorial_data.h"
#include "services/sound/sound_manager.h"
#include "ui/basics/widget_tools.h"
#include "ui/layers/menu_place.h"
#include "ui/setters/safe_setters.h"

namespace menu {
namespace {

constexpr float CountSeconds = 0.4f;
constexpr float RestSeconds = 1.5f;

/// Absent levels count as `otherwise`.
int SkillLevel(const Car& design, int carLevel, int otherwise) {
    const auto info = design.GetCarUpgradeInfo(carLevel);
    return info ? info->UpgradeCombatSkillLevel : otherwise;
}

}  // namespace

DESCRIBE(UpgradeCarPartUnlock, FIELD(accessoryIconDefaultSO), FIELD(icon));
DESCRIBE(UpgradeCarPanel, FIELD(carMainSkillIconSO), FIELD(nextLevelObjects), FIELD(upgradeCarPriceTxt),
         FIELD(cashIconImg), FIELD(upgradeCarButton), FIELD(currentCarLevelTxt), FIELD(nextCarLevelTxt),
         FIELD(currentCarPowerTxt), FIELD(nextCarPowerTxt), FIELD(currentCarSpeedTxt), FIELD(nextCarSpeedTxt),
         FIELD(currentCarAccelerationTxt), FIELD(nextCarAccelerationTxt), FIELD(currentCarDurableTxt),
         FIELD(nextCarDurableTxt), FIELD(currentCarNitroTxt), FIELD(nextCarNitroTxt),
         FIELD(currentCarCombatSkillLevelTxt), FIELD(nextCarCombatSkillLevelTxt), FIELD(combatSkillImages),
         FIELD(unlockCarPartContainer), FIELD(upgradeCarPartUnlockPF), FIELD(unlockPartText),
         FIELD(unlockedPartAllText), FIELD(soundUpgrade), FIELD(soundNotEnoughCurrency), FIELD(canvasGroup),
         METHOD(OnUpgradeButton));

void UpgradeCarPartUnlock::SetData(AccessoryType type) {
    QuorUtils::TrySetSprite(icon, accessoryIconDefaultSO->GetAccessoryIconDefaultByType(type).Sprite);
}

void UpgradeCarPanel::WhenCreated() {
    _upgradeCarLayer = FindInParents<UpgradeCarLayer>();
    _unlocks = {upgradeCarPartUnlockPF, unlockCarPartContainer};
    EventManager::OnRequestUpgradeCarEquiped.Set(
        Bind(this, [this](String triggerId) { UpgradeCarButtonClick(triggerId); }));
}

void UpgradeCarPanel::SetActive(bool isOn) {
    TUtilitis::SetActive(canvasGroup, isOn);
    if (isOn) SetupData(false);
}

Task<> UpgradeCarPanel::SetupData(bool isPlayAnimText) {
    const auto car = _upgradeCarLayer->CarData;
    const auto design = _upgradeCarLayer->CarConfig;
    if (!car || !design) co_return;

    const bool isMax = car->Level >= design->LevelMaxUpgrade();
    _upgradeAnim.Kill();
    _upgradeAnim = Tweens::Sequence(this);
    ShowCurrent(car, *design, isPlayAnimText);
    for (const auto& object : nextLevelObjects) object->SetActive(!isMax);
    unlockedPartAllText->SetActive(isMax);
    cashIconImg->GetObject()->SetActive(!isMax);
    if (isMax) {
        upgradeCarPriceTxt->SetText(UITextContent::GetI2("ui_garage_tuning_subtab_maxed"));
    } else {
        ShowNext(car, *design, isPlayAnimText);
    }
    ShowUnlockedSlots(*design, isMax ? 0 : car->Level + 1);

    if (_isPlayUpgradeAnim) co_await WaitSeconds(RestSeconds, DestructionToken());
    _isPlayUpgradeAnim = false;
    const auto shown = _upgradeCarLayer->CarData;  // Perhaps another one by now.
    upgradeCarButton->SetInteractable(shown->Level < _upgradeCarLayer->CarConfig->LevelMaxUpgrade());
}

void UpgradeCarPanel::ShowCurrent(const Shared<CarData>& car, const Car& design, bool isPlayAnimText) {
    const auto stats = TUtilitis::GetCarIndex(car, nullptr, true, true);
    const auto power = static_cast<float>(CombatPowerHelper::CalculateCombatPower(car, nullptr, true));
    ShowFigures(
        std::array{Figure{currentCarSpeedTxt, stats->Speed, true}, Figure{currentCarPowerTxt, power, true, "N0"},
                   Figure{currentCarAccelerationTxt, stats->Acceleration}, Figure{currentCarDurableTxt, stats->Durable},
                   Figure{currentCarNitroTxt, stats->Nitro}},
        isPlayAnimText);
    currentCarLevelTxt->SetText(QuorUtils::GetLevelTxt(car->Level));
    currentCarCombatSkillLevelTxt->SetText(QuorUtils::GetLevelTxt(SkillLevel(design, car->Level, 1)));
    const auto skillIcon = carMainSkillIconSO->GetIconDisplay(design.CombatSkillId).icon;
    for (const auto& image : combatSkillImages) QuorUtils::TrySetSprite(image, skillIcon);
}

void UpgradeCarPanel::ShowNext(const Shared<CarData>& car, const Car& design, bool isPlayAnimText) {
    const auto next = car->Clone();
    ++next->Level;
    const auto stats = TUtilitis::GetCarIndex(next, nullptr, true, true);
    const auto power = static_cast<float>(CombatPowerHelper::CalculateCombatPower(next, nullptr, true));
    ShowFigures(std::array{Figure{nextCarSpeedTxt, stats->Speed, true}, Figure{nextCarPowerTxt, power, true, "N0"},
                           Figure{nextCarAccelerationTxt, stats->Acceleration},
                           Figure{nextCarDurableTxt, stats->Durable}, Figure{nextCarNitroTxt, stats->Nitro}},
                isPlayAnimText);
    nextCarLevelTxt->SetText(QuorUtils::GetLevelTxt(next->Level));
    nextCarCombatSkillLevelTxt->SetText(QuorUtils::GetLevelTxt(SkillLevel(design, next->Level, 0)));
    upgradeCarPriceTxt->SetText(ToText(design.GetPriceUpgradeToLevel(car->Level, next->Level)->Cash, "N0"));
}

void UpgradeCarPanel::ShowFigures(std::span<const Figure> figures, bool isPlayAnimText) {
    for (const auto& figure : figures) {
        const Action<> show =
            Bind(figure.Label, [figure] { figure.Label->SetText(ToText(figure.Value, figure.Format)); });
        if (!isPlayAnimText) {
            show();
            continue;
        }
        const auto count = TUtilitis::TextUpgradeTween(figure.Label, figure.Value, CountSeconds, figure.IsWhole);
        _upgradeAnim.Join(Tweens::Sequence(figure.Label).Append(count).OnKill(show));
    }
}

/// Those that open at just this level.
void UpgradeCarPanel::ShowUnlockedSlots(const Car& design, int level) {
    _unlocks.BeginSetup();
    for (const auto& slot : design.SlotCarParts) {
        if (slot->LevelUnlock == level) _unlocks.Get()->SetData(slot->Type);
    }
    _unlocks.EndSetup();
    unlockPartText->SetActive(!_unlocks.Data().IsEmpty());
}

Task<> UpgradeCarPanel::UpgradeCarButtonClick(String UITriggerID) {
    const auto car = _upgradeCarLayer->CarData;
    if (!car) co_return;

    const int target = std::min(car->Level + 1, _upgradeCarLayer->CarConfig->LevelMaxUpgrade());
    const auto ending = "_" + std::to_string(target);
    TrackOnCarScreen("ui_garage_ownedcar_detail_car{0}_upgrade" + ending,
                     "ui_mainmenu_prerace_map{0}_stage{1}_car{2}_upgrade" + ending, car->Id);
    co_await UpgradeCarToLevel(target, UITriggerID);
    if (GarageTutorialData::Current().IsInTutorial) FinishTutorialStep();
}

void UpgradeCarPanel::FinishTutorialStep() const {
    constexpr int UpgradeSection = 2;
    EventManager::OnShowButtonUpgradeTutorial.Raise(false);
    DataManagerStatic::OnCompleteGarageTutorialSection(UpgradeSection);
    EventManager::OnCompleteGarageTutorialSectionDone.Raise(UpgradeSection);
}

Task<> UpgradeCarPanel::UpgradeCarToLevel(int level, String popupID) {
    const auto car = _upgradeCarLayer->CarData;
    if (car->Level >= level || _isAsking) co_return;

    const Busy asking(_isAsking);
    const bool isBeforeRace = MenuPlace::Now().Race == RaceAhead::Stage;
    const auto price = _upgradeCarLayer->CarConfig->GetPriceUpgradeToLevel(car->Level, level);
    if (popupID.IsNull()) popupID = Format("103_2_4{0}_{1}", isBeforeRace ? "r" : "g", car->Id);
    const Bill bill{.Costs = Rules::CostsOf(*price, PriceType::Cash),
                    .ShortfallId = popupID,
                    .RefusedSound = soundNotEnoughCurrency};
    const auto reply = co_await CheckOut(bill, [&] {
        SoundManager::Instance()->PlayOneShotFx(soundUpgrade);
        upgradeCarButton->SetInteractable(false);
        return DataManagerStatic::UpgradeCar(New<UpgradeCarRequest>(
            {.CarInstanceId = car->InstanceID, .LevelUpgrade = level, .PriceType = PriceType::Cash}));
    });
    if (!IsAlive()) co_return;

    if (!reply) {
        upgradeCarButton->SetInteractable(true);
        co_return;
    }
    EventManager::OnActiveCamGara.CallIfSet(true);
    _isPlayUpgradeAnim = true;
    EventManager::OnUpgradeCarSuccess.Raise(car);
    EventManager::OnShakeCarModel.Raise(CarGaraShakeCategory::Body);
    FirebaseManager::LogTrackingUpgradeCarSucceed(isBeforeRace ? "Home" : "Garage", std::to_string(car->Id),
                                                  car->Level);
}

}  // namespace menu
