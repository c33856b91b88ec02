#pragma once

#include <string>
#include <vector>

#include "engine/core/asset.h"
#include "tools/layer.h"
#include "ui/toggles/toggle_effector_pro.h"

namespace tools {

/// The testers' own addresses.
class ToolSettings : public Asset {
public:
    DESCRIBED(ToolSettings);

    std::string ReleaseMatchmakerAddress;
    std::string DevelopMatchmakerAddress;
};

/// Puts the matchmaker and the region that were chosen last back into the race's settings. The game server's client
/// reads its choice by itself.
void RestoreServerChoice();

/// A toggle, and the number that it stands for in the preferences.
struct NumberedToggle {
    DESCRIBED(NumberedToggle);

    Weak<ToggleEffectorPro> Toggle;
    int Number = 0;
};

/// Which servers the game talks to. The game server's choice counts from the next start on.
class ServerChoice : public Component {
public:
    DESCRIBED(ServerChoice);

private:
    void WhenStarted() override;

    void ChooseMatchmaker(const std::string& address);
    void ChooseRegion(int region, bool isOn);

    std::vector<NumberedToggle> _servers;
    std::vector<NumberedToggle> _priorityServers;  ///< The regions of match servers.
    Weak<ToggleEffectorPro> _matchmakerDev;
    Weak<ToggleEffectorPro> _matchmakerRelease;
    Weak<Toggle> useLocalLowConfig;
};

}  // namespace tools
