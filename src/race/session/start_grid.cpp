/*
 * Draws a start point for each car and moves the cars there. Place checks the gate, lets DrawSlots
 * choose a rule by game mode, then walks the cars and paints their road marks. The rules return
 * start points by car index, with the player at index 0 outside online races. Two of them leave
 * traces: the rocket rule reorders the gate's own points, and the local rule writes to the current
 * level.
 */
#include "race/session/start_grid.h"

#include <numeric>

#include "common/collections/random_picks.h"
#include "data/records/race/race_level.h"
#include "engine/scene/transform.h"
#include "race/session/race_level_utilities.h"
#include "race/track/race_gate.h"
#include "race/vehicle/base_car_controller.h"
#include "services/multiplayer/multiplay_data.h"
#include "services/race/game_static.h"

namespace race::StartGrid {
namespace {

/// The start point of each car, by the car's index.
using Slots = std::vector<int>;

Slots InOrder(int count) {
    Slots slots(count);
    std::iota(slots.begin(), slots.end(), 0);
    return slots;
}

/// The player starts behind the rival.
Slots SoloSlots(RaceGate& gate) {
    // Two equal draws are parted by moving the second one on, with a wrap: 3 and 3 of 4 points
    // become 3 and 0. A gate with a single point gives both cars that point.
    const auto& points = gate.StartPoints();
    const int count = static_cast<int>(points.size());
    const int first = Random::Range(0, count);
    int second = Random::Range(0, count);
    if (second == first) second = (first + 1) % count;

    const bool isFirstBehind = gate.DistanceToGate(points[first]) > gate.DistanceToGate(points[second]);
    return isFirstBehind ? Slots{first, second} : Slots{second, first};
}

/// The player starts with targets ahead.
Slots RocketSlots(RaceGate& gate, int carCount) {
    constexpr int FirstPlayerSlot = 3;
    auto& points = gate.StartPoints();
    const int count = static_cast<int>(points.size());
    // The points themselves are swapped, not the slots, so the gate keeps this order afterwards.
    // They are sorted from the front, so index 3 has three points ahead of it. The cap at count -
    // 1 keeps the pick inside a short list.
    std::swap(points[0], points[std::min(Random::Range(FirstPlayerSlot, carCount - 1), count - 1)]);
    return InOrder(count);
}

Slots OnlineSlots(int carCount) {
    const auto order = RandomCarIndies(carCount, MultiplayData::LobbyId());
    Slots slots(carCount);
    // The shuffle lists cars by point, while Place needs points by car, so this inverts it: order
    // {2, 0, 1} becomes slots {1, 2, 0}.
    for (int point = 0; point < carCount; ++point) slots[order[point]] = point;
    return slots;
}

/// The level remembers where the player stood, so that a retry starts from the same place.
Slots LocalSlots(int pointCount) {
    auto slots = InOrder(pointCount);
    // A reference, so the draw below is stored in the level. It counts from 1, because 0 means
    // that nothing is remembered: slot 4 is kept as 5, and the retry swaps slots[0] with slots[4].
    int& remembered = RaceLevelUtilities::CurrentRaceLevel()->PlayerStartPositionSlot;
    if (remembered > 0) {
        std::swap(slots[0], slots[std::min(remembered, pointCount) - 1]);
    } else {
        Helper::Shuffle(slots);
        remembered = slots[0] + 1;
    }
    return slots;
}

Slots DrawSlots(RaceGate& gate, int carCount) {
    // Solo and Rocket are tested before the network mode, so they keep their own rules whatever
    // the network is.
    if (GameStatic::Mode() == ModePlay::Solo) return SoloSlots(gate);
    if (GameStatic::Mode() == ModePlay::Rocket) return RocketSlots(gate, carCount);
    if (GameStatic::Network() == GameMode::PvP) return OnlineSlots(carCount);
    return LocalSlots(static_cast<int>(gate.StartPoints().size()));
}

}  // namespace

Dictionary<Weak<BaseCarController>, int> Place(const List<Weak<BaseCarController>>& cars, Weak<RaceGate> gate) {
    if (!gate || gate->StartPoints().empty()) {
        Log::Write(LogLevel::Error,
                   gate ? "Race start gate doesn't have start positions" : "Can't find race start gate");
        return {};
    }

    Dictionary<Weak<BaseCarController>, int> onlineSlots;
    const auto slots = DrawSlots(*gate, cars.Count());
    const auto& points = gate->StartPoints();
    // The rules may return fewer or more slots than there are cars. Cars without a slot, or with
    // one beyond the gate's points, stay where they are and get no mark.
    for (int index = 0; index < cars.Count() && index < std::ssize(slots); ++index) {
        if (slots[index] >= std::ssize(points)) continue;

        const auto& point = points[slots[index]];
        cars[index]->GetTransform()->SetPositionAndRotation(point.Position, point.Rotation());
        gate->CreateRoadMarking(cars[index]->GetTransform());
        if (GameStatic::Network() == GameMode::PvP) onlineSlots.Set(cars[index], slots[index]);
    }
    return onlineSlots;
}

std::vector<int> RandomCarIndies(int carCount, int lobbyId) {
    Log::Info("RoomID: {}", lobbyId);
    auto order = InOrder(carCount);
    // A generator of its own, seeded by the lobby, makes the result depend on nothing but the two
    // arguments. Clients must therefore pass the same car count to agree.
    RandomGenerator(static_cast<std::uint32_t>(lobbyId)).Shuffle(order);
    return order;
}

}  // namespace race::StartGrid
