#include "spare/ui/motion/anim_collection.h"

#include "engine/animation/gui_tweens.h"
#include "engine/core/describe.h"
#include "spare/ui/motion/anim_steps.h"

namespace ui {

DESCRIBE_ENUM(AnimType, Move, Rotate, Scale, Size, Alpha, Color);
DESCRIBE(Anim_Collection, FIELD(animType), FIELD(easeType), FIELD(posType), FIELD(animTime), FIELD(animCurve),
         FIELD(_targetGraphic).Optional(), FIELD(_canvasGroup).Optional(), FIELD(targetRectTrans).Optional(),
         FIELD(targetTrans).Optional(), FIELD(_color), FIELD(_alphas), FIELD(_vector2s), FIELD(_vector3s),
         FIELD(_quaternions));
DESCRIBE(Anim_SetAllInOne, FIELD(animCollection), METHOD(PlayAnim));

namespace {

Vector4 ChannelsOf(Quaternion rotation) {
    return {rotation.x, rotation.y, rotation.z, rotation.w};
}

/// Blending the four channels and normalising the result turns one rotation into another.
TweenProperty RotationChannelsOf(Weak<Transform> target) {
    return TweenProperty::Of(
        target, [](Transform& pose) { return ChannelsOf(pose.LocalRotation()); },
        [](Transform& pose, Vector4 blend) {
            pose.SetLocalRotation(glm::normalize(Quaternion(blend.w, blend.x, blend.y, blend.z)));
        });
}

/// Each with the sign that lies the short way round from `start`.
std::vector<TweenValue> RotationEnds(const std::vector<Quaternion>& rotations, Quaternion start) {
    std::vector<TweenValue> ends;
    ends.reserve(rotations.size());
    for (const Quaternion& rotation : rotations)
        ends.emplace_back(ChannelsOf(glm::dot(rotation, start) < 0 ? -rotation : rotation));
    return ends;
}

}  // namespace

void Anim_Collection::PlayAnim(int index) {
    const Track track = ChooseTrack();
    if (track.Ends.empty()) return Log::Error("Data or Target Invalid");

    if (easeType == EaseType::AnimCurve) RearrangeAnimCurveTo01();
    _property = track.Property;
    _startData = _property.Read();
    _endData = track.Ends[Math::Clamp(index, 0, static_cast<int>(track.Ends.size()) - 1)];
    _run.Start(animTime, Bind(this, &Anim_Collection::PlayAnimProcess));
}

Anim_Collection::Track Anim_Collection::ChooseTrack() const {
    const auto track = [](auto target, auto propertyOf, const auto& values) {
        return target ? Track{propertyOf(target), {values.begin(), values.end()}} : Track();
    };
    const auto positionOf = [this](Weak<Transform> target) { return PositionProperty(target, posType); };

    switch (animType) {
        case AnimType::Move:
            return posType == PosType::Anchored ? track(targetTrans, positionOf, _vector2s)
                                                : track(targetTrans, positionOf, _vector3s);
        case AnimType::Rotate:
            if (!targetTrans) break;
            return {RotationChannelsOf(targetTrans), RotationEnds(_quaternions, targetTrans->LocalRotation())};
        case AnimType::Scale: return track(targetTrans, Tweens::ScaleOf, _vector3s);
        case AnimType::Size: return track(targetRectTrans, Tweens::SizeDeltaOf, _vector2s);
        case AnimType::Alpha: return track(_canvasGroup, Tweens::AlphaOf, _alphas);
        case AnimType::Color: return track(_targetGraphic, Tweens::ColorOf, _color);
    }
    return {};
}

void Anim_Collection::RearrangeAnimCurveTo01() {
    auto keys = animCurve.Keys();
    if (keys.size() < 2 || keys.back().Time == 0 || keys.back().Value == 0) {
        animCurve = Curve::Linear(0, 0, 1, 1);
        return;
    }
    const Curve::Key last = keys.back();
    for (Curve::Key& key : keys) {
        key.Time /= last.Time;
        key.Value /= last.Value;
    }
    animCurve = Curve(std::move(keys));
}

void Anim_Collection::PlayAnimProcess() {
    const float time = _run.Elapsed() / animTime;
    float process = easeType == EaseType::AnimCurve ? animCurve.Evaluate(time) : EaseProgress(easeType, time);
    if (_run.Advance(animTime)) process = 1;
    if (_property.Target.IsAlive()) _property.Write(_startData + (_endData - _startData) * Math::Clamp01(process));
}

void Anim_SetAllInOne::PlayAnim(int index) {
    for (const auto& collection : animCollection) collection->PlayAnim(index);
}

}  // namespace ui
