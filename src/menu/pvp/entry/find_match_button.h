#pragma once

#include "engine/scene/component.h"
#include "menu/layer.h"

namespace menu {

/// On a button that leads to ranked play. It also ends the tutorial that leads there.
class FindMatchButtonHandle : public Component {
public:
    DESCRIBED(FindMatchButtonHandle);

private:
    void OnFindRankMatch();
};

}  // namespace menu
