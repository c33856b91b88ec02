#pragma once

#include "engine/gui/controls/toggle.h"
#include "engine/gui/text/text.h"
#include "menu/shared/chat/chat_panel_base.h"
#include "menu/shared/emotes/emote_cells.h"

namespace menu {

/// Lets the player put an emote into a chat: one of those used last, or any of the pack. It is above the chat's panels.
class EmoteChatManager : public Component {
public:
    DESCRIBED(EmoteChatManager);

    /// Of the chat that is on, in English.
    std::string CurrentTabName() const;
    /// Into the chat that is on.
    void SendEmote(int emoteId);
    void HideEmoteSelector();

private:
    void WhenCreated() override;

    void WhenTabChanged(bool isOn);
    void OnOpenEmotesClick();
    /// Gives every emote its record, with whether the player owns it.
    Task<> EmotesContainerInitialize();
    void ShowTab();
    void SendButtonClickTracking();
    void TrackingOnInputFieldSelected();
    Weak<ChatPanelBase> CurrentPanel() const;

    Weak<EmoteCellsData> cellDataManager;
    Weak<Conversation> _conversation;
    Weak<SceneObject> notEmotesTxt;
    Weak<Toggle> RecentlyUsedEmotesButton;
    std::vector<Weak<ChatPanelBase>> _panels;

    List<Shared<QuickChatContentPreset>> allEmotesContents;
};

/// An emote in that list: a tap sends it or, while it is locked, shows the ad that it costs.
class EmoteChatInputItem : public EmotePlace, public ITorvicScrollCell<Shared<QuickChatContentPreset>> {
public:
    DESCRIBED(EmoteChatInputItem);

    void InitCell(Shared<QuickChatContentPreset> entry) override;
    Shared<QuickChatContentPreset> GetCellData() const override { return currentEmoteContent; }

private:
    void SetVisualBasedOnEmoteStatus();
    void OnSendClick();
    Task<> OnWatchAdsClick();
    Task<> UnLockEmote(Shared<QuickChatContentPreset> entry);

    Weak<SceneObject> lockedIcon;
    Weak<SceneObject> adsIcon;
    Weak<Text> adsLeftTxt;  ///< How many ads are still to be watched.
    bool _isUnlocking = false;
};

}  // namespace menu
