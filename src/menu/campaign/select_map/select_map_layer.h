#pragma once

#include <vector>

#include "engine/gui/controls/recycling_list.h"
#include "engine/gui/controls/toggle.h"
#include "menu/campaign/select_map/select_map_item.h"
#include "ui/basics/shared_values.h"
#include "ui/layers/layer_base.h"

namespace menu {

/// A chapter's tab.
class SelectChapterToggle : public Component {
public:
    DESCRIBED(SelectChapterToggle);

    int ChapterID() const { return _chapterId; }
    Weak<engine::Toggle> Toggle() const { return Find<engine::Toggle>(); }

private:
    void WhenEnabled() override;
    void OnToggled(bool isOn);

    int _chapterId = 1;
    Weak<Text> _textChapter;
};

/// Lists the maps of a chapter, for the player to turn to one of them. A swipe sideways changes the chapter.
class SelectMapLayer : public LayerBase, public IDragHandler {
public:
    DESCRIBED(SelectMapLayer);

    void InitLayer();

    void OnDrag(const PointerEvent&) override {}
    void OnEndDrag(const PointerEvent& event) override;
    bool WantsDrag(Vector2 direction) const override { return std::abs(direction.x) > std::abs(direction.y); }

private:
    void WhenCreated() override;
    void OnSelectChapter(int chapterID);
    void OnSelectMapClicked(SelectMapItemData map);
    void SwitchChapter(int by);
    void Close();
    SelectMapItemData GetSelectMapItemData(int chapter, int position) const;

    Weak<RecyclingList> _selectMapScroll;
    std::vector<Weak<SelectChapterToggle>> _listChapterToggles;
    Weak<Text> _textChapter;
    Weak<SharedSprites> _mapBGSource;  ///< By map, over all chapters.
    float _swipeThreshold = 10;        ///< In pixels.

    int _currentIdChapter = 1;
    Shared<SelectMapContext> _context = New<SelectMapContext>();
    bool _hasSelected = false;
};

/// Opens the list of maps.
class ButtonShowListMap : public Component {
public:
    DESCRIBED(ButtonShowListMap);

private:
    void OnShowListMap();
};

}  // namespace menu
