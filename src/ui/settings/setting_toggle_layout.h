#pragma once

#include "data/records/enums/app_enums.h"
#include "engine/gui/controls/toggle.h"
#include "engine/gui/graphics/image.h"
#include "engine/gui/rect_transform.h"
#include "engine/gui/text/text.h"
#include "ui/layer.h"

namespace ui {

/// The toggle for one of the two layouts of the race's buttons.
class SettingToggleLayout : public GuiComponent {
public:
    DESCRIBED(SettingToggleLayout);

    bool IsDefault() const { return toggle->IsOn(); }

private:
    void WhenCreated() override;
    void OnToggled(bool isOn);
    void Reset(bool isInTutorial);
    void ShowState(bool isOn) const;

    SettingButtonLayout layout = SettingButtonLayout::Left;
    Weak<Toggle> toggle;
    Weak<Image> buttonImage;
    Weak<Text> _text;  ///< Optional.
    Color activeColor = Colors::White;
    Color deactiveColor = Colors::Gray;
    Weak<RectTransform> selectArrow;  ///< A sibling that both toggles share.
};

}  // namespace ui
