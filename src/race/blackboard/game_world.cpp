/*
 * Keeps one blackboard in a global state object and wraps its commonest keys in typed functions.
 * Each function goes through `GameWorld::Data()`, so clearing that blackboard empties every entry
 * here at once. The setters replace a whole value, while the adders append to the list under their
 * key. The getters differ in how they treat a missing entry: most lists come through
 * `GetNotNullList`, the bot item rates come back as they are, and the car falls back to a fresh
 * record.
 */
#include "race/blackboard/game_world.h"

#include "data/records/cars/car_data.h"
#include "engine/core/global.h"
#include "race/basics/ratio_item_rank.h"

namespace race {

namespace {

constexpr int StarterCarId = 101;

// The type is local to this file, so other code can reach its blackboard only through
// `GameWorld::Data()`.
struct WorldState {
    Blackboard Data;
};

}  // namespace

Blackboard& GameWorld::Data() {
    return Global<WorldState>().Data;
}

namespace GameWorldBlackboard {

void SetVehicleList(List<Weak<BaseCarController>> vehicles) {
    GameWorld::Data().SetValue(BlackboardKeys::Vehicles, std::move(vehicles));
}

List<Weak<BaseCarController>> GetVehicleList() {
    return GetStoredVehicleList().Copy();
}

List<Weak<BaseCarController>> GetStoredVehicleList() {
    return GameWorld::Data().GetNotNullList(BlackboardKeys::Vehicles);
}

void AddItem(Weak<GameItem> item) {
    GameWorld::Data().SafeAddToList(BlackboardKeys::Item, item);
}

List<Weak<GameItem>> GetItems() {
    return GameWorld::Data().GetNotNullList(BlackboardKeys::Item);
}

void AddObstacle(Weak<IObstacle> item) {
    GameWorld::Data().SafeAddToList(BlackboardKeys::Obstacle, item);
}

List<Weak<IObstacle>> GetObstacles() {
    return GameWorld::Data().GetNotNullList(BlackboardKeys::Obstacle);
}

void AddNetworkPlayer(Weak<BaseCarController> item) {
    GameWorld::Data().SafeAddToList(BlackboardKeys::NetworkPlayers, item);
}

List<Weak<BaseCarController>> GetNetworkPlayers() {
    return GameWorld::Data().GetNotNullList(BlackboardKeys::NetworkPlayers);
}

void SetDynamicObstacles(List<Weak<DynamicCollisionReactor>> obstacles) {
    GameWorld::Data().SetValue(BlackboardKeys::DynamicObstacles, std::move(obstacles));
}

List<Weak<DynamicCollisionReactor>> GetDynamicObstacles() {
    return GameWorld::Data().GetNotNullList(BlackboardKeys::DynamicObstacles);
}

void SetBotItemRates(List<RatioItemRank> botItemRates) {
    GameWorld::Data().SetValue(BlackboardKeys::BotItemRates, std::move(botItemRates));
}

List<RatioItemRank> GetBotItemRates() {
    return GameWorld::Data().GetValue(BlackboardKeys::BotItemRates);
}

void SetCarData(Shared<CarData> carData) {
    GameWorld::Data().SetValue(BlackboardKeys::CarData, std::move(carData));
}

Shared<CarData> GetCarData() {
    const auto carData = GameWorld::Data().GetValue(BlackboardKeys::CarData);
    // The fallback is not stored: until a car is set, each call builds a separate record, and a
    // change made to one does not reach the next.
    return carData ? carData : New<CarData>({.Id = StarterCarId});
}

}  // namespace GameWorldBlackboard

}  // namespace race
