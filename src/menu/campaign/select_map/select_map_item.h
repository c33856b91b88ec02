#pragma once

#include "engine/gui/controls/button.h"
#include "engine/gui/graphics/image.h"
#include "engine/gui/text/text.h"
#include "menu/campaign/select_map/select_map_item_data.h"

namespace menu {

/// What the cells of one list share.
struct SelectMapContext {
    Action<SelectMapItemData> OnSelectMapItem;
    Weak<SceneObject> ShownHint;  ///< Only one cell at a time says what opens it.
};

/// A cell of the list of maps. A tap turns to its map, or says what opens it.
class SelectMapItem : public Component {
public:
    DESCRIBED(SelectMapItem);

    void UpdateContent(const SelectMapItemData& map, const Shared<SelectMapContext>& context);

private:
    void WhenCreated() override { _chapterColorOnUnlock = _mapNameTxt->GetColor(); }
    void OnTapped();

    Weak<Text> _mapIndexTxt;  ///< The map's name.
    Weak<Text> _mapNameTxt;   ///< Its number.
    Weak<Text> _starsValueTxt;
    Weak<Text> _lockMapContent;
    Weak<SceneObject> _lockMapInforObj;
    Weak<SceneObject> _mapDuringSelected;
    Weak<SceneObject> _startObject;
    Weak<SceneObject> _lockBgObject;
    Weak<Image> _mapImgBG;
    Weak<Material> _grayScaleMaterial;
    Color _lockTextColor = Colors::White;

    Color _chapterColorOnUnlock;
    SelectMapItemData _map;
    Shared<SelectMapContext> _context;
};

}  // namespace menu
