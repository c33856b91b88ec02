#pragma once

#include <vector>

#include "engine/cameras/target_group.h"
#include "race/layer.h"

namespace race {

using TargetGroupData = TargetGroupMember;

/// Fills the target group of its object.
class CameraTargetGroupSet : public Component {
public:
    DESCRIBED(CameraTargetGroupSet);

    void Set(std::vector<TargetGroupData> datas) { _targetGroup->Targets = std::move(datas); }
    void Add(const std::vector<TargetGroupData>& datas);
    void AddSingle(const TargetGroupData& data) { _targetGroup->Targets.push_back(data); }

private:
    Weak<TargetGroup> _targetGroup;
};

/// Frames a main target together with others, which weigh more as they come closer to it.
class CameraTargetGroupWeight : public Component {
public:
    DESCRIBED(CameraTargetGroupWeight);

    void SetTarget(Weak<Transform> mainTargetTrans, const std::vector<Weak<Transform>>& otherTargetsTrans);

private:
    void EachFrame() override;

    Weak<TargetGroup> _targetGroup;
    float _trackingDistance = 30;  ///< One that is farther away keeps the weight that it last had.
    float _radiusMainTarget = 5;
    float _radiusOther = 3;
    Weak<Transform> _mainTarget;
};

/// Turns its object smoothly along the track, or towards a target.
class CameraTargetGroupLookAt : public Component {
public:
    DESCRIBED(CameraTargetGroupLookAt);

    void LookAtRace() { _followsTrack = true; }
    void LookAtTarget(Weak<Transform> target);

    float rotSpeed = 10;  ///< Towards a target.

private:
    void EachFrame() override;

    bool _followsTrack = true;
    Weak<Transform> _target;
};

}  // namespace race
