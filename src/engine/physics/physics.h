#pragma once

#include <optional>
#include <vector>

#include "engine/math/ray.h"
#include "engine/physics/collider.h"
#include "engine/physics/collision.h"
#include "engine/physics/rigidbody.h"

namespace engine {

struct RayHit {
    Weak<engine::Collider> Collider;
    Vector3 Point;
    Vector3 Normal;
    float Distance = 0;
};

enum class Triggers { Include, Ignore };

/// Which colliders a query looks at.
struct QueryFilter {
    LayerMask Mask = ~LayerMask::Of({Layers::IgnoreRaycast});
    engine::Triggers Triggers = Triggers::Include;
};

/// The physics world. `Engine::StepPhysics` advances it.
///
/// Queries see a collider that has been moved by its transform where it was at the last step, unless `SyncTransforms`
/// is called; one that has just been enabled or changed they see where it is. A ray does not hit the collider that it
/// starts in. The queries that fill a vector empty it first, so one that is kept allocates nothing.
namespace Physics {

Vector3 Gravity();
void SetGravity(Vector3 gravity);

/// All layers collide with all until told otherwise. This governs triggers too.
void SetLayersCollide(int layer, int otherLayer, bool collide);
bool LayersCollide(int layer, int otherLayer);

void SyncTransforms();

std::optional<RayHit> Raycast(const Ray& ray, float maxDistance = Math::Infinity, QueryFilter filter = {});
/// One hit for each collider, the nearest first.
void RaycastAll(std::vector<RayHit>& hits, const Ray& ray, float maxDistance = Math::Infinity, QueryFilter filter = {});

void OverlapSphere(std::vector<Weak<Collider>>& found, Vector3 center, float radius, QueryFilter filter = {});
void OverlapBox(std::vector<Weak<Collider>>& found, Vector3 center, Vector3 halfExtents, Quaternion rotation = {},
                QueryFilter filter = {});

}  // namespace Physics
}  // namespace engine
