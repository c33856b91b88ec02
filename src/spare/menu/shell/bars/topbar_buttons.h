#pragma once

#include "engine/gui/controls/button.h"
#include "menu/layer.h"
#include "services/events/slots.h"

namespace menu {

/// A second set of the top bar's buttons, which do the same. Any of them may be left out.
class TopbarUIControll : public Component {
public:
    DESCRIBED(TopbarUIControll);

    Weak<Button> ShowEnergy;
    Weak<Button> CashShopCash;
    Weak<Button> GoldShopCash;

private:
    void WhenCreated() override;
    void WhenDestroyed() override;
};

}  // namespace menu

namespace services::EventManager {

inline constexpr Provider<Weak<menu::TopbarUIControll>()> GetTopBarLayer;

}  // namespace services::EventManager
