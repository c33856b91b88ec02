#pragma once

#include "data/records/player/player_data.h"
#include "data/records/showroom/showroom_data.h"
#include "engine/scene/component.h"
#include "menu/layer.h"

namespace menu {

enum class ShowRoomTabType { PACK, SLOT, DECORATION, UPGRADE };
DESCRIBED_ENUM(ShowRoomTabType);

/// A tab of the showroom's shop. Its object is active only while it is in view, so each visit fills it anew.
class ShowRoom_TabContent : public Component {
public:
    DESCRIBED(ShowRoom_TabContent);

    void Show() { GetObject()->SetActive(true); }
    void Hide() { GetObject()->SetActive(false); }
    virtual void SetData(Shared<data::ShowRoomData> showRoomData, Shared<data::PlayerData> playerData);

protected:
    Shared<data::ShowRoomData> ShowRoomData;
    Shared<data::PlayerData> PlayerData;
};

/// There is nothing to buy for decoration.
class ShowRoom_DecorationTab : public ShowRoom_TabContent {
public:
    DESCRIBED(ShowRoom_DecorationTab);
};

}  // namespace menu
