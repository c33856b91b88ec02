#pragma once

#include "menu/friends/mail/mail_item.h"
#include "ui/dynamic_list/dynamic_scroll_view.h"
#include "ui/layers/layer_base.h"

namespace menu {

/// The list of mails, of which one at a time is open.
class MailBoxScrollData : public Component {
public:
    DESCRIBED(MailBoxScrollData);

    void InitData(const List<Shared<MailData>>& mailDatas);
    void ClearData() { dynamicScrollViewData->ClearData(); }

    Event<> OnInitData;

private:
    using PlaceHolder = DynamicScrollViewData::PlaceHolder;

    void WhenCreated() override;
    void WhenDestroyed() override;

    void OnOpenMailItem(Shared<MailItemData> data, MailItemState state);
    void OnMailToggleChange(int hashCode, Vector2 size);
    /// Scrolls no further than it must to show all of it.
    void JumpToElement(const PlaceHolder& placeHolder);

    Weak<DynamicScrollViewData> dynamicScrollViewData;
    Weak<DynamicScrollViewElement> mailItemPF;
    Weak<ToggleGroup> toggleGroup;
};

/// The mail box: the player reads mails, claims what they bring, and clears away those that are done with.
class MailBoxLayer : public LayerBase {
public:
    DESCRIBED(MailBoxLayer);

    Task<> InitLayer();

    /// Of a mail's red dot; `subId` is "Claim" or "Read".
    static std::string DotIdOf(const MailData& mail, std::string_view subId);

private:
    using Mails = List<Shared<MailData>>;

    void WhenCreated() override;
    void WhenDestroyed() override;
    /// Takes out the mails whose time is over.
    void EachFrame() override;

    void InitMail();
    void SortMailList();
    static Shared<UpdateMailRequestData> ConvertMailDataToRequestData(const Mails& mailDatas);

    void OnReadMailClicked(Weak<MailItem> mailItem);
    Task<> OnButtonClaimAllClicked();
    Task<> ClaimAll(Mails claimable);
    void OnButtonDeleteAllReadClicked();
    Task<> DeleteMails(Mails read);
    void CloseMailBox();

    Weak<SceneObject> noMail;
    Weak<SceneObject> bottomButton;
    Weak<Button> buttonClaimAll;
    Weak<MailBoxScrollData> mailBoxScrollData;
    Mails _mailDatas;  ///< The store's own list.
};

}  // namespace menu
