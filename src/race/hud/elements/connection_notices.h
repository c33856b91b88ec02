#pragma once

#include <string>

#include "engine/core/global.h"
#include "engine/gui/text/text.h"
#include "race/layer.h"

namespace race {

/// The race's notice that the device is offline.
class NoInternetInGamePopup : public Component {
public:
    DESCRIBED(NoInternetInGamePopup);

    /// What an earlier call wants done at the close still is, unless this one brings its own.
    void CheckNoInternet(const std::string& message, const Action<>& onClose);
    void Close();

private:
    void WhenCreated() override;

    Weak<SceneObject> _noInternetPopup;
    Weak<Text> _noInternetPopupText;  ///< Optional.
    Event<> OnOpen;
    Action<> _onClose;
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
