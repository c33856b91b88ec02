#include "race/vehicle/contact/car_physics_controller.h"

#include "common/components/game_layers.h"
#include "engine/core/describe.h"
#include "engine/physics/physics.h"

namespace race {

DESCRIBE(CarPhysicsController, FIELD(_controller), FIELD(_colliders));
DESCRIBE(CarLayerRules);

void CarPhysicsController::SetPhysicMode(int layerId) {
    ++_modesAskedFor;
    GetObject()->SetLayer(layerId);
    for (const auto& collider : _colliders) collider->GetObject()->SetLayer(layerId);
}

void CarPhysicsController::ResetPhysicMode() {
    _modesAskedFor = std::max(0, _modesAskedFor - 1);
    if (_modesAskedFor > 0) return;

    for (std::size_t index = 0; index < _colliders.size(); ++index)
        _colliders[index]->GetObject()->SetLayer(_colliderLayers[index]);
}

void CarPhysicsController::ExcludeGroundLayer(bool isExclude) {
    for (const auto& collider : _colliders) {
        const auto others = collider->ExcludedLayers() & ~GameLayers::RoadMask;
        collider->SetExcludedLayers(isExclude ? others | GameLayers::RoadMask : others);
    }
}

void CarPhysicsController::WhenCreated() {
    for (const auto& collider : _colliders) _colliderLayers.push_back(collider->GetObject()->Layer());
}

void CarPhysicsController::WhenEnabled() {
    _controller->OnPlayChangePhysicMode += Bind(this, &CarPhysicsController::SetPhysicMode);
    _controller->ResetPhysicMode += Bind(this, &CarPhysicsController::ResetPhysicMode);
    _controller->OnExcludeGroundLayer += Bind(this, &CarPhysicsController::ExcludeGroundLayer);
}

void CarPhysicsController::WhenDisabled() {
    if (!_controller) return;

    _controller->OnPlayChangePhysicMode -= Bind(this, &CarPhysicsController::SetPhysicMode);
    _controller->ResetPhysicMode -= Bind(this, &CarPhysicsController::ResetPhysicMode);
    _controller->OnExcludeGroundLayer -= Bind(this, &CarPhysicsController::ExcludeGroundLayer);
}

void CarLayerRules::WhenCreated() {
    using namespace GameLayers;
    for (const int passing : {Ghost, Invulnerable}) {
        for (const int other : {GameLayers::Car, Ghost, Invulnerable, Obstacle})
            Physics::SetLayersCollide(passing, other, false);
    }
}

}  // namespace race
