/*
 * Ties widgets and places to the sound manager. `SoundUIElement` lets each trigger, whether
 * appearing, going or a tap, play only the sound types meant for it, and background music starts
 * only through `PlayBGM`. `BGMControl` listens for arrivals while it is enabled and hands over its
 * playlist; a repeated arrival is harmless, as the manager carries on with a list that is already
 * playing.
 */
#include "services/sound/sound_widgets.h"

#include "common/events/static_event_broker.h"
#include "engine/core/describe.h"
#include "engine/gui/controls/button.h"
#include "engine/tasks/wait.h"
#include "services/sound/sound_manager.h"

namespace services {

DESCRIBE(SoundUIElement, FIELD(Sound), FIELD(PlayOnEnable), FIELD(StopOnDisable), FIELD(playWithInteractable),
         FIELD(isPlayRandomBackGroundMusic), METHOD(PlayBGM));

void SoundUIElement::WhenEnabled() {
    if (PlayOnEnable && Sound.soundType == SoundType::Effect) SoundManager::PlaySound(Sound);
}

void SoundUIElement::WhenDisabled() {
    if (Sound.soundType == SoundType::Hide) SoundManager::PlaySound(Sound);
    if (StopOnDisable) SoundManager::StopSound(Sound);
}

void SoundUIElement::OnPointerClick(const PointerEvent&) {
    const auto control = Find<Control>();
    // `playWithInteractable` waives only the interactable test; a control that is not enabled
    // stays silent regardless.
    if (!control || !control->IsEnabled() || !(control->IsInteractable() || playWithInteractable)) return;

    const auto type = Sound.soundType;
    if (type == SoundType::Button || type == SoundType::Toggle || type == SoundType::MouseSystem)
        SoundManager::PlaySound(Sound);
}

void SoundUIElement::PlayBGM() {
    // The name affects only the log. The count leaves out empty entries of the playlist.
    if (Name() == "BGMShowRoom") {
        Log::Info("Enter showroom, changing music");
        Log::Info("Showroom music count: {}", Sound.ClipList.Count([](auto clip) { return static_cast<bool>(clip); }));
    }
    if (Sound.soundType != SoundType::BackgroundMusic) return;

    if (isPlayRandomBackGroundMusic) {
        SoundManager::PlayRandomBGM(Sound);
    } else {
        SoundManager::PlaySound(Sound);
    }
}

DESCRIBE_ENUM(BGM, MainMenu, Macth, ShowRoom);
DESCRIBE(BGMControl, FIELD(_type), FIELD(_bgms));

std::vector<Event<>*> BGMControl::Arrivals() const {
    if (_type == BGM::Macth) return {&Broker().OnCompleteLoadingMatch};
    if (_type == BGM::ShowRoom) return {&Broker().OnCompleteLoadingShowroom};
    // The main menu is reached in two ways, by loading it or by leaving the showroom.
    return {&Broker().OnCompleteLoadingMainMenu, &Broker().OnQuitShowroom};
}

void BGMControl::WhenEnabled() {
    for (auto* arrival : Arrivals()) *arrival += Bind(this, &BGMControl::Play);
}

void BGMControl::WhenDisabled() {
    // The events are worked out again from `_type`, so it must not change while this is enabled,
    // or the old subscriptions would remain.
    for (auto* arrival : Arrivals()) *arrival -= Bind(this, &BGMControl::Play);
}

void BGMControl::Play() {
    SoundManager::PlayRandomBGM(_bgms);
}

}  // namespace services
