#pragma once

#include <vector>

#include "engine/gui/canvas.h"
#include "engine/gui/controls/button.h"
#include "engine/tasks/task.h"
#include "menu/layer.h"

namespace menu {

/// On the car screen: lifts what the garage's tutorial explains above its dim.
class UpgradeCarTutorial : public Component {
public:
    DESCRIBED(UpgradeCarTutorial);

private:
    void WhenCreated() override;

    void OnShowCarSkillAllTutorial(bool isOn);
    void OnShowCarMainSkillTutorial(bool isOn);
    void OnShowButtonUpgradeTutorial(bool isOn);
    void OnShowCarPayloadIntroTutorial(bool isOn);

    Weak<Canvas> skillBarCanvas;
    Weak<Canvas> carSkillCanvas;  ///< Within that bar.
    Weak<Canvas> buttonUpgradeCanvas;
    Weak<Canvas> payloadCanvas;
    std::vector<Weak<Button>> infoCarStats;
    Weak<SceneObject> carSkillHand;
    Weak<SceneObject> buttonUpgradeHand;
};

/// On the garage's tab: lifts it above the garage's tutorial, which has a button of its own in its place.
class GarageToggleTut : public Component {
public:
    DESCRIBED(GarageToggleTut);

private:
    void WhenCreated() override;
    void WhenDestroyed() override;
    void Lift(bool isOn);

    Weak<Canvas> canvas;
};

/// Lowers what a screen has lifted once the garage's tutorial has ended.
class SkipGarageTutManager : public Component {
public:
    DESCRIBED(SkipGarageTutManager);

private:
    void WhenCreated() override;

    std::vector<Weak<Canvas>> canvasList;
    Event<> skipEvent;
};

/// Brings out a hand when the player hesitates.
class AutoShowHandTab : public Component {
public:
    DESCRIBED(AutoShowHandTab);

private:
    void WhenCreated() override { handGO->SetActive(false); }
    void WhenEnabled() override { ShowLater(); }
    Task<> ShowLater();

    Weak<SceneObject> handGO;
    float timeDelay = 8;  ///< Seconds.
    CancellationSource _wait;
};

/// Keeps its object on another one, wherever the screen puts that.
class HandTapPosition : public Component {
public:
    DESCRIBED(HandTapPosition);

    /// Without a target the hand goes away.
    void PointAt(Weak<Transform> target);

private:
    void LateInFrame() override;

    Weak<Transform> targetTransform;
};

}  // namespace menu
