/*
 * Wraps a component in decorators and logs the order in which the layers run. `AddDecorator` only
 * collects; `Build` links the layers and returns the outermost. Its `Execute` goes inward first,
 * and each layer logs on the way back. A decorator needs its component set before it runs, which
 * `Build` sees to.
 */
#include "tools/prototypes/decorators.h"

#include <utility>

#include "engine/core/describe.h"
#include "engine/core/log.h"
#include "engine/scene/component.h"

namespace tools {

ConcreteComponent& ConcreteComponent::AddDecorator(Shared<Decorator> decorator) {
    _decorators.push_back(std::move(decorator));
    return *this;
}

Shared<IComponent> ConcreteComponent::Build() {
    // `shared_from_this` needs a component that a shared pointer already owns, so one on the stack
    // cannot be built.
    Shared<IComponent> current(shared_from_this());
    // The list is emptied, so a second `Build` returns the bare component and does not relink
    // decorators that the first result still uses.
    for (const auto& decorator : std::exchange(_decorators, {})) {
        decorator->SetComponent(current);
        current = decorator;
    }
    return current;
}

void ConcreteExample::Execute() {
    Log::Info("ConcreteComponent.Execute()");
}

void DecoratorExample1::Execute() {
    Decorator::Execute();
    Log::Info("DecoratorExample1.Execute()");
}

void DecoratorExample2::Execute() {
    Decorator::Execute();
    Log::Info("DecoratorExample2.Execute()");
}

// The log reads `ConcreteComponent`, `DecoratorExample1`, `DecoratorExample2`, from the innermost
// layer out.
void DecoratorUseExample::Example() {
    New<ConcreteExample>()
        ->AddDecorator(New<DecoratorExample1>())
        .AddDecorator(New<DecoratorExample2>())
        .Build()
        ->Execute();
}

/// Lets a button run the sample.
class DecoratorSample : public Component {
public:
    DESCRIBED(DecoratorSample);

private:
    void Run() { DecoratorUseExample::Example(); }
};

DESCRIBE(DecoratorSample, METHOD(Run));

}  // namespace tools
