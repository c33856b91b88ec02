/*
 * Turns volumes into mixer levels, and plays music, one-shots and jingles on three audio sources.
 * Volume changes from the broker and the settings reach the mixer through `SetGain`. Music starts
 * in two ways: `PlaySound` starts one looping clip directly, while `PlayRandomBGM` only stores a
 * playlist and silences the source, and `EachFrame` then starts a clip whenever it finds the
 * source silent. A jingle lowers the music's group, and a delayed routine brings it back.
 */
#include "services/sound/sound_manager.h"

#include <cmath>

#include "common/events/static_event_broker.h"
#include "engine/animation/tweens.h"
#include "engine/audio/audio_mixer.h"
#include "engine/audio/audio_source.h"
#include "engine/core/describe.h"
#include "engine/math/random.h"
#include "engine/tasks/wait.h"
#include "services/user/user_data.h"

namespace services {
namespace {

constexpr float MutedDecibels = -100;
constexpr float MusicReturnSeconds = 0.5f;

// The gains at full volume.
constexpr float MainGain = 2;
constexpr float EffectsGain = 2;
constexpr float MusicGain = 0.7f;

}  // namespace

DESCRIBE_ENUM(SoundMixerGroup, SoundFx, Sound, MainSound, SoundFxInGame, SpecialSound);
DESCRIBE(SoundManager, FIELD(audioMixer).Optional(), FIELD(bgMusicSource), FIELD(fxMusicSource),
         FIELD(specialBgmSource));

void SoundManager::WhenCreated() {
    MonoSingleton::WhenCreated();
    // A second copy must not subscribe, or each event would be handled twice.
    if (!IsInstance()) return;

    Broker().OnChangeMainSound += Bind(this, &SoundManager::OnMainSoundChange);
    Broker().OnChangeSound += Bind(this, &SoundManager::OnSoundChange);
    Broker().OnChangeSoundFx += Bind(this, &SoundManager::OnSoundFxChange);
    Broker().OnEnableSoundFxIngame += Bind(this, &SoundManager::OnEnableShowFxInGame);
    Broker().OnSetBoolEndGameUI += Bind(this, &SoundManager::SetBoolEndGameUI);
    StartRoutine(ApplySettings());
}

Routine SoundManager::ApplySettings() {
    // These two do not depend on the settings, so they need not wait: the main volume starts full,
    // and the jingles' group stays silent until a jingle plays.
    OnMainSoundChange(1);
    ChangeVolumeSpecialBgmSound(0);

    // On a first run, the default settings come only with the design configuration.
    if (!UserData::HasSettingData()) co_await WaitUntil(&UserData::HasSettingData);
    OnSoundChange(UserData::SettingData()->Sound);
    OnSoundFxChange(UserData::SettingData()->SoundFx);
}

void SoundManager::SetGain(SoundMixerGroup group, float gain) {
    // Converts a gain to decibels: 2 gives about +6, 1 gives 0 and 0.7 about -3. Zero has no
    // logarithm, hence the fixed level for silence.
    if (audioMixer) audioMixer->Group(EnumName(group))->SetLevel(gain > 0 ? 20 * std::log10(gain) : MutedDecibels);
}

void SoundManager::OnMainSoundChange(float volume) {
    SetGain(SoundMixerGroup::MainSound, MainGain * volume);
}

void SoundManager::OnSoundChange(float volume) {
    SetGain(SoundMixerGroup::Sound, MusicGain * volume);
}

void SoundManager::OnSoundFxChange(float volume) {
    SetGain(SoundMixerGroup::SoundFx, EffectsGain * volume);
}

void SoundManager::ChangeVolumeSpecialBgmSound(float volume) {
    SetGain(SoundMixerGroup::SpecialSound, volume);
}

void SoundManager::OnEnableShowFxInGame(bool enable) {
    SetGain(SoundMixerGroup::SoundFxInGame, enable ? 1 : 0);
}

void SoundManager::SetSpeedAudioGroup(SoundMixerGroup group, float speed) {
    // Acts only when the pause state flips. Speed 0 mutes once and the next speed above 0 unmutes;
    // going from 1 to 2 leaves the level alone.
    if (group == SoundMixerGroup::SoundFxInGame && (_isFxPauseBySpeed ? speed > 0 : speed == 0)) {
        _isFxPauseBySpeed = !_isFxPauseBySpeed;
        OnEnableShowFxInGame(!_isFxPauseBySpeed);
    }
    // Speed 0.5 gives a pitch of 0.75, and speed 2 gives 1.5.
    if (audioMixer) audioMixer->Group(EnumName(group))->SetPitch(1 - (1 - speed) / 2);
}

void SoundManager::SetBoolEndGameUI(bool isEndGame) {
    _isEndGame = isEndGame;
    // Without this, `EachFrame` would start the old playlist again as soon as the flag is cleared.
    if (isEndGame) _backGroundMusics = {};
}

void SoundManager::PlaySound(const SoundDefine& sound) {
    const auto manager = Instance();
    if (!manager || !sound.Clip) return;
    if (sound.soundType != SoundType::BackgroundMusic) return manager->PlayOneShotFx(sound.Clip);

    manager->bgMusicSource->SetClip(sound.Clip);
    manager->bgMusicSource->SetLooping(true);
    manager->bgMusicSource->Play();
}

void SoundManager::StopSound(const SoundDefine& sound) {
    const auto manager = Instance();
    if (!manager || !sound.Clip) return;

    (sound.soundType == SoundType::BackgroundMusic ? manager->bgMusicSource : manager->fxMusicSource)->Stop();
}

void SoundManager::PlayOneShot(Weak<AudioClip> clip, float volume) {
    fxMusicSource->PlayOneShot(clip, volume);
}

void SoundManager::PlayRandomBGM(const SoundDefine& sound) {
    if (sound.soundType == SoundType::BackgroundMusic) PlayRandomBGM(sound.ClipList);
}

void SoundManager::PlayRandomBGM(const List<Weak<AudioClip>>& clips) {
    const auto manager = Instance();
    if (!manager || clips.IsEmpty()) return;

    const auto& music = *manager->bgMusicSource;
    // The clip is checked too, because `PlaySound` can put another one on the source without
    // touching the stored playlist.
    if (clips.IsSameAs(manager->_backGroundMusics) && music.IsPlaying() && clips.Contains(music.Clip())) return;

    // Nothing starts here. The next `EachFrame` outside the end of a game finds the source silent,
    // and the emptied waiting list makes it begin a fresh pass.
    manager->bgMusicSource->Stop();
    manager->_backGroundMusics = clips;
    manager->_bgmWaitingList.Clear();
}

void SoundManager::EachFrame() {
    const bool isPlaying = bgMusicSource->IsPlaying();
    if (_isEndGame) {
        if (isPlaying) bgMusicSource->Stop();
    } else if (!isPlaying && !_backGroundMusics.IsEmpty()) {
        PlayNextOfPlaylist();
    }
}

void SoundManager::PlayNextOfPlaylist() {
    // A copy, because clips are removed from it as they play and the playlist must stay whole.
    // Three clips leave 2, 1, then 0 waiting before the refill, so the last clip of one pass may
    // also open the next.
    if (_bgmWaitingList.IsEmpty()) _bgmWaitingList = _backGroundMusics.Copy();

    const int index = Random::Range(0, _bgmWaitingList.Count());
    bgMusicSource->SetClip(_bgmWaitingList[index]);
    // A single clip loops by itself, since starting it again would leave a gap of a frame.
    bgMusicSource->SetLooping(_backGroundMusics.Count() == 1);
    bgMusicSource->Play();
    _bgmWaitingList.RemoveAt(index);
}

void SoundManager::PlaySpecialSound(Weak<AudioClip> clip, float bgmRatio) {
    if (!clip) return;

    Tweens::Kill(this);  // The music may still be on its way back from the last jingle.
    const float volume = UserData::SettingData()->Sound;
    // With a music volume of 0.8 and a `bgmRatio` of 0.25, the music drops to 0.2 while the jingle
    // plays at 0.8.
    OnSoundChange(volume * bgmRatio);
    ChangeVolumeSpecialBgmSound(volume);
    specialBgmSource->PlayOneShot(clip);

    // The end still pending for an earlier jingle would otherwise cut this one short.
    _specialSoundStopCountDown.Stop();
    _specialSoundStopCountDown = StartRoutine(EndJingleAfter(clip->Length(), volume * bgmRatio));
}

void SoundManager::StopSpecialSound() {
    _specialSoundStopCountDown.Stop();
    // Here the music rises from silence, not from its lowered volume.
    EndJingle(0);
}

Routine SoundManager::EndJingleAfter(float seconds, float musicVolume) {
    co_await WaitSeconds(seconds);
    EndJingle(musicVolume);
}

void SoundManager::EndJingle(float musicVolume) {
    specialBgmSource->Stop();
    ChangeVolumeSpecialBgmSound(0);
    Tweens::Kill(this);
    // The target is read now and not when the jingle began, so a volume that the player changed
    // meanwhile is respected.
    Tweens::Value(musicVolume, UserData::SettingData()->Sound, MusicReturnSeconds,
                  Bind(this, &SoundManager::OnSoundChange));
}

}  // namespace services
