/*
 * Plays the campaign through the screen and tabulates what each map took. Play answers the
 * tutorial, then races until a map is won; before a race, StartRace sees to the car and keeps
 * calling Step, which taps the most pressing button within reach, until the race loads. Progress,
 * money and cars are read from the game's data, while the acting goes through touches, apart from
 * the hours skipped when the energy is gone. The row for the current map gathers its counts race
 * by race, and Record completes it and adds it to the reports.
 */
#include "tests/driver/campaign_player.h"

#include <functional>
#include <initializer_list>

#include <fmt/format.h>

#include "data/config/campaign_queries.h"
#include "data/config/car_queries.h"
#include "data/config/unlock_queries.h"
#include "data/records/campaign/campaign_progress.h"
#include "data/records/cars/car.h"
#include "data/records/cars/car_data.h"
#include "data/records/player/player_data.h"
#include "data/records/shop/car_pack.h"
#include "engine/core/frame_time.h"
#include "engine/core/log.h"
#include "engine/gui/screen_reader.h"
#include "engine/platform/screen.h"
#include "engine/scene/scene.h"
#include "menu/campaign/campaign_helper.h"
#include "menu/shared/car_packs/car_pack_offer.h"
#include "net/store/garage/cars.h"
#include "net/store/player.h"
#include "net/store/progress/campaign.h"
#include "race/session/game_play_manager.h"
#include "race/tutorial/game_play_tutorial_manager.h"
#include "services/user/user_data.h"
#include "tests/driver/hands.h"
#include "tests/driver/menu_scene.h"
#include "tests/driver/race_run.h"
#include "tests/driver/script.h"

namespace driver {
namespace {

class CampaignPlayer {
public:
    explicit CampaignPlayer(Driver& driver) : _driver(driver) {}

    std::vector<MapReport> Play(int maps) {
        AnswerTutorial();
        for (int map = 0; map < maps; ++map) {
            _map = {};
            // A map that is already won skips the loop and gets a row with no races and next to no
            // minutes.
            const double began = Time::PreciseUnscaledNow();
            while (!HasWon(map)) RaceOnce();
            _map.Minutes = (Time::PreciseUnscaledNow() - began) / 60;
            Record();
        }
        return _reports;
    }

private:
    /// Each prompt holds the race up until the player has done what it says.
    void AnswerTutorial() {
        const auto middle = [] { return Screen::Size() / 2.0f; };
        const auto swipe = [&] { _driver.Drag(middle(), middle() + Vector2(0.3f * Screen::Size().x, 0), 0.2); };
        const auto tap = [&] { _driver.Hold(middle(), 0); };
        // The loop below waits for these prompts strictly in this order, so the list has to follow
        // the tutorial's own sequence. A prompt is recognised by its visible text.
        const std::pair<std::string_view, std::function<void()>> lessons[] = {
            {"Swipe left or right", swipe},
            {"collect nitro", tap},
            {"Tap the nitro button", [&] { _driver.Tap("NitroButton/Nitro"); }},
            {"holds an item", tap},
            {"Fire your rocket", [&] { _driver.Tap("ItemButton/Button"); }},
            {"Swipe to dodge", swipe},
            {"Double tap", [&] { tap(), tap(); }}};
        _driver.WaitUntil("the tutorial or the menu", [] { return GamePlayTutorialManager::Instance() || IsInMenu(); });
        if (!GamePlayTutorialManager::Instance()) return;

        for (const auto& [prompt, answer] : lessons) {
            _driver.WaitUntil(prompt, [&] { return Driver::Shows(prompt); });
            answer();
        }
        _driver.WaitUntil("the tutorial's end", [] { return !GamePlayTutorialManager::Instance(); });
    }

    static bool HasWon(int map) {
        const auto maps = DataManagerStatic::CampaignProcess();
        // The count is checked first, so a map beyond the recorded progress is not won, and
        // CountPassed is not asked about it. If a map has 5 matches, 4 passed are not enough.
        return map < maps.Count() && menu::CampaignHelper::CountPassed(map) == ConfigData::GetMaxMatchOnMap(map);
    }

