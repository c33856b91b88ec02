#pragma once

#include <vector>

#include "common/variables/variable_object.h"
#include "engine/scene/component.h"
#include "engine/tasks/task.h"
#include "race/layer.h"

namespace race {

/// A component of the preparation scene, which the race waits for.
class IProcess {
public:
    virtual bool IsComplete() const = 0;

protected:
    ~IProcess() = default;
};

/// Loads the race scene once all the preparation is complete. It also begins the record with which the player comes
/// back.
class GamePlayPreprocessing : public Component {
public:
    DESCRIBED(GamePlayPreprocessing);

    std::vector<Weak<IProcess>> Processes;

private:
    void WhenCreated() override;
    void EachFrame() override;

    Task<> LoadRace();
};

/// Hands the keys of the map and the layout to the race scene.
class GamePlaySetup : public Component, public IProcess {
public:
    DESCRIBED(GamePlaySetup);

    bool IsComplete() const override { return _isComplete; }

private:
    void WhenCreated() override;

    Weak<StringVariable> _mapName;
    Weak<StringVariable> _layoutName;
    bool _isComplete = false;
};

/// Applies the remote setting by which a car that is left alone brakes, once a run.
class GamePlayABConfig : public Component, public IProcess {
public:
    DESCRIBED(GamePlayABConfig);

    bool IsComplete() const override;
    static bool UseAutoBreak();

private:
    void WhenCreated() override;

    Weak<FloatVariable> _autoAccel;  ///< The auto-drive's throttle.
};

}  // namespace race
