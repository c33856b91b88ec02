/*
 * Shows facts about the showroom on red dots, a visitor counter and locked buttons. Each observer
 * registers for its event at start and leaves when destroyed; a fact then reaches the OnNotify of
 * its class, which acts on the type it carries.
 */
#include "menu/showroom/notices/notify_observers.h"

#include "engine/animation/gui_tweens.h"
#include "engine/core/describe.h"
#include "engine/text/format.h"

namespace menu {

DESCRIBE(ShowRoomNotifyObserver, FIELD(eventType), FIELD(notificationNodes));
DESCRIBE(ShowRoomVisitorCountObserver, FIELD(_visitorCountText));
DESCRIBE(ShowRoomSlotActiveObserver, FIELD(_interactableButtons), FIELD(_buttonImages), FIELD(_roomTooltipTargets));

void ShowRoomNotifyObserver::WhenStarted() {
    if (const auto notices = ShowRoomNotifyManager::Instance()) notices->RegisterObserver(eventType, Listener());
}

void ShowRoomNotifyObserver::WhenDestroyed() {
    if (const auto notices = ShowRoomNotifyManager::Instance()) notices->UnregisterObserver(eventType, Listener());
}

void ShowRoomNotifyObserver::OnNotify(ShowRoomFact fact) {
    const bool* const holds = std::get_if<bool>(&fact);
    // A fact that carries a number leaves the dots as they are.
    if (!holds) return;
    for (const auto& node : notificationNodes) node->SetState(*holds);
}

void ShowRoomVisitorCountObserver::OnNotify(ShowRoomFact fact) {
    ShowRoomNotifyObserver::OnNotify(fact);
    if (const int* const count = std::get_if<int>(&fact)) _visitorCountText->SetText(ToText(*count));
}

// Does not call the base, so this observer lights no red dots.
void ShowRoomSlotActiveObserver::OnNotify(ShowRoomFact fact) {
    const bool* const holds = std::get_if<bool>(&fact);
    if (!holds) return;
    for (const auto& button : _interactableButtons) button->SetInteractable(*holds);
    // Enabled just while the buttons are locked, the reverse of the line above.
    for (const auto& target : _roomTooltipTargets) target->SetEnabled(!*holds);
    constexpr float dimmed = 0.5f, seconds = 0.1f;
    for (const auto& image : _buttonImages) Tweens::Fade(image, *holds ? 1 : dimmed, seconds);
}

}  // namespace menu
