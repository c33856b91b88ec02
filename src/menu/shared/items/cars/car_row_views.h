#pragma once

#include "engine/animation/tween.h"
#include "engine/gui/canvas.h"
#include "engine/gui/layout/layout_group.h"
#include "engine/gui/rect_transform.h"
#include "menu/layer.h"
#include "services/events/menu_enums.h"

// A row of the garage's lists turns from its compact look to the detailed one, which shows the car's skill as well.
namespace menu {

/// For the cars that the player owns.
class CarItemView : public Component {
public:
    DESCRIBED(CarItemView);

    /// At once if `isReset`.
    void ChangeStateView(CarGarageViewState state, bool isReset);

protected:
    /// A number that grows with the row.
    struct Measure {
        float Less = 0;
        float Full = 0;
        Action<float> Apply;
        float Now = 0;
    };
    /// Besides the place of the power.
    virtual std::vector<Measure> Measures() const { return {}; }

    static Measure TopInset(Weak<LayoutGroup> layout, float less, float full);
    static Measure Height(Weak<RectTransform> rect, float less, float full);

private:
    Weak<RectTransform> powerRect;
    Weak<CanvasGroup> combatSkillGroup;
    float _powerLessPosY = -356;
    float _powerFullPosY = -289;
    Tween _sequence;
};

/// For the packs on offer.
class CarPackItemView : public CarItemView {
public:
    DESCRIBED(CarPackItemView);

private:
    std::vector<Measure> Measures() const override;

    Weak<LayoutGroup> bgLayout;
    Weak<RectTransform> bgRect;
    int _bgLessPaddingTop = 400;
    int _bgFullPaddingTop = 525;
    float _bgLessSizeY = 617;
    float _bgFullSizeY = 747;
};

/// For the card of the selected car.
class CarSelectItemView : public CarItemView {
public:
    DESCRIBED(CarSelectItemView);

private:
    std::vector<Measure> Measures() const override;

    Weak<LayoutGroup> selectorLG;
    Weak<RectTransform> contentRect;
    int _lessPaddingTop = 460;
    int _fullPaddingTop = 600;
    float _lessInfoHeight = 412;
    float _fullInfoHeight = 546;
};

}  // namespace menu
