#pragma once

#include "engine/animation/animator.h"
#include "engine/animation/tween.h"
#include "engine/gui/graphics/image.h"
#include "engine/gui/gui_component.h"
#include "engine/gui/input/pointer_event.h"
#include "engine/gui/text/text.h"
#include "ui/pools/mono_pool.h"

namespace menu {

/// A page of a strip that the player swipes through.
struct ItemData {
    std::string title;
    Weak<Sprite> icon;
};

/// The cell of a page. Its place, from 0 at one end of the strip to 1 at the other, poses it by the animation "scroll".
class GalleryTab : public Component {
public:
    DESCRIBED(GalleryTab);

    void UpdateContent(const ItemData& itemData);
    void UpdatePosition(float position);
    void Click() { OnClicked.Raise(); }

    Event<> OnClicked;

private:
    void WhenEnabled() override { UpdatePosition(_currentPosition); }

    Weak<Animator> animator;
    Weak<Text> titleTxt;
    Weak<Image> iconImg;
    float _currentPosition = 0;
};

/// A strip of pages, of which one is selected and in the middle.
class GalleryScrollView : public Component {
public:
    DESCRIBED(GalleryScrollView);

    /// Begins at the first.
    void UpdateData(const std::vector<ItemData>& items);
    void SelectNextCell() { SelectCell(_selectedIndex + 1); }
    void SelectPrevCell() { SelectCell(_selectedIndex - 1); }
    /// Nothing for a page that there is none of, or that is selected.
    void SelectCell(int index);
    int SelectedIndex() const { return _selectedIndex; }

    /// The new page, and whether it lies further on.
    Event<int, bool> OnSelectionChanged;

private:
    void ShowAt(float page);

    Weak<GalleryTab> cellPrefab;
    Weak<RectTransform> container;
    float _cellInterval = 0.25f;  ///< From one page to the next, as a part of the strip.
    float _scrollSeconds = 0.35f;

    MonoPool<GalleryTab> _cells;
    int _selectedIndex = -1;
    float _page = 0;  ///< What is in the middle.
    Tween _scroll;
};

/// Turns a sideways drag into a step to the next page.
class GalleryTabSwipeController : public GuiComponent, public IDragHandler {
public:
    DESCRIBED(GalleryTabSwipeController);

    void OnDrag(const PointerEvent&) override {}
    void OnEndDrag(const PointerEvent& event) override;

private:
    Weak<GalleryScrollView> scrollView;
    float _dragThreshold = 200;  ///< In units of the canvas.
};

}  // namespace menu
