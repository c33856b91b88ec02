#pragma once

#include <optional>
#include <vector>

#include "engine/gui/controls/scroll_view.h"
#include "menu/campaign/map/map_item_data.h"
#include "menu/campaign/map/match_item.h"
#include "menu/campaign/map/match_item_non_linear.h"
#include "ui/effects/ui_mesh.h"
#include "ui/pools/mono_pool.h"

namespace menu {

/// The page of one map: its landscape, the road through its stages, and the difficulties around its arena. The same
/// object shows every map. It scrolls sideways, and comes closer while a difficulty is chosen.
class MapItem : public Component, public IClickHandler {
public:
    DESCRIBED(MapItem);

    /// Shows the map with `UserData::SelectedStage` chosen, and plays what the race before this menu has changed.
    void LoadMapItemData(MapItemData data);
    /// Chooses a stage or a difficulty, as a tap on it does.
    void SelectMatchByCampaignModeType(int matchIndex, CampaignModeType mode);

    /// A tap beside the difficulties leads back to the stages.
    void OnPointerClick(const PointerEvent& event) override;

private:
    /// The panel in its normal view.
    struct View {
        float Scale = 1;
        float Y = 0;
    };

    void WhenCreated() override;
    void EachFrame() override;

    void LoadNormalItems();
    void LoadNonLinearItems();
    void LoadMatch(Weak<MatchItem_Base> cell, int matchIndex, const MatchNodeData& node, CampaignModeType mode);
    void ShowLandscape(const MapNodeData& layout);
    float RoadProgress(const MapNodeData& layout) const;
    bool HasChestPanel() const { return _data.BattleChestState == 1; }
    const MapNodeData& Layout(bool isNonLinear = false) const;

    void OnIncreaseProgress(Shared<MatchItemData> match);
    void OnScrollToMatchSelected(Vector2 position);
    float MiddleOfView() const;
    void RollContent(float seconds);
    void ScaleMap(int mapIndex);
    void ResetScaleMap();
    void OnMatchItemScaleAnimatedFirst(bool isNonLinear);
    void SelectNormalMap();
    void OnActiveNormalCampaign(bool isActive);
    void MoveTo(View view);
    /// Leaves the difficulties clear of the foot, whatever stands there.
    View ViewUpClose();
    /// From the middle of the page.
    float TopOfFoot() const;
    /// How large the cells are while a difficulty is chosen.
    Vector3 CellScaleUpClose() const;

    Weak<MatchItem> _matchItem;
    Weak<MatchItem_NonLinear> _matchItemNonLinear;
    Weak<RectTransform> _containerRectTransform;
    Weak<Image> _raceMapImage;
    Weak<Image> _nonlinearRaceMapImage;
    Weak<Image> _mapBgImage;
    Weak<RectTransform> _normalMapRectTransform;
    Weak<RectTransform> _scrollPanelRectTransform;
    Weak<ScrollView> _campaignScroll;
    Weak<UIMesh> _uiMesh;
    Weak<RectTransform> _foot;  ///< The bars and buttons that lie over the map's lower end.
    Weak<SetupMatchNodeSO> _setupMatchNodeData;

    float _scaleValueOnHaveBattleChest = 0.7f;
    float _anchoredPosionMapYAxisOnNonChest = 100;
    float _anchoredPosionMapYAxisOnHaveChest = 150;
    bool _isActiveZoomMap = true;
    Vector2 _vectorSizeMapIncrease{200, 0};
    float _duration = 0.5f;
    float _mapScaleValue = 2;
    bool _isScaleNode = true;
    float _scaleNode = 0;

    MapItemData _data;
    MonoPool<MatchItem> _matchItemPool;
    MonoPool<MatchItem_NonLinear> _matchItemNonlinearPool;
    Weak<MatchItem> _selectedMatchItem;    ///< The last stage that is open.
    Vector2 _currentMatchSelectedValue;    ///< Where the selected stage or difficulty stands.
    std::optional<Vector2> _arenaUpClose;  ///< While a difficulty is chosen.
    float _topOfFootUpClose = 0;
    bool _isInLittleRoom = false;  ///< Up close, the bubbles then reach up beside the shortcuts.
    View _normalView;
    float _scale = 1;        ///< The scale that the page has or is getting.
    float _widthInView = 0;  ///< The page's width when it was last rolled.
    Tween _roll;
    Tween _fillProgress;
};

}  // namespace menu
