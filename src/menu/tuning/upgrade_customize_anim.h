#pragma once

#include "engine/animation/tween.h"
#include "engine/gui/rect_transform.h"
#include "menu/layer.h"

namespace menu {

/// Slots beside the car, which leave to their side while the others are shown.
struct SlidingSlots {
    DESCRIBED(SlidingSlots);

    Weak<RectTransform> Rect;
    float Away = 0;  ///< From where content has put them.
    bool IsForCustomize = false;
};

/// Makes room for the car while it is being painted: the accessory slots leave, the finish slots come, and the sheet
/// sinks to its tabs.
class UpgradeCustomizeAnim : public Component {
public:
    DESCRIBED(UpgradeCustomizeAnim);

    void OnActiveCustomizeAnim(bool isOn, bool isReset);

private:
    void WhenCreated() override;

    std::vector<SlidingSlots> _slots;
    Weak<RectTransform> _sheet;
    Weak<SceneObject> mainInfoRect;
    float _lowSheetHeight = 700;

    std::vector<float> _homes;
    float _sheetHeight = 0;
    Tween activeCustomizeSequence;
};

}  // namespace menu
