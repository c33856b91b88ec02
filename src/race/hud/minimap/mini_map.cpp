/*
 * Builds a small map of the race and keeps its car icons moving. On start, MiniMap makes one
 * projection from the first car's path and the two anchor points, creates an arrow for each car,
 * then draws the track and places the gate. From then on Process only has the arrows follow their
 * cars. The projection has to be ready before the arrows are made, because each keeps its own
 * copy.
 */
#include "race/hud/minimap/mini_map.h"

#include <algorithm>
#include <array>

#include "common/time/delays.h"
#include "engine/core/describe.h"
#include "engine/render/material.h"
#include "engine/scene/instantiate.h"
#include "race/blackboard/blackboard_keys.h"
#include "race/blackboard/game_world.h"
#include "race/track/race_gate.h"
#include "race/vehicle/base_car_controller.h"

namespace race {

DESCRIBE_ENUM(CarPointType, Default, Custom, CarColor);
DESCRIBE(MiniMapDraw, FIELD(thickness), FIELD(_outline), FIELD(_outlineColor));
DESCRIBE(ArrowMiniMap, FIELD(_playerImage), FIELD(_enemyImage), FIELD(_eliminatedMark), FIELD(_defaultColor),
         FIELD(redMarkBumb));
DESCRIBE(MiniMap, FIELD(_arrowTemplate), FIELD(_raceGateImg), FIELD(_miniMapDraw), FIELD(_minimapPoint_a),
         FIELD(_miniMapPoint_b), FIELD(_carPointType), FIELD(_customColor));

namespace {

// A path of 100 points keeps those at 0, 8 and so on up to 96, which makes 13.
constexpr std::size_t RibbonStride = 8;
constexpr float EliminatedMarkSeconds = 5;

// Adds one quad per point, reaching to the next; the wrapped index joins the last point to the
// first.
void AddRibbon(GuiMesh& mesh, std::span<const Vector2> loop, float width, Color color) {
    const auto at = [&](std::size_t index) { return loop[index % loop.size()]; };
    const auto sideAt = [&](std::size_t index) {
        // Adding the size before subtracting 1 keeps the unsigned index from underflowing: for
        // point 0 of 5 it gives 4, the last.
        const Vector2 back = Normalized(at(index + loop.size() - 1) - at(index));
        // The side depends only on the point, so two neighbouring quads share the same edge there
        // and the bend shows no gap.
        return Vector2(-back.y, back.x) * (width / 2);
    };
    GuiQuad quad = MakeQuad({}, {}, color, {VertexKind::Flat, 0, 0, 0});
    for (std::size_t index = 0; index < loop.size(); ++index) {
        // The corners go round the quad in order; swapping two neighbours would make it cross
        // itself.
        const std::array corners{at(index) - sideAt(index), at(index) + sideAt(index),
                                 at(index + 1) + sideAt(index + 1), at(index + 1) - sideAt(index + 1)};
        for (std::size_t corner = 0; corner < corners.size(); ++corner)
            quad[corner].Position = Vector3(corners[corner], 0);
        mesh.AddPolygon(quad);
    }
}

}  // namespace

void MiniMapDraw::DrawRace(std::span<const Vector3> path, const MapProjection& projection) {
    points.clear();
    for (std::size_t index = 0; index < path.size(); ++index) {
        const Vector2 point = projection.Point(path[index]);
        // Measured before the stride drops points, so a peak between two kept points still counts.
        _top = std::max(_top, point.y);
        if (index % RibbonStride == 0) points.push_back(point);
    }
    MarkMeshDirty();
}

void MiniMapDraw::BuildMesh(GuiMesh& mesh, const Rect&) {
    // A ribbon needs a direction, which a single point can't give.
    if (points.size() < 2) return;

    // The outline goes in first so that the track covers its middle. With thickness 10 and outline
    // 2 it is 14 wide, leaving 2 visible on each side.
    if (_outline > 0) AddRibbon(mesh, points, thickness + 2 * _outline, _outlineColor);
    AddRibbon(mesh, points, thickness, GetColor());
}

// Has to run before InitIcon, which relies on the player flag and may read the car's paint.
void ArrowMiniMap::Init(Weak<BaseCarController> car, const MapProjection& projection) {
    _carTarget = car;
    _projection = projection;
    _isPlayer = car->IsPlayerCar;
    car->OnEliminated += Bind(this, &ArrowMiniMap::OnThisCarEliminated);
}

void ArrowMiniMap::InitIcon(CarPointType carPointType, Color customColor) {
    _playerImage->SetEnabled(_isPlayer);
    _enemyImage->SetEnabled(!_isPlayer);
    _eliminatedMark->SetEnabled(false);
    if (carPointType == CarPointType::CarColor) return SetColorByCarColor();
    SetColorByCustomColor(carPointType == CarPointType::Custom ? customColor : _defaultColor);
}

void ArrowMiniMap::OnUpdate() {
    // Once the car is gone, the arrow stays where it last was.
    if (!_carTarget) return;

    const auto car = _carTarget->GetTransform();
    RectTransform::Of(this)->SetAnchoredPosition(_projection.Point(car->Position()));
    // Only the player's icon turns with its car; the others just move.
    if (_isPlayer) GetTransform()->SetLocalRotation(_projection.Heading(car->Forward()));
}

void ArrowMiniMap::SetColorByCarColor() {
    // A car without this material leaves the icon's colour as it is.
    if (const auto paint = _carTarget->Data().GetValue(BlackboardKeys::MainMaterial))
        _enemyImage->SetColor(paint->GetColor("_Color"));
}

void ArrowMiniMap::OnThisCarEliminated() {
    // Both are switched off, so it doesn't matter which one this car used. OnUpdate goes on moving
    // the mark with the car.
    _playerImage->SetEnabled(false);
    _enemyImage->SetEnabled(false);
    _eliminatedMark->SetEnabled(true);
    redMarkBumb.ExecuteElementScaleBump();
    Helper::Delay(this, EliminatedMarkSeconds, Bind(this, [this] { _eliminatedMark->SetEnabled(false); }));
}

void MiniMap::Process(float) {
    for (const auto& arrow : _arrows) arrow->OnUpdate();
}

void MiniMap::WhenStarted() {
    const auto cars = GameWorldBlackboard::GetVehicleList();
    // Without a car or its path there is nothing to project, and the map gets neither arrows nor
    // track.
    if (cars.Count() == 0 || !cars[0]->Path()) return;

    const auto& track = cars[0]->Path()->Points();
    _projection = MapProjection(track, _minimapPoint_a->AnchoredPosition(), _miniMapPoint_b->AnchoredPosition());
    InitCarUi(cars);
    InitRace(track);
}

void MiniMap::InitCarUi(const List<Weak<BaseCarController>>& cars) {
    for (const auto& car : cars) {
        _arrows.push_back(Instantiate(_arrowTemplate, GetObject()));
        _arrows.back()->Init(car, _projection);
        _arrows.back()->InitIcon(_carPointType, _customColor);
    }
    const auto player = std::ranges::find_if(_arrows, [](const auto& arrow) { return arrow->IsPlayer(); });
    // Later siblings are drawn over earlier ones, so the player's icon stays visible in a crowd.
    if (player != _arrows.end()) (*player)->GetObject()->SetAsLastSibling();
}

void MiniMap::InitRace(std::span<const Vector3> track) {
    _miniMapDraw->DrawRace(track, _projection);
    // Whatever its shape, the track hangs from the top edge.
    const auto rect = RectTransform::Of(this);
    // With y 0, height 300 and a top of 120, the map moves to 0 + 150 - 120 = 30, which puts the
    // track's top at 150. The new y builds on the old one, so this may run only once per map.
    rect->SetAnchoredY(rect->AnchoredPosition().y + rect->SizeDelta().y / 2 - _miniMapDraw->Top());

    const auto gate = RaceGate::Instance();
    _raceGateImg->SetEnabled(static_cast<bool>(gate));
    if (!gate) return;

    _raceGateImg->GetRectTransform()->SetAnchoredPosition(WorldToMiniMapPoint(gate->GetTransform()->Position()));
    _raceGateImg->GetTransform()->SetLocalRotation(WorldToMiniMapRotation(gate->GetTransform()));
}

}  // namespace race
