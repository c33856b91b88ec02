/*
 * Compares what the design asks of a player with the most that the same design lets a player
 * reach. The constructor gathers the stages of all campaigns, and Run then goes through the
 * checks, of which those for ranks and locks read these stages. Most checks add up a reach and
 * pass it to Expect, while those for mission items and cars look for something missing and call
 * Blame themselves. Faults are collected in the Faults that the caller passes.
 */
#include "pipeline/design/goal_check.h"

#include <algorithm>
#include <map>
#include <set>

#include <fmt/core.h>

#include "data/records/quest/quest_config.h"

namespace pipeline {
namespace {

/// What three experts in four score in a race. `./dev bench race Races` drives them.
const std::map<std::string, int> PointsOfExperts{{"Standard", 200}, {"Solo", 177},       {"Elimination", 195},
                                                 {"Rocket", 255},   {"CheckPoint", 146}, {"TimeTrial", 172}};

// A missing number counts as 0, so callers need no check of their own for members that are left
// out.
int NumberIn(const Node& record, std::string_view member) {
    const Node* const value = record.Find(member);
    return value ? value->Int() : 0;
}

class GoalCheck {
public:
    // The values can't be const, because looking up a name that has no values adds an empty list
    // for it.
    GoalCheck(DesignValues& values, Faults& faults) : _values(values), _faults(faults) {
        for (const Node& campaign : values["PVEConfig"]) {
            for (const Node& map : ItemsOf(campaign, "CampaignConfig")) {
                const auto stages = ItemsOf(map.At("RaceConfig"), "RaceLevels");
                _stages.insert(_stages.end(), stages.begin(), stages.end());
            }
        }
    }

    void Run() {
        CheckStars();
        CheckRanks();
        CheckItemsOfMissions();
        for (const Node& missions : _values["QuestConfig"]) {
            CheckMilestones(missions, "DailyQuestConfigItems", "MilestoneDailyQuests");
            CheckMilestones(missions, "WeeklyQuestConfigItems", "MilestoneWeeklyQuests");
        }
        CheckCars();
        CheckLocks();
    }

private:
    /// The design gives the milestones for two laps.
    void CheckStars() {
        for (const Node& race : _values["RaceLevel"]) {
            const auto milestones = ItemsOf(race, "StarScoreMilestones");
            const Node* const mode = race.Find("ModePlay");
            // A race without a mode or without milestones has nothing to compare, and back() needs
            // a list that isn't empty.
            if (!mode || milestones.empty()) continue;
            // Missing laps read as 0, and the lower limit of 1 keeps the division below from
            // dividing by zero.
            const int laps = std::max(NumberIn(race, "Laps"), 1);
            // The last milestone is taken as the highest. For Standard, one lap allows 2 * 200 / 1
            // = 400 points, two allow 200 and three allow 133, as the division drops the fraction.
            // A mode needs an entry in PointsOfExperts, since at() throws for a name that isn't
            // there.
            Expect(milestones.back(), 2 * PointsOfExperts.at(mode->Text()) / laps,
                   fmt::format("the last star of a {} race", mode->Text()));
        }
    }

    /// Winning every stage once leads to the last one, which begins where the one before it ends.
    void CheckRanks() {
        int points = 0;
        for (const Node& stage : _stages) {
            const Node* const scores = stage.Find("RankScoreInGameConfig");
            const auto places = scores ? ItemsOf(*scores, "RacingModeItems") : std::span<const Node>();
            // The score counted is that of the second entry, so a stage with fewer than two
            // entries adds nothing.
            if (places.size() > 1) points += NumberIn(places[1], "ScoreFrame1");
        }
        const auto& bounds = _values["RankConfig"];
        for (const Node& bound : bounds) {
            // The last bound is taken as the highest rank, and its own score isn't checked. With
            // no bounds the loop doesn't run, so back() isn't called on an empty list.
            if (NumberIn(bound, "RankType") < NumberIn(bounds.back(), "RankType"))
                Expect(bound.At("RankScore"), points, "a rank of the campaign");
        }
    }

