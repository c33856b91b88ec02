#include "spare/menu/stand/room/sound_element.h"

#include "engine/core/describe.h"
#include "services/events/screen_events.h"
#include "services/sound/sound_manager.h"

namespace menu {

DESCRIBE(SoundElement, FIELD(clip), FIELD(isSpecial), METHOD(PlayOneShot), METHOD(StopSound));

void SoundElement::PlayOneShot(int i) {
    const auto manager = SoundManager::Instance();
    if (!manager || i < 0 || i >= static_cast<int>(clip.size())) return;
    if (isSpecial) return manager->PlaySpecialSound(clip[i], 0);
    manager->PlayOneShot(clip[i], 1);
}

void SoundElement::StopSound() {
    const auto manager = SoundManager::Instance();
    if (!manager) return;
    if (isSpecial) return manager->StopSpecialSound();
    if (!clip.empty()) SoundManager::StopSound({.soundType = SoundType::Button, .Clip = clip.front()});
}

}  // namespace menu
