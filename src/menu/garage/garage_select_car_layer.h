#pragma once

#include <array>
#include <map>

#include "engine/gui/controls/scroll_view.h"
#include "engine/gui/graphics/image.h"
#include "engine/tasks/cancellation.h"
#include "menu/garage/garage_panel.h"
#include "menu/garage/open.h"
#include "ui/layers/layer_base.h"
#include "ui/toggles/toggle_effector.h"

namespace menu {

/// The player's cars, those on sale, the accessories and the blueprints, each on a tab. On the way to a race it has
/// only the tabs of cars.
class GarageSelectCarLayer : public LayerBase {
public:
    DESCRIBED(GarageSelectCarLayer);

    void SetupData(Shared<GarageSelectCarLayerData> data);
    /// The view that the lists of cars and blueprints share. Each makes itself its content while it shows.
    Weak<ScrollView> ScrollRect() const { return scrollRect; }

    Shared<GarageSelectCarLayerData> Data;  ///< A panel that has done what it asks for clears it.

private:
    struct Tab {
        GaragePanelType Type;
        Weak<ToggleEffector> Toggle;
        Weak<GaragePanel> Panel;
        Weak<CanvasGroup> Group;  ///< The scroll view that shows it.
        std::string_view GarageKey;
        std::string_view CampaignKey;
    };

    void WhenCreated() override;
    void WhenStarted() override { CheckNotiAlert(); }

    std::array<Tab, 4> Tabs() const;
    /// Of the topmost garage there is.
    GaragePanelType& OpenType();
    void WhenPlaceChanges();
    Task<> ShowGarageAction();
    Task<> AwaitPictures();
    void OpenTab(const Tab& tab, bool isOn);
    void SetActiveLayout(Weak<CanvasGroup> group);
    void CheckNotiAlert();

    Weak<ToggleEffector> carOwnerTab;
    Weak<ToggleEffector> packCarTab;
    Weak<ToggleEffector> accessoryTab;
    Weak<ToggleEffector> bluePrintTab;
    Weak<GaragePanel> garageOwnerPanel;
    Weak<GaragePanel> garagePackPanel;
    Weak<GaragePanel> garageAccessoryPanel;
    Weak<GaragePanel> garageBluePrintPanel;
    Weak<ScrollView> scrollRect;
    Weak<CanvasGroup> scrollCG;
    Weak<CanvasGroup> scrollInfinityCG;  ///< Of the accessories' own grid.
    Weak<Image> GarageNoti;
    CancellationSource _opening;
    std::map<int, GaragePanelType> _openTypes;  ///< Of each entry of the layer stack that has a garage, by its id.
    int _shownEntry = 0;
};

}  // namespace menu
