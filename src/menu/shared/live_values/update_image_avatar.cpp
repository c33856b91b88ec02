#include "menu/shared/live_values/update_image_avatar.h"

#include "engine/core/describe.h"
#include "net/store/player.h"
#include "services/events/player_events.h"
#include "ui/icons/assets_manager.h"

namespace menu {

DESCRIBE(UpdateImageAvatar);

void UpdateImageAvatar::WhenEnabled() {
    EventManager::OnAvatarChange += Bind(this, &UpdateImageAvatar::OnChange);
    OnChange(DataManagerStatic::AvatarId());
}

void UpdateImageAvatar::WhenDisabled() {
    EventManager::OnAvatarChange -= Bind(this, &UpdateImageAvatar::OnChange);
}

void UpdateImageAvatar::OnChange(int id) {
    Load(AssetsManager::GetSpriteAvatarPathById(id));
}

}  // namespace menu
