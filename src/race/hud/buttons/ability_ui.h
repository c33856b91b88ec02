#pragma once

#include "engine/gui/canvas.h"
#include "engine/gui/controls/button.h"
#include "engine/gui/graphics/image.h"
#include "engine/gui/text/text.h"
#include "race/basics/ability.h"
#include "race/layer.h"

namespace race {

/// The item button. It shows the roll, the item that the player holds, its uses and its cooldown, and takes the skill
/// button's place meanwhile.
class AbilityUI : public Component {
public:
    DESCRIBED(AbilityUI);

    void OnUseAbility();

private:
    void WhenCreated() override;
    void WhenEnabled() override;
    void WhenDisabled() override;
    void EachFrame() override;
    void Listen(bool isListening);

    void SetupAbilityImage(Weak<Sprite> sprite, bool canUseAbility, Ability::Identity ability);
    void SetupUI(bool isAbilityReady) { _abilityCanvasGroup->SetAlpha(isAbilityReady ? 1 : 0); }
    void SetupCooldownAndText(int abilityUsage, float abilityCooldown);
    void SetupCanvasAbilityUI(bool areAllSpent);
    void SetInteractableUseAbility(bool interactable);
    /// It takes taps while the item is ready and nothing locks the car's buttons.
    void RefreshButton();

    Weak<Button> _useAbilityButton;
    Weak<Image> _abilityImage;
    Weak<Image> _abilityReadyImage;
    Weak<CanvasGroup> _abilityCanvasGroup;
    Weak<Text> _abilityUsageText;
    Weak<Image> _abilityButtonEffect;

    Weak<BaseCarController> _carController;
    bool _isReady = true;
    float _fillAmount = 1;  ///< Seconds in which the gauge refills.
    Ability::Identity _currentIdentity = Ability::Identity::None;
};

}  // namespace race
