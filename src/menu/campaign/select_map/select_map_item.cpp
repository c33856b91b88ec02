/*
 * Fills one cell of the list from its map and answers taps on it. A tap on an open map goes to the
 * callback in the shared context; on a locked one it shows or hides the hint, and the context
 * remembers whose hint was touched last.
 */
#include "menu/campaign/select_map/select_map_item.h"

#include "engine/core/describe.h"

namespace menu {

DESCRIBE(SelectMapItem, FIELD(_mapIndexTxt), FIELD(_mapNameTxt), FIELD(_starsValueTxt), FIELD(_lockMapContent),
         FIELD(_lockMapInforObj), FIELD(_mapDuringSelected), FIELD(_startObject), FIELD(_lockBgObject),
         FIELD(_mapImgBG), FIELD(_grayScaleMaterial), FIELD(_lockTextColor), METHOD(OnTapped));

void SelectMapItem::UpdateContent(const SelectMapItemData& map, const Shared<SelectMapContext>& context) {
    _map = map;
    _context = context;
    _mapIndexTxt->SetText(map.MapName);
    _mapNameTxt->SetText(map.MatchName);
    _starsValueTxt->SetText(fmt::format("{}/{}", map.Stars.first, map.Stars.second));
    _lockMapContent->SetText(map.LockContent);
    _mapImgBG->SetSprite(map.MapBG);

    // Each of these is set for locked and open maps alike, since the cell may have shown a map of
    // the other kind before.
    _mapImgBG->SetMaterial(map.IsLock ? _grayScaleMaterial : nullptr);
    _mapNameTxt->SetColor(map.IsLock ? _lockTextColor : _chapterColorOnUnlock);
    _mapIndexTxt->SetColor(map.IsLock ? _lockTextColor : Colors::White);
    _lockBgObject->SetActive(map.IsLock);
    _startObject->SetActive(!map.IsLock);
    _lockMapInforObj->SetActive(false);
    _mapDuringSelected->SetActive(map.IsSelected);
}

void SelectMapItem::OnTapped() {
    if (!_map.IsLock) return _context->OnSelectMapItem(_map);

    // Read before the shared hint is hidden, because that may be this cell's own. Read afterwards,
    // it would be false and a second tap would open the hint again instead of closing it.
    const bool isShown = _lockMapInforObj->IsActiveSelf();
    if (_context->ShownHint) _context->ShownHint->SetActive(false);
    _lockMapInforObj->SetActive(!isShown);
    _context->ShownHint = _lockMapInforObj;
}

}  // namespace menu
