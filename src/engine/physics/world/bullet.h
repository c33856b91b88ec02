#pragma once

#include <btBulletDynamicsCommon.h>

#include "engine/math/vector.h"

// Bullet does not care about handedness, so numbers pass to and fro unchanged.

namespace engine {

inline btVector3 ToBullet(Vector3 vector) {
    return {vector.x, vector.y, vector.z};
}

inline btTransform ToBullet(Vector3 position, Quaternion rotation) {
    return btTransform({rotation.x, rotation.y, rotation.z, rotation.w}, ToBullet(position));
}

inline Vector3 FromBullet(const btVector3& vector) {
    return {vector.x(), vector.y(), vector.z()};
}

inline Quaternion FromBullet(const btQuaternion& rotation) {
    return {rotation.w(), rotation.x(), rotation.y(), rotation.z()};
}

inline btDbvtVolume BoxAround(const btCollisionShape& shape, const btTransform& pose) {
    btVector3 min;
    btVector3 max;
    shape.getAabb(pose, min, max);
    return btDbvtVolume::FromMM(min, max);
}

/// The box around a ray of up to this length is hardly larger than the ray, and much quicker to search.
inline constexpr float ShortRay = 10;

/// A move longer than this in one step is a teleport: nothing on the way is touched or pushed.
inline constexpr float TeleportDistance = 10;

}  // namespace engine
