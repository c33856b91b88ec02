#pragma once

#include <string>

#include "engine/core/global.h"
#include "engine/gui/controls/button.h"
#include "engine/gui/text/text.h"
#include "race/layer.h"

namespace race {

/// The race's notice that the device is offline.
class NoInternetInGamePopup : public Component {
public:
    DESCRIBED(NoInternetInGamePopup);

    void CheckNoInternet(const std::string& message);

private:
    void WhenCreated() override;

    Weak<SceneObject> _noInternetPopup;
    Weak<Text> _noInternetPopupText;  ///< Optional.
    Event<> OnOpen;
};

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

/// For developers: the clock and the tick of an online race.
class CarDebugger : public Component {
public:
    DESCRIBED(CarDebugger);

    struct Reading {
        float LocalTime = 0;
        int Tick = 0;
    };
    /// The online race fills this; until then both read 0.
    static Handler<Reading()>& Source() { return Global<Handler<Reading()>>(); }

private:
    void EachFrame() override;

    Weak<Text> _text;
};

}  // namespace race
