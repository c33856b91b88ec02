#pragma once

#include <string_view>

#include "common/events/event_object.h"
#include "engine/animation/tween.h"
#include "engine/gui/text/text.h"
#include "race/layer.h"

namespace race {

class BaseCarControlUI;
class RevQTEVersionUI;
class RevUI;
class StartRevRemoveConfig;

enum class MinigameType { Random, REVAutometer, QuickTimeEvent };
DESCRIBED_ENUM(MinigameType);

/// Picks the start's minigame. A race without one starts with a full tank.
class StartRaceMinigameManager : public Component {
public:
    DESCRIBED(StartRaceMinigameManager);

    /// The preference that holds the number of a `MinigameType`. Any but the rev's means the timing game.
    static constexpr std::string_view PreferenceKey = "race_minigame";

private:
    void WhenCreated() override;
    MinigameType Chosen() const;
    void StartWithoutMinigame();
    void TurnOffText();

    Weak<StartRevRemoveConfig> startRevRemoveConfig;
    bool IgnoreABTest = false;  ///< Then `CurrentMinigame` decides, and not the preference.
    MinigameType CurrentMinigame = MinigameType::QuickTimeEvent;
    Weak<SceneObject> REV_Objects;
    Weak<SceneObject> QTE_Objects;
    Weak<RevUI> REV_controller;
    Weak<RevQTEVersionUI> QTE_controller;
    Weak<Text> GameStartTypeText;

    Tween _pulse;
};

/// Reports the first press of the accelerator in a local race.
class StartEngineUI : public Component {
public:
    DESCRIBED(StartEngineUI);

private:
    void WhenCreated() override;
    void EachFrame() override;

    Weak<BaseCarControlUI> _controlUI;
    Weak<EventObject> _startEngine;
};

}  // namespace race
