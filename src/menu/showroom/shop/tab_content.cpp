#include "menu/showroom/shop/tab_content.h"

#include "engine/core/describe.h"

namespace menu {

DESCRIBE_ENUM(ShowRoomTabType, PACK, SLOT, DECORATION, UPGRADE);
DESCRIBE(ShowRoom_TabContent);
DESCRIBE(ShowRoom_DecorationTab);

void ShowRoom_TabContent::SetData(Shared<data::ShowRoomData> showRoomData, Shared<data::PlayerData> playerData) {
    ShowRoomData = std::move(showRoomData);
    PlayerData = std::move(playerData);
}

}  // namespace menu
