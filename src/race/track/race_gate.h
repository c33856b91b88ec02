#pragma once

#include <vector>

#include "common/components/singleton.h"
#include "race/track/race_path_extension.h"

namespace engine {
class Renderer;
class WorldText;
}  // namespace engine

namespace race {

/// Where a lap begins. On creation it lays out the start slots along the path.
class RaceGate : public MonoSingleton<RaceGate> {
public:
    DESCRIBED(RaceGate);

    /// The slot furthest ahead comes first; empty without a usable path. The race may reorder them.
    std::vector<DirectionalPoint>& StartPoints() { return _startPoints; }
    /// In a straight line.
    float DistanceToGate(const DirectionalPoint& point) const;

    /// Paints a start line under `place`.
    void CreateRoadMarking(Weak<Transform> place);
    void ClearRoadMarking();

    /// Collects the meshes and signs that `ShowVisual` acts on. Creation does so.
    void GetMeshVisual();
    void ShowVisual(bool isShow);

    RaceCoordinate Coordinate;

private:
    void WhenCreated() override;
    void LayOutStartPoints();

    Weak<SceneObject> _startLine;             ///< The template of a road mark.
    std::vector<Vector2> _startPointOffsets;  ///< x to the right, y along the path: negative is behind the gate.
    Shared<RacePath> _path;
    std::vector<DirectionalPoint> _startPoints;
    std::vector<Weak<SceneObject>> _roadMarks;
    std::vector<Weak<Renderer>> _meshRenderers;
    DirectionalPoint _gateInPath;
};

}  // namespace race
