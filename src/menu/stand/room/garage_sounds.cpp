#include "menu/stand/room/garage_sounds.h"

#include "common/events/static_event_broker.h"
#include "engine/core/describe.h"
#include "services/events/screen_events.h"
#include "services/sound/sound_manager.h"
#include "services/user/user_data.h"
#include "ui/layers/show_layer_data.h"

namespace menu {

DESCRIBE(SoundControlHelper, FIELD(layerType), FIELD(soundValue));
DESCRIBE(SoundElement, FIELD(clip), FIELD(isSpecial), METHOD(PlayOneShot), METHOD(StopSound));

void SoundControlHelper::WhenCreated() {
    EventManager::OnShowLayerComplete += Bind(this, &SoundControlHelper::OnShowGarage);
    EventManager::OnPrepareHideLayer += Bind(this, &SoundControlHelper::OnHideGarage);
}

void SoundControlHelper::OnShowGarage(Shared<ShowLayerData> listStackLayer) {
    if (listStackLayer && listStackLayer->LayerTypes.Contains(layerType)) SetMusic(soundValue);
}

void SoundControlHelper::SetMusic(float share) {
    if (UserData::HasSettingData()) Broker().OnChangeSound.Raise(share * UserData::SettingData()->Sound);
}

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
