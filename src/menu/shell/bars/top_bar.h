#pragma once

#include "data/records/enums/economy_enums.h"
#include "menu/layer.h"
#include "services/events/menu_enums.h"
#include "ui/layers/layer_base.h"

namespace menu {

/// The player's level, energy, cash and gold, above most screens. A tap on one of these gets more of it.
class TopBarLayer : public LayerBase {
public:
    DESCRIBED(TopBarLayer);

    void ShowMoreGold();
    void ShowMoreCash();
    void ShowPopupEnergy();
    void InvokeActionByType(TopBarButtonType button);

private:
    void WhenCreated() override;
    void WhenDestroyed() override;

    void OnPlayMatchClickBack();
};

/// Shows the profile block on the two main screens, and leaves its room to the currencies on all others.
class TopbarSyncRatio : public Component {
public:
    DESCRIBED(TopbarSyncRatio);

private:
    void WhenCreated() override;
    void WhenDestroyed() override;

    void OnShowLayerComplete(Shared<ShowLayerData> shown);
    void OnTopbarLayer(bool IsShow);

    Weak<SceneObject> Profile;
};

}  // namespace menu
