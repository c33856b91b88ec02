/*
 * Checks that the numbers printed on the pages of items and skills are the ones a simulated race
 * yields. For a row of the table, the test uses the item or skill at its lowest and highest level,
 * samples the cars frame by frame into a map from effect to value, and adds separate trials for
 * what one use can't show, such as the number of uses. The page's lines must match the table word
 * for word, and their numbers must lie near the measured ones. Both levels share one race, so
 * effects must wear off and the cars be regrouped in between.
 */
#include <cmath>

#include "data/config/combat_queries.h"
#include "data/display/ability_pages.h"
#include "engine/physics/rigidbody.h"
#include "engine/render/mesh_renderer.h"
#include "race/items/ability_core.h"
#include "race/items/field/electric_storm.h"
#include "race/items/field/oil_slick.h"
#include "race/items/field/spike_mine.h"
#include "race/items/field/steal_nitro.h"
#include "race/items/gadgets/magnet.h"
#include "race/items/gadgets/radar.h"
#include "race/items/gadgets/shield.h"
#include "race/items/gadgets/vacuum.h"
#include "race/items/item_tuning.h"
#include "race/items/skills/flight_skill.h"
#include "race/items/skills/invisibility.h"
#include "race/items/skills/meteor.h"
#include "race/items/skills/thunder_bolt.h"
#include "race/items/weapons/bazooka.h"
#include "race/items/weapons/rocket_brain.h"
#include "race/vehicle/nitro/nitro_tank_attachment.h"
#include "tests/race/items/item_test.h"

