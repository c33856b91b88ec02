#pragma once

#include "engine/gui/gui_component.h"

namespace engine {

/// Keeps its rectangle clear of notches and system bars. Its parent must fill the screen.
class SafeArea : public GuiComponent {
public:
    DESCRIBED(SafeArea);

private:
    void WhenEnabled() override;
    void WhenDisabled() override;
    void Follow();
};

}  // namespace engine
