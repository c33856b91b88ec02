/*
 * Checks that car parts do in a race what their sheets promise, and what an overload costs. A car
 * is built from the same kind of description that a race uses, set beside a bare car of the same
 * model and raced against it. The stat is then worked back from the difference between their
 * speeds. The bare car is the yardstick, so the two must start together and share the same
 * conditions.
 */
#include "data/config/accessory_queries.h"
#include "data/records/accessories/accessory.h"
#include "data/records/accessories/accessory_data.h"
#include "data/records/cars/car_data.h"
#include "data/rules/cars/accessory_stats.h"
#include "data/rules/cars/net_vehicle_info_support.h"
#include "race/session/preparation/vehicle_information.h"
#include "race/track/race_gate.h"
#include "race/track/race_track.h"
#include "race/vehicle/player.h"
#include "tests/race/support/car_test.h"

namespace race {
namespace {

using Parts = NetVehicleInfoSupport::AccessoryList;

// The first car, as it is sold.
constexpr int Kestrel = 101;
// The bare car's own values. The measurements need them to turn a ratio of speeds back into a
// stat.
constexpr float KestrelAcceleration = 10.5f;
constexpr float KestrelDurability = 280;

/// Only the tested stat is rolled.
Shared<AccessoryData> PartWith(int slot, Quality quality, std::optional<StatType> stat = {}, float roll = 0) {
    // A stat with -1 counts as not rolled. Without a stat to test, none is rolled, and the part
    // brings only its weight.
    const auto rollOf = [&](StatType each) { return each == stat ? roll : -1; };
    // For slot 4, the number is 10100 + 40 plus the value of the quality.
    return New<AccessoryData>({.itemId = Kestrel * 100 + slot * 10 + static_cast<int>(quality),
                               .speed = rollOf(StatType::Speed),
                               .acceleration = rollOf(StatType::Acceleration),
                               .durable = rollOf(StatType::Durability),
                               .nitro = rollOf(StatType::Nitro)});
}

class PartsTest : public test::CarTest {
protected:
    void SetUp() override {
        CarTest::SetUp();
        LoadFloor();
    }

    /// Built from the description that a race has of its player's car, and online of all others.
    Weak<BaseCarController> AddWith(const Parts& parts, float offset, bool isPlayer) {
        const auto car = New<CarData>({.Id = Kestrel, .Level = 1, .Quality = Quality::Common});
        const VehicleInformation info(*NetVehicleInfoSupport::GetNetVehicleInfo("", car, parts));
        const auto built = Await(info.Build(Content::Load<BaseCarController>("FloorCar")));
        // Places the car 10 before the gate, moved sideways along the road's own right, and
        // switches it on only once it stands there.
        const auto place = RaceTrack::Instance()->Path()->GetDirectionalPointAtDistance(
            RaceGate::Instance()->Coordinate.Distance - 10);
        built->GetTransform()->SetPositionAndRotation(place.Position + place.Right() * offset, place.Rotation());
        built->GetObject()->SetActive(true);
        if (isPlayer) Player::Ins()->Init(built);
        return built;
    }

