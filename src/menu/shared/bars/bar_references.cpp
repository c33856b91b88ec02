#include "menu/shared/bars/bar_references.h"

#include "engine/core/describe.h"
#include "menu/shared/events/bar_events.h"
#include "net/store/player.h"

namespace menu {

DESCRIBE(TopBarUiReference, FIELD(_levelTMP), FIELD(_destinationCash), FIELD(_destinationGold));
DESCRIBE(BottomBarReference, FIELD(_chestDestination), FIELD(_garaDestination));

void TopBarUiReference::WhenCreated() {
    EventManager::GetTopBarUiReference.Set(Bind(this, [this] { return Weak(this); }));
    EventManager::OnUpLevelComplete += Bind(this, &TopBarUiReference::LoadExpData);
}

void TopBarUiReference::WhenDestroyed() {
    EventManager::GetTopBarUiReference.Clear();
    EventManager::OnUpLevelComplete -= Bind(this, &TopBarUiReference::LoadExpData);
}

void TopBarUiReference::LoadExpData() {
    _levelTMP->SetText(std::to_string(DataManagerStatic::CurrentLevel()));
}

void BottomBarReference::WhenCreated() {
    EventManager::GetBottomBarReferece.Set(Bind(this, [this] { return Weak(this); }));
}

void BottomBarReference::WhenDestroyed() {
    EventManager::GetBottomBarReferece.Clear();
}

}  // namespace menu
