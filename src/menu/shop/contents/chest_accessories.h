#pragma once

#include "engine/gui/controls/scroll_view.h"
#include "menu/layer.h"

namespace menu {

/// Lets a list scroll only when it is longer than its view.
class LockScrollByContentSize : public Component {
public:
    DESCRIBED(LockScrollByContentSize);

private:
    void WhenCreated() override;

    Weak<ScrollView> scrollRect;
};

}  // namespace menu