namespace test {
namespace {

using namespace race;
using Effects = std::map<SkillEffectType, float>;

/// What the sheet of an item or a skill says at its lowest and at its highest level, a line for each effect.
struct Sheet {
    const char* Name;
    Ability::Identity Item;
    // An item's row leaves this at the zero value, which IsSkill takes for CarType::Other.
    CarType Skill;  ///< In place of an item.
    float Gap;      ///< To the car that is hit.
    float Offset;
    // The order matters: a line is matched by position with the keys of the level's configured
    // upgrades.
    std::vector<std::string> Lowest;
    std::vector<std::string> Highest;
};

// The gap puts the rival where the effect can find it: ahead of rockets and shells, behind what is
// dropped on the road, alongside for the thief and the shockwave. Where only the user is affected,
// as with Blink, the rival waits 30 m behind.
const Sheet Sheets[] = {
    {"Blink", Ability::Identity::Blink, {}, -30, 0, {"Jumps 30 m ahead", "Uses: 1"}, {"Jumps 57 m ahead", "Uses: 1"}},
    {"Shield", Ability::Identity::Shield, {}, -30, 0, {"Lasts 4 s", "Uses: 1"}, {"Lasts 6.7 s", "Uses: 1"}},
    {"Rocket",
     Ability::Identity::Rocket,
     {},
     70,
     4.4f,
     {"Slows the car it hits by 35%", "The hit is felt for 1.2 s", "Flies 2% faster", "Uses: 1"},
     {"Slows the car it hits by 53%", "The hit is felt for 2.1 s", "Flies 20% faster", "Uses: 2"}},
    {"Shockwave",
     Ability::Identity::Shockwave,
     {},
     0,
     4.4f,
     {"Slows the car it hits by 35%", "The hit is felt for 1.2 s", "Reaches 15 m", "Uses: 1"},
     {"Slows the car it hits by 53%", "The hit is felt for 2.1 s", "Reaches 24 m", "Uses: 1"}},
    {"Bazooka",
     Ability::Identity::Bazooka,
     {},
     25,
     0,
     {"Slows the car it hits by 35%", "The hit is felt for 1.2 s", "Reaches 150 m", "Flies 50% faster", "Uses: 3"},
     {"Slows the car it hits by 53%", "The hit is felt for 2.1 s", "Reaches 240 m", "Flies 95% faster", "Uses: 3"}},
    {"Mine",
     Ability::Identity::Spike,
     {},
     -30,
     0,
     {"Slows the car it hits by 35%", "The hit is felt for 1.2 s", "Size ×1", "Uses: 2"},
     {"Slows the car it hits by 53%", "The hit is felt for 2.1 s", "Size ×1.45", "Uses: 2"}},
    {"Oil",
     Ability::Identity::Oil,
     {},
     -25,
     0,
     {"Slows the car it hits by 35%", "The hit is felt for 1.2 s", "Size ×1", "Lasts 10 s", "Uses: 1"},
     {"Slows the car it hits by 53%", "The hit is felt for 2.1 s", "Size ×1.45", "Lasts 19 s", "Uses: 1"}},
    {"Storm",
     Ability::Identity::Storm,
     {},
     -25,
     0,
     {"Slows the car it hits by 35%", "The hit is felt for 1.2 s", "Size ×1", "Lasts 6 s", "Uses: 1"},
     {"Slows the car it hits by 53%", "The hit is felt for 2.1 s", "Size ×1.45", "Lasts 10.5 s", "Uses: 1"}},
    {"Vacuum",
     Ability::Identity::Vacuum,
     {},
     -30,
     0,
     {"Reaches 30 m", "Lasts 4 s", "Uses: 1"},
     {"Reaches 48 m", "Lasts 6.7 s", "Uses: 1"}},
    {"Thief",
     Ability::Identity::StealNitro,
     {},
     3,
     4.4f,
     {"Reaches 8 m", "Lasts 3 s", "Gives 15% of a tank", "Takes 20% of a tank", "Uses: 1"},
     {"Reaches 12.5 m", "Lasts 4.8 s", "Gives 33% of a tank", "Takes 38% of a tank", "Uses: 1"}},
    {"Magnet",
     Ability::Identity::Magnet,
     {},
     60,
     0,
     {"Drives 10% faster", "Slows the car it hits by 10%", "Lasts 2.5 s", "Uses: 1"},
     {"Drives 19% faster", "Slows the car it hits by 19%", "Lasts 4.3 s", "Uses: 1"}},
    {"Radar",
     Ability::Identity::Radar,
     {},
     40,
     0,
     {"Targets: 1", "Lasts 3 s", "Uses: 1"},
     {"Targets: 3", "Lasts 4.8 s", "Uses: 1"}},
    {"ThunderBolt",
     {},
     CarType::Sport,
     -12,
     4.4f,
     {"First ready after 15 s", "Ready again after 30 s", "Lasts 3 s", "Drives 10% faster", "The hit is felt for 1.5 s",
      "Reaches 20 m", "Slows the car it hits by 30%"},
     {"First ready after 11 s", "Ready again after 22 s", "Lasts 5 s", "Drives 18% faster", "The hit is felt for 1.5 s",
      "Reaches 28 m", "Slows the car it hits by 50%"}},
    {"Meteor",
     {},
     CarType::Pickup,
     -30,
     0,
     {"First ready after 15 s", "Ready again after 30 s", "Lasts 3 s", "Drives 14% faster"},
     {"First ready after 11 s", "Ready again after 22 s", "Lasts 5 s", "Drives 22% faster"}},
    {"Invulnerable",
     {},
     CarType::HyperCar,
     -30,
     0,
     {"First ready after 15 s", "Ready again after 30 s", "Lasts 3.5 s", "Drives 12% faster"},
     {"First ready after 11 s", "Ready again after 22 s", "Lasts 5.5 s", "Drives 20% faster"}},
    {"Flight",
     {},
     CarType::Special,
     -30,
     0,
     {"First ready after 15 s", "Ready again after 30 s", "Lasts 3.5 s", "Drives 15% faster"},
     {"First ready after 11 s", "Ready again after 22 s", "Lasts 5.5 s", "Drives 23% faster"}},
};

/// The player uses it on a rival, or a rival on the player.
class AbilitySheets : public ItemTest, public testing::WithParamInterface<std::tuple<Sheet, bool>> {
protected:
    // Hides race::Ability inside this class, which is why CountUses spells out the namespace.
    const Sheet& Ability() const { return std::get<0>(GetParam()); }
    bool IsSkill() const { return Ability().Skill != CarType::Other; }

    // Pages count levels from 1 for both kinds. A skill's page id is its car type divided by 1000,
    // whole part only.
    AbilityPage PageAt(int level) const {
        return IsSkill() ? PageOfCombatSkill(static_cast<int>(Ability().Skill) / 1000, level)
                         : PageOfCombatItem(AbilityCore::ConfigurationId(Ability().Item), level);
    }

    // Items are handed over with levels from 0 and skills with levels from 1, so an item at level
    // 10 is passed as 9 and a skill at level 5 as 5.
    void UseIt(int level) { IsSkill() ? UseSkill(Ability().Skill, User, level) : Use(User, Ability().Item, level - 1); }

