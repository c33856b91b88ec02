#include "menu/friends/mail/mail_box_layer.h"

#include <algorithm>
#include <set>

#include "common/text/ui_text_content.h"
#include "data/records/api/api_list.h"
#include "engine/core/describe.h"
#include "menu/friends/events.h"
#include "menu/friends/open.h"
#include "menu/shared/red_dots/notification_system.h"
#include "menu/shared/rewards/open.h"
#include "net/http/web_request.h"
#include "net/store/account/account.h"
#include "net/store/player.h"
#include "net/store/social/mail.h"
#include "services/analytics/analytics.h"
#include "services/events/player_events.h"
#include "services/events/store_events.h"
#include "services/time/server_clock.h"
#include "ui/layers/open_layer.h"
#include "ui/popups/no_internet.h"
#include "ui/popups/popup_feedback.h"
#include "ui/popups/popup_ok_layer.h"
#include "ui/popups/refusal.h"
#include "ui/popups/response_cover.h"

namespace menu {

DESCRIBE(MailBoxScrollData, FIELD(dynamicScrollViewData), FIELD(mailItemPF), FIELD(toggleGroup), FIELD(OnInitData));
DESCRIBE(MailBoxLayer, FIELD(noMail), FIELD(bottomButton), FIELD(buttonClaimAll), FIELD(mailBoxScrollData),
         METHOD(OnButtonClaimAllClicked), METHOD(OnButtonDeleteAllReadClicked), METHOD(CloseMailBox));

namespace {

constexpr float ClosedMailHeight = 130;

bool IsClaimable(const Shared<MailData>& mail) {
    return !mail->wasClaimed && !mail->reward.IsEmpty();
}

bool IsDoneWith(const Shared<MailData>& mail) {
    return mail->wasOpened && !IsClaimable(mail);
}

/// Those in the list, and which are claimed. The player may open one while others are on their way.
std::set<std::string> Summary(const List<Shared<MailData>>& mails) {
    std::set<std::string> summary;
    for (const auto& mail : mails) summary.insert(fmt::format("{} {:d}", mail->mailObjectID.Str(), mail->wasClaimed));
    return summary;
}

const Shared<MailItemData>& DataOf(const DynamicScrollViewPlaceHolder& item) {
    return std::any_cast<const Shared<MailItemData>&>(item.Data);
}

/// The latest first, and of two that came together the one that ends first.
bool ComesBefore(const Shared<MailData>& one, const Shared<MailData>& other) {
    if (one->timeReceiveUTC != other->timeReceiveUTC) return one->timeReceiveUTC > other->timeReceiveUTC;
    return one->lifeTime < other->lifeTime;
}

}  // namespace

void MailBoxScrollData::InitData(const List<Shared<MailData>>& mailDatas) {
    OnInitData.Raise();
    const auto openOnes = dynamicScrollViewData->ElementPlaceHolders.Where(
        [](const auto& item) { return DataOf(*item)->State != MailItemState::Close; });
    ClearData();
    const auto items = DynamicScrollViewData::ConvertToElementDatas(
        mailDatas.Select([this](const auto& mail) { return New<MailItemData>({mail, toggleGroup}); }), mailItemPF);
    // What the player is reading stays open.
    dynamicScrollViewData->AddRangeElements(items.Select([&](const auto& item) {
        const auto open =
            openOnes.Find([&](const auto& each) { return DataOf(*each)->MailData == DataOf(*item)->MailData; });
        return open ? open : item;
    }));
    if (openOnes.IsEmpty()) dynamicScrollViewData->JumpToTop();
}

void MailBoxScrollData::WhenCreated() {
    EventManager::OnOpenMailItem += Bind(this, &MailBoxScrollData::OnOpenMailItem);
    EventManager::OnMailToggleChange += Bind(this, &MailBoxScrollData::OnMailToggleChange);
}

void MailBoxScrollData::WhenDestroyed() {
    EventManager::OnOpenMailItem -= Bind(this, &MailBoxScrollData::OnOpenMailItem);
    EventManager::OnMailToggleChange -= Bind(this, &MailBoxScrollData::OnMailToggleChange);
}

void MailBoxScrollData::OnOpenMailItem(Shared<MailItemData> data, MailItemState state) {
    for (const auto& item : dynamicScrollViewData->ElementPlaceHolders) {
        const auto& listed = DataOf(*item);
        if (listed->MailData->mailObjectID != data->MailData->mailObjectID) continue;
        listed->State = state;
        if (state == MailItemState::Close) item->SetItemHeight(ClosedMailHeight);
    }
    dynamicScrollViewData->UpdatePosition();
    dynamicScrollViewData->UpdateScroll();
}

void MailBoxScrollData::OnMailToggleChange(int hashCode, Vector2 size) {
    const auto item = dynamicScrollViewData->ElementPlaceHolders.Find(
        [&](const PlaceHolder& each) { return each->HashCode == hashCode; });
    if (!item) return;
    item->SetItemHeight(size.y);
    dynamicScrollViewData->UpdatePosition();
    JumpToElement(item);
}

void MailBoxScrollData::JumpToElement(const PlaceHolder& placeHolder) {
    dynamicScrollViewData->ScrollControl()->StopMovement();
    const float top = dynamicScrollViewData->GetAnchorYToElementTop(placeHolder->HashCode);
    const float bottom = dynamicScrollViewData->GetAnchorYToElementBottom(placeHolder->HashCode);
    const float now = dynamicScrollViewData->Content()->AnchoredPosition().y;
    dynamicScrollViewData->JumpToPosition(std::min(std::max(now, bottom), top));
    dynamicScrollViewData->UpdateScroll();
}

void MailBoxLayer::WhenCreated() {
    LayerBase::WhenCreated();
    EventManager::OnReadMail += Bind(this, &MailBoxLayer::OnReadMailClicked);
    EventManager::UpdateLocalDataDone += Bind(this, [this] {
        if (IsActive()) InitMail();
    });
}

void MailBoxLayer::WhenDestroyed() {
    EventManager::OnReadMail -= Bind(this, &MailBoxLayer::OnReadMailClicked);
}

void MailBoxLayer::EachFrame() {
    const auto hasExpired = [now = RequestResponeHandler::UtcNow()](const auto& mail) { return mail->HasExpired(now); };
    if (IsActive() && _mailDatas.RemoveAll(hasExpired) > 0) InitMail();
    // Dimmed, it still answers why.
    buttonClaimAll->Find<CanvasGroup>()->SetAlpha(_mailDatas.Any(IsClaimable) ? 1 : 0.5f);
}

Task<> MailBoxLayer::InitLayer() {
    _mailDatas = co_await DataManagerStatic::GetMailBoxData();
    if (!IsAlive()) co_return;
    mailBoxScrollData->ClearData();  // What was open the last time is closed now.
    InitMail();

    // The market may have written since.
    const auto before = Summary(_mailDatas);
    co_await DataManagerStatic::RegainMailDataOnServer();
    if (IsAlive() && Summary(_mailDatas) != before) InitMail();
}

std::string MailBoxLayer::DotIdOf(const MailData& mail, std::string_view subId) {
    return NotificationNodeHelper::GenerateId(Format("{0}_{1}", mail.mailObjectID, subId));
}

void MailBoxLayer::InitMail() {
    const bool hasMail = !_mailDatas.IsEmpty();
    noMail->SetActive(!hasMail);
    bottomButton->SetActive(hasMail);
    if (!hasMail) return mailBoxScrollData->ClearData();
    SortMailList();
    mailBoxScrollData->InitData(_mailDatas);
}

void MailBoxLayer::SortMailList() {
    _mailDatas.Sort(ComesBefore);
}

Shared<UpdateMailRequestData> MailBoxLayer::ConvertMailDataToRequestData(const Mails& mailDatas) {
    const auto request = New<UpdateMailRequestData>({List<String>::New(), List<String>::New(), List<String>::New()});
    for (const auto& mail : mailDatas) {
        switch (mail->mailType) {
            case MailType::SystemNews:
            case MailType::ClanNews:
            case MailType::PersonNews: request->mailNewsIds.Add(mail->mailObjectID); break;
            case MailType::MarketItemSoldSuccess:
            case MailType::MarketItemExpired: request->mailMarketIds.Add(mail->mailObjectID); break;
            default: request->mailRewardIds.Add(mail->mailObjectID);
        }
    }
    return request;
}

void MailBoxLayer::OnReadMailClicked(Weak<MailItem> mailItem) {
    const auto mail = mailItem->Mail();
    DataManagerStatic::ReadMail(New<ReadMailRequestData>({mail->mailObjectID, mail->mailType}));
}

Task<> MailBoxLayer::OnButtonClaimAllClicked() {
    FirebaseManager::FirebaseUITrackingLog("ui_mail", "ui_mail_claim_all_btn");
    if (NoInternetHelper::CheckNoInternet()) co_return;

    const auto claimable = _mailDatas.Where(IsClaimable);
    if (claimable.IsEmpty()) {
        ShowPopupFeedback(UITextContent::GetI2("ui_popup_fb_mail_claimall"));
        co_return;
    }
    buttonClaimAll->SetInteractable(false);
    const auto claim = ClaimAll(claimable);
    try {
        co_await claim;
    } catch (const Error&) {
        Log::Exception("Claiming all mails");
    }
    if (IsAlive()) buttonClaimAll->SetInteractable(true);
}

Task<> MailBoxLayer::ClaimAll(Mails claimable) {
    ApiReply<Shared<ClaimsRewardsResponseData>> reply;
    {
        const ResponseCover cover;
        reply = co_await DataManagerStatic::ClaimAllMail(ConvertMailDataToRequestData(claimable));
    }
    if (!CheckAccepted(reply)) co_return;

    auto rewards = List<Shared<RewardItem>>::New();
    for (const auto& mail : claimable) {
        rewards.AddRange(mail->reward.Where([](const auto& item) { return item->RewardType != RewardType::Scale; }));
    }
    PopupReward::Show(rewards, ApiList::ClaimMails, "", false);
    if (IsAlive()) InitMail();
}

void MailBoxLayer::OnButtonDeleteAllReadClicked() {
    FirebaseManager::FirebaseUITrackingLog("ui_mail", "ui_mail_delete_read_btn");
    const auto read = _mailDatas.Where(IsDoneWith);
    if (read.IsEmpty()) {
        ShowPopupFeedback(UITextContent::GetI2("ui_popup_fb_mail_deleteread"));
        return;
    }
    ShowPopupOk({.Title = UITextContent::GetI2("ui_utility_noti"),
                 .Content = UITextContent::GetI2("ui_main_sidebar_mailbox_deletemail") + " ?",
                 .OkAction = Bind(this, [this, read] { DeleteMails(read); }),
                 .OkButtonText = UITextContent::GetI2("ui_popup_yes"),
                 .CancelAction = [] {},
                 .CancelButtonText = UITextContent::GetI2("ui_popup_no")});
}

/// They stay in the list until the server has agreed.
Task<> MailBoxLayer::DeleteMails(Mails read) {
    {
        const ResponseCover cover;
        const int status = co_await DataManagerStatic::DeleteAllReadMail(ConvertMailDataToRequestData(read));
        if (status != UniTaskWebRequest::StatusOk) co_return;
    }
    if (!IsAlive()) co_return;

    for (const auto& mail : read) {
        _mailDatas.Remove(mail);
        NotificationSystem::Instance()->SetState(DotIdOf(*mail, "Read"), false);
    }
    InitMail();
}

void MailBoxLayer::CloseMailBox() {
    CloseTopLayer();
    FirebaseManager::FirebaseUITrackingLog("ui_mail", "ui_mail_close");
}

Task<> ShowMailBoxLayer(Action<> onDone) {
    return OpenLayer<MailBoxLayer>(
        ShowLayerData::NormalPopup(LayerType::MailBoxLayer), [](MailBoxLayer& layer) { layer.InitLayer(); },
        std::move(onDone));
}

}  // namespace menu
