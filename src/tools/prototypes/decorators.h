#pragma once

#include <memory>
#include <utility>
#include <vector>

#include "engine/core/shared.h"
#include "tools/layer.h"

// A sample of behaviour that is put together from layers.
namespace tools {

class IComponent {
public:
    virtual ~IComponent() = default;
    virtual void Execute() = 0;
};

/// Adds something to the component that it wraps.
class Decorator : public IComponent {
public:
    void SetComponent(Shared<IComponent> component) { _component = std::move(component); }
    void Execute() override { _component->Execute(); }

private:
    Shared<IComponent> _component;
};

class ConcreteComponent : public IComponent, public std::enable_shared_from_this<ConcreteComponent> {
public:
    ConcreteComponent& AddDecorator(Shared<Decorator> decorator);
    /// This component within its decorators, the last of which is outermost. They are the result's from then on.
    Shared<IComponent> Build();

private:
    std::vector<Shared<Decorator>> _decorators;
};

class ConcreteExample : public ConcreteComponent {
public:
    void Execute() override;
};

class DecoratorExample1 : public Decorator {
public:
    void Execute() override;
};

class DecoratorExample2 : public Decorator {
public:
    void Execute() override;
};

namespace DecoratorUseExample {

/// Runs an example in two decorators, which the log shows.
void Example();

}  // namespace DecoratorUseExample

}  // namespace tools
