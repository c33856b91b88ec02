#pragma once

#include "services/events/slots.h"
#include "ui/effects/take_item_effector.h"
#include "ui/layer.h"

namespace services::EventManager {

/// The action runs when the pulse is over.
inline constexpr Multicast<Action<>> OnTriggerCashEffector;
inline constexpr Multicast<Action<>> OnTriggerGoldEffector;
inline constexpr Multicast<Action<>> OnTriggerChestEffector;
inline constexpr Multicast<Action<>> OnTriggerInventoryEffector;

}  // namespace services::EventManager

namespace ui {

// Each of these answers its own event of the bus.

class CashEffector : public TakeItemEffector {
public:
    DESCRIBED(CashEffector);

private:
    void WhenCreated() override;
};

class GoldEffector : public TakeItemEffector {
public:
    DESCRIBED(GoldEffector);

private:
    void WhenCreated() override;
};

class ChestEffector : public TakeItemEffector {
public:
    DESCRIBED(ChestEffector);

private:
    void WhenCreated() override;
};

class InventoryEffector : public TakeItemEffector {
public:
    DESCRIBED(InventoryEffector);

private:
    void WhenCreated() override;
};

}  // namespace ui
