#pragma once

#include "engine/animation/tween.h"
#include "engine/core/dictionary.h"
#include "engine/gui/canvas.h"
#include "engine/gui/graphics/image.h"
#include "engine/tasks/task.h"
#include "menu/tutorial/workshop/workshop_tutorial_manager.h"

namespace menu {

/// Explains how accessories are fused: from the main menu to an accessory, and on to the workshop's bench. Each step
/// has a panel; the tuning panel and the workshop say when some of them are reached.
class WSFuseTutorial : public WSTutBase {
public:
    DESCRIBED(WSFuseTutorial);

    enum class WSTutTab {
        GotoGarage,
        ShowInfoAccessory,
        InfoPopupUpgrade,
        GotoWorkShop,
        PromptFuseMainAccessory,
        PromptFuseSlotAccessory,
        PromptFuseInfoAccessory,
        PromptIngredientInfo,
        PromptSelectIngredient,
        PromptFuseRate,
        ChooseIngredient,
        FuseAccessory,
        PromptWorkshopLevel,
    };

    void Play() override;
    void PlayTutorial(WSTutTab tab);

    WSTutTab CurrentTab = WSTutTab::GotoGarage;

private:
    void WhenCreated() override;
    void WhenDestroyed() override;

    // The panels' buttons.
    void GotoGarage();
    void GotoWorkShop() { PlayTutorial(WSTutTab::GotoWorkShop); }
    void EndPromptFuseMainAccessory();
    void EndPromptFuseSlotAccessory();
    void EndPromptFuseInfoAccessory();
    void EndPromptIngredientInfo();

    Task<> PointAtAccessory();

    Dictionary<WSTutTab, Weak<SceneObject>> _panels;
    Weak<Transform> handRect;
};
DESCRIBED_ENUM(WSFuseTutorial::WSTutTab);

/// On the workshop: lifts what the fuse tutorial explains.
class WSTutorialLayer : public Component {
public:
    DESCRIBED(WSTutorialLayer);

private:
    void WhenCreated() override;

    Weak<Canvas> fuseItemCanvas;
    std::vector<Weak<Canvas>> fuseSlotCanvases;
    Weak<Canvas> fuseInfoCanvas;
    Weak<Canvas> mainContentCanvas;
};

}  // namespace menu