    /// By how much the part raises the stat, judged by a race against a bare car.
    float Measure(const Shared<AccessoryData>& part, StatType stat, bool isPlayer) {
        // The cars start 8 apart, so that they do not touch and spoil each other's speed.
        const auto fitted = AddWith({part}, -4, isPlayer);
        const auto bare = AddWith({}, 4, false);
        StartRace();
        const float measured = MeasureAgainst(*fitted, *bare, stat);
        // Both cars leave, so that the next measurement finds the start empty.
        DestroyNow(fitted->GetObject());
        DestroyNow(bare->GetObject());
        return measured;
    }

private:
    float MeasureAgainst(BaseCarController& fitted, BaseCarController& bare, StatType stat) {
        if (stat == StatType::Acceleration) {
            EXPECT_TRUE(RunUntil([&] { return bare.ForwardSpeed() > 2; }, 5));
            // Shortly after a start from rest, speeds relate as accelerations do. If the bare car
            // drives 2.1 and the other 2.2, the gain is 10.5 * (2.2 / 2.1 - 1) = 0.5.
            return KestrelAcceleration * (fitted.ForwardSpeed() / bare.ForwardSpeed() - 1);
        }
        // Time enough for both cars to reach their top speed.
        RunSeconds(16);
        const float topSpeed = bare.ForwardSpeed();
        if (stat == StatType::Speed) return (fitted.ForwardSpeed() - topSpeed) * KmhPerMetrePerSecond;

        // A hit takes speed by the share that the car does not shrug off.
        for (auto* const car : {&fitted, &bare}) Attach("item/RocketHit", car);
        RunSeconds(0.4);
        // The speed lost by the fitted car, as a share of what the bare one lost. Both are
        // measured from the bare car's top speed, since a durability part does not change it.
        const float lost = (topSpeed - fitted.ForwardSpeed()) / (topSpeed - bare.ForwardSpeed());
        // A hit costs the bare car 1000 - 280 = 720 parts in a thousand. With a part of 25 it
        // costs 695, so the share is 695 / 720, and (1 - 695 / 720) * 720 gives the 25 back.
        return (1 - lost) * (1000 - KestrelDurability);
    }
};

TEST_F(PartsTest, GiveInARaceWhatTheirSheetsSay) {
    struct Kind {
        int Slot;
        StatType Stat;
        float Lowest, Highest;  ///< A common part with the worst roll, and a legendary one with the best.
    };
    for (const auto& [slot, stat, lowest, highest] : {Kind{1, StatType::Durability, 5, 25},
                                                      {2, StatType::Durability, 5, 25},
                                                      {3, StatType::Durability, 5, 25},
                                                      {4, StatType::Speed, 0.2f, 1},
                                                      {5, StatType::Acceleration, 0.1f, 0.5f},
                                                      {6, StatType::Speed, 0.2f, 1},
                                                      {7, StatType::Durability, 5, 25},
                                                      {8, StatType::Durability, 5, 25}}) {
        // Each part is judged twice: first by the value on its sheet, then by racing it both as
        // the player's car and as another's. The tolerance is 5 % of the promised value, so 1.25
        // for a gain of 25.
        for (const auto& [part, promised] : {std::pair(PartWith(slot, Quality::Common, stat, 0), lowest),
                                             {PartWith(slot, Quality::Legendary, stat, 1), highest}}) {
            EXPECT_FLOAT_EQ(TUtilitis::GetAccessoryIndexByType(part, stat), promised) << slot;
            for (const bool isPlayer : {true, false})
                EXPECT_NEAR(Measure(part, stat, isPlayer), promised, 0.05f * promised) << slot << " " << isPlayer;
        }
    }
}

TEST_F(PartsTest, AnOverloadedCarIsSlowerFromTheStartAndAlsoAfterItsNitro) {
    // Eight legendary parts weigh 200, and the car may carry 95. So it loses 22 % of its speed, and 44 % of its
    // acceleration.
    Parts parts;
    // Slots count from 1 here. No stat is rolled, so a gain in speed cannot hide the effect of the
    // weight.
    for (int slot = 1; slot <= AccessorySlotCount - 1; ++slot) parts.Add(PartWith(slot, Quality::Legendary));
    const auto overloaded = AddWith(parts, -4, true);
    const auto bare = AddWith({}, 4, false);
    StartRace();
    // Compared early, while the ratio of the speeds still shows the acceleration: 1 - 0.44 = 0.56.
    ASSERT_TRUE(RunUntil([&] { return bare->ForwardSpeed() > 2; }, 5));
    EXPECT_NEAR(overloaded->ForwardSpeed() / bare->ForwardSpeed(), 0.56f, 0.02f);

    // In kilometres per hour: 173 less 22 % is about 135.
    constexpr float TopSpeed = 173 * 0.78f;
    RunSeconds(16);
    EXPECT_NEAR(overloaded->ForwardSpeed() * KmhPerMetrePerSecond, TopSpeed, 1);

    for (int pickup = 0; pickup < 5; ++pickup) Attach("NitroRefill", overloaded);
    Attach("NitroAttachment", overloaded);
    RunSeconds(2);
    EXPECT_GT(overloaded->ForwardSpeed() * KmhPerMetrePerSecond, TopSpeed + 20);
    RunSeconds(10);
    // After the nitro the car must fall back to its lowered top speed, not to the 173 of a bare
    // car.
    EXPECT_NEAR(overloaded->ForwardSpeed() * KmhPerMetrePerSecond, TopSpeed, 1);
}

}  // namespace
}  // namespace race
