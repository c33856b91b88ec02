#include "menu/stand/room/garage_sounds.h"

#include "common/events/static_event_broker.h"
#include "engine/core/describe.h"
#include "services/events/screen_events.h"
#include "services/user/user_data.h"
#include "ui/layers/show_layer_data.h"

namespace menu {

DESCRIBE(SoundControlHelper, FIELD(layerType), FIELD(soundValue));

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

}  // namespace menu
