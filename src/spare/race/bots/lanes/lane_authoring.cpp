/*
 * Turns colliders into one rectangle in track terms, distance along the path by offset across it.
 * Each shape is first reduced to points, which are projected onto the path as lane points, and
 * Cover then takes the bounds of them all. One constructor finds the track and gathers an object's
 * colliders; the other is handed a path and a single box.
 */
#include "spare/race/bots/lanes/lane_authoring.h"

#include "engine/scene/transform.h"
#include "race/track/race_path_extension.h"
#include "race/track/race_track.h"

namespace race {

// The corners are in the box's own space, so the caller has to transform them. A box of size (2,
// 4, 6) centred on 0 gives (±1, ±2, ±3), the four upper corners first.
std::vector<Vector3> CornersOf(const BoxCollider& box) {
    std::vector<Vector3> corners;
    for (const float y : {1.0f, -1.0f}) {
        for (const Vector2& side : {Vector2(1, 1), Vector2(1, -1), Vector2(-1, -1), Vector2(-1, 1)}) {
            corners.push_back(box.Center() + box.Size() / 2.0f * Vector3(side.x, y, side.y));
        }
    }
    return corners;
}

void AddLanePoints(std::vector<LanePoint>& points, const RacePath& path, const Component& owner,
                   const std::vector<Vector3>& localPoints) {
    for (const Vector3& local : localPoints) {
        points.push_back(RacePathExtension::CalculatePoint(path, owner.GetTransform()->TransformPoint(local)));
    }
}

ObstacleInfo::ObstacleInfo(Weak<SceneObject> obstacle) {
    const auto track = RaceTrack::FindInScene();
    // Each early return leaves the rectangle at its zero defaults.
    if (!track || !RacePathExtension::IsValid(track->Path())) {
        Log::Write(LogLevel::Error, track ? "Path is invalid" : "Can't find race track");
        return;
    }

    const auto& path = *track->Path();
    std::vector<LanePoint> points;
    for (const auto& box : obstacle->FindAllInChildren<BoxCollider>())
        AddLanePoints(points, path, *box, CornersOf(*box));
    for (const auto& sphere : obstacle->FindAllInChildren<SphereCollider>()) {
        const auto pose = sphere->GetTransform();
        const auto center = RacePathExtension::CalculatePoint(path, pose->TransformPoint(sphere->Center()));
        const float radius = sphere->Radius() * pose->Scale().x;
        // Two opposite corners are enough for a sphere. A centre at distance 50 and offset 2 with
        // radius 1.5 gives (48.5, 0.5) and (51.5, 3.5).
        points.push_back({center.Distance - radius, center.Offset - radius});
        points.push_back({center.Distance + radius, center.Offset + radius});
    }
    if (points.empty()) {
        Log::Error("{} doesn't have collider to create obstacle info", obstacle->Name());
        return;
    }
    Cover(path, points);
}

ObstacleInfo::ObstacleInfo(const RacePath& path, const BoxCollider& box) {
    std::vector<LanePoint> points;
    AddLanePoints(points, path, box, CornersOf(box));
    Cover(path, points);
}

void ObstacleInfo::Cover(const RacePath& path, const std::vector<LanePoint>& points) {
    const auto bounds = RacePathExtension::CalculateBounds(path, points);
    // A shape across the start line can be measured outside the lap, so the distance is wrapped:
    // on a path of 1000, -2 becomes 998.
    Distance = Math::Repeat(bounds.Distance(), path.Length());
    Offset = bounds.Offset();
    Extents = bounds.Extents;
}

}  // namespace race
