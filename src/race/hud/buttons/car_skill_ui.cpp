#include "race/hud/buttons/car_skill_ui.h"

#include "data/display/names.h"
#include "engine/core/describe.h"
#include "race/basics/listening.h"
#include "race/blackboard/blackboard_keys.h"
#include "race/items/skills/car_skill.h"
#include "race/vehicle/car_operations.h"
#include "race/vehicle/nitro/nitro_analytics.h"
#include "race/vehicle/player.h"
#include "race/vehicle/vehicle_slots.h"
#include "services/analytics/analytics.h"
#include "services/analytics/event_names.h"
#include "services/analytics/parameter_names.h"
#include "services/analytics/value_names.h"
#include "services/race/game_static.h"

namespace race {

DESCRIBE(CarSkillUI, FIELD(_useSkillButton), FIELD(_skillImage), FIELD(_skillReadyImage), FIELD(_skillCanvasGroup),
         FIELD(_activeLight), FIELD(_skillButtonEffect), FIELD(_coolDown), FIELD(_coolDownStartGame));
DESCRIBE(SkillUI, FIELD(OnDisableButtonInteraction), FIELD(OnEnableButtonInteraction));

namespace {

std::optional<CarSkillAttributes> SkillTuning(const Blackboard& data, CarType type) {
    switch (type) {
        case CarType::Sport: return data.TryGetValue(BlackboardKeys::ThunderBoltAttributes);
        case CarType::Pickup: return data.TryGetValue(BlackboardKeys::MeteorAttributes);
        case CarType::HyperCar: return data.TryGetValue(BlackboardKeys::InvulnerableAttributes);
        case CarType::Special: return data.TryGetValue(BlackboardKeys::FictionAttributes);
        default: return std::nullopt;
    }
}

}  // namespace

void CarSkillUI::UseSkill() {
    _carController->OnUseSkill.Raise();
    if (GameStatic::Network() == GameMode::PvP) _carController->OnHeraldUseSkill.Raise();
    Enter(SkillCondition::Active);
    ReportUse();
}

void CarSkillUI::TickUpdate(float dt) {
    RefreshButton();
    if (!_hasStarted || _condition == SkillCondition::Ready) return;

    _timer += dt;
    if (_condition == SkillCondition::Active) {
        if (_timer >= _timeActive) Recharge(_coolDown);
    } else if (_timer < _timeDelay) {
        _skillReadyImage->SetFillAmount(_timer / _timeDelay);
    } else {
        Enter(SkillCondition::Ready);
        ReportReady();
    }
}

void CarSkillUI::WhenCreated() {
    _carController = Player::CurrentCar();
    Enter(SkillCondition::Cooldown);
}

void CarSkillUI::WhenEnabled() {
    Listen(true);
    GameCore::Add(this);
}

void CarSkillUI::WhenDisabled() {
    Listen(false);
    GameCore::Remove(this);
}

void CarSkillUI::Listen(bool isListening) {
    const Listening listen(this, isListening);
    listen(_useSkillButton->OnClick, &CarSkillUI::UseSkill);
    if (!_carController) return;
    listen(_carController->OnPlayerUsedAllItems, &CarSkillUI::SetupCanvasSkillUI);
    listen(_carController->OnRevEnd, &CarSkillUI::CoolDownStartGame);
}

void CarSkillUI::CoolDownStartGame() {
    _hasStarted = true;
    SetupSkill();
    Recharge(_coolDownStartGame);
    const auto skills = SkillManager::Instance();
    if (skills && _type != CarType::Other) _skillImage->SetSprite(skills->GetSkillSprite(_type));
}

void CarSkillUI::SetupSkill() {
    const auto& data = _carController->Data();
    const auto type = data.TryGetValue(BlackboardKeys::SkillType);
    if (!type) return;

    _type = BaseCarControllerExtensions::IsModelNamed(_carController, "Fiction") ? CarType::Special : *type;
    _skillName = TUtilitis::GetCarSkillName(_type);
    _skillLevel = data.GetValue(BlackboardKeys::SkillLevel);
    if (const auto tuning = SkillTuning(data, _type)) {
        _coolDown = tuning->CoolDown;
        _coolDownStartGame = tuning->CooldownStartGame;
        _timeActive = tuning->TimeActive;
    }
}

void CarSkillUI::SetupCanvasSkillUI(bool isActive) {
    _skillCanvasGroup->SetAlpha(isActive ? 1 : 0);
    _skillCanvasGroup->SetBlocksTouches(isActive);
}

void CarSkillUI::Enter(SkillCondition condition) {
    _condition = condition;
    _timer = 0;
    _skillReadyImage->SetFillAmount(condition == SkillCondition::Cooldown ? 0 : 1);
    _activeLight->SetEnabled(condition == SkillCondition::Active);
    _skillButtonEffect->SetEnabled(condition == SkillCondition::Active);
    RefreshButton();
}

void CarSkillUI::Recharge(float seconds) {
    _timeDelay = seconds;
    Enter(SkillCondition::Cooldown);
}

void CarSkillUI::RefreshButton() {
    _useSkillButton->SetInteractable(_condition == SkillCondition::Ready && !_carController->IsLockedButton);
}

void CarSkillUI::ReportReady() {
    using namespace FirebaseManager::ParameterName;
    const auto& tracker = Global<VehicleSlots>();
    timeGetCurrentSkill = tracker.RaceTime(_carController);
    LogSpeedEvent(*_carController, FirebaseManager::EventName::INGAME_SKILL_GET,
                  {{SKILL_NAME, _skillName},
                   {SKILL_LEVEL, _skillLevel},
                   {PROGRESS, static_cast<int>(tracker.CompletedPathPercent(_carController))},
                   {TIMEPLAY_GET, timeGetCurrentSkill}});
}

void CarSkillUI::ReportUse() const {
    using namespace FirebaseManager;
    using namespace FirebaseManager::ParameterName;
    UILogEvent(EventName::UI_INGAME, ValueName::UI_INGAME_ABILITI_SKILL, EnumName(_type));
    LogSpeedEvent(*_carController, EventName::INGAME_SKILL_USE,
                  {{SKILL_NAME, _skillName},
                   {SKILL_LEVEL, _skillLevel},
                   {TIMEPLAY_GET, timeGetCurrentSkill},
                   {TIMEPLAY_USE, Global<VehicleSlots>().RaceTime(_carController)}});
}

void SkillUI::WhenCreated() {
    _car = Player::CurrentCar();
}

void SkillUI::Listen(bool isListening) {
    if (!_car) return;
    const Listening listen(this, isListening);
    listen(_car->OnLockSkillButton, &SkillUI::HandleDisablePlayerUsingSkill);
    listen(_car->OnUnLockSkillButton, &SkillUI::HandleReEnablePlayerUsingSkill);
}

}  // namespace race
