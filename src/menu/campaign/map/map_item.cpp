#include "menu/campaign/map/map_item.h"

#include <algorithm>

#include "data/config/unlock_queries.h"
#include "engine/animation/gui_tweens.h"
#include "engine/core/describe.h"
#include "menu/campaign/campaign_helper.h"
#include "menu/campaign/events.h"
#include "services/user/user_data.h"

namespace menu {
namespace {

constexpr float RollSeconds = 0.25f;
constexpr float FillSeconds = 1;
// Up close.
constexpr float ArenaBelowMiddle = 150;  ///< So that the shortcuts cover no bubble.
constexpr float BubbleReach = 216;       ///< To either side, with a margin.
constexpr float LabelReach = 130;        ///< Below the middle of a difficulty, with a margin.
constexpr float ShortcutsWidth = 140;
constexpr float ScaleInLittleRoom = 1.45f;  ///< All difficulties then stay in view beside the shortcuts.

}  // namespace

DESCRIBE(MapItem, FIELD(_matchItem), FIELD(_matchItemNonLinear), FIELD(_containerRectTransform), FIELD(_raceMapImage),
         FIELD(_nonlinearRaceMapImage), FIELD(_mapBgImage), FIELD(_normalMapRectTransform),
         FIELD(_scrollPanelRectTransform), FIELD(_campaignScroll), FIELD(_uiMesh), FIELD(_foot),
         FIELD(_setupMatchNodeData), FIELD(_scaleValueOnHaveBattleChest), FIELD(_anchoredPosionMapYAxisOnNonChest),
         FIELD(_anchoredPosionMapYAxisOnHaveChest), FIELD(_isActiveZoomMap), FIELD(_vectorSizeMapIncrease),
         FIELD(_duration), FIELD(_mapScaleValue), FIELD(_isScaleNode), FIELD(_scaleNode));

void MapItem::WhenCreated() {
    _matchItemPool = {_matchItem, _containerRectTransform};
    _matchItemNonlinearPool = {_matchItemNonLinear, _containerRectTransform};

    EventManager::OnActiveNormalCampaign += Bind(this, &MapItem::OnActiveNormalCampaign);
    EventManager::OnInvokeIncreaseProgressEvent.Set(Bind(this, &MapItem::OnIncreaseProgress));
    EventManager::OnScrollToMatchSelected.Set(Bind(this, &MapItem::OnScrollToMatchSelected));
    EventManager::OnScaleMap += Bind(this, &MapItem::ScaleMap);
    EventManager::OnResetScaleMap += Bind(this, &MapItem::ResetScaleMap);
    EventManager::OnMatchItemScaleAnimatedFirst += Bind(this, &MapItem::OnMatchItemScaleAnimatedFirst);
}

const MapNodeData& MapItem::Layout(bool isNonLinear) const {
    return _setupMatchNodeData->GetNodeData(_data.MapIndex, isNonLinear);
}

void MapItem::LoadMapItemData(MapItemData data) {
    _data = std::move(data);
    _normalView = HasChestPanel() ? View{_scaleValueOnHaveBattleChest, _anchoredPosionMapYAxisOnHaveChest}
                                  : View{1, _anchoredPosionMapYAxisOnNonChest};

    ShowLandscape(Layout());
    LoadNormalItems();
    LoadNonLinearItems();
    RollContent(0);
    if (_data.CurrentCampaignModeType == CampaignModeType::NonLinear) {
        ScaleMap(_data.MapIndex);
    } else {
        ResetScaleMap();
    }
    EventManager::OnDuringSelectMatchItem.Raise(false);  // A cell that was opening has been filled anew.
}

void MapItem::ShowLandscape(const MapNodeData& layout) {
    _raceMapImage->SetSprite(Landscape(layout.MapBGName));
    _mapBgImage->SetColor(_setupMatchNodeData->GetBGMapChapterByIdChapter(_data.IdChapter));
    _normalMapRectTransform->SetSizeDelta(layout.SizeDeltaMapItem);
    _scrollPanelRectTransform->SetSizeDelta(layout.SizeDeltaMapItem + _vectorSizeMapIncrease);

    _fillProgress.Kill();
    _uiMesh->SetMeshRoadMap(layout.RoadMapData.MeshRoadMap);
    _uiMesh->GetTransform()->SetLocalScale(layout.RoadMapData.ScaleRoadMap);
    _uiMesh->UpdateRoadMapProgress(RoadProgress(layout));
}

float MapItem::RoadProgress(const MapNodeData& layout) const {
    const auto matches = _data.MapProcessData->MatchProcessData;
    int reached = matches.FindLastIndex(&ConfigData::IsStageWon) + 1;
    // The cell of a stage that has just been passed lights the next stretch itself.
    if (CampaignHelper::JustPassedOn(_data.MapIndex) >= 0) --reached;

    const auto& nodes = layout.MatchNodeDatas;
    return nodes.empty() ? 0 : nodes[std::clamp<int>(reached, 0, std::ssize(nodes) - 1)].ProgressValue;
}

void MapItem::LoadMatch(Weak<MatchItem_Base> cell, int matchIndex, const MatchNodeData& node, CampaignModeType mode) {
    cell->Toggle()->SetGroup(_containerRectTransform->Find<ToggleGroup>());
    const auto match = MakeMatchItemData(matchIndex, node, _data, mode);
    if (match->IsMatchSelected) _currentMatchSelectedValue = node.NodeAnchorPosition;
    cell->LoadMatchData(match);
    cell->GetTransform()->SetLocalScale(HasChestPanel() ? Vector3(2 - _scaleValueOnHaveBattleChest) : Vectors::One);
}

void MapItem::LoadNormalItems() {
    _selectedMatchItem = nullptr;
    const auto& nodes = Layout().MatchNodeDatas;
    _matchItemPool.BeginSetup();
    for (int index = _data.NormalRaceConfig->RaceLevels.Count() - 1; index >= 0; --index) {
        const auto cell = _matchItemPool.Get();
        LoadMatch(cell, index, index < std::ssize(nodes) ? nodes[index] : MatchNodeData(), CampaignModeType::Normal);
        if (!_selectedMatchItem && cell->Data()->MatchState != MatchState::Locked) _selectedMatchItem = cell;
    }
    _matchItemPool.EndSetup();
}

void MapItem::LoadNonLinearItems() {
    const auto races = _data.NonLinearRaceConfig;
    const auto& layout = Layout(true);
    const int count = races ? std::min<int>(races->RaceLevels.Count(), std::ssize(layout.MatchNodeDatas)) : 0;

    _nonlinearRaceMapImage->SetEnabled(count > 0);
    _nonlinearRaceMapImage->SetSprite(Landscape(layout.NonlinearData.BGNonlinear));
    _nonlinearRaceMapImage->GetRectTransform()->SetAnchoredPosition(layout.NonlinearData.PositionMapData);
    _nonlinearRaceMapImage->GetRectTransform()->SetSizeDelta(layout.NonlinearData.SizeDelta);

    _matchItemNonlinearPool.BeginSetup();
    for (int index = 0; index < count; ++index)
        LoadMatch(_matchItemNonlinearPool.Get(), index, layout.MatchNodeDatas[index], CampaignModeType::NonLinear);
    _matchItemNonlinearPool.EndSetup();
}

void MapItem::OnIncreaseProgress(Shared<MatchItemData> match) {
    const auto& nodes = _setupMatchNodeData->GetNodeData(match->MapIndex, false).MatchNodeDatas;
    const int next = match->MatchIndex + 1;
    if (next >= std::ssize(nodes)) return;  // The whole road is lit.

    _fillProgress.Kill();
    _fillProgress = Tweens::Value(nodes[match->MatchIndex].ProgressValue, nodes[next].ProgressValue, FillSeconds,
                                  Bind(_uiMesh, &UIMesh::UpdateRoadMapProgress))
                        .OnComplete([next] { EventManager::OnSelectMatchByIndex.Raise(next); });
}

void MapItem::OnScrollToMatchSelected(Vector2 position) {
    _currentMatchSelectedValue = position;
    RollContent(RollSeconds);
}

void MapItem::EachFrame() {
    if (RectTransform::Of(this)->Width() != _widthInView) RollContent(0);
    if (_arenaUpClose && std::abs(TopOfFoot() - _topOfFootUpClose) > 1) ScaleMap(_data.MapIndex);
}

float MapItem::TopOfFoot() const {
    const auto page = RectTransform::Of(GetObject());
    const Rect inPixels = page->ScreenRect();
    return (_foot->ScreenRect().Max().y - inPixels.Center().y) / inPixels.height * page->Height();
}

MapItem::View MapItem::ViewUpClose() {
    _topOfFootUpClose = TopOfFoot();
    float lowest = 0;
    for (const auto& node : Layout(true).MatchNodeDatas)
        lowest = std::min(lowest, node.NodeAnchorPosition.y - _arenaUpClose->y);
    const auto aboveFoot = [&](float scale) { return _topOfFootUpClose + LabelReach - lowest * scale; };

    _isInLittleRoom = aboveFoot(_mapScaleValue) > -ArenaBelowMiddle;
    const float scale = _isInLittleRoom ? std::min(_mapScaleValue, ScaleInLittleRoom) : _mapScaleValue;
    const float arena = _isInLittleRoom ? aboveFoot(scale) : -ArenaBelowMiddle;
    // There is nothing to see above the map.
    const float least = (RectTransform::Of(this)->Height() - _scrollPanelRectTransform->SizeDelta().y * scale) / 2;
    return {scale, std::max(arena - _arenaUpClose->y * scale, least)};
}

float MapItem::MiddleOfView() const {
    const float selected = _currentMatchSelectedValue.x;
    if (!_arenaUpClose) return selected;

    // All difficulties stay in view, as far as the bubble of the selected one leaves room.
    const float left = std::max(_widthInView / 2 - BubbleReach, 0.0f) / _scale;
    const float right = std::max(left - (_isInLittleRoom ? ShortcutsWidth / _scale : 0), 0.0f);
    return std::clamp(_arenaUpClose->x, selected - right, selected + left);
}

void MapItem::RollContent(float seconds) {
    _widthInView = RectTransform::Of(this)->Width();
    const float reach = std::max((_scrollPanelRectTransform->SizeDelta().x * _scale - _widthInView) / 2, 0.0f);
    _campaignScroll->StopMovement();
    _roll.Kill();
    _roll = Tweens::Slide(_scrollPanelRectTransform, Along::X, std::clamp(-MiddleOfView() * _scale, -reach, reach),
                          seconds);
}

void MapItem::MoveTo(View view) {
    _scale = view.Scale;
    RollContent(_duration);
    Tweens::Scale(_scrollPanelRectTransform, view.Scale, _duration).With(Ease::InOutQuad);
    Tweens::Slide(_scrollPanelRectTransform, Along::Y, view.Y, _duration);
}

Vector3 MapItem::CellScaleUpClose() const {
    return Vector3(_scaleNode + std::clamp(1 / (_arenaUpClose ? _scale : _mapScaleValue), 0.3f, 1.0f));
}

void MapItem::ScaleMap(int mapIndex) {
    if (!_isActiveZoomMap) return;
    _arenaUpClose = _setupMatchNodeData->GetNodeData(mapIndex, true).NonlinearData.PositionMapData;
    MoveTo(ViewUpClose());
    if (_isScaleNode) EventManager::OnMatchItemScaleAnimated.Raise(CellScaleUpClose(), _duration);
}

void MapItem::ResetScaleMap() {
    if (!_isActiveZoomMap) return;
    _arenaUpClose.reset();
    MoveTo(_normalView);
    OnMatchItemScaleAnimatedFirst(false);
}

void MapItem::OnMatchItemScaleAnimatedFirst(bool isNonLinear) {
    if (isNonLinear && !_isScaleNode) return;
    const Vector3 normal = HasChestPanel() ? Vector3(2 - _scaleValueOnHaveBattleChest) : Vectors::One;
    EventManager::OnMatchItemScaleAnimated.Raise(isNonLinear ? CellScaleUpClose() : normal, _duration);
}

void MapItem::OnPointerClick(const PointerEvent& event) {
    if (!event.IsDragging && UserData::CurrentCampaignModeType() != CampaignModeType::Normal) SelectNormalMap();
}

void MapItem::SelectNormalMap() {
    if (_selectedMatchItem) _selectedMatchItem->Toggle()->SetIsOn(true);
}

void MapItem::SelectMatchByCampaignModeType(int matchIndex, CampaignModeType mode) {
    const auto select = [=](Weak<MatchItem_Base> cell) {
        if (cell->Data()->MatchIndex == matchIndex) cell->Toggle()->SetIsOn(true);
    };
    if (mode == CampaignModeType::Normal) {
        _matchItemPool.Invoke(select);
    } else {
        _matchItemNonlinearPool.Invoke(select);
    }
}

void MapItem::OnActiveNormalCampaign(bool isActive) {
    const float light = isActive ? 1.0f : 0.5f;
    _raceMapImage->SetColor({light, light, light, 1});
}

}  // namespace menu
