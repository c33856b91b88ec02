/*
 * Opens the screens of levels, quests, gifts and the car gallery in a state worth looking at. Most
 * functions first write sample progress into the player's stored data or set a response override,
 * and then show the layer. That order matters, because the layer is to find the sample when it
 * opens. The changes are not undone here, so a later screen in the same run can meet them.
 */
#include "data/config/car_queries.h"
#include "data/config/progression_queries.h"
#include "data/records/player/player_data.h"
#include "menu/progression/collection/gallery_abilities.h"
#include "menu/progression/collection/gallery_preview.h"
#include "menu/progression/open.h"
#include "net/store/economy/free_rewards.h"
#include "net/store/player.h"
#include "net/store/progress/collection.h"
#include "net/store/progress/quests.h"
#include "services/events/store_events.h"
#include "tests/driver/screens.h"

namespace driver {
namespace {

// Level is set first, since the experience is worked out from it: twice what ConfigData gives for
// level 7.
void ShowLevelUp() {
    const auto player = DataManagerStatic::PlayerData();
    player->Level = 7;
    player->Exp = ConfigData::GetLevelUpExpOfLevel(player->Level) * 2;
    ShowPopupLevelUp();
}

/// Shows quests of which some are finished and one is claimed, with the first milestones reached.
void ShowQuests() {
    const auto quests = New<GetQuestsResponseData>();
    const auto add = [](List<Shared<QuestData>>& list, int id, float progress, bool isClaimed = false) {
        list.Add(New<QuestData>({.ID = id, .CurrentProgress = progress, .IsClaimed = isClaimed}));
    };
    // The last argument is true for ids above 2, so quest 2 stays unclaimed at a progress of 20,
    // while 3 and 4 are claimed.
    for (const int id : {2, 3, 4}) add(quests->DailyQuestDatas, id, 20, id > 2);
    add(quests->DailyQuestDatas, 1, 1, true);
    add(quests->DailyQuestDatas, 10, 1);
    add(quests->WeeklyQuestDatas, 1, 3);
    quests->DailyRewardMilestones = {1};
    // The override has to be in place before the layer opens.
    DataManagerStatic::SetGetQuestsResponseOverride(quests, ReturnCode::OK);
    ShowDailyMissionLayer();
}

/// Shows the week in which a car is given, with its fourth day to claim.
void ShowGifts() {
    const auto player = DataManagerStatic::PlayerData();
    player->DailyGiftRewardDay = {1, 2, 3, 4, 5, 6, 7, 8, 9, 10};
    DataManagerStatic::SetDailyGiftResponseOverride(New<GetDailyGiftResponseData>({.RewardDay = 10}));
    ShowDailyGiftLayer();
}

/// Collects all qualities of a car, and some of another.
void Collect(Action<> show) {
    // The entries go into the stored collection itself, and each call adds them again without
    // looking for earlier ones.
    const auto collection = DataManagerStatic::GetCollectionData();
    const auto add = [&](int car, Quality quality) {
        collection->CarsCollected.Add(New<CarCollectedData>({.Id = car, .Quality = quality}));
    };
    for (const auto quality : {Quality::Common, Quality::Rare, Quality::Epic, Quality::Legendary}) add(303, quality);
    add(203, Quality::Legendary);
    // Raised once, after the five entries are in and before `show`, so that listeners read the
    // finished collection.
    EventManager::OnCollectionDataChanged.Raise();
    show();
}

// The collected qualities are set on a fresh gallery object, so this preview does not depend on
// Collect. Rare and Legendary are listed, Common and Epic are not.
void ShowCarPreview() {
    const auto car = New<GalleryCarsDataObject>(ConfigData::GetCarById(203));
    car->Collected = {Quality::Rare, Quality::Legendary};
    ShowPopupGalleryCarDetailPreview(car);
}

const ScreenSet progressionScreens{
    {LayerType::GalleryLayer, [] { Collect([] { ShowGalleryLayer(); }); }},
    {LayerType::PopupGalleryCarDetailPreview, ShowCarPreview},
    {LayerType::PopupGalleryInfoSkillAndItem, [] { ShowPopupGalleryInfoSkillAndItem(TypeSkillItem::Item); }},
    {LayerType::DailyGiftLayer, ShowGifts},
    {LayerType::LevelUpLayer, ShowLevelUp, "ButtonNoThanks"},
    {LayerType::DailyQuestLayer, ShowQuests}};

}  // namespace
}  // namespace driver
