#pragma once

#include <vector>

#include "engine/scene/component.h"
#include "menu/layer.h"
#include "menu/shared/tabs/ui_tabs.h"

namespace menu {

/// Keeps at most one of its tabs open.
class UITabGroup : public Component {
public:
    DESCRIBED(UITabGroup);

private:
    void WhenCreated() override;
    void CloseOthers(Weak<UITabBase> tab, bool isOn);

    std::vector<Weak<UITabBase>> tabBases;  ///< By default those on and below the object.
};

}  // namespace menu
