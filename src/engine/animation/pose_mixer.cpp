#include "engine/animation/pose_mixer.h"

#include <algorithm>
#include <numeric>
#include <utility>

#include "engine/core/log.h"
#include "engine/scene/scene_object.h"

namespace engine {

namespace {

/// Whether two quaternions lie on different sides, where a blend would take the longer way.
bool IsOpposed(const TweenValue& a, const TweenValue& b) {
    return std::inner_product(a.Channels.begin(), a.Channels.end(), b.Channels.begin(), 0.0) < 0;
}

/// The first name may lie at any depth, so a clip fits every skeleton whose bones have the same names.
Weak<SceneObject> FindAnimated(const SceneObject& root, std::string_view path) {
    if (path.empty()) return root.GetObject();
    if (const auto child = root.FindChild(path)) return child;

    const auto slash = path.find('/');
    const auto first = root.FindDescendant(path.substr(0, slash));
    return slash == path.npos || !first ? first : first->FindChild(path.substr(slash + 1));
}

}  // namespace

void PoseMixer::Add(const SceneObject& root, Weak<AnimationClip> clip, double position, float weight) {
    if (!clip || weight <= 0) return;

    const BoundClip& bound = BindClip(root, clip);
    const float time = clip->TimeAt(position);
    for (std::size_t index = 0; const ClipTrack& track : clip->Tracks()) {
        Slot& slot = *_slots[bound.SlotOfTrack[index++]];
        if (!slot.Property.Target.IsAlive()) continue;
        if (slot.Driven.none() && slot.DrivenBefore.none()) slot.Rest = slot.Property.Read();

        TweenValue value = track.ValueAt(time);
        // A spin that has ended at 360 must not unwind as it fades out.
        if (slot.Kind->IsAngle) value = value.NearestTurnTo(slot.Rest);
        if (slot.Kind->IsTurn && IsOpposed(value, slot.Rest)) value = value * -1;
        for (std::size_t channel = 0; channel < track.Channels.size(); ++channel) {
            if (!track.Channels[channel]) continue;
            slot.Offset.Channels[channel] += (value.Channels[channel] - slot.Rest.Channels[channel]) * weight;
        }
        slot.Driven |= track.Channels;
    }
}

void PoseMixer::Apply() {
    // Switching an object on or off runs game code, which may come back here; hence the index and the copy.
    for (std::size_t index = 0; index < _slots.size(); ++index) {
        const auto slot = _slots[index];
        if (slot->Property.Target.IsAlive()) Write(*slot);
    }
}

void PoseMixer::Write(Slot& slot) {
    const auto channels = slot.Driven | slot.DrivenBefore;
    const bool isNew = std::exchange(slot.DrivenBefore, std::exchange(slot.Driven, {})).none();
    TweenValue value = slot.Rest + std::exchange(slot.Offset, {});
    if (channels.none() || (!isNew && value.Channels == slot.Written.Channels)) return;

    slot.Written = value;
    // Other code keeps the channels that no clip drives. Angles are the exception: they do not read back as written.
    if (!channels.all() && !slot.Kind->IsAngle) {
        const TweenValue current = slot.Property.Read();
        for (std::size_t channel = 0; channel < channels.size(); ++channel) {
            if (!channels[channel]) value.Channels[channel] = current.Channels[channel];
        }
    }
    slot.Property.Write(value);
}

void PoseMixer::Release() {
    _slots.clear();
    _clips.clear();
}

const PoseMixer::BoundClip& PoseMixer::BindClip(const SceneObject& root, Weak<AnimationClip> clip) {
    const auto known = std::ranges::find(_clips, clip, &BoundClip::Clip);
    if (known != _clips.end()) return *known;

    BoundClip& bound = _clips.emplace_back(BoundClip{.Clip = clip});
    for (const ClipTrack& track : clip->Tracks()) bound.SlotOfTrack.push_back(BindTrack(root, track));
    return bound;
}

std::size_t PoseMixer::BindTrack(const SceneObject& root, const ClipTrack& track) {
    for (std::size_t index = 0; index < _slots.size(); ++index) {
        if (_slots[index]->Path == track.Path && _slots[index]->Kind == track.Property) return index;
    }

    Slot slot{.Path = track.Path, .Kind = track.Property};
    try {
        slot.Property = track.Property->Of(*FindAnimated(root, track.Path));
    } catch (const MissingError&) {
        Log::Error("A clip drives the {} of '{}', which {} does not have", slot.Kind->Name, slot.Path, root.Path());
    }
    _slots.push_back(std::make_shared<Slot>(std::move(slot)));
    return _slots.size() - 1;
}

}  // namespace engine
