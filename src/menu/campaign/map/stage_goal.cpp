#include "menu/campaign/map/stage_goal.h"

#include <fmt/format.h>

#include "common/text/ui_text_content.h"
#include "data/records/race/mode_configs.h"
#include "data/rules/race/race_rewards.h"

namespace menu {

std::string StageTimeText(float seconds) {
    const int whole = static_cast<int>(seconds);
    return fmt::format("{}:{:02}", whole / 60 % 60, whole % 60);
}

std::string StageGoalText(const Shared<RaceLevel>& race) {
    const auto say = [](std::string_view term, auto value) {
        return UITextContent::StringFormat(UITextContent::GetI2(term), value);
    };
    switch (race->ModePlay) {
        case ModePlay::Rocket: return say("Campaign/GoalHits", Rules::RocketHitsToWin(race));
        case ModePlay::CheckPoint: return say("Campaign/GoalGates", race->CheckPointLapConfig->NumberOfCheckPoints);
        case ModePlay::TimeTrial: return say("Campaign/GoalTime", StageTimeText(race->FinishTimeRequired));
        default: break;
    }
    const int places = Rules::WinningPlaces(race->ModePlay, race);
    return places == 1 ? UITextContent::GetI2("Campaign/GoalFirst") : say("Campaign/GoalPlaces", places);
}

}  // namespace menu
