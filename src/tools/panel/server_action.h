#pragma once

#include "engine/gui/controls/input_field.h"
#include "tools/layer.h"

namespace tools {

enum class ServerAction {
    AddCashAndGold,
    UnlockAllMap,
    UnlockAllCars,
    IgnoreMainMenuTutorial,
    RemoveAccount,
    GetAllAccessories,
    GetAccessoriesForCar,
    SetLevel,
    SetDayPlay,
    UpgradeAllCars,
    WinOnlineRaces,
    WinCampaignRaces,
    BuyDecorations,
    UpgradeLegendaryCars,
    MakeFriends,
};
DESCRIBED_ENUM(ServerAction);

/// A button of the panel that has the server change the account.
class ServerActionButton : public Component {
public:
    DESCRIBED(ServerActionButton);

private:
    void Run();

    ServerAction action{};
    Weak<InputField> input;  ///< The number that some actions need.
};

}  // namespace tools