    /// A car's boxes give its own items, and a player may have any of those on sale.
    void CheckItemsOfMissions() {
        // Both the cars that a new account owns and those in packs count, and a car in both is
        // checked twice.
        std::vector<Node> cars;
        for (const Node& start : _values["DataNewAccount"])
            std::ranges::copy(ItemsOf(start, "OwnedCars"), std::back_inserter(cars));
        for (const Node& pack : _values["CarPack"]) {
            if (const Node* const car = pack.Find("CarData")) cars.push_back(*car);
        }
        for (const Node& mission : _values["QuestConfigItem"]) {
            if (NumberIn(mission, "KeyID") != static_cast<int>(data::QuestKeyType::UseItemRandom)) continue;
            const Node& item = mission.At("TargetID");
            for (const Node& car : cars) {
                const auto isIt = [&](const Node& own) { return NumberIn(own, "CombatItemId") == item.Int(); };
                // One car without the item is enough for a fault, and each such car gets a fault
                // of its own.
                if (std::ranges::none_of(ItemsOf(car, "CombatItemLevels"), isIt))
                    Blame(item, fmt::format("a mission asks for item {}, which car {} lacks", item.Int(),
                                            NumberIn(car, "Id")));
            }
        }
    }

    /// Of the missions that take turns, a player has one.
    void CheckMilestones(const Node& missions, std::string_view list, std::string_view milestones) {
        int points = 0;
        std::set<int> groups;
        for (const Node& mission : ItemsOf(missions, list)) {
            const int group = NumberIn(mission, "RandomGroupID");
            // Group 0 means no turns, so each of its missions counts. Of another group only the
            // first mission listed adds its score: scores of 10 in group 0, then 20 and 30 in
            // group 3, make 10 + 20 = 30.
            if (group == 0 || groups.insert(group).second) points += NumberIn(mission, "Score");
        }
        for (const Node& milestone : ItemsOf(missions, milestones))
            Expect(milestone.At("Score"), points, "a milestone of the missions");
    }

    void CheckCars() {
        std::set<std::string> given;
        // These are all the sources that count as a way to get a car. A new source has to be added
        // here, or its cars are reported as unobtainable. Ids are compared as text.
        for (const char* const source :
             {"CarPack.Id", "Reward.Car", "Reward.Blueprint", "GachaConfig.CarUnlockRateByMap/value/key",
              "GachaConfig.BlueprintUnlockRateOfCarByMap/value/key"}) {
            for (const Node& car : _values[source]) given.insert(car.Text());
        }
        for (const Node& car : _values["Car.Id"]) {
            if (!given.contains(car.Text())) Blame(car, fmt::format("nothing sells or gives car {}", car.Text()));
        }
    }

    void CheckLocks() {
        // Each key stands for one step up from the first level, so 9 keys make 10 levels.
        const int levels = static_cast<int>(_values["CarConfig.LevelUpRewards/key"].size()) + 1;
        for (const Node& level : _values["UnlockObject.UserLevel"]) Expect(level, levels, "what opens with a level");
        for (const char* const member : {"UnlockObject.Stage", "QuestUnlockCondition.RaceID"}) {
            // Stages are counted over all maps together, so the number asked for is held against
            // the total and not against one map.
            for (const Node& stage : _values[member])
                Expect(stage, static_cast<int>(_stages.size()), "what opens with a stage");
        }
    }

    void Expect(const Node& asked, int reach, std::string_view goal) {
        // Asking for exactly what can be reached is fine; only more than that is a fault.
        if (asked.Int() > reach)
            Blame(asked,
                  fmt::format("{} is out of reach: it takes {}, and a player gets to {}", goal, asked.Int(), reach));
    }

    void Blame(const Node& value, std::string_view fault) {
        // Failing inside Catch turns the failure into a collected fault at the place of the value,
        // so the checks after it still run.
        _faults.Catch("design", [&] { value.Fail(fault); });
    }

    DesignValues& _values;
    Faults& _faults;
    std::vector<Node> _stages;  ///< Of all maps.
};

}  // namespace

void CheckGoals(DesignValues& values, Faults& faults) {
    GoalCheck(values, faults).Run();
}

}  // namespace pipeline
