/*
 * Keeps one shared list of respawn points, which a point joins when it is enabled and leaves when
 * it is disabled.
 */
#include "race/track/respawn_point.h"

#include "engine/core/describe.h"
#include "engine/core/global.h"
#include "engine/scene/transform.h"

namespace race {
namespace {

// The list is fetched by type alone, so a type of its own keeps it apart from other vectors.
struct EnabledRespawnPoints : std::vector<Weak<RespawnPoint>> {};

}  // namespace

DESCRIBE(RespawnPoint, FIELD(Range));

const std::vector<Weak<RespawnPoint>>& RespawnPoint::All() {
    return Global<EnabledRespawnPoints>();
}

void RespawnPoint::ManualReload() {
    // Points that are still enabled stay out of the list until they are enabled again.
    Global<EnabledRespawnPoints>().clear();
}

DirectionalPoint RespawnPoint::GetPoint() const {
    const auto transform = GetTransform();
    return {transform->Position(), transform->Forward(), transform->Up()};
}

void RespawnPoint::WhenEnabled() {
    Global<EnabledRespawnPoints>().emplace_back(this);
}

void RespawnPoint::WhenDisabled() {
    std::erase(Global<EnabledRespawnPoints>(), Weak<RespawnPoint>(this));
}

}  // namespace race
