#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/core/handler.h"
#include "engine/core/shared.h"
#include "race/layer.h"

namespace race {

class BaseCarController;
class UtilityCarAI;

/// Something that a bot may do. The brain runs the one that bids highest.
class IAction {
public:
    virtual ~IAction() = default;

    virtual std::string_view ActionName() const = 0;
    /// Asked in every pass, chosen or not. 0 means that it does not apply.
    virtual float CalculateScore() = 0;
    virtual void Enter() {}
    virtual void Tick() = 0;
    virtual void Exit() {}
};

/// An action that works through its brain.
class UtilityDependant : public IAction, public Tracked {
public:
    explicit UtilityDependant(Weak<UtilityCarAI> brain) : _brain(brain) {}

protected:
    BaseCarController& Car() const;
    /// Moves the brain's target offset, by `rate` times the gap in a second of frame time.
    void GlideTo(float offset, float rate) const;

    Weak<UtilityCarAI> _brain;
};

/// Holds an action back while the cars still cannot touch each other.
class WarmUp {
public:
    /// Counts a frame. True from the call after the one that ends the wait.
    bool IsOver();

private:
    float _elapsed = 0;
};

/// An action made of callbacks, whose score is the product of its considerations.
class UtilityAction : public IAction {
public:
    using Consideration = Handler<float()>;
    class Builder;

    std::string_view ActionName() const override { return _name; }
    /// The product is raised a little for each further factor, so that having many is no handicap.
    float CalculateScore() override;
    void Enter() override { _enter(); }
    void Tick() override { _tick(); }
    void Exit() override { _exit(); }

private:
    std::string _name;
    Action<> _enter;
    Action<> _tick;
    Action<> _exit;
    std::vector<Consideration> _considerations;
};

class UtilityAction::Builder {
public:
    explicit Builder(std::string name) { _action->_name = std::move(name); }

    Builder& WithConsiderations(std::vector<Consideration> all) {
        return Set(_action->_considerations, std::move(all));
    }
    Builder& WithEnter(Action<> enter) { return Set(_action->_enter, std::move(enter)); }
    Builder& WithTick(Action<> tick) { return Set(_action->_tick, std::move(tick)); }
    Builder& WithExit(Action<> exit) { return Set(_action->_exit, std::move(exit)); }
    Shared<UtilityAction> Build() const { return _action; }

private:
    template <class T>
    Builder& Set(T& field, T value) {
        field = std::move(value);
        return *this;
    }

    Shared<UtilityAction> _action = New<UtilityAction>();
};

}  // namespace race
