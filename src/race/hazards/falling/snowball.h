#pragma once

#include <vector>

#include "engine/scene/transform.h"
#include "race/layer.h"

namespace race {

class SnowBallColliderEvent;

/// One leg of a snowball's way.
struct SnowballPhase {
    DESCRIBED(SnowballPhase);

    Weak<Transform> Point;
    float MoveSpeed = 0;
    float RotateSpeed = 0;  ///< Degrees a frame, about the ball's own y.
};

/// Rolls from point to point. The first car that touches it stops it, and the next shatters it.
class SnowBallController : public Component {
public:
    DESCRIBED(SnowBallController);

    void StartMove() { _isMoving = true; }
    /// Back to waiting at its start.
    void Reset();
    int HitCount() const { return _hitCount; }
    void WhenTriggerEntered(Weak<Collider> other) override;

private:
    void WhenStarted() override { currentPosition = GetTransform()->Position(); }
    void EachFrame() override;
    void Shatter();

    std::vector<SnowballPhase> _snowballPhases;
    float _distanceThreshold = 0.1f;
    Weak<Transform> _snowBallBreak;
    Weak<SnowBallColliderEvent> _snowBallColliderEvent;
    Weak<SceneObject> _parentPathPoint;

    std::size_t currentStateIndex = 0;
    bool _isMoving = false;
    Vector3 currentPosition;  ///< Its start.
    int _hitCount = 0;
};

/// The zone in which a car sets a snowball rolling.
class SnowBallColliderEvent : public Component {
public:
    DESCRIBED(SnowBallColliderEvent);

    Weak<SceneObject> NoticeBoard() const { return noticeBoard; }
    void WhenTriggerEntered(Weak<Collider> other) override;

private:
    Weak<SnowBallController> _snowBallController;
    Weak<SceneObject> noticeBoard;
};

}  // namespace race
