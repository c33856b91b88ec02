#include "race/vehicle/body/wheel_raycast_batcher.h"

#include "common/events/channels.h"
#include "engine/core/describe.h"
#include "race/vehicle/body/springs.h"

namespace race {

DESCRIBE(WheelRaycastBatcher, METHOD(Init));

namespace {

/// Apart from the batcher, since a wheel may be created before it.
struct WheelRays {
    std::vector<Weak<RaycastSpring>> Springs;
    float MaxDistance = 0;
};

}  // namespace

void WheelRaycastBatcher::AddRaycastSpring(Weak<RaycastSpring> spring) {
    Global<WheelRays>().Springs.push_back(spring);
}

void WheelRaycastBatcher::SetMaxDistance(float distance) {
    Global<WheelRays>().MaxDistance = distance;
}

void WheelRaycastBatcher::Init() {
    GameCore::Remove(this);
    GameCore::Add(this);
}

void WheelRaycastBatcher::TickUpdate(float) {
    auto& rays = Global<WheelRays>();
    std::erase_if(rays.Springs, [](Weak<RaycastSpring> spring) { return !spring; });
    for (const auto& spring : rays.Springs) spring->CastRay(rays.MaxDistance);
}

void WheelRaycastBatcher::WhenCreated() {
    MonoSingleton::WhenCreated();
    if (!IsInstance()) return;

    Init();  // Cars stand on their springs during the loading too.
    ChannelCenter::AddListener(Channels::CompleteLoading, Bind(this, &WheelRaycastBatcher::Init));
}

void WheelRaycastBatcher::WhenDestroyed() {
    MonoSingleton::WhenDestroyed();
    GameCore::Remove(this);
    ChannelCenter::RemoveListener(Channels::CompleteLoading, Bind(this, &WheelRaycastBatcher::Init));
}

}  // namespace race
