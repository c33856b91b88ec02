#include "tools/shortcuts/screen_tools.h"

#include "engine/core/describe.h"
#include "engine/core/errors.h"
#include "engine/core/global.h"
#include "engine/gui/input/pointer_router.h"
#include "engine/gui/text/text.h"
#include "engine/platform/input.h"
#include "engine/platform/screen.h"
#include "engine/scene/instantiate.h"
#include "engine/scene/scene.h"
#include "tools/shortcuts/pixel_widgets.h"

namespace tools {

DESCRIBE_ENUM(GUIRectPreview::Type, Box, Button, Toggle);
DESCRIBE(GUIRectPreview, FIELD(UsePercent), FIELD(XPercent), FIELD(YPercent), FIELD(WidthPercent), FIELD(HeightPercent),
         FIELD(X), FIELD(Y), FIELD(Width), FIELD(Height), FIELD(GUIType), FIELD(Content), FIELD(_widgets));
DESCRIBE(TouchLogger);
DESCRIBE(SetupUITool, FIELD(_miniRevNames), FIELD(_hudNames), FIELD(_switch), FIELD(_switches));

void GUIRectPreview::EachFrame() {
    const auto chosen = static_cast<std::size_t>(GUIType);
    if (chosen >= _widgets.size()) throw RangeError(fmt::format("No widget has the type {}", chosen));

    const Vector2 screen(Screen::Size());
    for (std::size_t type = 0; type < _widgets.size(); ++type) _widgets[type]->GetObject()->SetActive(type == chosen);
    const auto widget = _widgets[chosen];
    widget->FindInChildren<Text>()->SetText(Content);
    if (const auto toggle = widget->Find<Toggle>()) toggle->SetIsOnWithoutNotify(false);
    if (UsePercent) {
        PixelWidgets::Place(widget, Vector2(XPercent, YPercent) * screen,
                            Vector2(WidthPercent, HeightPercent) * screen);
    } else {
        PixelWidgets::Place(widget, {X, Y}, {Width, Height});
    }
}

void TouchLogger::LogTouchedObject(Vector2 position) {
    const auto touched = PointerRouter::HitTest(position);
    if (!touched) return Log::Info("Touched nothing or no interactable object.");
    const auto rect = RectTransform::Of(touched);
    Log::Info("Touched UI Object: {} (Component: {})", touched->Name(), rect ? TypeName<RectTransform>() : "");
}

void TouchLogger::EachFrame() {
    for (const auto& pointer : Input::Pointers()) {
        if (pointer.Began) LogTouchedObject(pointer.Position);
    }
}

namespace {

struct CurrentSetupUITool {
    Weak<SetupUITool> Instance;
};

}  // namespace

Weak<SetupUITool> SetupUITool::Ins() {
    return Global<CurrentSetupUITool>().Instance;
}

void SetupUITool::WhenCreated() {
    Global<CurrentSetupUITool>().Instance = this;
    _listMiniRevUI = AddSwitches(_miniRevNames, &SetupUITool::SetupMiniRev);
    _listHUD_UI = AddSwitches(_hudNames, &SetupUITool::SetupHUD);
}

void SetupUITool::WhenDisabled() {
    Global<CurrentSetupUITool>().Instance = nullptr;
}

std::vector<Weak<SceneObject>> SetupUITool::AddSwitches(const std::vector<std::string>& names, Setup setup) {
    std::vector<Weak<SceneObject>> parts;
    for (const auto& name : names) {
        const auto part = Scenes::FindByName(name, Inactive::Include);
        if (!part) continue;
        const auto toggle = Instantiate(_switch, _switches);
        toggle->SetName("Switch" + name);
        toggle->FindInChildren<Text>()->SetText(name);
        toggle->SetIsOnWithoutNotify(part->IsActiveSelf());
        const int index = static_cast<int>(parts.size());
        toggle->OnValueChanged += Bind(this, [this, setup, index](bool isOn) { (this->*setup)(isOn, index); });
        parts.push_back(part);
    }
    return parts;
}

}  // namespace tools
