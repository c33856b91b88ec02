#pragma once

#include "menu/shared/items/accessories/upgrade_accessory_item.h"
#include "menu/tuning/open.h"
#include "menu/tutorial/garage/screen_aids.h"

namespace menu {

/// The steps of the garage's tutorial. Reports name them so.
enum class GarageTutorialTab {
    skip_tut = -1,
    S1_GotoGarage = 1,
    S1_SelectAccessory = 2,
    S1_IntroCarIndex = 3,
    S1_SwitchSkillView = 4,
    S1_IntroCarSkill = 5,
    S1_TutEquipAccessory = 6,
    S2_GotoGarage = 7,
    S2_ToUpgrade = 8,
    S2_TutUpgrade = 9,
    S1_IntroPayload = 10,
    Final_ClaimAll = 100,
};
DESCRIBED_ENUM(GarageTutorialTab);

/// To analytics and to the server.
void ReportGarageTutorial(int step);

/// A section of the garage's tutorial: a panel for each step. What the step is about is lifted above the panel by the
/// screen that owns it.
class GarageSection : public Component {
public:
    DESCRIBED(GarageSection);

    virtual void Play() = 0;
    void Close() { GetObject()->SetActive(false); }

    Event<> OnInitLayer;       ///< As it begins.
    Event<> OnOpenUpgradeCar;  ///< As it leaves the main menu.

protected:
    GarageTutorialTab CurrentTutorialTab() const { return _currentTab; }
    void PlayTutorial(GarageTutorialTab tab);
    void Begin(GarageTutorialTab tab);
    /// Takes the player from the garage's tab to the car that is driven.
    void OpenUpgradeCar(UpgradeCarLayerData data, Action<> onDone);
    void ShowCar();

private:
    void LateInFrame() override;
    void AskToSkip();

    Dictionary<GarageTutorialTab, Weak<SceneObject>> _panels;
    Weak<SceneObject> carRenderGO;     ///< Shows the car above the dim.
    Weak<RectTransform> garageButton;  ///< Lies over the garage's tab.
    GarageTutorialTab _currentTab = GarageTutorialTab::S1_GotoGarage;
};

/// Fits the car out with the first accessory, and explains the figures on the way.
class GaraTutSec01 : public GarageSection {
public:
    DESCRIBED(GaraTutSec01);

    void Play() override { Begin(GarageTutorialTab::S1_GotoGarage); }

private:
    void WhenCreated() override;
    void WhenEnabled() override;
    void WhenDisabled() override;

    // The panels' buttons.
    void GotoUpgrade();
    void EndIntroCarIndex();
    void EndIntroCarSkill() { EquipAccessory(); }
    void EndIntroPayload();

    // The screen's answers.
    void OnSelectAccessory(Weak<UpgradeAccessoryItem> cell);
    void IntroCarIndex();
    void OnSwitchSkillView();
    void OnShowPayload(bool isOn);

    Task<> EquipAccessory();
    Task<> PointAtCell();

    Weak<HandTapPosition> _selectHand;
    Weak<HandTapPosition> _equipHand;
};

/// Upgrades the car.
class GaraTutSec02 : public GarageSection {
public:
    DESCRIBED(GaraTutSec02);

    void Play() override;

private:
    void WhenDisabled() override;

    void GotoUpgrade() { OpenUpgradeCar({}, Bind(this, &GaraTutSec02::OpenUpgradeTab)); }
    void OpenUpgradeTab();
};

}  // namespace menu
