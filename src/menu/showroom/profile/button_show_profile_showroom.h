#pragma once

#include "engine/core/string.h"
#include "engine/scene/component.h"
#include "menu/layer.h"

namespace menu {

/// Leads from another player's profile into their showroom, once the player has got that far.
class ButtonShowProfileShowroom : public Component {
public:
    DESCRIBED(ButtonShowProfileShowroom);

    /// An empty id hides it.
    void InitAsyncExternal(String accountId);

private:
    void WhenEnabled() override { CheckUnlock(); }
    void CheckUnlock();
    void OnMoreButtonClick();

    Weak<SceneObject> _lock;
    String _accountId;
};

}  // namespace menu
