#pragma once

#include <string>

#include "tools/layer.h"

namespace tools {

/// Fills its object with the panel's sections: every template with the label "ToolSection", in the order of their keys.
class ToolSections : public Component {
public:
    DESCRIBED(ToolSections);

private:
    void WhenStarted() override;
};

/// Where a tool makes sense.
enum class ToolPlace { Anywhere, Menu, Race, OnlineRace };
DESCRIBED_ENUM(ToolPlace);

/// Switches a tool on. Each scene that it belongs in then gets a copy of its template, and there is none otherwise.
class ToolSwitch : public Component {
public:
    DESCRIBED(ToolSwitch);

    /// For a tool with a button that closes it.
    static void SwitchOff(Weak<SceneObject> copy);

private:
    void WhenStarted() override;

    void Show(bool isOn);
    void Update();
    bool BelongsHere() const;

    Weak<SceneObject> tool;
    ToolPlace place{};

    bool _isOn = false;
    Weak<SceneObject> _copy;
};

/// Closes the panel and opens a test scene.
class TestSceneButton : public Component {
public:
    DESCRIBED(TestSceneButton);

private:
    void Open();

    std::string scene;
};

}  // namespace tools
