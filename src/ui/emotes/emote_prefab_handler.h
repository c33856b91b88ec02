#pragma once

#include <vector>

#include "common/events/channels.h"
#include "engine/animation/animator.h"
#include "engine/audio/audio_source.h"
#include "engine/gui/graphics/image.h"
#include "engine/scene/component.h"
#include "ui/layer.h"

namespace ui {

struct EmoteElement {
    DESCRIBED(EmoteElement);

    Weak<Image> image;
    Color color = Colors::White;
};

/// On the root of every emote's template: its animation, its sound, and its look while it is locked.
class EmotePrefabHandler : public Component {
public:
    DESCRIBED(EmotePrefabHandler);

    /// Plays once from the start, or stands still there.
    void ExecuteEmoteAnimation(bool play, bool withSound);
    void ExecuteLoopEmoteAnimation(bool withSound);
    void PlayEmoteSound(bool play);
    void SwitchAudioTo3D(int range);
    /// In seconds; 1 without a clip.
    float AnimationLength() const;
    void ApplyLockedEmoteColors() const;
    void ApplyOriginalEmoteColors() const;

    // For whoever makes a template. Each lists all images under the object.
    void GetOriginalEmoteColorDatas() { listEmoteColor_Original = ImagesAsTheyAre(); }
    /// All in `lockedColor`.
    void SetupLockedEmoteColors();
    void SaveLockedEmoteColors() { listEmoteColor_Locked = ImagesAsTheyAre(); }

    int EmoteID = 0;
    Weak<Animator> emoteAnimator;
    Weak<AudioSource> emoteAudioSource;

private:
    void WhenCreated() override;
    Routine Sound();
    std::vector<EmoteElement> ImagesAsTheyAre() const;

    // These replace the controller's first and second clip.
    Weak<AnimationClip> emoteAnimationClip;
    Weak<AnimationClip> emoteAnimationIdleClip;
    Weak<AudioMixerGroup> EmoteAudioChannel;
    float soundDelayStart = 0;
    float soundDelayBetweenEachTime = 0;  ///< 0 for the length of the sound.
    int soundPlayCount = 1;
    std::vector<EmoteElement> listEmoteColor_Original;
    std::vector<EmoteElement> listEmoteColor_Locked;
    Color lockedColor{0.35f, 0.35f, 0.35f, 1};  ///< Of the images that are only in the first list.
};

/// Returns an emote to `Pool` after a while, unless its owner does that.
class EmotePoolObject : public Component {
public:
    DESCRIBED(EmotePoolObject);

    bool manuallyPushBack = false;
    bool poolActive = false;  ///< Switching the object off returns it.

private:
    void WhenEnabled() override;
    void EachFrame() override;
    void WhenDisabled() override;

    float _lifeTime = 3;

    float _timer = 0;
};

}  // namespace ui
