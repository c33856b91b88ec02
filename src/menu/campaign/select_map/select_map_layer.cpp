/*
 * Lists the maps of a chapter with their stars and locks, and reports the one that the player
 * taps. InitLayer chooses the chapter to begin with. After that, tabs and swipes both work through
 * the toggle of a tab, whose event leads to OnSelectChapter, which builds the list anew. A tap on
 * an open cell comes back through the shared context to OnSelectMapClicked, which raises an event
 * with the map and closes the layer.
 */
#include "menu/campaign/select_map/select_map_layer.h"

#include "common/text/ui_text_content.h"
#include "data/config/campaign_queries.h"
#include "data/config/unlock_queries.h"
#include "data/records/campaign/campaign_progress.h"
#include "engine/core/describe.h"
#include "menu/campaign/events.h"
#include "menu/campaign/open.h"
#include "net/store/player.h"
#include "net/store/progress/campaign.h"
#include "services/analytics/analytics.h"
#include "services/events/store_events.h"
#include "services/user/user_data.h"
#include "ui/layers/open_layer.h"

namespace menu {
namespace {

constexpr int StarsOfAStage = 3;

std::string ChapterText(int chapter) {
    return fmt::format("{} {}", UITextContent::GetI2("ui_chapter_select"), chapter);
}

std::string Highlighted(int number) {
    return fmt::format("<color=#FABC1F>{}</color>", number);
}

/// Which stage has to be passed, and of which map.
std::string GetLockMapContent(int previousMap) {
    // Stages and maps are both counted from 0 here. For a previous map 2 with 10 stages, the last
    // stage is 9 and the text names map 3.
    const int lastStage = ConfigData::GetMaxMatchOnMap(previousMap) - 1;
    return UITextContent::StringFormat(UITextContent::ui_popup_fb_maplist_select(),
                                       Highlighted(ConfigData::GetMatchNumber(previousMap, lastStage)),
                                       Highlighted(previousMap + 1));
}

}  // namespace

DESCRIBE(SelectChapterToggle, FIELD(_chapterId), FIELD(_textChapter), METHOD(OnToggled));

void SelectChapterToggle::WhenEnabled() {
    _textChapter->SetText(ChapterText(_chapterId));
}

void SelectChapterToggle::OnToggled(bool isOn) {
    // A tab that is switched off is ignored, so only the newly chosen one asks for its chapter.
    if (isOn) EventManager::OnSelectChapter.Raise(_chapterId);
}

DESCRIBE(SelectMapLayer, FIELD(_selectMapScroll), FIELD(_listChapterToggles), FIELD(_textChapter), FIELD(_mapBGSource),
         FIELD(_swipeThreshold), METHOD(Close));

void SelectMapLayer::WhenCreated() {
    LayerBase::WhenCreated();
    EventManager::OnSelectChapter += Bind(this, &SelectMapLayer::OnSelectChapter);
    // New data can change stars and locks, so the chapter in view is built again. A hidden layer
    // can skip this, as InitLayer fills the list at the next opening.
    EventManager::UpdateLocalDataDone += Bind(this, [this] {
        if (IsActive()) OnSelectChapter(_currentIdChapter);
    });
    _context->OnSelectMapItem = Bind(this, &SelectMapLayer::OnSelectMapClicked);
}

void SelectMapLayer::InitLayer() {
    // Still true from the last choice if the layer is used again, and it would then ignore taps.
    _hasSelected = false;
    const int selected = UserData::MapSelectedOnSectionIndex();
    // A negative index means that no map is selected; the current chapter of the player is used
    // instead.
    const int chapter =
        selected >= 0 ? ConfigData::GetChapterByMapIndex(selected) : DataManagerStatic::GetCurrentChapter();
    for (const auto& tab : _listChapterToggles) {
        // SwitchChapter leaves out tabs that are hidden here, so a swipe can't reach a chapter
        // beyond the total.
        tab->GetObject()->SetActive(tab->ChapterID() <= ConfigData::GetTotalChapter());
        if (tab->ChapterID() == chapter) tab->Toggle()->SetIsOn(true);
    }
    // Called directly too, so that the list is filled whether or not the toggle above reports a
    // change.
    OnSelectChapter(chapter);
}

void SelectMapLayer::OnSelectChapter(int chapterID) {
    const int count = ConfigData::GetCampaignConfigsByChapterID(chapterID).Count();
    // A chapter without maps leaves the list, the title and the current chapter as they were.
    if (count == 0) return;

    _currentIdChapter = chapterID;
    _textChapter->SetText(ChapterText(chapterID));
    auto maps = List<SelectMapItemData>::New();
    for (int position = 0; position < count; ++position) maps.Add(GetSelectMapItemData(chapterID, position));
    _selectMapScroll->Show<SelectMapItem>(
        maps,
        [context = _context](SelectMapItem& cell, const SelectMapItemData& map) { cell.UpdateContent(map, context); });
    // The selected map may lie in another chapter. The index is then negative and the list does
    // not jump.
    if (const int selected = maps.FindIndex(&SelectMapItemData::IsSelected); selected >= 0)
        _selectMapScroll->JumpTo(selected);
}

SelectMapItemData SelectMapLayer::GetSelectMapItemData(int chapter, int position) const {
    const int map = ConfigData::GetMapIndexOnConfigByChapterID(chapter, position);
    const auto progress = DataManagerStatic::CampaignProcess();
    const int selected = UserData::MapSelectedOnSectionIndex();
    // The progress can be shorter than the list of maps. A map beyond its end has 0 stars.
    const int stars =
        map < progress.Count() ? progress[map]->MatchProcessData.Sum(&MatchProcessData::TotalMissionComplete) : 0;
    // Map 4 with 10 stages, for example, is shown with number 5 and out of 30 stars. Map 0 has
    // none before it, so it is never locked and has no lock text. Without a selected map the last
    // one in the progress is marked: index 2 of three, or 0 when there is no progress yet.
    return {.ChapterID = chapter,
            .MapIndex = position,
            .MapIndexDisplay = map,
            .MapName = UITextContent::GetI2(ConfigData::GetMapConfig(map)->RaceConfig->MapName),
            .MatchName = fmt::format("{} {}", UITextContent::GetI2("ui_listmap_chapter"), map + 1),
            .Stars = {stars, StarsOfAStage * ConfigData::GetMaxMatchOnMap(map)},
            .IsLock = map > 0 && !ConfigData::IsMapPass(DataManagerStatic::PlayerData(), map + 1),
            .LockContent = map > 0 ? GetLockMapContent(map - 1) : "",
            .MapBG = map < _mapBGSource->Sprites.Count() ? _mapBGSource->Sprites[map] : nullptr,
            .IsSelected = map == (selected >= 0 ? selected : std::max(progress.Count() - 1, 0))};
}

void SelectMapLayer::OnSelectMapClicked(SelectMapItemData map) {
    // Only the first tap counts. Another one while the layer closes would raise the event again
    // and ask to close the top layer a second time.
    if (std::exchange(_hasSelected, true)) return;

    EventManager::OnSelectMap.CallIfSet(map);
    // The position within the chapter, counted from 1, not the number over all chapters that the
    // cell shows.
    FirebaseManager::UILogEvent("ui_mainmenu", "ui_mainmenu_listmap_select_map{0}", map.MapIndex + 1);
    Close();
}

void SelectMapLayer::SwitchChapter(int by) {
    for (const auto& tab : _listChapterToggles) {
        if (tab->ChapterID() == _currentIdChapter + by && tab->GetObject()->IsActiveSelf())
            tab->Toggle()->SetIsOn(true);
    }
}

void SelectMapLayer::OnEndDrag(const PointerEvent& event) {
    const Vector2 moved = event.Position - event.PressPosition;
    // The move has to be long enough and clearly sideways: 100 across allows less than 58 up or
    // down, so 50 passes and 60 does not. A move to the left passes 1, one to the right -1.
    if (std::abs(moved.x) > _swipeThreshold && std::abs(moved.y) < std::abs(moved.x) * 0.58f)
        SwitchChapter(moved.x < 0 ? 1 : -1);
}

void SelectMapLayer::Close() {
    CloseTopLayer();
}

DESCRIBE(ButtonShowListMap, METHOD(OnShowListMap));

void ButtonShowListMap::OnShowListMap() {
    FirebaseManager::FirebaseUITrackingLog("ui_mainmenu", "ui_mainmenu_listmap");
    ShowSelectMapLayer();
}

Task<> ShowSelectMapLayer(Action<> onDone) {
    // InitLayer runs as part of the opening, so the chapter and the tap guard are set for it.
    return OpenLayer<SelectMapLayer>(
        ShowLayerData::NormalPopup(LayerType::SelectMapLayer), [](SelectMapLayer& maps) { maps.InitLayer(); },
        std::move(onDone));
}

}  // namespace menu
