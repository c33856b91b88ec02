#pragma once

#include "services/events/slots.h"
#include "ui/chests/chest_opening.h"

namespace services::EventManager {

/// Opens the chest that a race gave. The action runs when its screen has closed.
inline constexpr Provider<void(Shared<ChestItem>, Shared<ChestRewardData>, Action<>)> OpenChestInGame;

}  // namespace services::EventManager

namespace race {

/// Opens the chest that a race gave, and chooses the menu screen that follows.
class OpenChestLayerInGame : public Component {
public:
    DESCRIBED(OpenChestLayerInGame);

    /// `callBack` runs when the screen closes, but not when the player leaves for the garage.
    void Init(Shared<ChestItem> chestItem, Shared<ChestRewardData> chestRewardData, Action<> callBack);

    void GoToMainMenu();
    void GoToTurning();

private:
    void WhenCreated() override;
    void WhenDestroyed() override;
    void OpenChestDone() const;
    void Close();

    Weak<ChestOpening> opening;
    Weak<CanvasGroup> canvasGroup;
    Weak<Button> turningButton;
    Action<> _callBack;
};

}  // namespace race
