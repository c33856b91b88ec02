#include "menu/campaign/map/map_layout.h"

#include <algorithm>
#include <utility>

#include "engine/content/content.h"
#include "engine/core/describe.h"
#include "engine/math/spline.h"

namespace menu {

DESCRIBE(MatchNodeData, FIELD(NodeAnchorPosition), FIELD(NodeSprite));
DESCRIBE(RoadMapData, FIELD(Width), FIELD(ScaleRoadMap));
DESCRIBE(NonlinearData, FIELD(BGNonlinear), FIELD(SizeDelta), FIELD(PositionMapData));
DESCRIBE(MapNodeData, FIELD(MapBGName), FIELD(SizeDeltaMapItem), FIELD(MatchNodeDatas), FIELD(RoadMapData),
         FIELD(NonlinearData));
DESCRIBE(BGMapChapter, FIELD(IdChapter), FIELD(MapBGColor));
DESCRIBE(SetupMatchNodeSO, FIELD(MapNodeDataList), FIELD(NonLinerMapNodeDatas), FIELD(BGMapChapterList));

const MapNodeData& SetupMatchNodeSO::GetNodeData(int mapIndex, bool isNonLiner) const {
    static const MapNodeData unknown;
    const auto& maps = isNonLiner ? NonLinerMapNodeDatas : MapNodeDataList;
    if (maps.empty()) return unknown;
    return mapIndex >= 0 && mapIndex < std::ssize(maps) ? maps[mapIndex] : maps.front();
}

void SetupMatchNodeSO::SetNodeData(MapNodeData mapNodeData, int mapIndex, bool isNonLiner) {
    auto& maps = isNonLiner ? NonLinerMapNodeDatas : MapNodeDataList;
    if (mapIndex >= std::ssize(maps)) maps.resize(mapIndex + 1, mapNodeData);
    maps[mapIndex] = std::move(mapNodeData);
}

Color SetupMatchNodeSO::GetBGMapChapterByIdChapter(int chapterId) const {
    const auto found = std::ranges::find(BGMapChapterList, chapterId, &BGMapChapter::IdChapter);
    return found == BGMapChapterList.end() ? Colors::Clear : found->MapBGColor;
}

void SetupMatchNodeSO::WhenLoaded() {
    for (auto& map : MapNodeDataList) map.RoadMapData.MeshRoadMap = MakeRoad(map.MatchNodeDatas, map.RoadMapData.Width);
}

void SetupMatchNodeSO::WhenDestroyed() {
    for (const auto& map : MapNodeDataList) Destroy(map.RoadMapData.MeshRoadMap);
}

Weak<Sprite> Landscape(const String& name) {
    return name.IsNullOrEmpty()
               ? nullptr
               : Content::Load<Sprite>(fmt::format("Sprites/WorldMap/Background Landscape/{0}[{0}]", name.Str()));
}

Weak<Mesh> MakeRoad(std::vector<MatchNodeData>& nodes, float width) {
    constexpr int StepsToNextNode = 16;

    std::vector<Vector3> places;
    for (const auto& node : nodes) places.emplace_back(node.NodeAnchorPosition, 0);
    const Spline line(places);
    if (line.IsEmpty()) return nullptr;
    for (int index = 0; index < std::ssize(nodes); ++index)
        nodes[index].ProgressValue = line.DistanceOfPoint(index) / line.Length();

    MeshData road;
    auto& triangles = road.IndicesOf(0);
    const int steps = StepsToNextNode * (static_cast<int>(places.size()) - 1);
    for (int step = 0; step <= steps; ++step) {
        const float share = static_cast<float>(step) / static_cast<float>(steps);
        const auto at = line.AtFraction(share);
        const Vector3 toEdge = Vector3(-at.Forward.y, at.Forward.x, 0) * (width / 2);
        road.Vertices.push_back({.Position = at.Position - toEdge, .Uv = {share, 0}});
        road.Vertices.push_back({.Position = at.Position + toEdge, .Uv = {share, 1}});
        if (step == 0) continue;

        const std::uint32_t last = 2 * static_cast<std::uint32_t>(step);
        triangles.insert(triangles.end(), {last - 2, last - 1, last, last, last - 1, last + 1});
    }
    return Mesh::Create(road);
}

}  // namespace menu