    /// Whether the use still has an effect on its car, or something of it in the world.
    bool IsAtWork() const {
        // An item whose sheet has no "Lasts" line isn't looked for here. A new lasting effect must
        // be added, or its time stays 0 and Watch may stop too early.
        const auto& car = *User;
        return car.FindAttachment<ShieldAttachment>() || car.FindAttachment<VacuumAttachment>() ||
               car.FindAttachment<StealNitroSpawner>() || car.FindAttachment<MagnetSpawnerAttachment>() ||
               car.FindAttachment<RadarDefendAttachment>() || car.FindAttachment<ThunderBoltAttachment>() ||
               car.FindAttachment<MeteorSkill>() || car.FindAttachment<InvisiableSkill>() ||
               (car.UsingFictionSkill && !car.StartDisableFictionSkill) || Scenes::Find<OilPuddle>() ||
               Scenes::Find<ElectricStormController>();
    }

    /// Uses it, and watches until nothing of it is left.
    Effects Watch(int level) {
        using enum SkillEffectType;
        // Reading an absent key creates it as 0, so an effect that nothing measures fails its
        // comparison instead of going unnoticed.
        Effects seen;
        User->NitroTank->SetNitroStartGame(0);
        Rival->NitroTank->SetNitroStartGame(50);
        // IsAtWork reads this flag; left set by an earlier flight, it would hide the next one.
        User->StartDisableFictionSkill = false;
        const auto& machine = *User->Machine;
        // Capped at the base speed, so a rival that happens to go faster doesn't make a hit look
        // harder than it is.
        float speedBefore = std::min(Length(Rival->Rb()->Velocity()), Rival->Machine->BaseCarSpeed());
        UseIt(level);
        // Stops after 3 s in a row without a hit or an effect at work, which leaves a rocket time
        // to arrive.
        for (float calm = 0; calm < 3; calm += FrameSeconds) {
            const float place = User->CurrentDistance();
            RunFrames(1);
            // Progress beyond what the speed explains. At 60 m/s a frame covers 1 m, so 31 m in
            // one frame is a jump of 30 m.
            const float jump = User->CurrentDistance() - place - User->ForwardSpeed() * FrameSeconds;
            const float topSpeed = machine.MaxSpeed.FinalStat() - machine.BaseMaxSpeed();
            const bool isHit = Rival->IsLockedButton || Rival->FindAttachment<MagnetAttachment>();
            const int locked = Cars.Count([](const auto& car) { return car->IsLockedButton; });
            Raise(seen[BlinkDistance], jump);
            Raise(seen[IncreaseSpeed], 100 * topSpeed / machine.BaseCarSpeed());
            Raise(seen[TargetAmount], static_cast<float>(locked));
            // Until the hit, the reference speed follows the rival; during it, the reference stays
            // frozen. A drop from 40 to 26 m/s then reads as 100 * (1 - 26 / 40) = 35%. Slowing
            // counts only while the hit time gathered so far is below HardestSeconds.
            if (const float speed = Length(Rival->Rb()->Velocity()); !isHit) {
                speedBefore = std::min(speed, Rival->Machine->BaseCarSpeed());
            } else if (seen[TimeImpact] < HardestSeconds()) {
                Raise(seen[DecreaseSpeed], 100 * (1 - speed / speedBefore));
            }
            seen[TimeActive] += IsAtWork() ? FrameSeconds : 0;
            seen[TimeImpact] += isHit ? FrameSeconds : 0;
            if (isHit || IsAtWork()) calm = 0;
            MeasureSizes(seen[RadiusActive]);
        }
        seen[TimeSpeedChange] = seen[TimeImpact];
        // The rival starts with 50 and the user with 0. If they end at 30 and 35, 20 was taken,
        // and the 15 beyond that is the gift.
        seen[NitroAmountSteal] = 50 - Rival->NitroTankAmount();
        seen[NitroAmountAdd] = User->NitroTankAmount() - seen[NitroAmountSteal];
        return seen;
    }

    /// The thunder bolt slows evenly, and all else at once.
    float HardestSeconds() const { return Ability().Skill == CarType::Sport ? 3 : 0.45f; }

    static void Raise(float& most, float value) { most = std::max(most, value); }

    /// Of what lies on the road, as a factor of its template's.
    static void MeasureSizes(float& size) {
        // Divides out the dome's own width, so a scale of 11.02 reads as 1.45.
        constexpr float domeWidth = 7.6f;
        if (const auto slick = Scenes::Find<OilPuddle>()) Raise(size, slick->GetTransform()->LocalScale().x);
        if (const auto dome = Scenes::Find<ElectricStormController>())
            Raise(size, dome->GetTransform()->LocalScale().x / domeWidth);
        if (const auto mine = Scenes::Find<SpikeItemController>()) Raise(size, mine->Find<CapsuleCollider>()->Radius());
    }

