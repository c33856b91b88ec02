#include <memory>

#include "race/items/gadgets/shield.h"
#include "race/items/hits/status_hits.h"
#include "race/items/skills/meteor.h"
#include "race/vehicle/attachments/slow_attachment_extend.h"
#include "race/vehicle/nitro/nitro_tank_attachment.h"
#include "tests/race/items/item_test.h"

namespace test {
namespace {

using namespace race;

/// What an attack does to a car that is shielded, silenced, blinking, in flight, invulnerable, wrecked or at the
/// finish, in this order: x hits it, s only breaks the shield, and - does nothing.
struct Reach {
    const char* Name;
    Ability::Identity Item;
    CarType Skill;  ///< In place of an item.
    float Gap;
    float Offset;
    const char* Outcomes;
};

class Targets : public ItemTest, public testing::WithParamInterface<Reach> {
protected:
    enum State { Shielded, Silenced, Blinking, InFlight, Invulnerable, Wrecked, Home, StateCount };

    void BringInto(State state) {
        switch (state) {
            case Shielded: return Use(Rival, Item::Shield, 9);
            case Silenced: return Attach("skill/Silence", Rival);
            case Blinking: return Content::Load<FlickAttachment>("Flicker")->AttachFor(Rival, 6);
            case InFlight: return UseSkill(CarType::Special, Rival, 5);
            case Invulnerable: return UseSkill(CarType::HyperCar, Rival, 5);
            case Wrecked: return Rival->ManuallyChangeState(RacerState::DestroyedByRocket);
            default: return Rival->ManuallyChangeState(RacerState::Finish);
        }
    }

    char Strike(const Reach& attack) {
        Rival->NitroTank->SetNitroStartGame(50);
        attack.Skill == CarType::Other ? Use(User, attack.Item) : UseSkill(attack.Skill);
        const bool acts = RunUntil([&] { return *_shieldsBroken > 0 || IsHit(attack); }, 3.5);
        return !acts ? '-' : *_shieldsBroken > 0 ? 's' : 'x';
    }

    bool IsHit(const Reach& attack) const {
        if (attack.Skill == CarType::Sport && Rival->FindAttachment<SlowAttachmentExtend>()) return true;
        return Rival->NitroTankAmount() < 50 || Rival->Attachments().Any([this](Weak<Attachment> each) {
            const auto hit = each.As<SkillAttachment>();
            return (hit && hit->Master == User) || each.Is<CarHitMeteorAttachment>();
        });
    }

    std::shared_ptr<int> _shieldsBroken = std::make_shared<int>(0);  ///< The race outlives this.
};

INSTANTIATE_TEST_SUITE_P(
    Attacks, Targets,
    testing::Values(Reach{"Rocket", Ability::Identity::Rocket, CarType::Other, 70, 4.4f, "sx-----"},
                    Reach{"Bazooka", Ability::Identity::Bazooka, CarType::Other, 25, 0, "sx-----"},
                    Reach{"Shockwave", Ability::Identity::Shockwave, CarType::Other, 0, 4.4f, "sx-----"},
                    Reach{"Mine", Ability::Identity::Spike, CarType::Other, -30, 0, "sx-----"},
                    Reach{"Meteor", {}, CarType::Pickup, 8, 0, "xx-----"},
                    Reach{"Oil", Ability::Identity::Oil, CarType::Other, -25, 0, "sxx----"},
                    Reach{"Storm", Ability::Identity::Storm, CarType::Other, -25, 0, "sxx----"},
                    Reach{"Thief", Ability::Identity::StealNitro, CarType::Other, 3, 4.4f, "sxxx---"},
                    Reach{"Magnet", Ability::Identity::Magnet, CarType::Other, 60, 0, "sxx----"},
                    Reach{"Radar", Ability::Identity::Radar, CarType::Other, 40, 0, "sxx----"},
                    Reach{"ThunderBolt", {}, CarType::Sport, -12, 4.4f, "sxx----"}),
    [](const auto& info) { return info.param.Name; });

TEST_P(Targets, AreHitOnlyWhereTheyCanBe) {
    const auto& attack = GetParam();
    std::string outcomes;
    for (int state = 0; state < StateCount; ++state) {
        SCOPED_TRACE(state);
        if (state == 0) {
            Race(attack.Gap, attack.Offset);
            Rival->OnRemoveAttachment() +=
                [broken = _shieldsBroken](Weak<Attachment> each) { *broken += each.Is<ShieldAttachment>() ? 1 : 0; };
        } else {
            Rival->ManuallyChangeState(RacerState::Race);
            RunSeconds(10);
            Regroup(attack.Gap, attack.Offset);
        }
        BringInto(static_cast<State>(state));
        RunSeconds(0.3);
        *_shieldsBroken = 0;
        outcomes += Strike(attack);
    }
    EXPECT_EQ(outcomes, attack.Outcomes);
}

}  // namespace
}  // namespace test
