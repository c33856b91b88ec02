#include "race/items/pickups/game_item.h"

#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "engine/physics/collider.h"
#include "engine/platform/uuid.h"
#include "engine/render/mesh_renderer.h"
#include "engine/tasks/wait.h"
#include "race/blackboard/game_world.h"
#include "race/track/race_track.h"
#include "race/vehicle/base_car_controller.h"

namespace race {

DESCRIBE_ENUM(InteracableObjectType, MisteryBox, Nitro, BoosterPad, TimeBonusGate, TimeBonusItem, NotDefined);
DESCRIBE(InteractableObject, FIELD(InteractableObjectType), FIELD(_onCarInteract));
DESCRIBE(GameItem, METHOD(Die), METHOD(Respawn), METHOD(DelayedRespawn));
DESCRIBE(GameItemSpatial, FIELD(_cellSize));
DESCRIBE(SpatialManager, FIELD(GameItemSpatial));
DESCRIBE(InventoryItemIdentifier);
DESCRIBE(NitroSmallIdentifier);
DESCRIBE(NitroBigIdentifier);
DESCRIBE(TimeItemDefiner);

void InteractableObject::WhenCreated() {
    InteractableObjectInstanceID = Uuid::New();
}

void InteractableObject::HandleInteract(Weak<BaseCarController> vehicle) {
    auto& id = InteractableObjectInstanceID;
    if (id.empty()) id = Uuid::New();

    if (InteractableObjectType == InteracableObjectType::MisteryBox) vehicle->OnCarGetMysteryBox.Raise(id);
    _onCarInteract.Raise(vehicle);
}

void GameItem::DelayedRespawn(float delayTime) {
    StopRoutines();
    _timer = delayTime;
    StartRoutine(CountDownToRespawn());
}

void GameItem::WhenCreated() {
    InteractableObject::WhenCreated();
    _colliders = FindAllInChildren<Collider>();
    _renderers = FindAllInChildren<MeshRenderer>();
    GameWorldBlackboard::AddItem(this);
    JoinSpatialHash();
}

void GameItem::WhenStarted() {
    JoinSpatialHash();  // The manager may come later in the same scene.
    if (const auto track = RaceTrack::Instance())
        Coordinate = RaceCoordinate(GetTransform()->Position(), track->Path());
}

void GameItem::SetInPlay(bool inPlay) {
    _active = inPlay;
    for (const auto& collider : _colliders) collider->SetEnabled(inPlay);
    for (const auto& renderer : _renderers) renderer->SetEnabled(inPlay);
}

void GameItem::JoinSpatialHash() {
    const auto manager = SpatialManager::Instance();
    if (manager && !std::exchange(_isHashed, true)) manager->GameItemSpatial->Add(this);
}

Routine GameItem::CountDownToRespawn() {
    do {
        co_await NextFrame();
        _timer -= Time::Delta();
    } while (_timer > 0);
    Respawn();
}

void SpatialManager::WhenDestroyed() {
    if (IsInstance() && GameItemSpatial) GameItemSpatial->Dispose();  // The asset outlives the scene.
    MonoSingleton::WhenDestroyed();
}

}  // namespace race
