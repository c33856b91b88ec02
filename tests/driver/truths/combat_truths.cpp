// What items and skills do to the cars.

#include <utility>

#include <fmt/format.h>

#include "engine/core/global.h"
#include "race/blackboard/blackboard_keys.h"
#include "race/hud/progress/lap_progress_ui.h"
#include "race/items/hits/status_hits.h"
#include "race/items/skills/car_skill.h"
#include "race/items/skills/invisibility.h"
#include "race/session/game_play_manager.h"
#include "race/vehicle/base_car_controller.h"
#include "services/race/game_static.h"
#include "tests/driver/truths/race_standing.h"
#include "tests/driver/truths/reading.h"

namespace driver {
namespace {

struct Combat {
    Weak<RaceManager> Race;
    List<Weak<BaseCarController>> Watched = List<Weak<BaseCarController>>::New();
    Dictionary<Weak<BaseCarController>, float> SkillUsedAt = Dictionary<Weak<BaseCarController>, float>::New();
    std::string WrongHit;
    std::string EarlySkill;
    int Wrecks = 0;
};

bool IsBlast(Ability::Identity item) {
    using enum Ability::Identity;
    return item == Rocket || item == Bazooka || item == Shockwave || item == Spike;
}

std::string_view WhyNot(const BaseCarController& car, Ability::Identity item) {
    if (car.FinishedRace() || car.IsDestroyedByRocket()) return "is out of the race";
    if (car.FindAttachment<InvisiableSkill>()) return "is invulnerable";
    return IsBlast(item) && car.FindAttachment<FlickAttachment>() ? "blinks" : "";
}

void Judge(const Weak<BaseCarController>& car, const Weak<Attachment>& arriving) {
    const auto hit = arriving.As<SkillAttachment>();
    // Online, the device that drives a car has decided earlier whether it is hit.
    if (!hit || !hit->Master || hit->Master == car || GameStatic::Network() == GameMode::PvP) return;

    const auto reason = WhyNot(*car, hit->SkillType);
    if (!reason.empty())
        Global<Combat>().WrongHit = fmt::format("{} by {}, though it {}", car->Name(), hit->Name(), reason);
}

/// A skill is at work for a while, and then rests. All skills of a level rest equally long.
void JudgeSkill(const Weak<BaseCarController>& car) {
    if (GameStatic::Network() == GameMode::PvP) return;  // There it may be a player's, which a script uses at will.

    auto& combat = Global<Combat>();
    const int level = car->Data().GetValue(BlackboardKeys::SkillLevel);
    const float rest = ThunderBoltSkill::GetThunderBoltSkillAttributesByLevel(level).CoolDown;
    const float now = combat.Race->Clock();
    const float passed = now - combat.SkillUsedAt.GetOrDefault(car, -rest);
    combat.SkillUsedAt.Set(car, now);
    if (passed < rest)
        combat.EarlySkill = fmt::format("{} uses one again after {:.1f} of {} s", car->Name(), passed, rest);
}

/// The truths here ask for it, and so keep it up to date.
Combat& WatchCombat() {
    auto& combat = Global<Combat>();
    const auto race = RaceInView();
    if (!race) return combat;
    if (combat.Race != race) combat = {.Race = race};

    for (const auto& car : GamePlayManager::Instance()->Cars) {
        if (combat.Watched.Contains(car)) continue;

        combat.Watched.Add(car);
        car->OnAddAttachment() += [car](Weak<Attachment> arriving) { Judge(car, arriving); };
        if (!car->IsPlayerCar) car->OnUseSkill += [car] { JudgeSkill(car); };
        car->OnStateChange += [car] { Global<Combat>().Wrecks += car->IsDestroyedByRocket() ? 1 : 0; };
    }
    return combat;
}

std::string Skills() {
    return std::exchange(WatchCombat().EarlySkill, "");
}

std::string Hits() {
    return std::exchange(WatchCombat().WrongHit, "");
}

/// The hits that the HUD of a rocket stage shows.
std::string RocketHits() {
    const int wrecks = WatchCombat().Wrecks;
    const auto display = InTheHud<RocketModeUI>();
    const auto shown = display ? Read(*display, "RocketHitTxt") : "";
    // Without a wreck, a test has counted them by hand.
    return shown.empty() || wrecks == 0 || NumbersIn(shown).at(0) <= wrecks
               ? ""
               : fmt::format("{} of {} cars", shown, wrecks);
}

const TruthSet combatTruths{
    {"Only a car that can be hit is hit.", Hits, 0},
    {"A rival's skill rests for as long as a player's.", Skills, 0},
    {"A rocket stage counts each wreck once.", RocketHits},
};

}  // namespace
}  // namespace driver
