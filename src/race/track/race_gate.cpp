/*
 * Finds the gate's place on the race path and derives the start points from it, then manages the
 * road marks and the visibility of the gate. Creation does the work in a fixed order, since the
 * points need the sorted offsets, the path and the coordinate.
 */
#include "race/track/race_gate.h"

#include <algorithm>
#include <functional>

#include "engine/core/describe.h"
#include "engine/gui/text/world_text.h"
#include "engine/render/renderer.h"
#include "engine/scene/instantiate.h"
#include "race/track/race_track.h"

namespace race {

DESCRIBE(RaceGate, FIELD(_startLine).Optional(), FIELD(_startPointOffsets), FIELD(Coordinate), METHOD(ClearRoadMarking),
         METHOD(ShowVisual));

void RaceGate::WhenCreated() {
    MonoSingleton::WhenCreated();
    // Descending y puts the front slot first: -12, -4, -8 becomes -4, -8, -12. Equal rows keep
    // their given order.
    std::ranges::stable_sort(_startPointOffsets, std::greater(), [](Vector2 offset) { return offset.y; });

    if (const auto track = RaceTrack::FindInScene()) {
        _path = track->Path();
    } else {
        Log::Error("Can't find race track");
    }
    // Without a track the path is null and this yields (1, 1, 1), and no start points are laid
    // out.
    Coordinate = RaceCoordinate(GetTransform()->Position(), _path);
    if (RacePathExtension::IsValid(_path)) LayOutStartPoints();
    GetMeshVisual();
}

void RaceGate::LayOutStartPoints() {
    _gateInPath = _path->GetDirectionalPointAtDistance(Coordinate.Distance);
    for (const Vector2& offset : _startPointOffsets) {
        // The distance may fall below zero: a gate at 2 with an offset of -8 asks for -6, which a
        // closed path takes as 6 before its end.
        DirectionalPoint slot = _path->GetDirectionalPointAtDistance(Coordinate.Distance + offset.y);
        slot.Position += slot.Right() * offset.x;
        _startPoints.push_back(slot);
    }
}

float RaceGate::DistanceToGate(const DirectionalPoint& point) const {
    return Distance(_gateInPath.Position, point.Position);
}

void RaceGate::CreateRoadMarking(Weak<Transform> place) {
    if (_startLine) _roadMarks.push_back(Instantiate(_startLine, place->Position(), place->Rotation(), this));
}

void RaceGate::ClearRoadMarking() {
    // The marks are switched off but stay in the list.
    for (const auto& mark : _roadMarks) mark->SetActive(false);
}

void RaceGate::GetMeshVisual() {
    // Replaces the list, so renderers added under the gate later are missed until this runs again.
    _meshRenderers = FindAllInChildren<Renderer>();
}

void RaceGate::ShowVisual(bool isShow) {
    for (const auto& renderer : _meshRenderers) {
        if (!renderer) return;
        renderer->SetEnabled(isShow);
    }
}

}  // namespace race
