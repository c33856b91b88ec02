#pragma once

#include <vector>

#include "common/flow/commands.h"
#include "engine/scene/transform.h"
#include "tools/layer.h"

namespace tools {

/// Scatters copies of templates around itself, below its own object.
class RandomObjectGenerator : public Component {
public:
    DESCRIBED(RandomObjectGenerator);

    enum class SpawnType {
        Burst,    ///< On demand.
        Emitter,  ///< Continuously.
    };
    enum class Spread {
        Space2D,  ///< A disc on the ground.
        Space3D,  ///< A ball.
    };

    void Spawn();
    void Burst();
    /// Takes back as many objects as one burst makes.
    void Undo() { _commandManager.Undo(_quantity); }
    void DeleteAll();

private:
    class SpawnCommand;

    void WhenStarted() override;
    void EachFrame() override;

    std::vector<Weak<SceneObject>> _templates;
    SpawnType _spawnType{};
    Spread _space{};
    bool _randomRotation = false;  ///< Each object faces away from the centre.
    bool _spawnOnStart = false;
    float _spawnRate = 0;  ///< Bursts a second.
    int _quantity = 1;     ///< Objects in a burst.
    float _density = 1;    ///< Room for each object.
    CommandManager<> _commandManager;
    float _timer = 0;
};
DESCRIBED_ENUM(RandomObjectGenerator::SpawnType);
DESCRIBED_ENUM(RandomObjectGenerator::Spread);

}  // namespace tools
