/*
 * Keeps each obstacle's rectangle in path coordinates, distance along and offset to the right, and
 * lists it with `AICenter` while it is enabled. Enabling registers the obstacle, places it with
 * `UpdateBound(true)` and joins the game loop, whose `Process` calls then refresh it on some
 * frames. Placing has to come before measuring, because `CalulateBoxBound` projects the box on the
 * axes of `_projector`, which placing sets. Measuring a box also rewrites `Offsets`, and these
 * reach the centre only when it is next placed.
 */
#include "race/bots/lanes/obstacle_bounds.h"

#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "engine/scene/transform.h"
#include "race/blackboard/blackboard_keys.h"
#include "race/blackboard/game_world.h"
#include "race/bots/lanes/ai_center.h"
#include "race/track/race_path_extension.h"

namespace race {

DESCRIBE(ObstacleBounds, FIELD(Collider).Optional(), FIELD(Offsets), FIELD(Clearance));
DESCRIBE(ObstacleBoxBounds);
DESCRIBE(ObstacleSphereBounds);
DESCRIBE(CarObstacleBounds);
DESCRIBE(DynamicObstacleBounds);
DESCRIBE(ItemBounds, FIELD(AbilityIdentity));

namespace {

// A car or hazard that is less than this from where it was last updated keeps its rectangle.
constexpr float LeastMove = 0.001f;

/// Spreads the obstacles over the frames.
struct RefreshSlots {
    int Count = 0;
};

}  // namespace

void ObstacleBounds::Process(float) {
    if (IsDue()) UpdateBound(false);
}

void ObstacleBounds::UpdateBound(bool isGlobal) {
    const auto path = TrackPath();
    if (!path) return;

    const Vector3 position = GetTransform()->Position();
    // An object that has not moved keeps its last place, which saves the search. `_placedPosition`
    // starts at infinity, so the first call searches in any case.
    if (isGlobal || position != _placedPosition) _place = path->CalculateClosestPointOnPathData(position);
    _placedPosition = position;
    PlaceAt(*path, _place);
}

void ObstacleBounds::WhenCreated() {
    // Obstacles created one after another get the slots 0, 1, 2, 3, 4, 0 and so on, which shares
    // the searches out among the frames.
    frameUpdate = Global<RefreshSlots>().Count++ % RefreshFrames;
    if (_ignoresScenery && IsScenery()) SetEnabled(false);
}

void ObstacleBounds::WhenEnabled() {
    // Kinds that want a box or a sphere look for it before they call this, so the general search
    // serves only when they found none.
    if (!Collider) Collider = Find<engine::Collider>();
    AICenter::Current().ObstacleInfos.Add(this);
    UpdateBound(true);
    GameLoop::Add(this);
}

void ObstacleBounds::WhenDisabled() {
    AICenter::Current().ObstacleInfos.Remove(this);
    GameLoop::Remove(this);
}

bool ObstacleBounds::IsDue() const {
    // Slot 3 is due on frames 3, 8, 13 and so on.
    return !IsStatic && Time::FrameCount() % RefreshFrames == frameUpdate;
}

// `_projector` is set first because `OffsetFrom` measures against it. An object 2 to the right of
// the point at distance 120, with `Offsets` of (1, 0.5), gets the centre (121, 2.5).
void ObstacleBounds::PlaceAt(const RacePath& path, RacePath::TimeOnPathData place) {
    _projector = path.GetRawDirectionPoint(place);
    Bounds.Position = Vector2(path.GetDistance(place), OffsetFrom(_projector)) + Offsets;
}

void ObstacleBounds::SetBoundExtents() {
    if (const auto box = Collider.As<BoxCollider>()) {
        CalulateBoxBound(*box, _projector);
    } else if (const auto sphere = Collider.As<SphereCollider>()) {
        Bounds.Extents = Vector2(sphere->Radius() * LargestScale());
    } else {
        // Leaves before the clearance is added: these extents were not overwritten, so each call
        // would widen them again.
        return;
    }
    Bounds.Extents.y += Clearance;
}

// For a box turned only within the plane of the path, two neighbouring corners are enough, as the
// opposite ones differ just in sign. With half sizes of 1 by 2 and a turn of 30 degrees, one
// corner gives the larger reach along, 2.23, and the other the larger reach across, 1.87.
void ObstacleBounds::CalulateBoxBound(const BoxCollider& col, const DirectionalPoint& projector) {
    const auto inLane = [&](Vector3 world) {
        return Vector2(Dot(world, projector.Tangent), Dot(world, projector.Right()));
    };
    const auto& pose = *GetTransform();
    const Vector3 half = pose.Scale() * col.Size() / 2.0f;
    const Vector2 rightCorner = inLane(pose.Rotation() * half);
    const Vector2 leftCorner = inLane(pose.Rotation() * Vector3(-half.x, half.y, half.z));

    // Replaces whatever `Offsets` held, so for a measured box the value from content does not
    // last.
    Offsets = inLane(pose.Rotation() * (pose.Scale() * col.Center()));
    Bounds.Extents = {std::max(std::abs(rightCorner.x), std::abs(leftCorner.x)),
                      std::max(std::abs(rightCorner.y), std::abs(leftCorner.y))};
}

void ObstacleBoxBounds::WhenEnabled() {
    if (!Collider) Collider = Find<BoxCollider>();
    ObstacleBounds::WhenEnabled();
    IsStatic = true;

    // It is never measured again, so the collider's displacement has to count at once.
    Bounds.Position -= Offsets;
    // This rewrites `Offsets`, so the old ones are taken off before it and the new ones added
    // after. A centre at 50 whose offset along goes from 0 to 1 ends at 51.
    SetBoundExtents();
    Bounds.Position += Offsets;
}

void ObstacleSphereBounds::Process(float) {
    if (!IsDue()) return;

    UpdateBound(false);
    // Measured at each refresh, so the extents follow a sphere whose radius or scale changes.
    SetBoundExtents();
}

void ObstacleSphereBounds::WhenEnabled() {
    if (!Collider) Collider = Find<SphereCollider>();
    ObstacleBounds::WhenEnabled();
    SetBoundExtents();
}

void CarObstacleBounds::Process(float) {
    const Vector3 position = GetTransform()->Position();
    // `_previusPosition` changes only after an update, so slow creeping adds up until it reaches
    // `LeastMove`.
    if (!IsDue() || Distance(position, _previusPosition) < LeastMove) return;

    UpdateBound(false);
    _previusPosition = position;
}

void CarObstacleBounds::UpdateBound(bool) {
    const auto path = TrackPath();
    if (!path || !_controller) return;

    const float travelled = _controller->TravelDistance();
    _projector = path->GetDirectionalPointAtDistance(travelled);
    const float ahead = Dot(_projector.Tangent, GetTransform()->Position() - _projector.Position);
    // `ahead` corrects for a car that is not level with its travelled distance. At 995 travelled
    // and 8 ahead on a path of 1000, the wrap gives 3 instead of 1003, before `Offsets` are added.
    Bounds.Position = Vector2(Math::Repeat(travelled + ahead, path->Length()), OffsetFrom(_projector)) + Offsets;
}

void CarObstacleBounds::StaticBounds() {
    // Calls the base's search by name, since the override does nothing without a controller and
    // would go by the distance of a disabled one.
    ObstacleBounds::UpdateBound(true);
    SetBoundExtents();
}

void CarObstacleBounds::WhenEnabled() {
    if (!Collider) Collider = Find<BoxCollider>();
    // Has to be found before the base is enabled, which calls `UpdateBound` and so needs it.
    _controller = FindInParents<ITravellingObstacle>();
    if (!_controller || !_controller.As<Component>()->IsEnabled()) IsStatic = true;
    _previusPosition = GetTransform()->Position();
    ObstacleBounds::WhenEnabled();
    IsStatic ? StaticBounds() : SetBoundExtents();
}

void DynamicObstacleBounds::Process(float) {
    const Vector3 position = GetTransform()->Position();
    // Goes by the frame number alone, so hazards of this kind share the frames 0, 5, 10 and so on,
    // whatever their slot or `IsStatic`.
    if (Time::FrameCount() % RefreshFrames != 0 || Distance(position, _previusPosition) < LeastMove) return;

    UpdateBound(false);
    _previusPosition = position;
}

void DynamicObstacleBounds::UpdateBound(bool isGlobal) {
    constexpr float WindowBehind = 0.1f;
    constexpr float WindowAhead = 0.5f;
    const auto path = TrackPath();
    if (!path) return;

    const Vector3 position = GetTransform()->Position();
    // After a global call has found distance 40, the next search covers 39.9 to 40.5. Enabling
    // makes that global call, without which the window would start around 0.
    const auto place = isGlobal ? path->CalculateClosestPointOnPathData(position)
                                : RacePathExtension::CalculateClosestPointOnPathData(
                                      *path, position, _distanceOnPath - WindowBehind, _distanceOnPath + WindowAhead);
    _distanceOnPath = path->GetDistance(place);
    PlaceAt(*path, place);
}

void DynamicObstacleBounds::WhenEnabled() {
    _previusPosition = GetTransform()->Position();
    ObstacleBounds::WhenEnabled();
    if (Collider.Is<BoxCollider>()) SetBoundExtents();
}

// The second half of the test below is true only until the age passes one second. With an age of
// 0.99 and a `dt` of 0.02, the item is measured in that frame whatever its slot, and later only
// when due.
void ItemBounds::Process(float dt) {
    constexpr float SecondsToSpread = 1;
    _age += dt;
    ObstacleBounds::Process(dt);
    // One that is static is still measured once.
    if (_age >= SecondsToSpread && (IsDue() || _age - dt < SecondsToSpread)) SetBoundExtents();
}

void ItemBounds::UpdateBound(bool) {
    const auto path = TrackPath();
    if (!path) return;

    // The distance stays as it was read on enabling; only the sideways offset follows the object.
    _projector = path->GetDirectionalPointAtDistance(_distanceOnPath);
    Bounds.Position = Vector2(Math::Repeat(_distanceOnPath, path->Length()), OffsetFrom(_projector)) + Offsets;
}

// Each kind of item has a single key, so a later drop of the same kind can overwrite it. An
// identity without a key leaves the distance as it was.
void ItemBounds::SetupData() {
    const auto read = [this](TypedKey<float> key) { _distanceOnPath = GameWorld::Data().GetValue(key); };
    switch (AbilityIdentity) {
        case Ability::Identity::Spike: return read(BlackboardKeys::SpikeDistanceOnPath);
        case Ability::Identity::Oil: return read(BlackboardKeys::OilDistanceOnPath);
        case Ability::Identity::Storm: return read(BlackboardKeys::ElectricstormDistanceOnPath);
        default: return;
    }
}

void ItemBounds::WhenEnabled() {
    _age = 0;
    // Comes before the base is enabled, which places the item at the distance read here.
    SetupData();
    ObstacleBounds::WhenEnabled();
}

}  // namespace race
