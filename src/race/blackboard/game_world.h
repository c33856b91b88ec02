#pragma once

#include "race/blackboard/blackboard_keys.h"

namespace race {

namespace GameWorld {

/// The blackboard of the whole race. The race manager clears it when the race ends.
Blackboard& Data();
inline void ManualReloadDomain() {
    Data().Clear();
}

}  // namespace GameWorld

/// The commonest entries of `GameWorld::Data`. A list is the stored one itself, never null, unless it says otherwise.
namespace GameWorldBlackboard {

void SetVehicleList(List<Weak<BaseCarController>> vehicles);
/// A copy, which the caller may change.
List<Weak<BaseCarController>> GetVehicleList();
/// Allocates nothing.
List<Weak<BaseCarController>> GetStoredVehicleList();

void AddItem(Weak<GameItem> item);
List<Weak<GameItem>> GetItems();
void AddObstacle(Weak<IObstacle> item);
List<Weak<IObstacle>> GetObstacles();
void AddNetworkPlayer(Weak<BaseCarController> item);
List<Weak<BaseCarController>> GetNetworkPlayers();
void SetDynamicObstacles(List<Weak<DynamicCollisionReactor>> obstacles);
List<Weak<DynamicCollisionReactor>> GetDynamicObstacles();

void SetBotItemRates(List<RatioItemRank> botItemRates);
/// Null when none have been set.
List<RatioItemRank> GetBotItemRates();

/// The player's car.
void SetCarData(Shared<CarData> carData);
/// A new record of the starter car when none has been set.
Shared<CarData> GetCarData();

}  // namespace GameWorldBlackboard

}  // namespace race
