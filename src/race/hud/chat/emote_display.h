#pragma once

#include <string>
#include <vector>

#include "engine/gui/canvas.h"
#include "engine/scene/component.h"
#include "engine/scene/transform.h"
#include "race/hud/standings/car_overlay.h"
#include "race/layer.h"
#include "ui/emotes/emote_prefab_handler.h"

namespace race {

/// The emote above one car. A new one replaces the one on show.
class EmoteMessageInGameUI : public CarOverlay {
public:
    DESCRIBED(EmoteMessageInGameUI);

    void Initialize(Weak<BaseCarController> targetCar);
    /// Also hands it to the relay of an online race.
    void OnSendEmoteInfo(int emoteID);
    /// An unknown id changes nothing.
    void ReceivedEmoteInfo(int emoteID);
    void SetVisibility(bool show) { EmoteDisplayCanvas->SetAlpha(show ? 1 : 0); }
    bool IsVisibility() const { return EmoteDisplayCanvas->Alpha() == 1; }

private:
    void WhenCreated() override { SetVisibility(false); }
    void SetInRange(bool isInRange) override;
    Routine OnReceivedEmoteInfoAsync(int emoteID, std::string address);
    /// One that any car has finished with; absent when there is none.
    static Weak<EmotePrefabHandler> GetEmotePrefabFromPool(int emoteID);
    void ReturnEmotePrefab();

    Weak<Transform> EmoteContainer;
    Weak<CanvasGroup> EmoteDisplayCanvas;
    float emoteScale = 1;

    Weak<EmotePrefabHandler> _currentEmote;
};

/// Gives every car its emote display, but for those of blocked players, and keeps the displays above their cars.
class InGameQuickChatDisplay : public Component {
public:
    DESCRIBED(InGameQuickChatDisplay);

    static constexpr float SCALE_RATIO = 160;

private:
    void WhenStarted() override;
    void LateInFrame() override;
    Task<> AddParticipantEmoteUis();

    Weak<EmoteMessageInGameUI> EmoteQuickChatPrefab;
    float BubbleHeightOwnCar = 0.45f;
    float BubbleHeightOpponentCar = 1;

    std::vector<Weak<EmoteMessageInGameUI>> playerEmoteUISorted;
};

}  // namespace race
