#include "menu/progression/quests/new_daily_quest_layer.h"

#include "common/text/ui_text_content.h"
#include "data/records/api/api_list.h"
#include "engine/core/describe.h"
#include "menu/progression/events.h"
#include "menu/progression/open.h"
#include "menu/shared/events/reward_events.h"
#include "menu/shared/rewards/open.h"
#include "net/store/progress/quests.h"
#include "services/analytics/analytics.h"
#include "services/analytics/tracking.h"
#include "services/events/store_events.h"
#include "services/time/countdowns.h"
#include "services/time/server_clock.h"
#include "ui/layers/open_layer.h"
#include "ui/popups/no_internet.h"
#include "ui/popups/response_cover.h"

namespace menu {

DESCRIBE(NewDailyQuestLayer, FIELD(_listQuestScroll), FIELD(_cooldownResetQuest), FIELD(_newQuestRewardProgress),
         FIELD(_toggleEffectorGroup), FIELD(_questParent), FIELD(dailyNotificationNode), FIELD(weeklyNotificationNode),
         METHOD(OnCloseButtonClick));
DESCRIBE(MissionTypeToggle_Extend, FIELD(QuestType), METHOD(OnValueChanged));

namespace {

bool IsDaily(QuestType type) {
    return type == QuestType::DailyQuest;
}

/// Midnight, for the weekly quests that of the coming Sunday.
DateTime NextReset(QuestType type) {
    constexpr int DaysAWeek = 7;
    const auto today = RequestResponeHandler::UtcNow().Date();
    return today.AddDays(IsDaily(type) ? 1 : DaysAWeek - static_cast<int>(today.Weekday()));
}

}  // namespace

void NewDailyQuestLayer::WhenCreated() {
    LayerBase::WhenCreated();
    EventManager::OnClaimQuestReward.Set(Bind(this, [this] { InitDailyQuestData(false, Bar::Grows); }));
    EventManager::ClaimRewardMileStoneReward.Set(
        Bind(this, [this](Action<bool> onClaim) { OnClaimRewardButtonClick(onClaim); }));
    EventManager::ChangeQuestType.Set(Bind(this, &NewDailyQuestLayer::ChangeQuestType));
}

void NewDailyQuestLayer::WhenDestroyed() {
    EventManager::OnClaimQuestReward.Clear();
    EventManager::ClaimRewardMileStoneReward.Clear();
    EventManager::ChangeQuestType.Clear();
    EventManager::OnQuestUpdated -= Bind(this, &NewDailyQuestLayer::OnQuestUpdated);
}

void NewDailyQuestLayer::InitLayer() {
    _currentQuestType = QuestType::DailyQuest;
    _toggleEffectorGroup->TurnOnDefault();
}

void NewDailyQuestLayer::ShowLayer() {
    const bool wasShown = IsActive();
    LayerBase::ShowLayer();
    if (!wasShown) EventManager::OnQuestUpdated += Bind(this, &NewDailyQuestLayer::OnQuestUpdated);
    OnQuestUpdated();
}

void NewDailyQuestLayer::HideLayer() {
    LayerBase::HideLayer();
    EventManager::OnQuestUpdated -= Bind(this, &NewDailyQuestLayer::OnQuestUpdated);
}

Task<> NewDailyQuestLayer::InitDailyQuestData(bool hasResetScroll, Bar bar) {
    const auto loading = DataManagerStatic::GetQuestData();
    if (!loading.IsDone()) {
        const ResponseCover cover;
        _questParent->SetAlpha(0);
        co_await loading;
        if (!IsAlive()) co_return;
    }
    const auto quests = loading.Result();
    for (const auto type : EnumValues<QuestType>()) _boards[type] = QuestBoard::Of(type, quests);
    _questParent->SetAlpha(1);
    LoadDataByType(hasResetScroll, bar);
}

void NewDailyQuestLayer::LoadDataByType(bool hasResetScroll, Bar bar) {
    // What the tab shows lights its own dots below these.
    dailyNotificationNode->SetState(_boards[QuestType::DailyQuest].HasAnythingToClaim());
    weeklyNotificationNode->SetState(_boards[QuestType::WeeklyQuest].HasAnythingToClaim());

    const auto& board = _boards[_currentQuestType];
    _listQuestScroll->LoadQuestData(board.Quests, hasResetScroll);
    _newQuestRewardProgress->LoadRewardProgressData(board.Milestones, board.Score, bar == Bar::Grows);
    CooldownQuestReset();
}

void NewDailyQuestLayer::ChangeQuestType(QuestType type) {
    _currentQuestType = type;
    LoadDataByType(true, Bar::Jumps);
}

void NewDailyQuestLayer::CooldownQuestReset() {
    StopRoutines();
    const auto reset = NextReset(_currentQuestType);
    StartRoutine(TUtilitis::CountDownTimeRoutine(
        reset, _cooldownResetQuest, Bind(this, &NewDailyQuestLayer::OnQuestUpdated),
        static_cast<float>((reset - RequestResponeHandler::UtcNow()).TotalSeconds()), IsDaily(_currentQuestType),
        UITextContent::GetI2("ui_main_sidebar_mission_next") + " "));
}

Task<> NewDailyQuestLayer::OnClaimRewardButtonClick(Action<bool> onClaim) {
    if (NoInternetHelper::CheckNoInternet()) co_return;

    const ResponseCover cover;
    const auto type = _currentQuestType;
    const auto quests = co_await DataManagerStatic::GetQuestData();
    const auto before = QuestBoard::Of(type, quests).Milestones;
    if (!co_await DataManagerStatic::OnClaimQuestMilestoneReward(
            New<ClaimQuestMilestoneRequest>({.QuestType = static_cast<int>(type)})))
        co_return;

    // The server says which it has granted. Around midnight, the player may have new missions by now.
    const auto after = QuestBoard::Of(type, quests).Milestones;
    auto rewards = List<Shared<RewardItem>>::New();
    std::string ids;
    for (std::size_t index = 0; index < after.size(); ++index) {
        const auto& milestone = after[index];
        if (milestone.MileStoneState != MileStoneState::Claimed ||
            before[index].MileStoneState == MileStoneState::Claimed)
            continue;
        for (const auto& reward : milestone.Rewards) rewards.Add(reward->Copy());
        ids += (ids.empty() ? "" : " ") + std::to_string(milestone.Index);
    }
    onClaim(true);
    using ApiFireBase::TypeApi;
    PopupReward::Show(
        {.rewardItems = rewards,
         .action = ApiFireBase::GetApi(ApiList::ClaimQuestMilestone, IsDaily(type) ? TypeApi::Daily : TypeApi::Weekly),
         .actionId = ids});
    if (IsAlive()) InitDailyQuestData(false, Bar::Jumps);
}

void NewDailyQuestLayer::OnCloseButtonClick() {
    FirebaseManager::FirebaseUITrackingLog("ui_quest", "ui_quest_close");
    CloseLayer(LayerType::DailyQuestLayer);
}

void MissionTypeToggle_Extend::OnValueChanged(bool isOn) {
    if (!isOn) return;
    FirebaseManager::FirebaseUITrackingLog("ui_quest",
                                           IsDaily(QuestType) ? "ui_quest_dailyquest" : "ui_quest_weeklyquest");
    EventManager::ChangeQuestType.CallIfSet(QuestType);
}

Task<> ShowDailyMissionLayer(Action<> onDone) {
    return OpenLayer<NewDailyQuestLayer>(
        ShowLayerData::NormalPopup(LayerType::DailyQuestLayer), [](NewDailyQuestLayer& quests) { quests.InitLayer(); },
        std::move(onDone));
}

}  // namespace menu
