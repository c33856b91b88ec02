/*
 * Holds three independent components for framing cars. One fills a target group directly, one
 * builds a group around a main target and reweighs the others each frame, and one turns its object
 * along the track or towards a target. The weighing does nothing until SetTarget has named a main
 * target.
 */
#include "spare/race/camera/cutscene/target_groups.h"

#include "common/math/math_kit.h"
#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "race/track/race_track.h"

namespace race {

DESCRIBE(CameraTargetGroupSet, FIELD(_targetGroup));
DESCRIBE(CameraTargetGroupWeight, FIELD(_targetGroup), FIELD(_trackingDistance), FIELD(_radiusMainTarget),
         FIELD(_radiusOther));
DESCRIBE(CameraTargetGroupLookAt, FIELD(rotSpeed), METHOD(LookAtRace));

namespace {

constexpr float WeightPerUnitCloser = 1.5f;
/// How much more than the main target another one may weigh.
constexpr float HeaviestShare = 1.3f;
constexpr float TrackTurnRate = 10;

}  // namespace

void CameraTargetGroupSet::Add(const std::vector<TargetGroupData>& datas) {
    for (const auto& data : datas) AddSingle(data);
}

void CameraTargetGroupWeight::SetTarget(Weak<Transform> mainTargetTrans,
                                        const std::vector<Weak<Transform>>& otherTargetsTrans) {
    _mainTarget = mainTargetTrans;
    // Earlier members are discarded. The main target's weight is the tracking distance itself, and
    // the others start at 0 until they come within it.
    _targetGroup->Targets = {{_mainTarget, _trackingDistance, _radiusMainTarget}};
    for (const auto& other : otherTargetsTrans) _targetGroup->Targets.push_back({other, 0, _radiusOther});
}

void CameraTargetGroupWeight::EachFrame() {
    if (!_mainTarget) return;

    for (auto& member : _targetGroup->Targets) {
        if (!member.Target || member.Target == _mainTarget) continue;

        const float closer = _trackingDistance - Distance(member.Target->Position(), _mainTarget->Position());
        // With a tracking distance of 30, a target 20 away is 10 closer and weighs 1.3 * 15 =
        // 19.5. From 10 away inwards the cap of 30 applies, and the weight stays at 39.
        if (closer >= 0) member.Weight = HeaviestShare * std::min(WeightPerUnitCloser * closer, _trackingDistance);
    }
}

void CameraTargetGroupLookAt::LookAtTarget(Weak<Transform> target) {
    _target = target;
    _followsTrack = false;
}

void CameraTargetGroupLookAt::EachFrame() {
    Transform& pose = *GetTransform();
    const auto turnTo = [&](Quaternion goal, float rate) {
        // Each frame covers a share of the angle that is left, so the turn slows as it nears its
        // goal: a rate of 10 over 0.02 seconds covers a fifth.
        pose.SetRotation(Slerp(pose.Rotation(), goal, rate * Time::Delta()));
    };

    if (!_followsTrack) {
        // The height difference is removed so that the object stays level. Without a target it
        // keeps its rotation.
        if (_target) turnTo(LookRotation(MathKit::WithY(_target->Position() - pose.Position(), 0)), rotSpeed);
    } else if (const auto track = RaceTrack::Instance(); track && track->Path()) {
        const RacePath& path = *track->Path();
        turnTo(path.GetRawDirectionPoint(path.CalculateClosestPointOnPathData(pose.Position())).Rotation(),
               TrackTurnRate);
    }
}

}  // namespace race
