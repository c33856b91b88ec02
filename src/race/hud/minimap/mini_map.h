#pragma once

#include <span>
#include <vector>

#include "common/loops/game_loop.h"
#include "engine/core/list.h"
#include "engine/gui/graphics/image.h"
#include "engine/gui/rect_transform.h"
#include "engine/scene/component.h"
#include "engine/scene/transform.h"
#include "race/hud/elements/element_animations.h"
#include "race/hud/minimap/map_projection.h"
#include "race/layer.h"

namespace race {

class BaseCarController;

/// How the icons of the other cars are coloured.
enum class CarPointType { Default, Custom, CarColor };
DESCRIBED_ENUM(CarPointType);

/// The track as a closed ribbon.
class MiniMapDraw : public Graphic {
public:
    DESCRIBED(MiniMapDraw);

    MiniMapDraw() : Graphic(false) {}

    void DrawRace(std::span<const Vector3> path, const MapProjection& projection);
    /// The greatest y of the track, and at least 0.
    float Top() const { return _top; }

private:
    void BuildMesh(GuiMesh& mesh, const Rect& area) override;

    float thickness = 10;
    float _outline = 0;
    Color _outlineColor = Colors::Black;

    std::vector<Vector2> points;  ///< Every eighth of the path's.
    float _top = 0;
};

/// One car on the map.
class ArrowMiniMap : public Component {
public:
    DESCRIBED(ArrowMiniMap);

    void Init(Weak<BaseCarController> car, const MapProjection& projection);
    void InitIcon(CarPointType carPointType, Color customColor);
    void OnUpdate();
    void SetColorByCarColor();
    void SetColorByCustomColor(Color customColor) { _enemyImage->SetColor(customColor); }
    bool IsPlayer() const { return _isPlayer; }

private:
    void OnThisCarEliminated();

    Weak<Image> _playerImage;
    Weak<Image> _enemyImage;
    Weak<Image> _eliminatedMark;
    Color _defaultColor = Colors::White;
    GameModeUIElementSharedProperties::ElementBumpSize redMarkBumb;

    Weak<BaseCarController> _carTarget;
    MapProjection _projection;
    bool _isPlayer = false;
};

/// The track from above, with the start gate and the cars that were there when the race was set up.
class MiniMap : public Component, public INode {
public:
    DESCRIBED(MiniMap);

    void Process(float dt) override;
    Vector2 WorldToMiniMapPoint(Vector3 worldPoint) const { return _projection.Point(worldPoint); }
    Quaternion WorldToMiniMapRotation(Weak<Transform> object) const { return _projection.Heading(object->Forward()); }

private:
    void WhenEnabled() override { GameLoop::Add(this); }
    void WhenStarted() override;
    void WhenDisabled() override { GameLoop::Remove(this); }
    void InitCarUi(const List<Weak<BaseCarController>>& cars);
    void InitRace(std::span<const Vector3> track);

    Weak<ArrowMiniMap> _arrowTemplate;
    Weak<Image> _raceGateImg;
    Weak<MiniMapDraw> _miniMapDraw;
    Weak<RectTransform> _minimapPoint_a;
    Weak<RectTransform> _miniMapPoint_b;
    CarPointType _carPointType = CarPointType::Default;
    Color _customColor = Colors::White;

    MapProjection _projection;
    std::vector<Weak<ArrowMiniMap>> _arrows;
};

}  // namespace race
