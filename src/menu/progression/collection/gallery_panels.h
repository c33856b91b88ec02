#pragma once

#include "engine/gui/canvas.h"
#include "menu/progression/collection/gallery_data.h"
#include "ui/dynamic_list/dynamic_scroll_view.h"

namespace menu {

/// One tab of the collection. Its content takes its turn in the screen's one scroll view.
class GalleryPanelBase : public Component {
public:
    DESCRIBED(GalleryPanelBase);

    virtual void SetActive(bool isOn);

private:
    Weak<ScrollView> scrollRect;
    Weak<CanvasGroup> canvasGroup;
};

/// Items below headings. Only a screenful of them has cells.
class GalleryListPanel : public GalleryPanelBase {
public:
    DESCRIBED(GalleryListPanel);

    void SetActive(bool isOn) override;
    /// Reads anew what the player has collected.
    void LoadData();
    void SetupData(FilterOwn own, FilterTier tier);

protected:
    virtual std::vector<GalleryGroup> MakeGroups() const = 0;

private:
    using Row = DynamicScrollViewData::PlaceHolder;

    void LateInFrame() override;

    const std::vector<GalleryGroup>& Groups();
    List<Row> RowsOf(const GalleryGroup& group, FilterOwn own) const;
    float ItemWidth() const;

    Weak<DynamicScrollViewData> scrollViewData;
    Weak<DynamicScrollViewElement> groupElement;
    Weak<DynamicScrollViewElement> itemElement;
    Weak<SceneObject> noResultView;
    float _leastItemWidth = 195;
    int _mostPerRow = 5;

    std::vector<GalleryGroup> _groups;
    FilterOwn _own{};
    FilterTier _tier{};
    float _filledWidth = 0;
};

class GalleryCarsPanel : public GalleryListPanel {
public:
    DESCRIBED(GalleryCarsPanel);

private:
    std::vector<GalleryGroup> MakeGroups() const override { return CarsByClass(); }
};

class GalleryAccessoryPanel : public GalleryListPanel {
public:
    DESCRIBED(GalleryAccessoryPanel);

private:
    std::vector<GalleryGroup> MakeGroups() const override { return AccessoriesByCar(); }
};

}  // namespace menu
