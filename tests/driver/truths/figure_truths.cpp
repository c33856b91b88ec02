// The figures in the menu: places on boards, profiles, cars, missions and friends.

#include <algorithm>
#include <functional>
#include <set>
#include <vector>

#include <fmt/format.h>

#include "data/config/progression_queries.h"
#include "data/records/player/player_data.h"
#include "data/records/player/profile.h"
#include "data/records/quest/quest_config.h"
#include "data/records/quest/quest_messages.h"
#include "data/records/rank/leaderboard.h"
#include "data/records/social/friends.h"
#include "data/rules/cars/combat_power.h"
#include "engine/gui/controls/scroll_view.h"
#include "engine/gui/controls/toggle.h"
#include "engine/scene/hidden.h"
#include "engine/text/format.h"
#include "menu/profile/profile_layer.h"
#include "menu/pvp/leaderboard/leader_board_list.h"
#include "menu/pvp/leaderboard/leader_board_panel.h"
#include "menu/shared/friend_notices/friend_notification_helper.h"
#include "menu/shared/items/cars/car_data_item.h"
#include "menu/shared/quests/quest_item.h"
#include "menu/showroom/hud/panel_manager.h"
#include "menu/showroom/players/rank_panel.h"
#include "net/store/player.h"
#include "net/store/social/mail.h"
#include "net/store/state.h"
#include "tests/driver/truths/menu_standing.h"
#include "tests/driver/truths/reading.h"

