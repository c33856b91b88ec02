#pragma once

#include <vector>

#include "engine/animation/tween.h"
#include "engine/audio/audio_clip.h"
#include "engine/gui/input/pointer_event.h"
#include "menu/shared/tutorial_targets/target_ui_tutorial.h"
#include "menu/shop/open.h"
#include "spare/menu/shop/tabbed/shop_tab_layer.h"
#include "ui/layers/layer_base.h"
#include "ui/toggles/toggle_effector.h"

namespace menu {

/// The shop's other form: a page for each tab. The player turns them with the tabs, or by swiping.
class ShopCashHorizontal : public LayerBase {
public:
    DESCRIBED(ShopCashHorizontal);

    struct ShopCashTabLayer {
        DESCRIBED(ShopCashTabLayer);

        ShopCashTabType tabType = ShopCashTabType::NONE;
        Weak<ToggleEffector> tabToggle;
        Weak<ShopTabLayer> tabLayer;
        bool Unlocked = true;
    };

    /// A section without a page, or one that is locked, gives way to the first page.
    void SetupData(ShopCashLayerData layerData);
    /// To the page before, or to the one after; from the last, to the first.
    void SwitchTab(bool fromRightSide);

private:
    void WhenCreated() override;
    void WhenDestroyed() override { _slide.Kill(); }

    void OnShopCashTabClick(int tabIndex);
    void ShowPage(int tabIndex, float slideFrom);
    int NeighbourOf(int tabIndex, int step) const;

    std::vector<ShopCashTabLayer> tabLayers;
    Weak<TargetUiTutorialTap> _targetUiTutorial_Chest;
    Weak<AudioClip> SlideSoundEffect;
    float slideInDistance = 1000;
    float slideInDuration = 0.3f;
    int _currentTab = -1;
    Tween _slide;
};

/// Turns the pages of the shop by a swipe across them. What lies below scrolls and takes taps as ever.
class ShopCashLayerTabSwipeInput : public Component, public IDragHandler {
public:
    DESCRIBED(ShopCashLayerTabSwipeInput);

    void OnDrag(const PointerEvent&) override {}
    void OnEndDrag(const PointerEvent& event) override;
    bool WantsDrag(Vector2 direction) const override { return std::abs(direction.x) > std::abs(direction.y); }

    /// Scrolls to the top.
    static Tween ResetScrollSmoothly(Weak<ScrollView> scroll);

private:
    Weak<ShopCashHorizontal> shopCashLayer;
    float SwipeInputThresholdPercents = 30;  ///< Of the screen's width.
};

}  // namespace menu
