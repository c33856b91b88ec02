#pragma once

#include <bitset>
#include <memory>
#include <string>
#include <vector>

#include "engine/animation/animation_clip.h"

namespace engine {

/// Blends clips and writes the result to an object's tree. Where the weights do not add up to 1, the rest comes from
/// the value that the property had before a clip took it; one that no clip drives any more goes back to that.
class PoseMixer {
public:
    /// The first use of a clip looks up its paths under `root`; one that leads nowhere is logged and left out.
    void Add(const SceneObject& root, Weak<AnimationClip> clip, double position, float weight);
    /// Writes what has been added since the last call. Only values that have changed are written.
    void Apply();
    /// Lets go of all properties where they are.
    void Release();

private:
    struct Slot {
        std::string Path;
        const ClipProperty* Kind = nullptr;
        TweenProperty Property;
        TweenValue Rest;
        TweenValue Offset;  ///< From `Rest`, summed over this pose's clips.
        TweenValue Written;
        std::bitset<4> Driven;
        std::bitset<4> DrivenBefore;
    };
    struct BoundClip {
        Weak<AnimationClip> Clip;
        std::vector<std::size_t> SlotOfTrack;
    };

    const BoundClip& BindClip(const SceneObject& root, Weak<AnimationClip> clip);
    std::size_t BindTrack(const SceneObject& root, const ClipTrack& track);
    static void Write(Slot& slot);

    std::vector<std::shared_ptr<Slot>> _slots;
    std::vector<BoundClip> _clips;
};

}  // namespace engine
