#pragma once

#include <string>

#include "engine/gui/controls/toggle.h"
#include "engine/gui/graphics/image.h"
#include "engine/gui/text/text.h"
#include "tools/layer.h"

namespace tools {

/// Says which matchmaker and which game server are chosen, as in "RL-3".
class CheckMatchMakingInfo : public Component {
public:
    DESCRIBED(CheckMatchMakingInfo);

private:
    void WhenStarted() override;

    Weak<Text> info;
};

/// Five toggles that note a choice of server in the preference `SERVER` names. Nothing reads it.
class ToggleChangeIPMatchMaking : public Component {
public:
    DESCRIBED(ToggleChangeIPMatchMaking);

    enum class Server { LOCAL, DEV, DE, US, SG };

private:
    void WhenCreated() override;
    void ChangeServerMatchMaking(Server server);

    std::vector<Weak<Toggle>> _toggles;  ///< In the order of `Server`.
    Color selectedColor = Colors::Green;
    Color normalColor = Colors::Red;
    std::string SERVER = "server";
};
DESCRIBED_ENUM(ToggleChangeIPMatchMaking::Server);

}  // namespace tools
