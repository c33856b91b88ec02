#pragma once

#include "engine/gui/text/text.h"
#include "race/layer.h"

namespace race {

/// Tells the player that an online race has lost its connection for good, and leads back to the PvP menu, by itself
/// after a while.
class PopupReturnMenuMultiplayLayer : public Component {
public:
    DESCRIBED(PopupReturnMenuMultiplayLayer);

    void Show(bool hasInternet);
    void Hide();

private:
    void WhenCreated() override;

    Weak<SceneObject> _popup;
    Weak<Text> _content;
    float secondsToRead = 5;
};

}  // namespace race
