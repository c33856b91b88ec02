/*
 * Relays sensitivity changes from the settings events to its own event while enabled, and reads
 * the stored value straight from the user's settings, so that query needs no instance.
 */
#include "race/session/control_manager.h"

#include "data/records/player/setting_config.h"
#include "engine/core/describe.h"
#include "services/events/settings_events.h"
#include "services/user/user_data.h"

namespace race {

DESCRIBE(ControlManager);

float ControlManager::Sensitivity() {
    return UserData::SettingData()->Sensitivity;
}

void ControlManager::WhenEnabled() {
    EventManager::OnChangeSensitivity += Bind(this, &ControlManager::ChangeSensitivity);
}

void ControlManager::WhenDisabled() {
    EventManager::OnChangeSensitivity -= Bind(this, &ControlManager::ChangeSensitivity);
}

}  // namespace race
