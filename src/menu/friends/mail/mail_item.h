#pragma once

#include <any>
#include <vector>

#include "data/records/social/mail.h"
#include "engine/gui/controls/button.h"
#include "engine/gui/controls/toggle.h"
#include "menu/shared/red_dots/notification_node.h"
#include "menu/shared/rewards/popup/reward_item_base.h"
#include "services/events/menu_enums.h"
#include "ui/dynamic_list/element.h"
#include "ui/pools/mono_pool.h"

namespace menu {

/// A mail in the list, and whether it is open there.
struct MailItemData {
    Shared<data::MailData> MailData;
    Weak<engine::ToggleGroup> ToggleGroup;
    MailItemState State = MailItemState::Close;
};

struct MailIconType {
    DESCRIBED(MailIconType);

    MailType type{};
    Weak<Sprite> icon;
};

class MailRewardItem : public RewardItemBase {
public:
    DESCRIBED(MailRewardItem);
};

/// One mail of the mail box. A tap opens it, which also marks it as read; its button claims what it brings.
class MailItem : public Component {
public:
    DESCRIBED(MailItem);

    void SetMailData(const Shared<MailItemData>& data);

    Shared<data::MailData> Mail() const { return MailData; }
    /// Makes a list of the lines that are not empty.
    static std::string AddDotAtStart(std::string_view text);

    Action<MailItemState> OnToggleValueChange;

private:
    void WhenCreated() override;
    void WhenEnabled() override;
    void WhenDisabled() override;

    void SetMailData(const Shared<data::MailData>& mailData, Weak<ToggleGroup> toggleGroup);
    void SetIconType(MailType mailType);
    void ShowLifeTime();
    static std::string GetI2MailTitle(const data::MailData& mail);
    static std::string GetI2MailContent(const data::MailData& mail);
    void ShowClaimState();
    void ShowDims(bool isShown);
    Task<> InitReward();

    void OnMainToggleValueChanged(bool isOn);
    void MarkAsRead();

    void OnButtonClaimClicked();
    Task<> ShowReward(bool showPopup);

    void InitializeNotificationState();
    void RegisterNotificationIfNeeded(Weak<NotificationNode> node, std::string_view subId, bool isActive) const;

    Weak<Image> iconImage;
    std::vector<MailIconType> mailIconTypes;
    Weak<Text> titleTxt;
    float _titleWidthShort = 322;  ///< Beside the claim button or the mark of a claimed mail.
    float _titleWidthFull = 572;
    Weak<Text> timeExpire;
    Weak<Button> buttonClaimTitle;
    Weak<SceneObject> claimedSign;
    std::vector<Weak<Image>> dims;
    Weak<Toggle> mainToggle;
    Weak<SceneObject> content;
    Weak<Text> mailContentText;
    Weak<SceneObject> rewardContent;
    Weak<RectTransform> rewardRowTransform;
    Weak<MailRewardItem> itemReward;
    int maxRewardPerRow = 4;
    Weak<NotificationNode> mailItemClaimNotificationNode;
    Weak<NotificationNode> mailItemOpenNotificationNode;

    MonoPool<RectTransform> _rewardRowHolder;
    MonoPool<MailRewardItem> _mailRewardHolder;
    Shared<MailItemData> Data;
    Shared<data::MailData> MailData;
    MailType type{};
    bool hasReward = false;
};

/// Tells the list how high its mail has become.
class MailItemHolderData : public Component, public IDataLoader {
public:
    DESCRIBED(MailItemHolderData);

    void LoadData(const std::any& data) override;

private:
    void WhenCreated() override;
    void OnChangeViewState(MailItemState state);
    Task<> ReportSize(MailItemState state);

    Weak<MailItem> mailItem;
    Weak<RectTransform> content;  ///< As high as the open mail.
    Vector2 _baseSize;
    Shared<MailItemData> Data;
};

}  // namespace menu