namespace driver {
namespace {

// Boards.

/// The rows that a shorter list has no use for wait far from it.
bool IsBeyondItsList(const Weak<SceneMember>& row) {
    // A row with no list above it counts as within reach. Otherwise the two rectangles are
    // compared on the screen, so a row that shows only by its edge still belongs to its list.
    const auto list = row->FindInParents<ScrollView>();
    return list && !RectTransform::Of(row)->ScreenRect().Overlaps(RectTransform::Of(list)->ScreenRect());
}

/// The rows of a list, which number themselves in the text of that name.
template <class Row>
std::string WrongPlaces(std::vector<Weak<Row>> rows, std::string_view number) {
    // Copies of the player's row stand beside the list, and a list for the screen on its side may be out of sight.
    std::erase_if(rows, [](const auto& row) {
        // The first test must stay ahead of the others and of the loop below, which asks each
        // remaining row for its list without looking for null again.
        return !row->template FindInParents<ScrollView>() || IsHidden(*row) || IsBeyondItsList(row);
    });
    // The order in which rows are found need not be the order in which they stand, so height
    // decides: the greatest y comes first.
    std::ranges::sort(rows, std::greater(), [](const auto& row) { return row->GetTransform()->Position().y; });
    // Zero means that no row has been read yet, which works because places begin at 1.
    int last = 0;
    for (const auto& row : rows) {
        const auto place = NumbersIn(Read(*row, number));
        // A row without a number ends the check of the whole list with no complaint, the rows
        // below it included.
        if (place.empty()) return "";
        // Only a list scrolled right to its top must begin with 1. Further down, whichever row is
        // the first in view sets the count.
        const bool isAtTop = row->template FindInParents<ScrollView>()->NormalizedPosition().y >= 1;
        if (last == 0 && isAtTop && place[0] != 1) return fmt::format("it begins with {}", place[0]);
        // Rows 4, 5 and 7 give "7 follows 5", and a place that stands twice is wrong too, as in "5
        // follows 5".
        if (last > 0 && place[0] != last + 1) return fmt::format("{} follows {}", place[0], last);
        last = place[0];
    }
    return "";
}

// Like the other checks here, this returns an empty string when there is nothing to object to or
// nothing to judge, and otherwise the words of the complaint.
std::string Leaders() {
    return WrongPlaces(AllOnTop<menu::PvPLeaderBoard_ClientItem>(), "RankNumberTxt");
}

// These rows are sought below the panel manager and not in the menu's layers, so the state of the
// menu's stack has no say in this check.
std::string ShowRooms() {
    const auto panels = menu::ShowRoomPanelManager::Instance();
    return panels ? WrongPlaces(panels->FindAllInChildren<menu::ShowRoom_RankCell>(), "RankIndex") : "";
}

// The rows are known here only by the texts they show, so the player's own is found by its name,
// and its place is worked out from the account's board.
std::string OwnPlace() {
    const auto board = DataManagerStatic::Account()._pvpLeaderBoardData;
    const auto player = DataManagerStatic::PlayerData();
    if (!board || !player) return "";

    for (const auto& panel : AllOnTop<menu::LeaderBoardPanel>()) {
        // One panel serves both boards, and its tab tells which of the two lists the rows must
        // agree with.
        const bool isWorld = panel->FindDescendant("WorldTab")->Find<Toggle>()->IsOn();
        const auto& racers = isWorld ? board->WorldLeaderBoardItems : board->CountryLeaderBoardItems;
        const auto isNamesake = [&](const auto& racer) {
            return racer->NickName == player->NickName && racer->AccountID != player->AccountId;
        };
        if (racers.Any(isNamesake)) continue;  // Their rows read alike.
        const int index = racers.FindIndex([&](const auto& racer) { return racer->AccountID == player->AccountId; });
        // A player found at index 4 has place 5. One who is not among the listed racers has index
        // -1, and the rank that the board keeps for the player apart from the list is taken
        // instead.
        const int place = index >= 0 ? index + 1 : isWorld ? board->PlayerWorldRank : board->PlayerCountryRank;
        for (const auto& row : panel->FindAllInChildren<menu::PvPLeaderBoard_ClientItem>()) {
            const auto shown = NumbersIn(Read(*row, "RankNumberTxt"));
            // Rows that are still empty, that name another racer or that wait outside their list
            // are passed over. A copy of the player's row that stands in no list is checked as
            // well.
            if (!shown.empty() && shown[0] != place && Read(*row, "PlayerNameTxt") == player->NickName &&
                !IsBeyondItsList(row))
                return fmt::format("{} for {}", shown[0], place);
        }
    }
    return "";
}

// Profiles.

std::string Figures() {
    const auto layer = OnTop(LayerType::ProfileLayer);
    const auto screen = layer ? layer->Find<menu::ProfileLayer>() : nullptr;
    const auto player = DataManagerStatic::PlayerData();
    const auto profile = DataManagerStatic::Account().profileResponseData;
    if (!screen || !screen->ProfileUserData() || !player || !profile) return "";
    // The figures below come from the player's own account, so they say nothing about the profile
    // of somebody else.
    if (!screen->ProfileUserData()->IsPlayerProfile) return "";

    // Each name is that of an object below "Figures" whose "Number" text shows the value beside
    // it.
    const std::pair<std::string_view, std::int64_t> figures[]{
        {"Won", profile->FirstPlaceCount},        {"Races", player->TotalRaceFinished},
        {"Cars", player->CarDatas.Count()},       {"OnlineWon", profile->PvPFirstPlaceCount},
        {"Online", player->TotalPvPRaceFinished},
    };
    const auto achievements = screen->FindDescendant("Figures");
    for (const auto& [name, number] : figures) {
        const auto shown = Read(*achievements->FindDescendant(name), "Number");
        // The texts are compared and not the numbers, so the grouping of the digits must agree as
        // well. A text that is still empty is no complaint.
        if (!shown.empty() && shown != ToText(number, "N0"))
            return fmt::format("{} says {}, the account {}", name, shown, number);
    }
    return "";
}

/// Also of another player.
std::string MoreWinsThanRaces() {
    // This compares the screen only with itself and needs no account data, which is why it can
    // judge any profile.
    const auto layer = OnTop(LayerType::ProfileLayer);
    const auto achievements = layer ? layer->FindDescendant("Figures") : nullptr;
    if (!achievements) return "";
    const auto numberOf = [&](std::string_view name) {
        const auto shown = NumbersIn(Read(*achievements->FindDescendant(name), "Number"));
        return shown.empty() ? 0 : shown[0];
    };
    for (const auto& [won, raced] : {std::pair("Won", "Races"), std::pair("OnlineWon", "Online")}) {
        // Equal numbers pass, since all races may have been won. 12 wins in 10 races give "12 of
        // 10".
        if (numberOf(won) > numberOf(raced)) return fmt::format("{} of {}", numberOf(won), numberOf(raced));
    }
    return "";
}

// Cars, missions and friends.

std::string CarRows() {
    for (const auto& row : AllOnTop<menu::CarDataItem>()) {
        if (!row->CarData) continue;
        const auto level = NumbersIn(Read(*row, "CarLevelTxt"));
        const auto power = Read(*row, "CombatPowerTxt");
        // The power is worked out anew from the row's car, so a row that was not refreshed after a
        // change of its car is found out.
        const auto expected = ToText(CombatPowerHelper::CalculateCombatPower(row->CarData, {}, true), "N0");
        // The level is compared as a number, so its label may hold other words, while the power
        // must match as a whole text. Either one is left out when its text is empty.
        if ((!level.empty() && level[0] != row->CarData->Level) || (!power.empty() && power != expected))
            return fmt::format("a car of level {} and power {} shows {} and {}", row->CarData->Level, expected,
                               Read(*row, "CarLevelTxt"), power);
    }
    return "";
}

// A row is not asked which quest it shows. The lines that all daily and weekly quests should have
// are gathered first, and each row must then match one of them.
std::string Missions() {
    const auto quests = DataManagerStatic::Account()._getQuestsResponseData;
    const auto missions = quests ? AllOnTop<menu::QuestItem>() : std::vector<Weak<menu::QuestItem>>();
    if (missions.empty()) return "";

    std::set<std::string> expected;
    for (const auto type : {QuestType::DailyQuest, QuestType::WeeklyQuest}) {
        const auto& states = type == QuestType::DailyQuest ? quests->DailyQuestDatas : quests->WeeklyQuestDatas;
        // The loop goes over the configured quests and not over the player's states, so a quest
        // without a state is expected too, with a progress of 0.
        for (const auto& design : ConfigData::GetQuestConfigItemsByQuestType(type)) {
            const auto state = states.Find([&](const auto& each) { return each->ID == design->QuestId; });
            // Progress beyond the target is shown as the target: 12 of 10 becomes 10/10. The cast
            // below drops any fraction, so 3.7 reads as 3.
            const float progress = state ? std::min<float>(state->CurrentProgress, design->TargetAmount) : 0;
            // A score of 20 with a progress of 3 out of 10 becomes "+20 for 3/10". Quests whose
            // lines are the same share one entry in the set.
            expected.insert(fmt::format("+{} for {}/{}", design->Score, ToText(static_cast<int>(progress), "N0"),
                                        ToText(design->TargetAmount, "N0")));
        }
    }
    for (const auto& mission : missions) {
        const auto progress = Read(*mission->FindDescendant("Bar"), "Label");
        // This must be put together just as the expected lines are. The plus sign is expected to
        // be in the row's own text.
        const auto shown = fmt::format("{} for {}", Read(*mission, "PointsText"), progress);
        if (!progress.empty() && !expected.contains(shown))
            return fmt::format("{}: {}", Read(*mission, "QuestName"), shown);
    }
    return "";
}

std::string Friends() {
    const auto layer = OnTop(LayerType::FriendLayer);
    const auto bar = layer ? layer->FindDescendant("FriendBar") : nullptr;
    const auto list = DataManagerStatic::Account().GetFriendResponseData;
    const auto shown = bar ? NumbersIn(Read(*bar, "Total")) : std::vector<int>();
    if (shown.empty() || !list || !list->data) return "";
    // The list also holds players in other states, and only accepted ones count towards the total.
    const int friends =
        list->data->friends.Count([](const auto& player) { return player->State == FriendStatus::Accept; });
    // Only the first number of the text is compared, so a limit may follow it: "12/50" is read as
    // 12.
    return shown[0] == friends ? "" : fmt::format("{} of {}", shown[0], friends);
}

// Dots.

std::string NewsWithoutDot() {
    const auto shortcuts = OnTop(LayerType::ShortcutLayer);
    // A dot that shows ends the check, whether or not there is a reason for it. Only a missing one
    // is looked for.
    if (!shortcuts || IsShown(shortcuts->FindDescendant("MailDot"))) return "";
    // Mail without a reward, or whose reward has been claimed, needs no dot here.
    const auto waiting = DataManagerStatic::MailDatas().Find(
        [](const auto& mail) { return !mail->wasClaimed && !mail->reward.IsEmpty(); });
    return waiting ? waiting->title.Str() : "";
}

// Unlike the other checks of the menu, this reads the helper's list of chats and not the screen,
// so it also holds while no menu is open.
std::string DotForOwnLine() {
    const auto me = DataManagerStatic::AccountID();
    for (const auto& friendId : menu::FriendNotificationHelper::Current().PrivateChatIds) {
        if (friendId == me.Str()) return "the player's own chat has one";
    }
    return "";
}

// An entry has its sentence, its check and, where the screen may lag behind the data, a time in
// seconds.
const TruthSet figureTruths{
    {"The places of the leaders rise by one.", Leaders},
    {"The places of the showrooms rise by one.", ShowRooms},
    {"The player's own row has the player's place.", OwnPlace},
    {"The profile shows the account's figures.", Figures},
    {"Nobody has won more races than they have raced.", MoreWinsThanRaces},
    {"A car's row says its level and power.", CarRows},
    {"A mission says how far it has come, and what it brings.", Missions, 3},  // The next day's come two seconds late.
    {"The list of friends says how long it is.", Friends},
    {"A mail whose reward waits has a dot.", NewsWithoutDot},
    {"The player's own lines are no news.", DotForOwnLine},
};

}  // namespace
}  // namespace driver
