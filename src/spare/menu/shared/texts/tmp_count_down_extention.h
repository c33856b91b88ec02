#pragma once

#include "engine/gui/text/text.h"
#include "menu/layer.h"

namespace menu {

/// A text that counts down to the end of the day on the server's clock.
class TMPCountDown_Extention : public Component {
public:
    DESCRIBED(TMPCountDown_Extention);

private:
    void WhenStarted() override { StartCountDown(); }
    void StartCountDown();

    Weak<Text> _text;
    std::string frontText = "Next Day: ";
};

}  // namespace menu
