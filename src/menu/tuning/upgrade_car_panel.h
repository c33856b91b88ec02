#pragma once

#include <span>

#include "data/records/cars/car.h"
#include "data/records/cars/car_data.h"
#include "engine/animation/tween.h"
#include "engine/audio/audio_clip.h"
#include "engine/gui/canvas.h"
#include "engine/gui/controls/button.h"
#include "engine/gui/graphics/image.h"
#include "engine/gui/text/text.h"
#include "menu/layer.h"
#include "ui/icons/icon_tables.h"
#include "ui/pools/mono_pool.h"

namespace menu {

class UpgradeCarLayer;

/// The icon of a slot that the next level opens.
class UpgradeCarPartUnlock : public Component {
public:
    DESCRIBED(UpgradeCarPartUnlock);

    void SetData(AccessoryType type);

private:
    Weak<AccessoryIconDefaultSO> accessoryIconDefaultSO;
    Weak<Image> icon;
};

/// The tab that raises the car by one level at a time, and shows what that brings.
class UpgradeCarPanel : public Component {
public:
    DESCRIBED(UpgradeCarPanel);

    void SetActive(bool isOn);
    /// After an upgrade the figures count up, and the button rests meanwhile.
    Task<> SetupData(bool isPlayAnimText);
    /// `UITriggerID` names the caller if the player turns out to lack the cash; null for the panel's own button.
    Task<> UpgradeCarButtonClick(String UITriggerID);
    /// Costs the sum of the steps. Nothing happens while an upgrade is under way.
    Task<> UpgradeCarToLevel(int level, String popupID);

private:
    /// A label with what it is to show.
    struct Figure {
        Weak<Text> Label;
        float Value = 0;
        bool IsWhole = false;  ///< While it counts.
        std::string_view Format;
    };

    void WhenCreated() override;

    void OnUpgradeButton() { UpgradeCarButtonClick(nullptr); }
    void FinishTutorialStep() const;

    void ShowCurrent(const Shared<CarData>& car, const Car& design, bool isPlayAnimText);
    void ShowNext(const Shared<CarData>& car, const Car& design, bool isPlayAnimText);
    void ShowUnlockedSlots(const Car& design, int level);
    void ShowFigures(std::span<const Figure> figures, bool isPlayAnimText);

    Weak<CarMainSkillIconSO> carMainSkillIconSO;
    std::vector<Weak<SceneObject>> nextLevelObjects;  ///< Everything that only a car below its last level has.
    Weak<Text> upgradeCarPriceTxt;
    Weak<Image> cashIconImg;
    Weak<Button> upgradeCarButton;
    Weak<Text> currentCarLevelTxt;
    Weak<Text> nextCarLevelTxt;
    Weak<Text> currentCarPowerTxt;
    Weak<Text> nextCarPowerTxt;
    Weak<Text> currentCarSpeedTxt;
    Weak<Text> nextCarSpeedTxt;
    Weak<Text> currentCarAccelerationTxt;
    Weak<Text> nextCarAccelerationTxt;
    Weak<Text> currentCarDurableTxt;
    Weak<Text> nextCarDurableTxt;
    Weak<Text> currentCarNitroTxt;
    Weak<Text> nextCarNitroTxt;
    Weak<Text> currentCarCombatSkillLevelTxt;
    Weak<Text> nextCarCombatSkillLevelTxt;
    std::vector<Weak<Image>> combatSkillImages;
    Weak<Transform> unlockCarPartContainer;
    Weak<UpgradeCarPartUnlock> upgradeCarPartUnlockPF;
    Weak<SceneObject> unlockPartText;
    Weak<SceneObject> unlockedPartAllText;
    Weak<AudioClip> soundUpgrade;
    Weak<AudioClip> soundNotEnoughCurrency;
    Weak<CanvasGroup> canvasGroup;

    Weak<UpgradeCarLayer> _upgradeCarLayer;
    MonoPool<UpgradeCarPartUnlock> _unlocks;
    Tween _upgradeAnim;
    bool _isPlayUpgradeAnim = false;
    bool _isAsking = false;  ///< The server has been asked for an upgrade. The button also rests a while afterwards.
};

}  // namespace menu
