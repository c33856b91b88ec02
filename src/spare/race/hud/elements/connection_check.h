#pragma once

#include <string>

#include "engine/gui/controls/button.h"
#include "engine/gui/text/text.h"
#include "race/layer.h"

namespace race {

/// Opens that notice, without testing the connection.
class NoInternetCheckButton : public Component {
public:
    DESCRIBED(NoInternetCheckButton);

    void CheckNoInternet();

private:
    void WhenEnabled() override { _button->OnClick += Bind(this, &NoInternetCheckButton::CheckNoInternet); }
    void WhenDisabled() override { _button->OnClick -= Bind(this, &NoInternetCheckButton::CheckNoInternet); }

    Weak<Button> _button;
    std::string _i2Key;  ///< Shown as it is.
};

/// The growing dots after a waiting text.
class EllipsisTextAnimation : public Component {
public:
    DESCRIBED(EllipsisTextAnimation);

    void Tick();

private:
    void WhenEnabled() override { StartRoutine(Animate()); }
    void WhenDisabled() override { StopRoutines(); }
    Routine Animate();

    Weak<Text> text;
    int loadTick = 0;
};

}  // namespace race
