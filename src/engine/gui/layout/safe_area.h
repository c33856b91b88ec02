#pragma once

#include "engine/gui/gui_component.h"

namespace engine {

/// Keeps its rectangle clear of notches and system bars, and in the middle of a wide window. Its parent must fill the
/// screen.
class SafeArea : public GuiComponent {
public:
    DESCRIBED(SafeArea);

    /// Whether it may be as wide as the screen, whatever `widestAspect` says.
    void SetWide(bool isWide);

private:
    void WhenEnabled() override;
    void WhenDisabled() override;
    void Follow();

    float widestAspect = 0.75f;  ///< Width to the screen's height; 0 is as wide as the screen.
    bool _isWide = false;
};

}  // namespace engine
