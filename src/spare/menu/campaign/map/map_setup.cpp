#include "spare/menu/campaign/map/map_setup.h"

#include "data/config/campaign_queries.h"
#include "engine/core/describe.h"
#include "engine/core/log.h"

namespace menu {

namespace {

Vector2 PlaceOf(Weak<PanelMapItem> item) {
    return RectTransform::Of(item)->AnchoredPosition();
}

void Place(Weak<PanelMapItem> item, const MatchNodeData& node) {
    RectTransform::Of(item)->SetAnchoredPosition(node.NodeAnchorPosition);
}

}  // namespace

DESCRIBE(MapBackground, FIELD(background), FIELD(text));
DESCRIBE(PanelMapItem, FIELD(Toggle), FIELD(Number), FIELD(setupMatchNode));
DESCRIBE(MapSetup, FIELD(matchItem), FIELD(containerRectTransform), FIELD(mapBackground), FIELD(nonlinearRaceMapImage),
         FIELD(difficulties), FIELD(uiMesh), FIELD(setupMatchNodeData), METHOD(LoadSetupMapData), METHOD(InitItem),
         METHOD(SelectMatch), METHOD(OnCurrentProgressValueChange), METHOD(SaveProgressSetupData),
         METHOD(SaveSetupNodeData), METHOD(LoadNonlinearCampaign));

void MapBackground::SetData(Weak<Sprite> mapBG, const std::string& mapName) {
    background->SetSprite(mapBG);
    text->SetText(mapName);
}

void PanelMapItem::OnDrag(const PointerEvent& event) {
    if (const auto place = RectTransform::Of(GetObject()->Parent())->ScreenToLocal(event.Position))
        GetTransform()->SetLocalPosition(Vector3(*place, 0));
}

void PanelMapItem::UpdatePositionPanelByIndex(int indexMap, int indexLevel) {
    auto layout = setupMatchNode->GetNodeData(indexMap, true);
    layout.MatchNodeDatas.at(indexLevel).NodeAnchorPosition = PlaceOf(this);
    setupMatchNode->SetNodeData(layout, indexMap, true);
}

void MapSetup::LoadSetupMapData(int mapIndex) {
    _currentMapSelected = mapIndex;
    const auto layout = Layout();
    mapBackground->SetData(Landscape(layout.MapBGName), layout.MapBGName.Str());
    containerRectTransform->SetSizeDelta(layout.SizeDeltaMapItem);
    uiMesh->SetMeshRoadMap(layout.RoadMapData.MeshRoadMap);

    const auto nonLinear = setupMatchNodeData->GetNodeData(mapIndex, true);
    nonlinearRaceMapImage->SetAnchoredPosition(nonLinear.NonlinearData.PositionMapData);
    nonlinearRaceMapImage->SetSizeDelta(nonLinear.NonlinearData.SizeDelta);
    for (int index = 0; index < std::ssize(difficulties); ++index)
        Place(difficulties[index], nonLinear.MatchNodeDatas.at(index));

    const auto& nodes = layout.MatchNodeDatas;
    InitItem(static_cast<int>(nodes.size()));
    for (int index = 0; index < std::ssize(nodes); ++index) Place(_listMatchItem.Data()[index], nodes[index]);
    SelectMatch(0);
}

void MapSetup::InitItem(int totalItem) {
    _listMatchItem.BeginSetup();
    for (int index = 0; index < totalItem; ++index) {
        const auto stage = _listMatchItem.Get();
        stage->Number->SetText(std::to_string(index + 1));
        stage->Toggle->OnValueChanged.RemoveAll();
        stage->Toggle->OnValueChanged += Bind(this, [index, this](bool isOn) {
            if (isOn) SelectMatch(index);
        });
    }
    _listMatchItem.EndSetup();
}

void MapSetup::SelectMatch(int matchSelect) {
    const auto nodes = Layout().MatchNodeDatas;
    if (matchSelect >= _listMatchItem.Data().Count() || matchSelect >= std::ssize(nodes)) return;

    _currentLevelSelected = matchSelect;
    _listMatchItem.Data()[matchSelect]->Toggle->SetIsOn(true);
    OnCurrentProgressValueChange(nodes[matchSelect].ProgressValue);
}

void MapSetup::OnCurrentProgressValueChange(float value) {
    _currentProgressValue = value;
    uiMesh->UpdateRoadMapProgress(value);
}

void MapSetup::SaveProgressSetupData() {
    auto layout = Layout();
    layout.MatchNodeDatas.at(_currentLevelSelected).ProgressValue = _currentProgressValue;
    setupMatchNodeData->SetNodeData(layout, _currentMapSelected, false);
}

void MapSetup::SaveSetupNodeData() {
    auto layout = Layout();
    layout.MatchNodeDatas.resize(_listMatchItem.Data().Count());
    std::string places;
    for (int index = 0; index < _listMatchItem.Data().Count(); ++index) {
        const Vector2 place = PlaceOf(_listMatchItem.Data()[index]);
        layout.MatchNodeDatas[index].NodeAnchorPosition = place;
        places += fmt::format("{}[{:.0f}, {:.0f}]", index > 0 ? ", " : "", place.x, place.y);
    }
    const Vector2 arena = nonlinearRaceMapImage->AnchoredPosition();
    layout.NonlinearData = {setupMatchNodeData->GetNodeData(_currentMapSelected, true).NonlinearData.BGNonlinear,
                            nonlinearRaceMapImage->SizeDelta(), arena};
    for (int index = 0; index < std::ssize(difficulties); ++index)
        difficulties[index]->UpdatePositionPanelByIndex(_currentMapSelected, index);
    Log::Info("places: [{}], arena: {{x: {:.0f}, y: {:.0f}}}", places, arena.x, arena.y);

    Destroy(layout.RoadMapData.MeshRoadMap);
    layout.RoadMapData.MeshRoadMap = MakeRoad(layout.MatchNodeDatas, layout.RoadMapData.Width);
    setupMatchNodeData->SetNodeData(layout, _currentMapSelected, false);
    uiMesh->SetMeshRoadMap(layout.RoadMapData.MeshRoadMap);
}

void MapSetup::LoadNonlinearCampaign() {
    for (int map = 0; map < ConfigData::GetTotalMap(); ++map) {
        auto layout = setupMatchNodeData->GetNodeData(map, true);
        layout.NonlinearData = setupMatchNodeData->GetNodeData(map, false).NonlinearData;
        if (!layout.NonlinearData.BGNonlinear.IsNullOrEmpty()) setupMatchNodeData->SetNodeData(layout, map, true);
    }
}

}  // namespace menu