    /// How often one receipt can be used.
    int CountUses(int level) {
        const auto holder = User->CarAbilityControl;
        holder->QuickReceiveBoxItem(New<race::Ability>(Ability().Item, level - 1));
        int uses = 0;
        // A round adds the uses left before and takes off those left after, so a refused use adds
        // 0. Three uses give (3 - 2) + (2 - 1) + (1 - 0) = 3. The wait lets the cooldown pass, and
        // the loop relies on the holder dropping the spent item.
        while (holder->CurrentAbility) {
            uses += holder->CurrentUsage();
            holder->UseOnAllDevices();
            uses -= holder->CurrentUsage();
            RunSeconds(1.1);
        }
        return uses;
    }

    /// The furthest that a shell gets, and its speed above the usual.
    void WatchShell(int level, Effects& seen) {
        constexpr float usualSpeed = 200;
        constexpr float straight = 20;  // For 290 m.
        Regroup(-60, 0, straight);
        UseIt(level);
        std::optional<Vector3> last;
        for (int frame = 0; frame < 200; ++frame) {
            RunFrames(1);
            const auto shell = Scenes::Find<BzkRocket>();
            if (!shell || !shell->Renderer()->IsEnabled()) continue;

            const Vector3 place = shell->GetTransform()->Position();
            Raise(seen[SkillEffectType::RadiusActive], Distance(place, User->BzkModelTrans->Position()));
            // Speed needs two places. At 5 m a frame it is 300 m/s, 50% above the usual 200.
            if (last)
                Raise(seen[SkillEffectType::MoveSpeed], 100 * (Distance(place, *last) / FrameSeconds / usualSpeed - 1));
            last = place;
        }
    }

    /// How much faster a rocket flies than one without its level's bonus.
    float RocketsBonus(int level) {
        // A factor above 0 replaces the level's own in the blackboard, and 0 leaves it alone. The
        // replacement is made right after the use and before a frame runs, so that the speed read
        // six frames later reflects it.
        const auto speed = [&](float factor) {
            Regroup(-60);
            Use(User, Item::Rocket, level - 1);
            auto tuning = User->Data().GetValue(BlackboardKeys::RocketAttributes);
            if (factor > 0) tuning.RocketSpeed = factor;
            User->Data().SetValue(BlackboardKeys::RocketAttributes, tuning);
            RunFrames(6);
            const float speed = Scenes::Find<RocketBrainExtend>()->FinalSpeed;
            RunSeconds(11);
            return speed;
        };
        const float plain = speed(1);
        return 100 * (speed(0) / plain - 1);
    }

    /// Where a slick is when a vacuum that the car drives towards it takes it.
    float SuctionReach(int level) {
        // The rival lays oil 100 m ahead, well outside the reach, and the user then drives up to
        // it. The slick's collider goes off when the vacuum takes it, and the distance at that
        // moment is the reach.
        Regroup(100);
        Use(Rival, Item::Oil);
        RunUntil([] { return static_cast<bool>(Scenes::Find<OilPuddle>()); }, 1);
        const auto slick = Scenes::Find<OilPuddle>();
        UseIt(level);
        RunUntil([&] { return !slick->Find<Collider>()->IsEnabled(); }, 4);
        return Distance(slick->GetTransform()->Position(), User->GetTransform()->Position());
    }

    /// `said`, if a car just within that is hit, and one just beyond is not.
    float ReachIfTrue(int level, float said) {
        // Waits first, so that a lock left by the last trial can't pass for a new hit. The
        // refilled tank turns a drop below 50 into the sign of a theft.
        const auto hits = [&](float distance) {
            RunSeconds(12);
            Regroup(-distance, 1);
            Rival->NitroTank->SetNitroStartGame(50);
            UseIt(level);
            return RunUntil([this] { return Rival->IsLockedButton || Rival->NitroTankAmount() < 50; }, 1);
        };
        constexpr float carLength = 4.6f;
        // For 15 m, a rival at 19.6 m must be missed and one at 14 m hit. Returning 0 otherwise
        // makes the comparison fail, so the result is a verdict and not a measured distance.
        return !hits(said + carLength) && hits(said - 1) ? said : 0;
    }

