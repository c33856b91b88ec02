#include "services/cache/menu_entry.h"

#include "engine/core/describe.h"
#include "engine/core/global.h"
#include "engine/core/log.h"

namespace services {

DESCRIBE_ENUM(OutGameLayer, CampaignLayer, GarageLayer, MainMenuLayer, LobbyRoomLayer, PVPRankLayer, PVPCustomLayer);

MenuEntry& MenuEntry::Current() {
    return Global<MenuEntry>();
}

void MenuEntry::SetLayerToShowOnExit(OutGameLayer layer) {
    LayerToShowOnExit = layer;
    Log::Info("Set LayerToShowOnExit: {}", EnumName(layer));
}

int MenuEntry::HeldBack(CurrencyId currency) const {
    return Rewards.Sum([id = static_cast<int>(currency)](const auto& reward) {
        return reward->RewardType == RewardType::Currency && reward->ItemId == id ? reward->Quantity : 0;
    });
}

}  // namespace services
