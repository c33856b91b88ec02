/*
 * Measures how fast ProtobufSerializer writes and reads one large player record, with 200 cars and
 * 2,000 accessories. RichPlayer builds the record in memory, and both benchmarks call it before
 * their timed loop, so building it costs them nothing. Throughput is given in bytes of the
 * serialized form, which makes the two directions comparable.
 */
#include <benchmark/benchmark.h>
#include <fmt/core.h>

#include "data/records/accessories/accessory_data.h"
#include "data/records/cars/car_base_index.h"
#include "data/records/cars/car_data.h"
#include "data/records/player/player_data.h"
#include "data/wire/protobuf_serializer.h"

namespace data {
namespace {

constexpr int CarCount = 200;
constexpr int AccessoryCount = 2000;

/// As long as a UUID.
String InstanceId(int number) {
    // The number fills eight hex digits and the fixed tail adds 28 characters, 36 in all. 200
    // gives an id that starts with 000000c8.
    return fmt::format("{:08x}-7c1e-4b5a-9d03-52e8a6f4c1b7", number);
}

Shared<CarData> OwnedCar(int number) {
    // Ids run through 101 to 109 and levels through 1 to 30, so the cars are not all alike.
    const auto car = New<CarData>({.Id = 101 + number % 9,
                                   .InstanceID = InstanceId(number),
                                   .Level = 1 + number % 30,
                                   .BodySurfaceId = 12,
                                   .RimSurfaceId = 3,
                                   .BodyKitId = -1,
                                   .DecalId = -1,
                                   .Quality = Quality::Epic,
                                   .IndexMaxValue = New<CarBaseIndex>({0.5f, 0.25f, 0.75f, 0.1f})});
    for (int item = 1; item <= 4; ++item) car->CombatItemLevels.Add(New<CombatItemLevel>({item, 2}));
    return car;
}

Shared<AccessoryData> OwnedAccessory(int number) {
    // Numbers go on after the cars', so accessory 0 takes 200 and no id occurs twice. Every fourth
    // accessory names a car that exists: 204 points to car 4. That spreads 500 equipped parts over
    // 50 cars, ten on each.
    return New<AccessoryData>({.instanceId = InstanceId(CarCount + number),
                               .itemId = 1000 + number % 400,
                               .level = 1,
                               .speed = 0.4f,
                               .acceleration = -1,
                               .durable = 0.9f,
                               .nitro = -1,
                               .carDataEquipId = number % 4 == 0 ? InstanceId(number % CarCount) : "",
                               .carDefaultId = 101,
                               .advantageEffectForItem = {New<ItemPassiveEffectData>({3, 0.6f})},
                               .disadvantageEffectForItem = {New<ItemPassiveEffectData>({8, 0.2f})},
                               .combatItemId = 5,
                               .Type = AccessoryType::Spoiler,
                               .Quality = Quality::Rare});
}

Shared<PlayerData> RichPlayer() {
    const auto player = New<PlayerData>({.NickName = "Collector", .Level = 60, .Gold = 12'000, .Cash = 3'400'000});
    for (int number = 0; number < CarCount; ++number) player->CarDatas.Add(OwnedCar(number));
    for (int number = 0; number < AccessoryCount; ++number) player->AccessoryDatas.Add(OwnedAccessory(number));
    return player;
}

void WritePlayerData(benchmark::State& state) {
    const auto player = RichPlayer();
    for (auto _ : state) benchmark::DoNotOptimize(ProtobufSerializer::Serialize(player));
    // The size is not known from the loop, so the record is serialized once more after the timing
    // has ended.
    state.SetBytesProcessed(state.iterations() * std::ssize(ProtobufSerializer::Serialize(player)));
}
BENCHMARK(WritePlayerData);

/// Includes freeing what was read.
void ReadPlayerData(benchmark::State& state) {
    const auto bytes = ProtobufSerializer::Serialize(RichPlayer());
    for (auto _ : state) benchmark::DoNotOptimize(ProtobufSerializer::Deserialize<Shared<PlayerData>>(bytes));
    state.SetBytesProcessed(state.iterations() * std::ssize(bytes));
}
BENCHMARK(ReadPlayerData);

}  // namespace
}  // namespace data
