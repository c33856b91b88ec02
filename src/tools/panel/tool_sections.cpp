/*
 * Fills the panel with its sections, and makes or removes copies of tools as toggles and scenes
 * change. `Show` and each scene load both end in `Update`, which compares what is wanted with the
 * copy that exists and acts only on a difference. `SwitchOff` goes the other way, from a copy back
 * to the toggle that stands for it.
 */
#include "tools/panel/tool_sections.h"

#include "engine/content/content.h"
#include "engine/content/scene_loading.h"
#include "engine/core/describe.h"
#include "engine/gui/controls/toggle.h"
#include "engine/scene/instantiate.h"
#include "race/session/race_scenes.h"
#include "services/race/game_static.h"
#include "tools/panel/device_account_tool.h"

namespace tools {

DESCRIBE_ENUM(ToolPlace, Anywhere, Menu, Race, OnlineRace);
DESCRIBE(ToolSections);
DESCRIBE(ToolSwitch, FIELD(tool), FIELD(place), METHOD(Show));
DESCRIBE(TestSceneButton, FIELD(scene), METHOD(Open));

void ToolSections::WhenStarted() {
    for (const auto& section : Content::LoadByLabel<SceneObject>("ToolSection")) Instantiate(section, GetTransform());
}

void ToolSwitch::WhenStarted() {
    // A new scene can change the answer of `BelongsHere`. If the copy went with the old scene, the
    // weak `_copy` is empty and `Update` makes another.
    Scenes::OnLoaded() += Bind(this, [this](Weak<Scene>, LoadMode) { Update(); });
}

void ToolSwitch::SwitchOff(Weak<SceneObject> copy) {
    // Inactive switches count too, since the panel may be hidden while its tool is in use.
    for (const auto& each : Scenes::FindAll<ToolSwitch>(Inactive::Include)) {
        if (each->_copy == copy) each->Find<Toggle>()->SetIsOn(false);
    }
}

void ToolSwitch::Show(bool isOn) {
    _isOn = isOn;
    Update();
}

void ToolSwitch::Update() {
    const bool isWanted = _isOn && BelongsHere();
    if (isWanted && !_copy) _copy = Instantiate(tool);
    // `_copy` is emptied in the same step, so the next `Update` does not take the destroyed copy
    // for a live one.
    if (!isWanted && _copy) Destroy(std::exchange(_copy, nullptr));
}

bool ToolSwitch::BelongsHere() const {
    // A loaded `Hud` scene is what counts as a race.
    const bool isRace = static_cast<bool>(Scenes::Named(RaceScenes::Hud));
    switch (place) {
        case ToolPlace::Anywhere: return true;
        case ToolPlace::Menu: return !isRace;
        case ToolPlace::Race: return isRace;
        case ToolPlace::OnlineRace: return isRace && GameStatic::Network() == GameMode::PvP;
    }
    return false;
}

void TestSceneButton::Open() {
    DeviceAccountTool::Instance()->StepAside();
    Scenes::LoadAsync(scene);
}

}  // namespace tools
