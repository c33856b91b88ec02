#include <fmt/format.h>

#include "engine/gui/screen_reader.h"
#include "engine/gui/text/text.h"
#include "engine/scene/scene.h"
#include "race/hud/standings/pos_ui.h"
#include "race/session/race_manager.h"
#include "tests/driver/truths/truth.h"

namespace driver {
namespace {

/// The race that is being driven, if there is one.
Weak<RaceManager> RunningRace() {
    const auto race = RaceManager::Instance();
    return race && race->CurrentState == RaceManager::State::Race && race->LeaderBoard ? race : nullptr;
}

std::string PlaceInTheHud() {
    const auto race = RunningRace();
    const auto display = race ? Scenes::Find<PosUI>() : nullptr;
    if (!display || !ScreenReader::VisibleArea(display->GetObject())) return "";

    const auto shown = display->FindInChildren<Text>()->PlainText();
    const auto expected = fmt::format("{}", race->LeaderBoard->PlayerPosition());
    return shown.starts_with(expected) ? "" : fmt::format("the HUD says {}, the race {}", shown, expected);
}

const TruthSet raceTruths{
    {"The HUD shows the player's place.", PlaceInTheHud},
};

}  // namespace
}  // namespace driver
