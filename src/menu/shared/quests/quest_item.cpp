#include "menu/shared/quests/quest_item.h"

#include "common/text/ui_text_content.h"
#include "data/config/unlock_queries.h"
#include "data/records/campaign/campaign_progress.h"
#include "data/records/values/unlock_object.h"
#include "engine/animation/gui_tweens.h"
#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "engine/core/global.h"
#include "engine/gui/layout/layout_group.h"
#include "engine/text/format.h"
#include "menu/shared/ads/rewarded_ad.h"
#include "menu/shared/events/reward_events.h"
#include "menu/shared/quests/quest_destination.h"
#include "net/store/progress/campaign.h"
#include "net/store/progress/quests.h"
#include "services/analytics/analytics.h"
#include "services/sound/sound_manager.h"
#include "ui/effects/take_item_effector.h"
#include "ui/popups/no_internet.h"
#include "ui/popups/popup_feedback.h"
#include "ui/popups/response_cover.h"

namespace menu {
namespace {

constexpr float SecondsBetweenClaims = 0.5f;

/// After a claim the entries below close up, so that another button comes to lie under the finger. It takes this long
/// until the player can have seen it.
constexpr float SecondsToCloseUp = 0.8f;

struct LatestClaim {
    float At = -SecondsToCloseUp;
};

bool IsClosingUp() {
    return Time::Now() - Global<LatestClaim>().At < SecondsToCloseUp;
}

std::string NameOf(const QuestItemData& quest) {
    return fmt::format("{}_mission{}", quest.QuestType == QuestType::DailyQuest ? "dailyquest" : "weeklyquest",
                       quest.ID);
}

void TrackQuest(const QuestItemData& quest, std::string_view action) {
    FirebaseManager::FirebaseUITrackingLog("ui_quest", fmt::format("ui_quest_{}_{}", NameOf(quest), action));
}

/// The stage that the player has come to in the campaign, from 1.
int StageReached() {
    return 1 + DataManagerStatic::CampaignProcess().Sum([](const auto& map) { return map->MatchProcessData.Count(); });
}

std::string Requirement(std::string_view term, int number) {
    return UITextContent::StringFormat(UITextContent::GetI2(term), number);
}

}  // namespace

DESCRIBE_ENUM(QuestState, CanClaim, None, Claimed);
DESCRIBE(QuestStateObject, FIELD(_questState));
DESCRIBE(QuestItem, FIELD(_quantityReward), FIELD(_iconReward), FIELD(_spriteSheetIconReward), FIELD(_questName),
         FIELD(_slideBar), FIELD(_progressMaxSpeite), FIELD(_progressText), FIELD(_questStateObjects),
         FIELD(_adsObject), FIELD(_goButtonObject), FIELD(_lockObj), FIELD(_lockDesTxt), FIELD(_itemRewardFly),
         FIELD(_effectFlyEndClip), FIELD(_notificationNode), FIELD(_targetUiTutorialTap), FIELD(_durationDisappear),
         FIELD(_durationRollUp), METHOD(OnFinishQuestClick), METHOD(OnWatchAdsClick), METHOD(GoToTaskLocation),
         METHOD(ShowPopupFeedback));

void QuestItem::UpdateContent(const QuestItemData& data) {
    _data = data;
    _questName->SetText(data.QuestName);
    _quantityReward->SetText(fmt::format("+{}", data.RewardValue));
    _progressText->SetText(Format("{0:N0}/{1:N0}", data.Progress, data.Target));
    _slideBar->SetValue(data.Target > 0 ? static_cast<float>(data.Progress) / static_cast<float>(data.Target) : 1);
    _progressMaxSpeite->SetActive(data.Progress >= data.Target);
    for (const auto& part : _questStateObjects) part->GetObject()->SetActive(part->QuestState() == data.QuestState);
    _adsObject->SetActive(data.IsCanSkip);
    _goButtonObject->GetObject()->SetActive(!data.IsCanSkip);
    _goButtonObject->SetInteractable(!QuestDestination::Of(data.KeyType).Screens.IsEmpty());
    ShowLock();
    ShowDot();
}

/// What keeps the quest from being done: a feature that is not open yet, or else a stage that is still ahead.
void QuestItem::ShowLock() {
    const auto tab = QuestDestination::Of(_data.KeyType).Tab;
    const auto& condition = _data.QuestUnlockCondition;
    std::string reason;
    if (_data.QuestState == QuestState::None) {
        if (tab && !LockTab::IsUnlocked(*tab)) {
            const auto rule = LockTab::RuleOf(*tab);
            reason = Requirement(rule->UnlockMethod == UnlockMethod::Level ? "ui_main_bottom_1" : "ui_main_bottom_2",
                                 ConfigData::GetUnlockRequirement(rule));
        } else if (condition && condition->RaceID > StageReached()) {
            reason = Requirement("ui_main_bottom_2", condition->RaceID);
        }
    }
    _lockDesTxt->SetText(reason);
    _lockObj->SetActive(!reason.empty());
    _slideBar->GetObject()->SetActive(reason.empty());
}

void QuestItem::ShowDot() {
    const auto type = EnumName(_data.QuestType);
    _notificationNode->SetId(NotificationNodeHelper::GenerateId(fmt::format("{}_{}", type, _data.ID)),
                             NotificationNodeHelper::GenerateId(type));
    _notificationNode->SetState(_data.QuestState == QuestState::CanClaim);
}

Task<> QuestItem::OnFinishQuestClick() {
    if (_timeClick && Time::Now() - *_timeClick <= SecondsBetweenClaims) co_return;
    _timeClick = Time::Now();
    if (NoInternetHelper::CheckNoInternet()) co_return;

    TrackQuest(_data, "claim");
    co_await Claim(_data);
}

Task<> QuestItem::OnWatchAdsClick() {
    if (IsClosingUp()) co_return;

    const auto quest = _data;
    TrackQuest(quest, "ads");
    if (co_await WatchRewardedAd(RewardedVideoType::SkipQuest, NameOf(quest))) co_await Claim(quest);
}

/// By the time that the server answers, the list may have given this entry to another quest.
Task<> QuestItem::Claim(QuestItemData quest) {
    bool isClaimed = false;
    {
        const ResponseCover cover;
        isClaimed = co_await DataManagerStatic::OnFinishQuest(New<FinishQuestRequest>(
            {.QuestID = quest.ID, .QuestType = static_cast<int>(quest.QuestType), .IsFinishBySkip = quest.IsCanSkip}));
    }
    if (!isClaimed && quest.QuestState == QuestState::None) KeepRewardedAd(RewardedVideoType::SkipQuest, NameOf(quest));
    if (!IsAlive()) co_return;

    if (!isClaimed) {
        // The player has been told.
    } else if (_data.ID == quest.ID && _data.QuestType == quest.QuestType) {
        quest.QuestState = QuestState::Claimed;
        quest.Progress = quest.Target;
        UpdateContent(quest);
        FlyPoints();
        Collapse();
    } else {
        EventManager::OnClaimQuestReward.CallIfSet();
    }
    OnClaimQuest.Raise(isClaimed);
}

void QuestItem::FlyPoints() {
    const auto destination = _iconSlideRewardTrans;
    _itemRewardFly->Apply(
        {.Destination = destination,
         .sizeDeltaIconDesti = _iconReward->GetRectTransform()->Size(),
         .ItemImg = _iconReward->GetSprite(),
         .Quantity = _data.RewardValue,
         .ArranType = InitialArrangement::Chaotic,
         .spriteSheetItem = _spriteSheetIconReward,
         .OnFistItemComplete =
             [] {
                 EventManager::OnClaimQuestReward.CallIfSet();
                 EventManager::OnClaimQuestRewardAnimationDone.Raise();
             },
         .OnItemFlyComplete = [clip = _effectFlyEndClip] { SoundManager::Instance()->PlayOneShotFx(clip); },
         .OnAllItemFlyComplete =
             Bind(destination, [destination] { destination->FindInChildren<TakeItemEffector>()->OnTakeItem(); })},
        true);
}

void QuestItem::Collapse() {
    Global<LatestClaim>().At = Time::Now();
    const auto rect = RectTransform::Of(this);
    const float height = rect->Height();
    const float gap = FindInParents<LineLayout>()->Spacing();
    _collapse = Tweens::Sequence(this)
                    .Append(Tweens::Scale(rect, 0, _durationDisappear).With(Ease::Linear))
                    .Append(Tweens::Resize(rect, Along::Y, -gap, _durationRollUp).With(Ease::Linear))
                    .Call(Bind(this, [rect, height] {
                        rect->GetObject()->SetAsLastSibling();
                        rect->SetHeight(height);
                        rect->SetLocalScale(Vectors::One);
                    }));
}

void QuestItem::GoToTaskLocation() {
    if (!IsClosingUp()) GoToQuestDestination(_data.KeyType);
}

void QuestItem::ShowPopupFeedback(std::string content) {
    ui::ShowPopupFeedback(content.empty() ? UITextContent::GetI2("ui_popup_fb_mission_incomplete") : content);
}

}  // namespace menu
