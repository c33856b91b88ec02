#include "common/components/game_layers.h"

namespace common::GameLayers {
namespace {

const LayerNames gameLayerNames{
    {Effects, "Effects"},
    {Obstacle, "Obstacle"},
    {GarageStage, "GarageStage"},
    {ShowroomFloor, "ShowroomFloor"},
    {Road, "Road"},
    {Car, "Car"},
    {Invulnerable, "Invulnerable"},
    {Ghost, "Ghost"},
    {Suckable, "Suckable"},
    {OutOfBounds, "OutOfBounds"},
    {Plate, "Plate"},
    {Wall, "Wall"},
    {FarScenery, "FarScenery"},
    {LowScenery, "LowScenery"},
    {CarBackdrop, "CarBackdrop"},
};

}  // namespace
}  // namespace common::GameLayers
