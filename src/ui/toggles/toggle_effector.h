#pragma once

#include <vector>

#include "engine/gui/controls/toggle.h"
#include "engine/gui/graphics/image.h"
#include "engine/gui/layout/layout_element.h"
#include "engine/gui/text/text.h"
#include "ui/layer.h"

namespace ui {

/// Gives a toggle a look for on and one for off. A toggle that has been switched on takes no more taps, as suits a tab.
/// Without a toggle and an image it does nothing.
class ToggleEffector : public Component {
public:
    DESCRIBED(ToggleEffector);

    enum class ScaleType { None, SizeDelta, Scale, Flexible };

    Weak<Toggle> GetToggle() const { return toggle ? toggle : Find<Toggle>(); }

    /// Raises only `OnToggleEffectorValueChanged`, and undoes `SetSmooth`.
    void SetIsOnWithoutNotify(bool isOn, bool includeAnim = false);
    /// When off, changes are instant even where content asks for an animation.
    void SetSmooth(bool isOn) { _allowsSmooth = isOn; }
    void SetInteractable(bool isOn) { GetToggle()->SetInteractable(isOn); }
    void SetActive(bool isOn) { GetObject()->SetActive(isOn); }
    void ChangeAnimToggle(bool isOn) { Show(isOn, _allowsSmooth); }

    Event<bool> OnValueChange;                 ///< The toggle has notified.
    Event<bool> OnToggleEffectorValueChanged;  ///< After that, and after a silent change.

private:
    void WhenCreated() override;

    /// Also finds them on the object.
    bool HasParts();
    void OnToggleValueChanged(bool isOn);
    void Show(bool isOn, bool maySmooth);
    void ChangeSprite(bool isOn, bool isSmooth);
    void ChangeScale(bool isOn, bool isSmooth);
    void ChangeTitle(bool isOn, bool isSmooth);
    void ChangeIcon(bool isOn, bool isSmooth);

    Weak<Toggle> toggle;
    Weak<Image> targetImage;

    bool changeSprite = false;
    Weak<Sprite> onSprite;
    Weak<Sprite> offSprite;
    bool _isSmoothSpriteChange = false;
    float timeSmoothSprite = 0.2f;

    bool changeColor = false;
    Color onColor = Colors::White;
    Color offColor = Colors::White;

    ScaleType scaleType = ScaleType::None;
    Vector3 scaleOn{1.2f, 1.2f, 1.2f};
    Vector3 scaleOff{1, 1, 1};
    Vector2 sizeDeltaOn{1.2f, 1.2f};
    Vector2 sizeDeltaOff{1, 1};
    Vector2 flexibleOn{1.2f, 1};
    Vector2 flexibleOff{1, 1};
    bool _isSmoothScaleChange = false;
    float timeSmoothScale = 0.2f;

    bool hasTitle = false;
    Weak<Text> title;  ///< Shown only while the toggle is on.
    bool _isSmoothTitle = false;
    float timeSmoothTitle = 0.2f;

    bool hasIcon = false;
    Weak<Image> icon;
    bool _isSmoothIcon = false;
    float timeSmoothIcon = 0.2f;
    Vector2 iconAnchorOn;
    Vector2 iconAnchorOff;
    Vector3 iconScaleOn{1, 1, 1};
    Vector3 iconScaleOff{1, 1, 1};

    std::vector<Weak<SceneObject>> gameObjects;  ///< Active while it is on, as are the next.
    std::vector<Weak<SceneObject>> onObjects;
    std::vector<Weak<SceneObject>> offObjects;

    bool _allowsSmooth = true;
    bool _shownValue = false;
};
DESCRIBED_ENUM(ToggleEffector::ScaleType);

}  // namespace ui
