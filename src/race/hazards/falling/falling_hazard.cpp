/*
 * Holds a body above the road until a car comes near, then lets physics bring it down and reports
 * the landing to the derived class. The trigger point supplies the car to watch, and the frame
 * loop compares distances to decide on the drop. Landing is noticed either by contact with the
 * road layer or by nearness to the ground point found at creation, and whichever comes first wins.
 * Derived classes add their effects through the armed, dropped and landed hooks.
 */
#include "race/hazards/falling/falling_hazard.h"

#include "common/components/game_layers.h"
#include "common/components/hierarchy.h"
#include "engine/core/describe.h"
#include "engine/physics/collision.h"
#include "race/hazards/placement.h"
#include "race/track/road_below.h"

namespace race {

DESCRIBE(FallingHazard, FIELD(lapActive), FIELD(lapDisable), FIELD(distanceToAction), FIELD(fallingForce),
         FIELD(triggerPoint).Optional(), FIELD(rigidbody), FIELD(noticeBoard).Optional(), FIELD(meshRenderers),
         FIELD(colliders), FIELD(audioSource).Optional(), FIELD(rayDistance));

void FallingHazard::WhenCollisionEntered(const Collision& collision) {
    if (collision.Other->GetObject()->Layer() == GameLayers::Road) Land();
}

void FallingHazard::WhenCreated() {
    // Kinematic and without gravity, the body hangs still until Drop releases it.
    rigidbody->SetKinematic(true);
    rigidbody->UseGravity = false;
    Helper::SetActive(noticeBoard, false);

    // Without a board, the hazard's own position is projected onto the path instead.
    const Vector3 board = (noticeBoard ? noticeBoard : GetObject())->GetTransform()->Position();
    projecter = HazardPath().GetClosestDirectionalPointOnPath(board);
    // Signed distance along the path's right, negative on the left; OnInteract uses it to put the
    // board back on the same side.
    right = Dot(board - projecter.Position, projecter.Right());
    GetGroundPoint();
    // Without a trigger point no car is ever set as the target, so EachFrame neither drops the
    // hazard nor checks for the ground.
    if (!triggerPoint) return;

    triggerPoint->Serve(GetTransform(), lapActive, lapDisable);
    triggerPoint->OnDisplayObstacle += Bind(this, &FallingHazard::OnDisplayObstacle);
    triggerPoint->OnInteract += Bind(this, &FallingHazard::OnInteract);
    triggerPoint->OnHideObstacle += Bind(this, &FallingHazard::OnHideObstacle);
}

void FallingHazard::GetGroundPoint() {
    const auto road = RoadBelow(GetTransform()->Position(), rayDistance);
    // groundPos then stays empty, and only a contact with the road can end the fall.
    if (!road) return Log::Warning("Ground not found! Check Layer or Collider.");

    groundPos = road->Point;
    Log::Info("Ground found at: ({:.2f}, {:.2f}, {:.2f})", groundPos->x, groundPos->y, groundPos->z);
}

void FallingHazard::PlayOnce(Weak<AudioClip> clip) const {
    if (audioSource) audioSource->PlayOneShot(clip);
}

void FallingHazard::Pin(bool isKinematic) const {
    rigidbody->SetKinematic(isKinematic);
    rigidbody->UseGravity = !isKinematic;
    // The strong drag matters when the body is left dynamic: it soon loses its remaining speed but
    // can still be moved.
    rigidbody->Drag = 25;
    rigidbody->AngularDrag = 0.5f;
}

void FallingHazard::EachFrame() {
    if (!targetTrans || onGround) return;

    const Vector3 position = GetTransform()->Position();
    // The distance includes the height: hanging 15 above the car with distanceToAction at 25, it
    // drops when the car is 20 away along the level.
    if (!isFalling && Distance(position, targetTrans->Position()) < distanceToAction) Drop();
    if (groundPos && Distance(position, *groundPos) < _landingDistance) Land();
}

void FallingHazard::OnDisplayObstacle() {
    for (const auto& collider : colliders) collider->SetEnabled(true);
    for (const auto& renderer : meshRenderers) renderer->SetEnabled(true);
}

void FallingHazard::OnInteract(bool, Vector3, Weak<Transform> car) {
    constexpr float BoardHeight = 2;
    // A later firing replaces the car that is being watched.
    targetTrans = car;
    WhenArmed();
    if (!noticeBoard) return;

    PlaceBeside(*noticeBoard->GetTransform(), projecter, right, BoardHeight);
    noticeBoard->SetActive(true);
}

void FallingHazard::OnHideObstacle() {
    Helper::SetActive(noticeBoard, false);
    GetObject()->SetActive(false);
}

void FallingHazard::Drop() {
    isFalling = true;
    // The body must be released first, because a kinematic one does not respond to forces. The
    // velocity change below ignores mass, so fallingForce is a speed.
    rigidbody->SetKinematic(false);
    rigidbody->UseGravity = true;
    rigidbody->AddForce(Vectors::Down * fallingForce, ForceMode::VelocityChange);
    WhenDropped();
}

void FallingHazard::Land() {
    // Contact and nearness can both report the same landing; the exchange lets WhenLanded run
    // once.
    if (std::exchange(onGround, true)) return;

    // A fast body is well into the road by the step that reports the contact.
    if (groundPos && GetTransform()->Position().y < groundPos->y) GetTransform()->SetPosition(*groundPos);
    WhenLanded();
}

}  // namespace race
