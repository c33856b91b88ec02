#pragma once

#include "menu/layer.h"
#include "ui/effects/destination_item_fly.h"

namespace menu {

/// Where rewards fly to in the showroom's top bar: `EventManager::GetTopBarShowRoomRef`.
class TopBarShowRoomRef : public Component {
public:
    DESCRIBED(TopBarShowRoomRef);

    Weak<DestinationItemFly> DestinationGold() const { return _destinationGold; }
    Weak<DestinationItemFly> DestinationSRMoney() const { return _destinationSRMoney; }

private:
    void WhenCreated() override;
    void WhenDestroyed() override;

    Weak<DestinationItemFly> _destinationGold;
    Weak<DestinationItemFly> _destinationSRMoney;
};

/// The same in its bottom bar: `EventManager::GetBottomBarShowRoomRef`.
class BottomBarShowRoomRef : public Component {
public:
    DESCRIBED(BottomBarShowRoomRef);

    Weak<DestinationItemFly> DestinationGarage() const { return _destinationGarage; }

private:
    void WhenCreated() override;
    void WhenDestroyed() override;

    Weak<DestinationItemFly> _destinationGarage;
};

}  // namespace menu
