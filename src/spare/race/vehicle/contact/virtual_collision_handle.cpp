/*
 * Compares each frame's box overlaps with the ten slots of colliders already held. Held ones are
 * handled first and raise stay or exit; new ones then take free slots and raise enter. A new
 * contact is also passed to the other collider's own handle, so both sides note it in the same
 * frame.
 */
#include "spare/race/vehicle/contact/virtual_collision_handle.h"

#include "common/components/game_layers.h"
#include "engine/core/describe.h"
#include "engine/physics/physics.h"

namespace race {

DESCRIBE(VirtualCollisionHandle, FIELD(_collider), FIELD(CollisionEnter), FIELD(CollisionStay), FIELD(CollisionExit));

bool VirtualCollisionHandle::CacheCollider(Weak<Collider> hit) {
    if (Holds(hit)) return true;

    const auto free = std::ranges::find_if(_lastHits, [](const auto& slot) { return !slot.has_value(); });
    if (free == _lastHits.end()) return false;

    *free = hit;
    CollisionEnter.Raise(hit);
    return true;
}

void VirtualCollisionHandle::EachFrame() {
    const auto transform = GetTransform();
    Physics::OverlapBox(_hits, transform->TransformPoint(_collider->Center()), _collider->Size() * 0.5f,
                        transform->Rotation(), {GameLayers::CarContactMask});
    for (auto& slot : _lastHits) {
        if (!slot) continue;

        const auto held = *slot;
        const bool stays = std::ranges::find(_hits, held) != _hits.end();
        // Freed before the new hits are handled, so one that leaves makes room for one that enters
        // in the same frame.
        if (!stays) slot.reset();
        (stays ? CollisionStay : CollisionExit).Raise(held);
    }

    for (const auto& hit : _hits) {
        // The query can find this object's own collider, which is no contact.
        if (!hit || hit == _collider || Holds(hit)) continue;

        // Listeners to CollisionEnter may destroy the hit, hence the second test of it below.
        if (!CacheCollider(hit)) {
            Log::Error("Can't interact with collider {}, collider cache has reached max capacity", hit->Name());
        } else if (const auto other = hit ? hit->Find<VirtualCollisionHandle>() : nullptr) {
            other->CacheCollider(_collider);
        }
    }
}

}  // namespace race
