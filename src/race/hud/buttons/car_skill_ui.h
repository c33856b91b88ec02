#pragma once

#include <string>

#include "data/records/enums/car_enums.h"
#include "engine/gui/canvas.h"
#include "engine/gui/controls/button.h"
#include "engine/gui/graphics/image.h"
#include "race/layer.h"
#include "race/loop/game_core.h"

namespace race {

class BaseCarController;

enum class SkillCondition { Ready, Active, Cooldown };

/// The button of the car's own skill, and the clock of its recharge. It counts race ticks, so a pause holds it.
class CarSkillUI : public Component, public ICore {
public:
    DESCRIBED(CarSkillUI);

    SkillCondition Condition() const { return _condition; }
    void UseSkill();

    void TickUpdate(float dt) override;

private:
    void WhenCreated() override;
    void WhenEnabled() override;
    void WhenDisabled() override;
    void Listen(bool isListening);

    void CoolDownStartGame();
    void SetupSkill();
    void SetupCanvasSkillUI(bool isActive);
    void Enter(SkillCondition condition);
    void Recharge(float seconds);
    /// The button takes taps while the skill is ready and nothing locks the car's buttons.
    void RefreshButton();
    void ReportReady();
    void ReportUse() const;

    Weak<Button> _useSkillButton;
    Weak<Image> _skillImage;
    Weak<Image> _skillReadyImage;
    Weak<CanvasGroup> _skillCanvasGroup;
    Weak<Image> _activeLight;
    Weak<Image> _skillButtonEffect;
    // Seconds, for a car whose skill brings none of its own.
    float _coolDown = 15;
    float _coolDownStartGame = 10;
    float _timeActive = 0;

    Weak<BaseCarController> _carController;
    CarType _type = CarType::Other;
    int _skillLevel = 0;
    std::string _skillName;
    SkillCondition _condition = SkillCondition::Cooldown;
    bool _hasStarted = false;
    float _timer = 0;      ///< Seconds in this condition.
    float _timeDelay = 0;  ///< Seconds that this recharge takes.
    float timeGetCurrentSkill = 0;
};

/// Shows on the item's or the skill's button that a hit, a silence or a jam has locked it.
class SkillUI : public Component {
public:
    DESCRIBED(SkillUI);

private:
    void WhenCreated() override;
    void WhenEnabled() override { Listen(true); }
    void WhenDisabled() override { Listen(false); }
    void Listen(bool isListening);
    void HandleDisablePlayerUsingSkill() { OnDisableButtonInteraction.Raise(); }
    void HandleReEnablePlayerUsingSkill() { OnEnableButtonInteraction.Raise(); }

    Event<> OnDisableButtonInteraction;
    Event<> OnEnableButtonInteraction;

    Weak<BaseCarController> _car;
};

}  // namespace race
