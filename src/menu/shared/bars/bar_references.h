#pragma once

#include "engine/gui/text/text.h"
#include "menu/layer.h"
#include "ui/effects/destination_item_fly.h"

namespace menu {

/// Where rewards fly to in the top bar: `EventManager::GetTopBarUiReference`. It also shows the player's level.
class TopBarUiReference : public Component {
public:
    DESCRIBED(TopBarUiReference);

    Weak<DestinationItemFly> DestinationCash() const { return _destinationCash; }
    Weak<DestinationItemFly> DestinationGold() const { return _destinationGold; }

private:
    void WhenCreated() override;
    void WhenEnabled() override { LoadExpData(); }
    void WhenDestroyed() override;
    void LoadExpData();

    Weak<Text> _levelTMP;
    Weak<DestinationItemFly> _destinationCash;
    Weak<DestinationItemFly> _destinationGold;
};

/// The same in the bottom bar: `EventManager::GetBottomBarReferece`.
class BottomBarReference : public Component {
public:
    DESCRIBED(BottomBarReference);

    Weak<DestinationItemFly> DestinationChest() const { return _chestDestination; }
    Weak<DestinationItemFly> GaraDestination() const { return _garaDestination; }

private:
    void WhenCreated() override;
    void WhenDestroyed() override;

    Weak<DestinationItemFly> _chestDestination;
    Weak<DestinationItemFly> _garaDestination;
};

}  // namespace menu