    void RaceOnce() {
        constexpr double quietSeconds = 6;
        // This comes before the check for a race, because one may be running once the hands have
        // been followed; StartRace is skipped then.
        FollowHands(_driver, quietSeconds);
        if (!GamePlayManager::Instance()) StartRace();
        WaitForRace(_driver);
        _driver.WaitUntil("a view of the race", [] { return !Driver::Visible("LoadingScreen"); });
        const auto race = FinishRace(_driver, {.Play = true});
        if (!race.Finished) throw Failure("The race did not finish");
        ReadResults(_driver);
        _driver.WaitUntil("the menu", IsInMenu);

        ++_map.Races;
        // A defeat is counted as a race too: 5 races with 2 defeats mean 3 that qualified. Both
        // counts wait until the menu is back, so a race that throws adds to neither.
        if (!race.Qualified) ++_map.Defeats;
        Log::Info("{}: place {}, {}", race.Mode, race.Place, race.Qualified ? "won" : "lost");
    }

    /// The cars that the next race is made for, as the map lists them.
    static List<int> SuitableCars() {
        return ConfigData::GetCarIDRequiresByMapIndex(std::max(UserData::MapSelectedOnSectionIndex(), 0));
    }

    /// Buys the first one on sale that there is money for, and drives it from then on.
    void GetSuitableCar() {
        const auto suitable = SuitableCars();
        const auto suits = [&](const auto& car) { return suitable.Contains(car->Id); };
        // An empty list makes no demand, so the present car stays, as it does when it is on the
        // list.
        if (suitable.IsEmpty() || suits(DataManagerStatic::CarDataEquip())) return;

        const auto isInReach = [&](const auto& pack) {
            // A cash price of 0 is passed over below, or it would count as affordable to anybody.
            const auto cash = pack->Price->Cash;
            return suits(pack->CarData) && cash > 0 && cash <= DataManagerStatic::PlayerData()->Cash &&
                   ConfigData::IsUnlocked(pack->UnlockRequirement, DataManagerStatic::PlayerData());
        };
        const auto owned = DataManagerStatic::CarDataOwnerList().Find(suits);
        const auto pack = ConfigData::GetListCarPackIap().Find(isInReach);
        // A car already owned goes before a purchase. With neither, the player races on in the
        // present car.
        if (!owned && !pack) return;

        _driver.Tap("Garage");
        _driver.RunSeconds(1);
        if (!owned) {
            _driver.Tap("PackCarTab");
            _driver.RunSeconds(1);
            // The row may exist while its button is still out of reach; there is no press point
            // then, and ScrollTo drags on.
            const auto offer = ScrollTo([&] {
                for (const auto& row : Scenes::FindAll<menu::CarPackOffer>()) {
                    if (row->CarPack != pack) continue;
                    return ScreenReader::PressPoint(row->GetObject()->FindDescendant("CashButton"));
                }
                return std::optional<Vector2>();
            });
            _driver.Hold(offer, 0);
            _driver.Tap("PopupCarRewardLayer/OkButton");
            _driver.RunSeconds(1);
            _driver.Tap("CarOwnerTab");
            _driver.RunSeconds(1);
        }
        const auto name = ConfigData::GetCarById(owned ? owned->Id : pack->CarData->Id)->Name.Str();
        Log::Info("Changing to {}", name);
        _driver.Hold(ScrollTo([&] { return ScreenReader::PressPoint(Driver::Visible(name)); }), 0);
        _driver.RunSeconds(1);
        TapFirst({"EquipButton"});
    }

    // Asks for the place afresh before every drag, since places move with the list. On a screen
    // 800 high the finger travels 160 upwards each time.
    Vector2 ScrollTo(const std::function<std::optional<Vector2>()>& find) {
        constexpr int mostDrags = 20;
        for (int drag = 0; drag < mostDrags; ++drag) {
            if (const auto place = find()) return *place;
            const Vector2 middle = Screen::Size() / 2.0f;
            _driver.Drag(middle, middle + Vector2(0, 0.2f * Screen::Size().y), 0.5);
            _driver.RunSeconds(0.5);
        }
        throw Failure("It is not in the list. The screen reads: " + ScreenText());
    }

    /// Over the map and the car screen. Something that is still opening gets its time.
    void StartRace() {
        constexpr int mostSteps = 100;
        GetSuitableCar();
        for (int step = 0; !GamePlayManager::Instance() && !Driver::Visible("LoadingScreen"); ++step) {
            if (step == mostSteps) throw Failure("There is no way to the race. The screen reads: " + ScreenText());
            // An idle turn counts as a step as well, so a screen that never offers anything ends
            // in the failure above rather than in an endless loop.
            if (!Step()) FollowHands(_driver, 1);
        }
    }

