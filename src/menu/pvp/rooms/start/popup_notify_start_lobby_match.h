#pragma once

#include "engine/audio/audio_clip.h"
#include "engine/gui/canvas.h"
#include "engine/gui/text/text.h"
#include "menu/layer.h"

namespace menu {

/// Counts down to a room's race, above whatever screen the player is on. It survives a pause of the game.
class PopupNotifyStartLobbyMatch : public Component {
public:
    DESCRIBED(PopupNotifyStartLobbyMatch);

private:
    void WhenCreated() override;
    void WhenPaused(bool isPaused) override;

    void OnForceReadyCountDown(bool isOn, Action<> callback, int countDownTime);
    void Begin(int seconds);
    void Stop();
    Routine StartCountDown(int seconds);
    void RememberTime() const;
    void MakeUpForPause();

    Weak<CanvasGroup> canvasGroup;
    Weak<Text> countDownText;
    Weak<AudioClip> soundCountDown;
    int startPlaySound = 5;  ///< It ticks from this second on.

    int _countDownTime = 0;  ///< The number that is shown.
    Action<> _callback;
};

}  // namespace menu
