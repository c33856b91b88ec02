/*
 * Plays sounds through SoundManager in answer to toggles and buttons. Listeners are added on
 * enabling and removed on disabling, with the same binding. ButtonAudioPlayer inherits Play and
 * adds only the listening.
 */
#include "spare/services/sound/sound_players.h"

#include "engine/core/describe.h"
#include "engine/gui/controls/button.h"
#include "engine/tasks/wait.h"
#include "services/sound/sound_manager.h"

namespace services {

DESCRIBE(SoundToggleElement, FIELD(_toggle), FIELD(OnSound), FIELD(OffSound));

void SoundToggleElement::WhenEnabled() {
    _toggle->OnValueChanged += Bind(this, &SoundToggleElement::OnValueChanged);
}

void SoundToggleElement::WhenDisabled() {
    // The toggle may already be destroyed when this is disabled.
    if (_toggle) _toggle->OnValueChanged -= Bind(this, &SoundToggleElement::OnValueChanged);
}

void SoundToggleElement::OnValueChanged(bool isOn) {
    SoundManager::PlaySound(isOn ? OnSound : OffSound);
}

DESCRIBE(AudioPlayer, FIELD(_clip).Optional(), FIELD(_volume), METHOD(Play));

void AudioPlayer::Play() {
    // The clip is optional, and without a manager there is nothing to play it.
    if (!_clip || !SoundManager::Instance()) return;

    SoundManager::Instance()->PlayOneShot(_clip, _volume);
    Log::Info("Audio Player play file {}", _clip->Name());
}

DESCRIBE(ButtonAudioPlayer);

void ButtonAudioPlayer::WhenEnabled() {
    _listening = StartRoutine(ListenNextFrame());
}

/// The wait lets a screen that clears its buttons' listeners as it opens do so first.
Routine ButtonAudioPlayer::ListenNextFrame() {
    co_await NextFrame();
    if (const auto button = Find<Button>()) button->OnClick += Bind(this, &AudioPlayer::Play);
}

void ButtonAudioPlayer::WhenDisabled() {
    // If this is disabled before the next frame, a routine left running would add the listener
    // after its removal below.
    _listening.Stop();
    if (const auto button = Find<Button>()) button->OnClick -= Bind(this, &AudioPlayer::Play);
}

}  // namespace services