    /// The one thing that somebody would tap next; false when there is none.
    bool Step() {
        if (TapFirst({"EnergyLayer/CloseButton"})) {
            Rest();
            return true;
        }
        if (TapFirst({"FindMatchLayer/ExitButton"})) return true;  // Ranked races are not the campaign.
        // What cannot be paid for has to wait.
        if (TapFirst({"PopupMoreCurrency/CloseButton", "PopupMoreCurrencyLayer/CloseButton",
                      "PopupNotEnoughCurrency/CloseButton"}))
            return _isBroke = true;
        if (Driver::Visible("PopupSatisfyPowerLayer")) {
            // The exchange reads the flag and clears it. After a purchase that ran into a currency
            // popup, the offers are skipped once and AnywayButton is tried, which keeps the player
            // from going round between the two popups; the next time, the offers are tried again.
            if (!std::exchange(_isBroke, false) &&
                TapFirst({"UpgradeButton", "TuneButton", "ChangeButton", "CarOffer/CashButton", "CarOffer/GoldButton",
                          "ChestOffer/OpenChestWithPrice"}))
                return true;
            return TapFirst({"AnywayButton"});
        }
        // The ways on towards a race come first, so ExitButton and BackButton are tapped when
        // nothing else here is within reach.
        return TapFirst({"RaceButton", "ContinueButton", "PopupOkLayer/OkButton", "Choice/EquipButton",
                         "EquipAndPlayButton", "EquipAndReplayButton", "PlayButton", "ReplayButton", "StartMapButton",
                         "Campaign", "ExitButton", "BackButton"});
    }

    // The order of the list is the order of preference. At most one target is tapped, and false
    // means that nothing was touched.
    bool TapFirst(std::initializer_list<std::string_view> targets) {
        for (const auto target : targets) {
            const auto place = ScreenReader::PressPoint(Driver::Visible(target));
            if (!place) continue;

            Log::Info("Tapping {}", target);
            _driver.Hold(*place, 0);
            _driver.RunSeconds(1.5);
            return true;
        }
        return false;
    }

    void Rest() {
        constexpr double hours = 2;
        _driver.SkipHours(hours);
        // If one rest does not bring enough energy and the layer comes up again, Step rests again
        // and another pause is counted.
        ++_map.Pauses;
    }

    void Record() {
        const auto& player = *DataManagerStatic::PlayerData();
        _map.Level = player.Level;
        _map.Cars = player.CarDatas.Count();
        _map.Power = DataManagerStatic::GetCarEquippedPower();
        _map.Cash = player.Cash;
        _map.Gold = player.Gold;
        _reports.push_back(_map);
        // The whole table is logged after each map, so the rows so far are kept if a later race
        // throws and no result is returned.
        Log::Info("{}", ToTable(_reports));
    }

    static std::string ScreenText() { return fmt::format("{}", fmt::join(ScreenReader::VisibleTexts(), " | ")); }

    Driver& _driver;
    MapReport _map;
    std::vector<MapReport> _reports;
    bool _isBroke = false;
};

const CommandSet campaignCommands{
    {"play-campaign", "MAPS", "play through so many maps by taps alone, and print what it took",
     [](Driver& driver, Words& words) {
         fmt::print("{}", ToTable(PlayCampaign(driver, static_cast<int>(words.Number()))));
     }},
};

}  // namespace

std::vector<MapReport> PlayCampaign(Driver& driver, int maps) {
    return CampaignPlayer(driver).Play(maps);
}

std::string ToTable(const std::vector<MapReport>& reports) {
    std::string table = "map  races  lost  pauses  minutes  level  cars  power    cash   gold\n";
    for (std::size_t map = 0; map < reports.size(); ++map) {
        const auto& row = reports[map];
        // The widths match the headings with their leading spaces, so a change to one needs the
        // other. Maps are counted from 1 here, and minutes are rounded: 12.4 shows as 12.
        table += fmt::format("{:3}{:7}{:6}{:8}{:9.0f}{:7}{:6}{:7}{:8}{:7}\n", map + 1, row.Races, row.Defeats,
                             row.Pauses, row.Minutes, row.Level, row.Cars, row.Power, row.Cash, row.Gold);
    }
    return table;
}

}  // namespace driver