    void MeasureTheRest(int level, float saidReach, Effects& seen) {
        using enum SkillEffectType;
        const auto& data = User->Data();
        if (IsSkill()) {  // The button counts these two.
            const std::optional<CarSkillAttributes> tunings[]{data.TryGetValue(BlackboardKeys::ThunderBoltAttributes),
                                                              data.TryGetValue(BlackboardKeys::MeteorAttributes),
                                                              data.TryGetValue(BlackboardKeys::InvulnerableAttributes),
                                                              data.TryGetValue(BlackboardKeys::FictionAttributes)};
            // Takes the first tuning that the blackboard holds. One has to be there, so the skill
            // must have been set up before, as Watch does.
            const auto& tuning = **std::ranges::find_if(tunings, &std::optional<CarSkillAttributes>::has_value);
            seen[CoolDownStartGame] = tuning.CooldownStartGame;
            seen[Cooldown] = tuning.CoolDown;
        } else {
            seen[Usage] = static_cast<float>(CountUses(level));
            RunSeconds(10);
        }
        if (Ability().Item == Item::Bazooka) return WatchShell(level, seen);
        if (Ability().Item == Item::Rocket) seen[MoveSpeed] = RocketsBonus(level);
        // The same key holds a size factor from Watch for things on the road, and metres for the
        // cases here.
        if (Ability().Item == Item::Vacuum) seen[RadiusActive] = SuctionReach(level);
        if (Ability().Item == Item::Shockwave || Ability().Item == Item::StealNitro ||
            Ability().Skill == CarType::Sport)
            seen[RadiusActive] = ReachIfTrue(level, saidReach);
    }

    List<Weak<BaseCarController>> Cars;
    // Must equal the step of RunFrames, or the times and speeds measured come out scaled.
    static constexpr float FrameSeconds = 1.0f / 60;
};

INSTANTIATE_TEST_SUITE_P(All, AbilitySheets, testing::Combine(testing::ValuesIn(Sheets), testing::Bool()),
                         [](const auto& info) {
                             return std::string(std::get<0>(info.param).Name) +
                                    (std::get<1>(info.param) ? "ByThePlayer" : "ByARival");
                         });

TEST_P(AbilitySheets, SayWhatARaceMeasures) {
    using enum SkillEffectType;
    UserIsPlayer = std::get<1>(GetParam());
    Race(Ability().Gap, Ability().Offset, !UserIsPlayer);
    RunSeconds(5);
    Regroup(Ability().Gap, Ability().Offset);
    Rival->Machine->BaseDurability = 0;
    Cars = {Rival};
    if (Ability().Item == Item::Radar) {
        // With the rival that makes four candidates, so the three targets of the highest level are
        // a limit and not just everyone there.
        for (const float place : {20.0f, 30.0f, 40.0f}) Cars.Add(AddCar(place));
        auto order = Cars.Copy();
        order.Add(User);
        GameWorld::Data().SetValue(BlackboardKeys::ListCarRank, order);
    }
    for (const int level : {1, IsSkill() ? 5 : 10}) {
        SCOPED_TRACE(level);
        const auto page = PageAt(level);
        const auto& lines = level == 1 ? Ability().Lowest : Ability().Highest;
        ASSERT_EQ(page.Effects.size(), lines.size());
        // Reads from the first digit on, so "Size ×1.45" gives 1.45. A line without a digit
        // throws.
        const auto numberIn = [](const std::string& line) {
            return std::stof(line.substr(line.find_first_of("0123456789")));
        };
        const auto reach = std::ranges::find_if(lines, [](const auto& line) { return line.starts_with("Reach"); });

        auto seen = Watch(level);
        RunSeconds(5);
        MeasureTheRest(level, reach == lines.end() ? 0 : numberIn(*reach), seen);
        auto values = IsSkill() ? ConfigData::GetCombatSkillInfoById(static_cast<int>(Ability().Skill) / 1000)
                                      ->UpgradeInfos[level - 1]
                                      ->UpgradeIndex.Keys()
                                : ConfigData::GetCombatItemInfoById(AbilityCore::ConfigurationId(Ability().Item))
                                      ->UpgradeInfos[level - 1]
                                      ->UpgradeIndex.Keys();
        // An item's page has no line for its cooldown, so the key must go to keep keys and lines
        // in step.
        if (!IsSkill()) values.Remove(Cooldown);
        for (std::size_t line = 0; line < lines.size(); ++line) {
            EXPECT_EQ(page.Effects[line].Text, lines[line]);
            const float said = numberIn(lines[line]);
            // Allows 10% and 0.1 more: for 30, anything from 26.9 to 33.1 passes.
            EXPECT_NEAR(seen[values[static_cast<int>(line)]], said, 0.1f * said + 0.1f) << lines[line];
        }
        RunSeconds(12);
        Regroup(Ability().Gap, Ability().Offset);
    }
}

}  // namespace
}  // namespace test
