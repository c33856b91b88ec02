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

    Weak<Toggle> GetToggle() const { return _toggle ? _toggle : Find<Toggle>(); }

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

    Weak<Toggle> _toggle;
    Weak<Image> _targetImage;

    bool _changeSprite = false;
    Weak<Sprite> _onSprite;
    Weak<Sprite> _offSprite;
    bool _isSmoothSpriteChange = false;
    float _timeSmoothSprite = 0.2f;

    bool _changeColor = false;
    Color _onColor = Colors::White;
    Color _offColor = Colors::White;

    ScaleType _scaleType = ScaleType::None;
    Vector3 _scaleOn{1.2f, 1.2f, 1.2f};
    Vector3 _scaleOff{1, 1, 1};
    Vector2 _sizeDeltaOn{1.2f, 1.2f};
    Vector2 _sizeDeltaOff{1, 1};
    Vector2 _flexibleOn{1.2f, 1};
    Vector2 _flexibleOff{1, 1};
    bool _isSmoothScaleChange = false;
    float _timeSmoothScale = 0.2f;

    bool _hasTitle = false;
    Weak<Text> _title;  ///< Shown only while the toggle is on.
    bool _isSmoothTitle = false;
    float _timeSmoothTitle = 0.2f;

    bool _hasIcon = false;
    Weak<Image> _icon;
    bool _isSmoothIcon = false;
    float _timeSmoothIcon = 0.2f;
    Vector2 _iconAnchorOn;
    Vector2 _iconAnchorOff;
    Vector3 _iconScaleOn{1, 1, 1};
    Vector3 _iconScaleOff{1, 1, 1};

    std::vector<Weak<SceneObject>> _gameObjects;  ///< Active while it is on, as are the next.
    std::vector<Weak<SceneObject>> _onObjects;
    std::vector<Weak<SceneObject>> _offObjects;

    bool _allowsSmooth = true;
};
DESCRIBED_ENUM(ToggleEffector::ScaleType);

}  // namespace ui
