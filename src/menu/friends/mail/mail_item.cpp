#include "menu/friends/mail/mail_item.h"

#include "common/text/ui_text_content.h"
#include "data/display/names.h"
#include "data/records/api/api_list.h"
#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "engine/core/global.h"
#include "engine/gui/text/rich_text.h"
#include "engine/text/strings.h"
#include "menu/friends/events.h"
#include "menu/friends/mail/mail_box_layer.h"
#include "menu/shared/bundles/missing_bundles.h"
#include "menu/shared/red_dots/notification_system.h"
#include "menu/shared/rewards/merge_reward.h"
#include "menu/shared/rewards/open.h"
#include "net/store/operation.h"
#include "net/store/social/mail.h"
#include "services/analytics/analytics.h"
#include "services/time/server_clock.h"
#include "ui/popups/no_internet.h"
#include "ui/popups/refusal.h"
#include "ui/popups/response_cover.h"

namespace menu {

DESCRIBE(MailIconType, FIELD(type), FIELD(icon));
DESCRIBE(MailRewardItem);
DESCRIBE(MailItem, FIELD(iconImage), FIELD(mailIconTypes), FIELD(titleTxt), FIELD(_titleWidthShort),
         FIELD(_titleWidthFull), FIELD(timeExpire), FIELD(buttonClaimTitle), FIELD(claimedSign), FIELD(dims),
         FIELD(mainToggle), FIELD(content), FIELD(mailContentText), FIELD(rewardContent), FIELD(rewardRowTransform),
         FIELD(itemReward), FIELD(maxRewardPerRow), FIELD(mailItemClaimNotificationNode),
         FIELD(mailItemOpenNotificationNode));
DESCRIBE(MailItemHolderData, FIELD(mailItem), FIELD(content));

namespace {

constexpr Color LongLifeColor = Colors::White, ShortLifeColor = Color::FromRgb(0xEE5D55);

/// The last claim of any mail. Nothing is claimed within half a second of it.
struct LastClaim {
    double _claimMailFlag = 0;
};

/// A text with one gap, or the plain words when the language has none.
std::string TimeLeft(std::string_view term, int amount, std::string_view unit) {
    const auto pattern = UITextContent::GetI2(term);
    return pattern.empty() ? Format("Expired in {0} {1}", amount, unit) : UITextContent::StringFormat(pattern, amount);
}

std::string_view ReadKey(MailType type) {
    switch (type) {
        case MailType::SystemReward:
        case MailType::ClanReward:
        case MailType::PersonReward: return "ui_mail_reward_read";
        default: return "ui_mail_noti_read";
    }
}

bool IsRewardMail(MailType type) {
    return ReadKey(type) == "ui_mail_reward_read";
}

}  // namespace

std::string MailItem::AddDotAtStart(std::string_view text) {
    std::string list;
    for (const auto& line : Strings::Split(text, "\n", Strings::EmptyPieces::Drop)) list += ".  " + line + "\n";
    return list;
}

void MailItem::WhenCreated() {
    Global<LastClaim>()._claimMailFlag = Time::PreciseUnscaledNow();
    _rewardRowHolder = {rewardRowTransform, rewardContent};
    _mailRewardHolder = {itemReward, rewardContent};
}

void MailItem::WhenEnabled() {
    mainToggle->OnValueChanged += Bind(this, &MailItem::OnMainToggleValueChanged);
    buttonClaimTitle->OnClick += Bind(this, &MailItem::OnButtonClaimClicked);
}

void MailItem::WhenDisabled() {
    mainToggle->OnValueChanged -= Bind(this, &MailItem::OnMainToggleValueChanged);
    buttonClaimTitle->OnClick -= Bind(this, &MailItem::OnButtonClaimClicked);
}

void MailItem::SetMailData(const Shared<MailItemData>& data) {
    Data = data;
    SetMailData(data->MailData, data->ToggleGroup);
    ShowDims(MailData->wasOpened && MailData->wasClaimed && data->State != MailItemState::JustOpened);
    const bool isOpen = data->State != MailItemState::Close;
    mainToggle->SetIsOnWithoutNotify(isOpen);
    content->SetActive(isOpen);
}

void MailItem::SetMailData(const Shared<data::MailData>& mailData, Weak<ToggleGroup> toggleGroup) {
    mainToggle->SetGroup(toggleGroup);
    MailData = mailData;
    type = mailData->mailType;
    if (!mailData->reward.IsNull())
        mailData->reward =
            mailData->reward.Where([](const auto& item) { return item->RewardType != RewardType::Scale; });
    hasReward = !mailData->reward.IsEmpty();

    InitializeNotificationState();
    SetIconType(type);
    titleTxt->SetText(GetI2MailTitle(*mailData));
    ShowLifeTime();
    mailContentText->SetText(GetI2MailContent(*mailData));
    rewardContent->SetActive(hasReward);
    if (hasReward) InitReward();
    ShowClaimState();
    content->SetActive(false);
}

void MailItem::SetIconType(MailType mailType) {
    for (const auto wanted : {mailType, MailType::SystemNews}) {
        for (const auto& entry : mailIconTypes) {
            if (entry.type == wanted && entry.icon) return iconImage->SetSprite(entry.icon);
        }
    }
}

std::string MailItem::GetI2MailTitle(const data::MailData& mail) {
    const auto title = Strings::Replace(UITextContent::GetI2(mail.title), "{0}", UITextContent::GetI2(mail.productID));
    return title.empty() ? QuorUtils::GetI2(mail.title) : title;
}

std::string MailItem::GetI2MailContent(const data::MailData& mail) {
    try {
        if (mail.mailType == MailType::MarketItemSoldSuccess && !mail.infos.IsNull())
            return UITextContent::StringFormat(UITextContent::GetI2("mail_market_mail_sold_content"),
                                               TUtilitis::FormatAccessoryName(mail.productID.Str()),
                                               EscapeRichText(mail.message), mail.infos[0]);
        const auto words = UITextContent::GetI2(mail.message);
        const auto text = mail.infos.IsEmpty() ? words : UITextContent::StringFormatList(words, mail.infos);
        return text.empty() ? mail.message.Str() : text;
    } catch (const Error&) {
        Log::Exception("The text of a mail");
        return {};
    }
}

void MailItem::ShowLifeTime() {
    const auto remaining = MailData->timeReceiveUTC + MailData->lifeTime - RequestResponeHandler::UtcNow();
    const int days = remaining.Days(), hours = remaining.Hours();
    timeExpire->GetObject()->SetActive(remaining > TimeSpan());
    timeExpire->SetText(days > 0 ? TimeLeft("ui_main_sidebar_mailbox_status_day", days, "d")
                                 : TimeLeft("ui_main_sidebar_mailbox_status_hour", hours, "h"));
    timeExpire->SetColor(days > 0 ? LongLifeColor : ShortLifeColor);
}

void MailItem::ShowClaimState() {
    const bool isClaimed = hasReward && MailData->wasClaimed, isClaimable = hasReward && !MailData->wasClaimed;
    claimedSign->SetActive(isClaimed);
    buttonClaimTitle->GetObject()->SetActive(isClaimable);
    RectTransform::Of(titleTxt)->SetWidth(isClaimed || isClaimable ? _titleWidthShort : _titleWidthFull);
}

void MailItem::ShowDims(bool isShown) {
    for (const auto& dim : dims) dim->SetEnabled(isShown);
}

Task<> MailItem::InitReward() {
    co_await NextFrame(DestructionToken());
    const auto rewards = MergeReward(MailData->reward);
    _rewardRowHolder.BeginSetup();
    _mailRewardHolder.BeginSetup();
    Weak<RectTransform> row;
    for (int index = 0; index < rewards.Count(); ++index) {
        if (index % maxRewardPerRow == 0) row = _rewardRowHolder.Get(true, rewardContent);
        _mailRewardHolder.Get(true, row)->Init(rewards[index]);
    }
    _mailRewardHolder.EndSetup();
    _rewardRowHolder.EndSetup();
}

void MailItem::OnMainToggleValueChanged(bool isOn) {
    ShowDims(MailData->wasOpened && MailData->wasClaimed);
    Data->State = isOn ? MailItemState::HadOpened : MailItemState::Close;
    if (!MailData->wasOpened) {
        Data->State = isOn ? MailItemState::JustOpened : MailItemState::Close;
        MarkAsRead();
    }
    InitializeNotificationState();
    claimedSign->SetActive(hasReward && MailData->wasClaimed);
    content->SetActive(isOn);
    OnToggleValueChange(Data->State);
    if (isOn) FirebaseManager::FirebaseUITrackingLog("ui_mail", ReadKey(type));
}

void MailItem::MarkAsRead() {
    MailData->wasOpened = true;
    EventManager::OnReadMail.Raise(this);
}

void MailItem::OnButtonClaimClicked() {
    if (IsRewardMail(type)) FirebaseManager::FirebaseUITrackingLog("ui_mail", "ui_mail_reward_claim");
    constexpr double waitSeconds = 0.5;
    auto& last = Global<LastClaim>()._claimMailFlag;
    if (Time::PreciseUnscaledNow() - last < waitSeconds) return;
    last = Time::PreciseUnscaledNow();
    if (NoInternetHelper::CheckNoInternet() || MailData->wasClaimed || !hasReward) return;

    const auto isChest = [](const auto& item) { return item->RewardType == RewardType::Chest; };
    const auto missing = MailData->reward.Any(isChest) ? MissingBundlesOfAllCars({"video"}) : nullptr;
    if (!OfferDownload(missing, Bind(this, [this] { ShowReward(true); }))) ShowReward(true);
}

Task<> MailItem::ShowReward(bool showPopup) {
    const auto mail = MailData;  // When the reply comes, this may show another mail.
    const bool wasRead = mail->wasOpened;
    ApiReply<Shared<ClaimRewardsResponseData>> reply;
    {
        const ResponseCover cover;
        reply = co_await DataManagerStatic::ClaimMail(New<ReadMailRequestData>({mail->mailObjectID, mail->mailType}));
    }
    if (!CheckAccepted(reply)) co_return;

    if (showPopup) PopupReward::Show(mail->reward, ApiList::ClaimMail, "", false);
    if (!IsAlive() || mail != MailData) co_return;

    ShowDims(true);
    if (!wasRead) MarkAsRead();
    InitializeNotificationState();
    ShowClaimState();
}

void MailItem::InitializeNotificationState() {
    RegisterNotificationIfNeeded(mailItemClaimNotificationNode, "Claim", !MailData->wasClaimed);
    RegisterNotificationIfNeeded(mailItemOpenNotificationNode, "Read", !MailData->wasOpened);
    // It only counts for the dots above it.
    mailItemClaimNotificationNode->SetScale({});
    mailItemClaimNotificationNode->SetAnimationEnabled(false);
}

void MailItem::RegisterNotificationIfNeeded(Weak<NotificationNode> node, std::string_view subId, bool isActive) const {
    node->SetId(MailBoxLayer::DotIdOf(*MailData, subId));
    node->SetState(isActive);
}

void MailItemHolderData::WhenCreated() {
    _baseSize = RectTransform::Of(mailItem)->Size();
    mailItem->OnToggleValueChange = Bind(this, &MailItemHolderData::OnChangeViewState);
}

void MailItemHolderData::LoadData(const std::any& data) {
    if (const auto* mail = std::any_cast<Shared<MailItemData>>(&data)) {
        Data = *mail;
        mailItem->SetMailData(Data);
    }
}

void MailItemHolderData::OnChangeViewState(MailItemState state) {
    if (!Data) return;
    EventManager::OnOpenMailItem.Raise(Data, state);
    ReportSize(state);
}

Task<> MailItemHolderData::ReportSize(MailItemState state) {
    const auto data = Data;
    co_await NextFrame(DestructionToken());  // The layout follows.
    EventManager::OnMailToggleChange.Raise(DynamicScrollViewPlaceHolder::HashOf(data),
                                           state == MailItemState::Close ? _baseSize : content->Size());
}

}  // namespace menu
