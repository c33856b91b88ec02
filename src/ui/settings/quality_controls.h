#pragma once

#include <vector>

#include "data/records/enums/app_enums.h"
#include "engine/gui/controls/button.h"
#include "engine/gui/controls/toggle.h"
#include "engine/gui/rect_transform.h"
#include "engine/gui/text/text.h"
#include "ui/layer.h"
#include "ui/toggles/toggle_effector_pro.h"

namespace ui {

class LayerBase;
struct ShowLayerData;

/// Sets the three quality toggles from the settings each time their screen is shown.
class GraphicSetting : public Component {
public:
    DESCRIBED(GraphicSetting);

    /// False until the first showing.
    bool InitComplete() const { return _initComplete; }

private:
    void WhenCreated() override;
    void ShowStoredQuality();

    Weak<LayerBase> settingLayer;
    Weak<ToggleEffectorPro> lowQuality;
    Weak<ToggleEffectorPro> mediumQuality;
    Weak<ToggleEffectorPro> highQuality;

    bool _initComplete = false;
};

/// The toggle for one graphics quality.
class SettingQualityToggle : public Component {
public:
    DESCRIBED(SettingQualityToggle);

private:
    void WhenCreated() override { toggleEffector->OnValueChanged += Bind(this, &SettingQualityToggle::OnToggled); }
    void OnToggled(bool isOn);

    SettingQuality quality = SettingQuality::Medium;
    Weak<Toggle> toggleEffector;
    Weak<GraphicSetting> graphicSetting;  ///< Optional. Nothing counts before it has set the toggles.
};

/// The same choice as a drop-down list.
class SettingQualityControl : public Component {
public:
    DESCRIBED(SettingQualityControl);

    void Select(SettingQuality quality);

private:
    void WhenStarted() override;
    void OnPrepareHideLayer(const Shared<ShowLayerData>& layers);

    Weak<Text> _TitleText;
    Weak<Toggle> _toggleSelect;
    Weak<SceneObject> _selectPanel;
    Weak<RectTransform> _selectObject;
    Weak<Text> _selectText;
    std::vector<Weak<Button>> _options;  ///< Low, medium and high, each with a text.
};

}  // namespace ui
