#pragma once

#include <vector>

#include "engine/audio/audio_source.h"
#include "engine/gui/graphics/image.h"

namespace engine {

/// A film as a sequence of pictures, with an optional sound.
class VideoClip : public Asset {
public:
    DESCRIBED(VideoClip);

    int FrameCount() const { return static_cast<int>(Frames.size()); }
    /// In seconds.
    float Length() const { return FrameRate > 0 ? static_cast<float>(FrameCount()) / FrameRate : 0; }

    std::vector<Weak<Sprite>> Frames;
    float FrameRate = 15;
    Weak<AudioClip> Sound;
};

/// Shows a clip on an image, in game time. The image is disabled while there is no picture. Its events always come in
/// a later frame callback, never inside the call that asks for them.
class VideoPlayer : public Component {
public:
    DESCRIBED(VideoPlayer);

    Weak<VideoClip> Clip() const { return _clip; }
    /// Stops what is playing.
    void SetClip(Weak<VideoClip> clip);

    /// Leads to `OnPrepared`, even without a clip.
    void Prepare() { _isPreparing = true; }
    bool IsPrepared() const { return _isPrepared; }

    /// Goes on from where it is, or from the beginning once it has ended. Prepares first if need be.
    void Play();
    void Pause();
    /// Rewinds, and forgets a preparation or a seek that is under way. The picture stays.
    void Stop();
    bool IsPlaying() const { return _isPlaying; }

    int Frame() const;
    /// Jumps to a frame, which silences the sound, and leads to `OnSeekCompleted`.
    void Seek(int frame);
    void ClearPicture();

    bool Loop = false;
    bool PlayOnEnable = false;
    Weak<Image> Display;
    Weak<AudioSource> Speaker;  ///< Absent: no sound.

    Event<> OnPrepared;
    Event<> OnSeekCompleted;
    Event<> OnEnded;  ///< Also at the end of each round of a loop.

private:
    void WhenCreated() override { ClearPicture(); }
    void WhenEnabled() override;
    void WhenDisabled() override { Stop(); }
    void EachFrame() override;

    void Advance();
    void ShowFrame();
    void StartSound();

    Weak<VideoClip> _clip;
    float _time = 0;
    bool _isPreparing = false;
    bool _isPrepared = false;
    bool _isSeeking = false;
    bool _isPlaying = false;
};

}  // namespace engine
