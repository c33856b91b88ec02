#pragma once

#include "engine/gui/canvas.h"
#include "menu/tutorial/garage/garage_sections.h"
#include "menu/tutorial/garage/garage_tutorial_reward.h"

namespace menu {

/// Leads a new player through the garage, section by section: first an accessory, then an upgrade. Each section is
/// recorded with the server, and may bring a reward. The menu's checks go on after `EventManager::EndGarageTutorial`.
class GarageTutorialManager : public Component {
public:
    DESCRIBED(GarageTutorialManager);

    /// From the first section that the player has not finished.
    void StartGarageTutorial();

private:
    void WhenCreated() override;
    void WhenDestroyed() override;
    void EachFrame() override;

    void PlayTutorial(int section);
    void HideAllSection();
    void OnCompleteGarageTutorialSectionDone(int section);
    void ShowReward(int section, bool isLast);
    void OpenSkipTutorial() { skipPanel->SetActive(true); }
    void SkipTutorial();
    /// However it ends.
    void End();

    Weak<GaraTutSec01> _garaTutSec01;
    Weak<GaraTutSec02> _garaTutSec02;
    Weak<CanvasGroup> sections;
    Weak<SceneObject> skipPanel;
    Weak<GarageTutorialReward> garageTutorialReward;
};

}  // namespace menu
