#pragma once

#include <string>
#include <vector>

#include "engine/gui/controls/toggle.h"
#include "engine/gui/rect_transform.h"
#include "tools/layer.h"

namespace tools {

/// Shows where a widget would lie, for laying out widgets at pixel positions.
class GUIRectPreview : public Component {
public:
    DESCRIBED(GUIRectPreview);

    enum class Type { Box, Button, Toggle };

private:
    void EachFrame() override;

    bool UsePercent = false;
    float XPercent = 0, YPercent = 0, WidthPercent = 0, HeightPercent = 0;  ///< Shares of the screen.
    float X = 0, Y = 0, Width = 0, Height = 0;                              ///< In pixels.
    Type GUIType{};
    std::string Content;
    std::vector<Weak<RectTransform>> _widgets;  ///< In the order of `Type`.
};
DESCRIBED_ENUM(GUIRectPreview::Type);

/// Logs what each finger touches.
class TouchLogger : public Component {
public:
    DESCRIBED(TouchLogger);

    static void LogTouchedObject(Vector2 position);

private:
    void EachFrame() override;
};

/// Shows and hides parts of the race's screen.
class SetupUITool : public Component {
public:
    DESCRIBED(SetupUITool);

    /// Absent while there is none.
    static Weak<SetupUITool> Ins();

    // These throw for an index outside the list.
    void SetupMiniRev(bool value, int i) { _listMiniRevUI.at(i)->SetActive(value); }
    void SetupHUD(bool value, int i) { _listHUD_UI.at(i)->SetActive(value); }

private:
    using Setup = void (SetupUITool::*)(bool, int);

    void WhenCreated() override;
    void WhenDisabled() override;
    std::vector<Weak<SceneObject>> AddSwitches(const std::vector<std::string>& names, Setup setup);

    std::vector<std::string> _miniRevNames;  ///< Of the objects that the start shows.
    std::vector<std::string> _hudNames;      ///< The same for the race itself.
    Weak<Toggle> _switch;
    Weak<RectTransform> _switches;
    std::vector<Weak<SceneObject>> _listMiniRevUI;
    std::vector<Weak<SceneObject>> _listHUD_UI;
};

}  // namespace tools
