#include "race/session/modes/time_bonus_gates_manager.h"

#include "common/events/channels.h"
#include "engine/animation/tweens.h"
#include "engine/core/describe.h"
#include "engine/physics/collider.h"
#include "engine/scene/transform.h"
#include "engine/tasks/wait.h"

namespace race {

DESCRIBE(TimeBonusGatesManager, FIELD(currentTimeGateObject), FIELD(listGatePositions));

void TimeBonusGatesManager::WhenCreated() {
    RemoveNullVariablesFromGatePositions();
    gateCollider = currentTimeGateObject->Find<Collider>();
    PlaceGate();
    ChannelCenter::AddListener(Channels::OnPlayerPassesTimeGate,
                               Bind(this, &TimeBonusGatesManager::OnPlayerPassesTimeGate));
}

void TimeBonusGatesManager::RemoveNullVariablesFromGatePositions() {
    std::erase_if(listGatePositions, [](Weak<Transform> place) { return !place; });
}

Routine TimeBonusGatesManager::TransitionGate() {
    constexpr float ShrinkSeconds = 0.15f;
    constexpr float HiddenSeconds = 0.6f;
    constexpr float GrowSeconds = 0.5f;
    const auto gate = currentTimeGateObject->GetTransform();
    Tweens::Scale(gate, 0.0f, ShrinkSeconds).With(Ease::InOutQuad);
    gateCollider->SetEnabled(false);
    co_await WaitSeconds(HiddenSeconds);

    currentGateIndex = (currentGateIndex + 1) % static_cast<int>(listGatePositions.size());
    PlaceGate();
    gateCollider->SetEnabled(true);
    Tweens::Scale(gate, 1.0f, GrowSeconds);
}

void TimeBonusGatesManager::PlaceGate() {
    const auto place = listGatePositions.at(currentGateIndex);
    currentTimeGateObject->GetTransform()->SetPositionAndRotation(place->Position(), place->Rotation());
}

}  // namespace race
