#pragma once

#include <bitset>
#include <string>
#include <string_view>
#include <vector>

#include "engine/animation/ease.h"
#include "engine/animation/tween_value.h"

namespace engine {

class SceneObject;

/// A kind of value that clips can drive.
struct ClipProperty {
    std::string_view Name;
    std::string_view Channels;  ///< A letter for each; none for a plain number.
    /// Throws `MissingError` when the object lacks the component.
    TweenProperty (*Of)(const SceneObject& object) = nullptr;
    bool IsAngle = false;
    bool IsSwitch = false;  ///< Holds each key until the next.
    bool IsTurn = false;    ///< A quaternion: its opposite is the same turn, and the writer normalises it.
};

/// The keys of one property of one object.
struct ClipTrack {
    struct Key {
        float Time = 0;
        TweenValue Value;
        Ease Arrival = Ease::InOutSine;  ///< Eases the way from the key before.
    };

    /// Beyond its ends it keeps their values.
    TweenValue ValueAt(float time) const;

    std::string Path;  ///< From the animated object; empty for that itself.
    const ClipProperty* Property = nullptr;
    std::bitset<4> Channels;
    std::vector<Key> Keys;  ///< At least one, in order of time.
};

struct ClipTracks {
    std::vector<ClipTrack> All;
};

/// A map from `path/property.channel` to keys; see docs/animation.md.
void ReadContent(const Node& node, ClipTracks& tracks);

}  // namespace engine
