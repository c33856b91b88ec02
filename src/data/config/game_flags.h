#pragma once

#include "data/records/record.h"
#include "engine/core/handler.h"

namespace data::ConfigData {

/// Switches that the menu, the race and start-up leave for each other, across scenes.
struct GameFlags {
    bool IsInMacth = false;  ///< A race is running.
    bool IsInShowRoom = false;
    bool IsCarSurfaceTransiting = false;  ///< The garage car is changing its paint, so selections are ignored.
    bool LoadTutorial = false;            ///< A tester wants the tutorial, whatever the player's progress.
    bool LocalConfig = false;             ///< Start-up takes the built-in configuration without comparing versions.
    bool CheckTutorialByLevel = true;     ///< The menu's tours go by the player's level, not by the campaign's stage.

    String BuildId = "01";
    String DevPrefixName = "Dev_";
    /// Stands in for the policy and terms pages when the configuration names none.
    String FallbackLegalUrl = "https://example.com/tessaloon/legal";

    /// Filled by the owner of the race parameters. While it is empty, no race is online.
    Handler<bool()> IsOnlineMatch;
};

GameFlags& Flags();

/// The name with the developer prefix in front, cut to `maxChar` characters.
String GetValidDevName(const String& newName, int maxChar);

}  // namespace data::ConfigData
