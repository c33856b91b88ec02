#include "spare/ui/effects/item_effectors.h"

#include "engine/core/describe.h"

namespace ui {

DESCRIBE(CashEffector);
DESCRIBE(GoldEffector);
DESCRIBE(ChestEffector);
DESCRIBE(InventoryEffector);

void CashEffector::WhenCreated() {
    EventManager::OnTriggerCashEffector += Bind(this, &CashEffector::OnTakeItem);
}

void GoldEffector::WhenCreated() {
    EventManager::OnTriggerGoldEffector += Bind(this, &GoldEffector::OnTakeItem);
}

void ChestEffector::WhenCreated() {
    EventManager::OnTriggerChestEffector += Bind(this, &ChestEffector::OnTakeItem);
}

void InventoryEffector::WhenCreated() {
    EventManager::OnTriggerInventoryEffector += Bind(this, &InventoryEffector::OnTakeItem);
}

}  // namespace ui
