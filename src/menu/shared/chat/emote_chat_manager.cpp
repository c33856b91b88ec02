/*
 * Runs the emote selector of the chat screen and the cells in it. Opening it loads the emote
 * records once, marks each as locked or unlocked by what the player owns, and passes either the
 * recent ones or the basic pack to the cells. A tap on an unlocked cell goes back up to the
 * manager, which sends the emote's id through the panel whose tab is on. The records are shared
 * with the cells, so an unlock made in a cell also shows in the manager's list.
 */
#include "menu/shared/chat/emote_chat_manager.h"

#include "common/flow/busy.h"
#include "data/config/profile_queries.h"
#include "data/records/social/emote.h"
#include "data/rules/economy/purchases.h"
#include "engine/core/describe.h"
#include "menu/friends/open.h"
#include "menu/shared/emotes/emote_repair.h"
#include "menu/shared/events/chat_events.h"
#include "menu/shared/prices/checkout.h"
#include "net/store/player.h"
#include "net/store/social/emotes.h"
#include "services/analytics/analytics.h"
#include "ui/layers/layer_base.h"
#include "ui/popups/no_internet.h"

namespace menu {
namespace {

constexpr int MostRecentEmotes = 8;

/// Keeps the emote among those used last, of which the latest comes last.
void RememberEmote(int emoteId) {
    constexpr auto key = QuickChatSharedProperties::RecentlyUsedEmoteKey;
    auto recent = QuickChatSharedProperties::LoadRecentlyEmotesFromPlayerPref(key);
    // An emote already in the list just moves to its end: 3 used after 1 to 8 gives 1, 2, 4 to 8,
    // 3. A new one, 9, pushes out the oldest and gives 2 to 9.
    if (!recent.Remove(emoteId) && recent.Count() >= MostRecentEmotes) recent.RemoveAt(0);
    recent.Add(emoteId);
    QuickChatSharedProperties::SaveRecentlyEmotesToPlayerPref(key, recent);
}

}  // namespace

DESCRIBE(EmoteChatManager, FIELD(cellDataManager), FIELD(_conversation), FIELD(notEmotesTxt),
         FIELD(RecentlyUsedEmotesButton), FIELD(_panels), METHOD(OnOpenEmotesClick), METHOD(HideEmoteSelector),
         METHOD(ShowTab), METHOD(SendButtonClickTracking), METHOD(TrackingOnInputFieldSelected));
DESCRIBE(EmoteChatInputItem, FIELD(lockedIcon), FIELD(adsIcon), FIELD(adsLeftTxt), METHOD(OnSendClick));

void EmoteChatManager::WhenCreated() {
    // The selector closes when a chat item is touched, when a message has gone out and when the
    // layer is shown again.
    const auto hide = Bind(this, &EmoteChatManager::HideEmoteSelector);
    EventManager::OnChatItemInteract += hide;
    EventManager::OnAnyChatSend += hide;
    Find<LayerBase>()->OnShowLayer += hide;
    for (const auto& panel : _panels)
        panel->Find<Toggle>()->OnValueChanged += Bind(this, &EmoteChatManager::WhenTabChanged);
    // Ownership can change while the selector is open. A closed one needs nothing, as opening it
    // reads the ownership anew.
    EventManager::OnUpdatedEmotesOwned += Bind(this, [this] {
        if (_conversation->AreEmotesShown()) EmotesContainerInitialize();
    });
}

Weak<ChatPanelBase> EmoteChatManager::CurrentPanel() const {
    const auto current = std::ranges::find_if(_panels, [](const auto& panel) { return panel->IsOn(); });
    // Null while no tab is on, which callers have to check.
    return current == _panels.end() ? nullptr : *current;
}

std::string EmoteChatManager::CurrentTabName() const {
    const auto panel = CurrentPanel();
    return panel ? EnumName(panel->Type()) : "";
}

void EmoteChatManager::SendEmote(int emoteId) {
    const auto panel = CurrentPanel();
    // The panel is checked first, because `MaySpeak` counts a message against the pace.
    if (!panel || !Conversation::MaySpeak()) return;
    RememberEmote(emoteId);
    panel->Say(std::to_string(emoteId), MessageType::Emote);
}

void EmoteChatManager::WhenTabChanged(bool isOn) {
    HideEmoteSelector();
    // A switch reports both the tab that goes off and the one that comes on; logging the latter
    // gives one event for it.
    if (isOn) FirebaseManager::UILogEvent("ui_mainmenu", "ui_mainmenu_chat_{0}", CurrentTabName());
}

void EmoteChatManager::HideEmoteSelector() {
    _conversation->ShowEmotes(false);
}

void EmoteChatManager::OnOpenEmotesClick() {
    FirebaseManager::UILogEvent("ui_mainmenu", "ui_mainmenu_chat_{0}_emote", CurrentTabName());
    if (_conversation->AreEmotesShown()) return HideEmoteSelector();
    _conversation->ShowEmotes(true);
    RecentlyUsedEmotesButton->SetIsOn(true);
    EmotesContainerInitialize();
}

Task<> EmoteChatManager::EmotesContainerInitialize() {
    co_await EmoteRepair::RepairOwned();
    // The component may be gone after each wait, so this is checked before its fields are touched.
    if (!IsAlive()) co_return;
    // The records are built on the first run and kept. Later runs refresh their status alone.
    if (allEmotesContents.IsEmpty()) {
        const auto presets =
            co_await QuickChatSharedProperties::ConvertEmoteDatas(ConfigData::GetAllEmotes(), EmoteStatus::Unlocked);
        if (!IsAlive()) co_return;
        allEmotesContents = presets;
    }
    const auto owned = DataManagerStatic::GetOwnedEmotes();
    // The records were all made as unlocked; this sets what really holds for the player.
    for (const auto& entry : allEmotesContents)
        entry->status = owned.Contains(entry->emoteID) ? EmoteStatus::Unlocked : EmoteStatus::Locked;
    ShowTab();
}

void EmoteChatManager::ShowTab() {
    // A tab can be chosen before the records have loaded. `EmotesContainerInitialize` calls this
    // again when they are there.
    if (allEmotesContents.IsEmpty()) return;
    List<Shared<QuickChatContentPreset>> shown;
    if (RecentlyUsedEmotesButton->IsOn()) {
        const auto known = allEmotesContents.Select(&QuickChatContentPreset::emoteID);
        auto recent =
            QuickChatSharedProperties::LoadRecentlyEmotesFromPlayerPref(QuickChatSharedProperties::RecentlyUsedEmoteKey)
                .Where([&](int id) { return known.Contains(id); });
        // Stored with the latest last, shown with the latest first: 4, 7, 2 becomes 2, 7, 4. Ids
        // without a record have been filtered out above.
        recent.Reverse();
        shown = QuickChatSharedProperties::GetEmoteContentsFromSource(allEmotesContents, recent, true);
    } else {
        shown = allEmotesContents.Where([](const auto& entry) { return entry->emotePack == EmotePack::BasisPack; });
    }
    cellDataManager->SetupData(shown);
    notEmotesTxt->SetActive(shown.IsEmpty());
}

void EmoteChatManager::SendButtonClickTracking() {
    FirebaseManager::UILogEvent("ui_mainmenu", "ui_mainmenu_chat_{0}_send", CurrentTabName());
}

void EmoteChatManager::TrackingOnInputFieldSelected() {
    HideEmoteSelector();
    FirebaseManager::UILogEvent("ui_mainmenu", "ui_mainmenu_chat_{0}_textbox", CurrentTabName());
}

void EmoteChatInputItem::InitCell(Shared<QuickChatContentPreset> entry) {
    currentEmoteContent = entry;
    const auto emote = entry->emoteContent;
    // A cell is filled again with other entries, so the emote it showed before has to go, unless
    // the new entry has the same one or `HasLost` reports it.
    if (currentEmote && currentEmote != emote && !HasLost(currentEmote)) currentEmote->SetActive(false);
    isAnimationLoop = false;
    Place(emote);
    emote->SetActive(true);
    SetVisualBasedOnEmoteStatus();
}

void EmoteChatInputItem::SetVisualBasedOnEmoteStatus() {
    const bool isLocked = currentEmoteContent->status != EmoteStatus::Unlocked;
    lockedIcon->SetActive(isLocked);
    const auto& price = *currentEmoteContent->emotePrice;
    // A locked emote whose price has no ads shows the lock without the ad icon.
    adsIcon->SetActive(isLocked && price.Ads > 0);
    const int adsLeft = Rules::AdsLeftToUnlock(*DataManagerStatic::PlayerData(), AdUnlockType::Emote, EmoteId(), price);
    adsLeftTxt->SetText(std::to_string(adsLeft));
    SetDim(false);
    if (isLocked) {
        currentEmoteAnimatorHandler->ApplyLockedEmoteColors();
    } else {
        currentEmoteAnimatorHandler->ApplyOriginalEmoteColors();
        LightUp(true);
    }
}

void EmoteChatInputItem::OnSendClick() {
    // Taps are ignored while an unlock is under way, so one cell can't start a second ad.
    if (_isUnlocking || NoInternetHelper::CheckNoInternet()) return;
    // Unlocked sends, locked with an ad price of 3 starts an ad, and locked with an ad price of 0
    // opens the popup.
    if (currentEmoteContent->status == EmoteStatus::Unlocked) {
        FindInParents<EmoteChatManager>()->SendEmote(currentEmoteContent->emoteID);
    } else if (currentEmoteContent->emotePrice->Ads > 0) {
        OnWatchAdsClick();
    } else {
        ShowPopupEmoteConfigure();  // There it can be had for its price.
    }
}

Task<> EmoteChatInputItem::OnWatchAdsClick() {
    const Busy unlocking(_isUnlocking);
    // Held on its own, since the cell may be given another entry while the ad runs.
    const auto entry = currentEmoteContent;
    const auto request = New<BuyEmoteRequestData>({entry->emoteID, PriceType::Ads});
    const auto reply = co_await CheckOut({.Ad = RewardedVideoType::FreeEmote},
                                         [=] { return DataManagerStatic::UnlockEmote(request); });
    if (!reply || !IsAlive()) co_return;
    // A reply alone doesn't mean the emote is owned, as its price can be several ads. The status
    // changes once the emote is among the owned ones.
    if (DataManagerStatic::GetOwnedEmotes().Contains(entry->emoteID)) entry->status = EmoteStatus::Unlocked;
    // Redrawn only if the cell still shows this entry; the redraw also renews the number of ads
    // left.
    if (currentEmoteContent == entry) SetVisualBasedOnEmoteStatus();
}

}  // namespace menu
