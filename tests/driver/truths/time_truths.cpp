// What must hold whenever time passes: also while the device sleeps, and while an answer is under way.

#include "tests/driver/truths/time_truths.h"

#include <algorithm>
#include <cmath>
#include <deque>
#include <iterator>
#include <optional>
#include <ranges>
#include <regex>
#include <set>
#include <utility>
#include <vector>

#include <fmt/format.h>

#include "data/records/chests/battle_chest.h"
#include "data/records/player/player_data.h"
#include "engine/core/frame_time.h"
#include "engine/core/global.h"
#include "engine/text/format.h"
#include "net/store/player.h"
#include "services/time/server_clock.h"
#include "social/chat_lite_net_lib_manager.h"
#include "tests/driver/truths/reading.h"
#include "ui/layers/layer_manager.h"

namespace driver {
namespace {

struct TimeNotes {
    std::optional<DateTime> ServerTime;
    std::map<std::string, std::deque<double>> Requests;  ///< When each has been sent, by its address and body.
};

/// Unknown while the game can't ask for it.
std::optional<DateTime> KnowableTime() {
    return social::ChatLiteNetLibManager::IsConnectedServer() ? Global<TimeNotes>().ServerTime : std::nullopt;
}

constexpr double SecondsOnTheWay = 3;
constexpr double SecondsADay = 24 * 60 * 60;

std::string WrongClock() {
    const auto time = KnowableTime();
    if (!time) return "";
    const double ahead = (services::RequestResponeHandler::UtcNow() - *time).TotalSeconds();
    return std::abs(ahead) <= SecondsOnTheWay
               ? ""
               : fmt::format("it is {:.0f} s {}", std::abs(ahead), ahead > 0 ? "ahead" : "late");
}

// Missions and seasons end at midnight.

struct Countdown {
    LayerType Layer;
    std::string_view Text;
};
constexpr Countdown CountdownsToMidnight[]{
    {LayerType::DailyQuestLayer, "Countdown"},
    {LayerType::MainPvPLayer, "SeasonTimeText"},
    {LayerType::MainPvPLayer, "SeasonTimeLeftTxt"},
};

struct TimeLeft {
    double Seconds = 0;
    double Unit = 0;  ///< The smallest that is shown, in seconds.
};

/// Of "2d:03h:04m", "2d:03h:04:05" or "New in 03:04:05": numbers without a letter are hours, minutes and seconds.
TimeLeft ReadTimeLeft(const std::string& text) {
    static const std::regex part("([0-9]+) *([dhms]?)");
    static const std::map<std::string, double> units{{"s", 1}, {"m", 60}, {"h", 3600}, {"d", SecondsADay}};
    std::vector<std::smatch> parts(std::sregex_iterator(text.begin(), text.end(), part), {});
    TimeLeft left;
    double unit = 1;
    for (const auto& each : parts | std::views::reverse) {
        if (each.length(2) > 0) unit = units.at(each.str(2));
        if (left.Unit == 0) left.Unit = unit;
        left.Seconds += std::stod(each.str(1)) * unit;
        unit *= 60;
    }
    return left;
}

std::string WrongCountdown() {
    const auto time = KnowableTime();
    const auto menu = LayerManager::Instance();
    if (!time || !menu) return "";

    for (const auto& [type, name] : CountdownsToMidnight) {
        const auto layer = menu->GetLayer(type);
        const auto text = layer ? Read(*layer, name) : "";
        const auto left = ReadTimeLeft(text);
        if (left.Seconds == 0) continue;  // It has ended, or doesn't know.

        const double untilMidnight = SecondsADay - (*time - time->Date()).TotalSeconds();
        const double apart = std::abs(std::remainder(left.Seconds - untilMidnight, SecondsADay));
        if (apart > left.Unit + SecondsOnTheWay) return fmt::format("'{}' at {}", text, ToText(*time, "HH:mm:ss"));
    }
    return "";
}

// What the server has to bear. A game that plays a day's offline races to it says a different thing each time.

constexpr double SecondsOfAFlood = 10;
constexpr std::size_t RequestsOfAFlood = 60;  ///< At a start, some twenty calls each ask for a token.

std::string Flood() {
    for (const auto& [request, times] : Global<TimeNotes>().Requests) {
        if (times.size() > RequestsOfAFlood)
            return fmt::format("{} times in {} s: {}", times.size(), SecondsOfAFlood,
                               request.substr(0, request.find('\n')));
    }
    return "";
}

// The battle chests of an account. Another's come and go with it.

struct SeenChests {
    std::string Account;
    std::set<std::string> Here;
    std::set<std::string> Gone;
};

std::string ReturnedChest() {
    const auto player = DataManagerStatic::PlayerData();
    if (!player || !player->BattleChestInfo) return "";

    auto& seen = Global<SeenChests>();
    if (std::exchange(seen.Account, player->AccountId.Str()) != player->AccountId.Str())
        seen = {player->AccountId.Str()};
    std::set<std::string> here;
    for (const auto& chest : player->BattleChestInfo->ChestItems) {
        if (!common::TorvicExtensions::IsNull(chest)) here.insert(chest->ChestUniqueId.Str());
    }
    std::ranges::set_difference(seen.Here, here, std::inserter(seen.Gone, seen.Gone.end()));
    seen.Here = here;
    const auto returned = std::ranges::find_if(here, [&](const auto& chest) { return seen.Gone.contains(chest); });
    return returned == here.end() ? "" : fmt::format("the battle chest {} is back", *returned);
}

constexpr double SecondsToAskForTheTime = 5;

const TruthSet timeTruths{
    {"The game's clock is the server's.", WrongClock, SecondsToAskForTheTime},
    {"What counts down to midnight goes by the server's clock.", WrongCountdown, SecondsToAskForTheTime},
    {"No game floods the server with one question.", Flood, 0},
    {"What the player has opened stays open.", ReturnedChest},
};

}  // namespace

void NoteServerTime(DateTime now) {
    Global<TimeNotes>().ServerTime = now;
}

void NoteRequest(std::string_view url, std::string_view body) {
    const double now = Time::PreciseUnscaledNow();
    auto& times = Global<TimeNotes>().Requests[fmt::format("{}\n{}", url, body)];
    times.push_back(now);
    while (times.front() < now - SecondsOfAFlood) times.pop_front();
}

void ForgetRequests() {
    Global<TimeNotes>().Requests.clear();
}

}  // namespace driver
