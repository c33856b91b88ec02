/*
 * Plays a clip by advancing a clock in game time and showing the frame that it falls on. Preparing
 * and seeking only set flags; the frame callback handles one of them at a time, preparation first,
 * and advances the clock only when neither is pending.
 */
#include "engine/effects/video_player.h"

#include <utility>

#include "engine/core/describe.h"
#include "engine/core/frame_time.h"

namespace engine {

DESCRIBE(VideoClip, FIELD(Frames), FIELD(FrameRate), FIELD(Sound).Optional());
DESCRIBE(VideoPlayer, FIELD(_clip).Optional(), FIELD(Loop), FIELD(PlayOnEnable), FIELD(Display),
         FIELD(Speaker).Optional(), FIELD(OnPrepared), FIELD(OnSeekCompleted), FIELD(OnEnded), METHOD(Play),
         METHOD(Pause), METHOD(Stop));

void VideoPlayer::SetClip(Weak<VideoClip> clip) {
    Stop();
    _clip = clip;
}

void VideoPlayer::Play() {
    // The exchange is not reached without a clip, so the player does not count as playing. A
    // second call while playing leaves the sound alone.
    if (!_clip || std::exchange(_isPlaying, true)) return;

    if (!_isPrepared) Prepare();
    if (_time >= _clip->Length()) _time = 0;
    if (_time == 0) return StartSound();
    if (Speaker) Speaker->Resume();
}

void VideoPlayer::Pause() {
    _isPlaying = false;
    if (Speaker) Speaker->Pause();
}

void VideoPlayer::Stop() {
    _isPlaying = _isPreparing = _isPrepared = _isSeeking = false;
    _time = 0;
    if (Speaker) Speaker->Stop();
}

int VideoPlayer::Frame() const {
    // At its end a clip of 30 frames at 15 a second has a time of 2, which gives 30 and is clamped
    // to 29. An empty clip gives 0.
    return _clip ? Math::Clamp(Math::FloorToInt(_time * _clip->FrameRate), 0, std::max(_clip->FrameCount() - 1, 0)) : 0;
}

void VideoPlayer::Seek(int frame) {
    // To the middle of the frame, where rounding cannot show its neighbour.
    if (_clip && _clip->Length() > 0) {
        _time = (static_cast<float>(Math::Clamp(frame, 0, _clip->FrameCount() - 1)) + 0.5f) / _clip->FrameRate;
    }
    if (Speaker) Speaker->Stop();
    _isSeeking = true;
}

void VideoPlayer::ClearPicture() {
    if (Display) Display->SetEnabled(false);
}

void VideoPlayer::WhenEnabled() {
    if (PlayOnEnable) Play();
}

void VideoPlayer::EachFrame() {
    // The flag is cleared before the event is raised, so a handler may ask for another
    // preparation.
    if (std::exchange(_isPreparing, false)) {
        _isPrepared = true;
        OnPrepared.Raise();
        if (_isPlaying) ShowFrame();
    } else if (std::exchange(_isSeeking, false)) {
        ShowFrame();
        OnSeekCompleted.Raise();
    } else if (_isPlaying && _clip) {
        Advance();
    }
}

void VideoPlayer::Advance() {
    _time += Time::Delta();
    const bool hasEnded = _time >= _clip->Length();
    // Settled before `OnEnded` is raised, so a handler that calls `Play` starts the clip over.
    if (hasEnded) _isPlaying = Loop;
    if (hasEnded && Loop) {
        // Keeps the excess: 2.03 seconds into a clip of 2 becomes 0.03.
        _time = Math::Repeat(_time, _clip->Length());
        StartSound();
    }
    ShowFrame();
    if (hasEnded) OnEnded.Raise();
}

void VideoPlayer::ShowFrame() {
    if (!Display || !_clip || _clip->Frames.empty()) return;

    Display->SetSprite(_clip->Frames[Frame()]);
    Display->SetEnabled(true);
}

void VideoPlayer::StartSound() {
    if (!Speaker) return;

    Speaker->SetClip(_clip->Sound);
    Speaker->Play();
}

}  // namespace engine
