#pragma once

#include <vector>

#include "engine/content/asset_reference.h"
#include "engine/core/asset.h"
#include "engine/core/string.h"
#include "engine/math/color.h"
#include "engine/math/vector.h"
#include "engine/render/mesh.h"
#include "engine/render/sprite.h"
#include "menu/layer.h"

namespace menu {

/// Where a stage or a difficulty stands on its map.
struct MatchNodeData {
    DESCRIBED(MatchNodeData);

    Vector2 NodeAnchorPosition{};  ///< From the middle of the map.
    AssetReference NodeSprite{};   ///< Without one, the cell shows its own.
    float ProgressValue{};         ///< How far the road is lit there. It follows from the places.
};

struct RoadMapData {
    DESCRIBED(RoadMapData);

    float Width = 56;
    Vector3 ScaleRoadMap{1, 1, 1};
    Weak<Mesh> MeshRoadMap{};  ///< Drawn through the nodes.
};

/// The picture that the difficulties lie around.
struct NonlinearData {
    DESCRIBED(NonlinearData);

    String BGNonlinear{};
    Vector2 SizeDelta{};
    Vector2 PositionMapData{};
};

struct MapNodeData {
    DESCRIBED(MapNodeData);

    String MapBGName{};
    Vector2 SizeDeltaMapItem{};
    std::vector<MatchNodeData> MatchNodeDatas{};
    menu::RoadMapData RoadMapData{};
    menu::NonlinearData NonlinearData{};
};

struct BGMapChapter {
    DESCRIBED(BGMapChapter);

    int IdChapter{};
    Color MapBGColor{};
};

/// How the campaign's maps look, by the map's index.
class SetupMatchNodeSO : public Asset {
public:
    DESCRIBED(SetupMatchNodeSO);

    /// A map that is not listed looks like the first.
    const MapNodeData& GetNodeData(int mapIndex, bool isNonLiner) const;
    /// In memory. Maps between the last one and a new one look like the new one.
    void SetNodeData(MapNodeData mapNodeData, int mapIndex, bool isNonLiner);
    /// Transparent for a chapter that is not listed.
    Color GetBGMapChapterByIdChapter(int chapterId) const;

private:
    void WhenLoaded() override;
    void WhenDestroyed() override;

    std::vector<MapNodeData> MapNodeDataList;
    std::vector<MapNodeData> NonLinerMapNodeDatas;
    std::vector<BGMapChapter> BGMapChapterList;
};

/// The picture with the name that a layout gives it.
Weak<Sprite> Landscape(const String& name);

/// Draws the road of one map, and says how far along it each node lies. The mesh's u is that share.
Weak<Mesh> MakeRoad(std::vector<MatchNodeData>& nodes, float width);

}  // namespace menu
