#pragma once

#include "common/components/singleton.h"
#include "common/events/event_object.h"
#include "engine/core/list.h"
#include "race/basics/interaction.h"

namespace race {

class FinishCamera;

/// The finish line, which moves to the gate of whichever track is loaded. Offline, it announces the end of the player's
/// race, wherever and however that comes.
class Finish : public MonoSingleton<Finish>, public IInteractable {
public:
    DESCRIBED(Finish);

    void Interact(Weak<BaseCarController> vehicle) override;
    void HandlePlayerFinish();

    List<Weak<BaseCarController>> Cars = List<Weak<BaseCarController>>::New();  ///< In order of their first touch.
    Weak<BaseCarController> CurrentFinishCar;

private:
    void WhenCreated() override;
    void WhenStarted() override { StartRoutine(ListenToPlayer()); }
    void WhenDisabled() override;

    Routine ListenToPlayer();

    Weak<FinishCamera> _finishCamera;
    Weak<EventObject> _showLayouEndGame;
};

}  // namespace race
