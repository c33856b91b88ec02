#include "spare/menu/workshop/slot_connector.h"

#include "engine/animation/gui_tweens.h"
#include "engine/core/describe.h"

namespace menu {

DESCRIBE(WSSlotConnector, FIELD(slot), FIELD(pumpRect), METHOD(AddData), METHOD(RemoveData), METHOD(LockSlot),
         METHOD(UnlockSlot), METHOD(PlayAnimPumpConnect));

void WSSlotConnector::AddData(Shared<AccessoryData> ingredient) {
    if (ingredient) EventManager::OnQuickSelectIngredientQuality.Raise(slot->Quality(), {ingredient});
}

void WSSlotConnector::RemoveData(Shared<AccessoryData> ingredient) {
    if (ingredient) EventManager::OnRemoveFuseIngredientDataItem.Raise(ingredient);
}

void WSSlotConnector::LockSlot(bool isReset) {
    EventManager::OnQuickRemoveIngredientQuality.Raise(slot->Quality());
    PlayAnimPumpConnect(false, isReset);
}

void WSSlotConnector::PlayAnimPumpConnect(bool isConnect, bool isReset) {
    constexpr float Seconds = 0.4f;
    if (!_pumpEndX) _pumpEndX = pumpRect->AnchoredPosition().x;
    const float hidden = *_pumpEndX + (*_pumpEndX < 0 ? 1 : -1) * pumpRect->Width();

    pumpRect->GetObject()->SetActive(true);
    Tweens::Kill(pumpRect);
    const auto slide = Tweens::Slide(pumpRect, Along::X, isConnect ? *_pumpEndX : hidden, Seconds);
    if (!isConnect) slide.OnComplete([pump = pumpRect->GetObject()] { pump->SetActive(false); });
    if (isReset) slide.Complete();
}

}  // namespace menu
