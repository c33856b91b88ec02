/*
 * Spawns random templates around the object, in bursts that come at the start, on a timer, by the
 * R key or by a call. Each spawn runs as a command through the command manager, which is what lets
 * Undo take objects back. DeleteAll works on the children directly and leaves that history as it
 * is.
 */
#include "tools/scenery/random_object_generator.h"

#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "engine/math/random.h"
#include "engine/platform/input.h"
#include "engine/scene/instantiate.h"

namespace tools {

DESCRIBE_ENUM(RandomObjectGenerator::SpawnType, Burst, Emitter);
DESCRIBE_ENUM(RandomObjectGenerator::Spread, Space2D, Space3D);
DESCRIBE(RandomObjectGenerator, FIELD(_templates), FIELD(_spawnType), FIELD(_space), FIELD(_randomRotation),
         FIELD(_spawnOnStart), FIELD(_spawnRate), FIELD(_quantity), FIELD(_density), METHOD(Burst), METHOD(Undo),
         METHOD(DeleteAll));

class RandomObjectGenerator::SpawnCommand : public ICommand {
public:
    SpawnCommand(Weak<SceneObject> original, Vector3 position, Quaternion rotation, Weak<SceneObject> parent)
        : _original(original), _position(position), _rotation(rotation), _parent(parent) {}

    void Execute() override { _spawnObject = Instantiate(_original, _position, _rotation, _parent); }
    void Undo() override {
        // The object may already be gone, since DeleteAll destroys it without telling its command.
        if (_spawnObject) DestroyNow(_spawnObject);
    }

private:
    Weak<SceneObject> _original;
    Vector3 _position;
    Quaternion _rotation;
    Weak<SceneObject> _parent;
    Weak<SceneObject> _spawnObject;
};

void RandomObjectGenerator::Spawn() {
    // The radius grows with the burst: a density of 2 and a quantity of 10 scatter objects up to
    // 20 units away.
    const float reach = _density * static_cast<float>(_quantity);
    Vector3 offset = Random::InsideUnitSphere() * reach;
    if (_space == Spread::Space2D) {
        const Vector2 place = Random::InsideUnitCircle() * reach;
        offset = {place.x, 0, place.y};
    }
    const auto original = _templates.at(Random::Range(0, static_cast<int>(_templates.size())));
    _commandManager.Execute(New<SpawnCommand>(original, GetTransform()->Position() + offset,
                                              _randomRotation ? LookRotation(offset) : GetTransform()->Rotation(),
                                              GetObject()));
}

void RandomObjectGenerator::Burst() {
    for (int made = 0; made < _quantity; ++made) Spawn();
}

void RandomObjectGenerator::DeleteAll() {
    // Destroys every child, including those that were not spawned here.
    for (const auto& child : GetObject()->Children()) DestroyNow(child);
}

void RandomObjectGenerator::WhenStarted() {
    if (_spawnOnStart) Burst();
}

void RandomObjectGenerator::EachFrame() {
    if (_spawnType == SpawnType::Emitter) {
        _timer += Time::Delta();
        // A rate of 4 gives a burst after more than 0.25 s. A rate of 0 makes the interval
        // infinite, so none comes. Resetting to 0 drops the overshoot, and a long frame yields one
        // burst at most.
        if (_timer > 1 / _spawnRate) {
            _timer = 0;
            Burst();
        }
    }
    if (Input::KeyWentDown(Key::R)) {
        DeleteAll();
        Burst();
    }
}

}  // namespace tools
