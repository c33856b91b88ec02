#pragma once

#include "common/layer.h"
#include "engine/scene/layers.h"

/// The game's layers, for physics and for cameras. Content writes them by these names.
namespace common::GameLayers {

constexpr int Effects = 1;  ///< Drawn by the garage camera with and without its background.
constexpr int Obstacle = 6;
constexpr int GarageStage = 7;  ///< What the garage camera draws in place of the hidden background.
constexpr int ShowroomFloor = 9;
constexpr int Road = 11;          ///< All that a car can drive on and an item can land on.
constexpr int Car = 12;           ///< A car in its normal state: kept apart from others and found by blasts.
constexpr int Invulnerable = 13;  ///< A car that rockets and blasts pass over.
constexpr int Ghost = 14;         ///< A ghost or invisible car.
constexpr int Suckable = 15;      ///< What the vacuum can take.
constexpr int OutOfBounds = 16;   ///< Swallows a thrown item that lands on it.
constexpr int Plate = 17;         ///< A number plate's text, which is drawn only near by.
constexpr int Wall = 20;
constexpr int FarScenery = 22;   ///< Drawn to a far greater distance than the rest.
constexpr int LowScenery = 23;   ///< Fences, bushes and the like.
constexpr int CarBackdrop = 26;  ///< The background of the camera that shows only the car.

constexpr LayerMask ObstacleMask = LayerMask::Of({Obstacle});
constexpr LayerMask RoadMask = LayerMask::Of({Road});
constexpr LayerMask CarMask = LayerMask::Of({Car});
constexpr LayerMask SuckableMask = LayerMask::Of({Suckable});
constexpr LayerMask ShowroomFloorMask = LayerMask::Of({ShowroomFloor});
/// What a drawn wheel rests on.
constexpr LayerMask WheelGroundMask = LayerMask::Of({Obstacle, Road});
/// What a car's collision handle looks for around itself.
constexpr LayerMask CarContactMask = LayerMask::Of({Obstacle, Road, Car, Suckable, Wall});
constexpr LayerMask GarageWithBackgroundMask = LayerMask::Of({Layers::Default, Effects, Car});
constexpr LayerMask GarageWithoutBackgroundMask = LayerMask::Of({Effects, GarageStage, Car});

}  // namespace common::GameLayers
