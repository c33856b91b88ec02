#pragma once

#include "engine/gui/controls/toggle.h"
#include "engine/gui/graphics/image.h"
#include "engine/gui/text/text.h"
#include "menu/campaign/map/map_layout.h"
#include "ui/effects/ui_mesh.h"
#include "ui/pools/mono_pool.h"

namespace menu {

/// A map's picture with its name.
class MapBackground : public Component {
public:
    DESCRIBED(MapBackground);

    void SetData(Weak<Sprite> mapBG, const std::string& mapName);

private:
    Weak<Image> background;
    Weak<Text> text;
};

/// A stage or a difficulty that is dragged to its place.
class PanelMapItem : public Component, public IDragHandler {
public:
    DESCRIBED(PanelMapItem);

    /// Keeps the place as that of a difficulty.
    void UpdatePositionPanelByIndex(int indexMap, int indexLevel);
    void OnDrag(const PointerEvent& event) override;

    Weak<engine::Toggle> Toggle;
    Weak<Text> Number;

private:
    Weak<SetupMatchNodeSO> setupMatchNode;
};

/// Lays out the campaign's maps. What is saved changes their layouts in memory, and a map shows it when it next opens.
class MapSetup : public Component {
public:
    DESCRIBED(MapSetup);

    void LoadSetupMapData(int mapIndex);
    /// Adds stages up to so many, in the middle of the map.
    void InitItem(int totalItem);
    void SelectMatch(int matchSelect);
    /// Lights the road up to there.
    void OnCurrentProgressValueChange(float value);
    /// For the selected stage.
    void SaveProgressSetupData();
    /// Draws the road anew through the stages, and notes where the arena and its difficulties lie. The log has the
    /// places for the design.
    void SaveSetupNodeData();
    /// Moves the arena of each map to where it was noted with the stages.
    void LoadNonlinearCampaign();

private:
    void WhenCreated() override { _listMatchItem = {matchItem, containerRectTransform}; }
    void WhenStarted() override { LoadSetupMapData(0); }
    MapNodeData Layout() const { return setupMatchNodeData->GetNodeData(_currentMapSelected, false); }

    Weak<PanelMapItem> matchItem;
    Weak<RectTransform> containerRectTransform;
    Weak<MapBackground> mapBackground;
    Weak<RectTransform> nonlinearRaceMapImage;
    std::vector<Weak<PanelMapItem>> difficulties;
    Weak<UIMesh> uiMesh;
    Weak<SetupMatchNodeSO> setupMatchNodeData;

    MonoPool<PanelMapItem> _listMatchItem;
    int _currentMapSelected = 0;
    int _currentLevelSelected = 0;
    float _currentProgressValue = 0;
};

}  // namespace menu
