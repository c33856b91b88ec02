#pragma once

#include "engine/animation/tween.h"
#include "engine/gui/graphics/image.h"
#include "services/events/slots.h"
#include "ui/layer.h"

namespace services::EventManager {

/// The action runs when the pulse is over.
inline constexpr Multicast<Action<>> OnTriggerCashEffector;
inline constexpr Multicast<Action<>> OnTriggerGoldEffector;
inline constexpr Multicast<Action<>> OnTriggerChestEffector;
inline constexpr Multicast<Action<>> OnTriggerInventoryEffector;

}  // namespace services::EventManager

namespace ui {

/// The pulse of a button's highlight when a reward has flown into it.
class TakeItemEffector : public Component {
public:
    DESCRIBED(TakeItemEffector);

    /// A pulse that is under way is dropped, with its callback.
    void OnTakeItem(Action<> callBack = {});
    void ResetEffect();

private:
    Weak<Image> _imageEffect;
    float _duration = 0.3f;
    Ease _easeDo = Ease::Linear;

    Tween sequence;
};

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
