#pragma once

#include <string>
#include <vector>

#include "engine/animation/clip_track.h"
#include "engine/core/asset.h"
#include "engine/core/node.h"

namespace engine {

/// Calls the described method of that name on every component of the animated object that has one.
struct ClipEvent {
    float Time = 0;
    std::string Method;
    Node Argument;
};

/// `{at: 0.5, call: Method, with: argument}`.
void ReadContent(const Node& node, ClipEvent& event);

/// Keyed values for an object and its children, and calls at set times. docs/animation.md shows how one is written.
class AnimationClip : public Asset {
public:
    DESCRIBED(AnimationClip);

    /// In seconds: as written, or up to the last key or event. A still pose counts as one second.
    float Length() const;
    bool IsLooping() const { return _loop; }
    const std::vector<ClipTrack>& Tracks() const { return _tracks.All; }
    /// How far it carries its object each time that it plays, in the object's own axes. See `Animator::OnTravel`.
    Vector3 Travel() const { return _travel; }

    // A position counts in lengths of the clip: 0.5 is its middle, and it goes on past 1.

    float TimeAt(double position) const;
    /// Makes the calls that lie from `from` up to but without `to`; at 1 itself for a clip that does not loop.
    void RaiseEvents(Weak<SceneObject> object, double from, double to) const;

private:
    float _length = 0;
    bool _loop = false;
    ClipTracks _tracks;
    std::vector<ClipEvent> _events;
    Vector3 _travel;
};

}  // namespace engine
