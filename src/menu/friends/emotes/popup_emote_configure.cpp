#include "menu/friends/emotes/popup_emote_configure.h"

#include "common/text/ui_text_content.h"
#include "data/config/profile_queries.h"
#include "data/display/names.h"
#include "engine/core/describe.h"
#include "menu/friends/open.h"
#include "menu/shared/emotes/emote_repair.h"
#include "menu/shared/events/chat_events.h"
#include "net/store/social/emotes.h"
#include "services/events/store_events.h"
#include "ui/layers/open_layer.h"
#include "ui/popups/no_internet.h"
#include "ui/popups/refusal.h"
#include "ui/popups/response_cover.h"

namespace menu {

DESCRIBE(PopupEmoteConfigure, FIELD(_torvicScroll), FIELD(cellDataManager), FIELD(playEmoteSoundWhenClick),
         FIELD(EmoteLoop), FIELD(emoteSlots), FIELD(selectorPointer), FIELD(collectionInfos), FIELD(emoteInfosSection),
         FIELD(emoteNameTxt), FIELD(equipedTxt), FIELD(unequipedTxt), FIELD(_unlockButtons), METHOD(LightenUpAllSlot),
         METHOD(OnLayerClose));

/// The slots have set up what a tap does elsewhere by now.
void PopupEmoteConfigure::WhenStarted() {
    for (const auto& slot : emoteSlots) {
        slot->UnresisterAllOnclickEvent();
        slot->ResisterOnclickEvent(Bind(this, [this, slot] { OnSlotClick(slot); }));
    }
    EventManager::UpdateLocalDataDone += Bind(this, [this] {
        if (IsActive()) InitLayer();
    });
}

void PopupEmoteConfigure::InitLayer() {
    RevertVisualizer();
    ShowEmoteInfo(false);
    InitializeEmoteData();
}

void PopupEmoteConfigure::HideLayer() {
    LayerBase::HideLayer();
    OffAnimation();
}

Task<> PopupEmoteConfigure::InitializeEmoteData() {
    co_await EmoteRepair::RepairOwned();
    if (!IsAlive()) co_return;
    equipedEmoteIDs = DataManagerStatic::GetEquippedEmotes();
    co_await FillSlots(EmoteLoop);
    if (!IsAlive()) co_return;

    if (allEmoteContents.IsNull()) {
        const auto contents =
            co_await QuickChatSharedProperties::ConvertEmoteDatas(ConfigData::GetAllEmotes(), EmoteStatus::Locked);
        if (!IsAlive()) co_return;
        allEmoteContents = contents;
        cellDataManager->SetupData(allEmoteContents);
        for (const auto& cell : cellDataManager->GetCurrentCellInstancesOtherData()) {
            const auto selector = cell.As<EmoteSelectorItem>();
            selector->RemoveAllOnClickEvents();
            selector->ResisterOnclickEvent(Bind(this, [this, selector] { OnSelectorClick(selector); }));
            emoteSelectors.push_back(selector);
        }
    }
    UpdateStates();
}

Task<> PopupEmoteConfigure::FillSlots(bool isAnimLoop) {
    const auto all = ConfigData::GetAllEmotes();
    for (int index = 0; index < std::ssize(emoteSlots) && equipedEmoteIDs.HasIndex(index); ++index) {
        const auto slot = emoteSlots[index];
        const int id = equipedEmoteIDs[index];
        const auto emote = all.Find([&](const auto& each) { return each->Id == id; });
        if (!emote || slot->EmoteId() == id) continue;
        const auto entry = co_await QuickChatSharedProperties::ConvertEmoteDatas(emote, EmoteStatus::Equiped);
        if (!IsAlive()) co_return;
        slot->SetupEmoteCell(entry, index + 1, false, isAnimLoop);
    }
}

void PopupEmoteConfigure::UpdateStates() {
    const auto owned = DataManagerStatic::GetOwnedEmotes();
    for (const auto& emote : allEmoteContents) {
        emote->status = equipedEmoteIDs.Contains(emote->emoteID) ? EmoteStatus::Equiped
                        : owned.Contains(emote->emoteID)         ? EmoteStatus::Unlocked
                                                                 : EmoteStatus::Locked;
    }
    for (const auto& selector : emoteSelectors) selector->UpdateThisEmoteCellStatus();
    ShowCollection();
}

void PopupEmoteConfigure::ShowCollection() {
    collectionInfos->SetText(Format("{0}: <color=#FFC300>{1}</color>/{2}",
                                    UITextContent::GetI2("ui_profile_collection"),
                                    DataManagerStatic::GetOwnedEmotes().Count(), ConfigData::GetAllEmotes().Count()));
}

void PopupEmoteConfigure::OnSlotClick(Weak<ProfileEmoteCell> slot) {
    if (slot == currentTargetSlot) return RevertVisualizer();
    const auto emote = currentEmoteSelected ? currentEmoteSelected->Content() : nullptr;
    if (!emote || emote->status == EmoteStatus::Locked) return SelectSlot(slot);
    if (emote->emoteID != slot->EmoteId()) Equip(slot, emote);
    RevertVisualizer();
}

void PopupEmoteConfigure::OnSelectorClick(Weak<EmoteSelectorItem> selector) {
    if (selector == currentEmoteSelected) {
        ShowEmoteInfo(false);
        return RevertVisualizer();
    }
    const auto slot = currentTargetSlot;
    const auto emote = selector->Content();
    SelectEmote(selector);
    if (!slot) return;
    if (emote->status != EmoteStatus::Locked && emote->emoteID != slot->EmoteId()) Equip(slot, emote);
    RevertVisualizer();
}

void PopupEmoteConfigure::SelectSlot(Weak<ProfileEmoteCell> slot) {
    RevertVisualizer();
    ShowEmoteInfo(false);
    currentTargetSlot = slot;
    slot->SetRunEmoteAnimation(true);
    slot->SetRunEmoteAudio(playEmoteSoundWhenClick);
    for (const auto& other : emoteSlots) other->TurnDark(other != slot);
    for (const auto& selector : emoteSelectors) selector->TurnDark(selector->Content()->status == EmoteStatus::Locked);
    PointAt(slot->EmoteId());
}

void PopupEmoteConfigure::SelectEmote(Weak<EmoteSelectorItem> selector) {
    RevertVisualizer();
    currentEmoteSelected = selector;
    _shown = selector->Content();
    const bool isLocked = _shown->status == EmoteStatus::Locked;
    selector->SetRunEmoteAnimation(true);
    selector->SetAudioPlay(playEmoteSoundWhenClick && !isLocked);
    for (const auto& other : emoteSelectors) other->TurnDark(!isLocked && other != selector);
    PointAt(selector->EmoteId());
    ShowEmoteInfo(true);
}

void PopupEmoteConfigure::RevertVisualizer() {
    OffAnimation();
    currentTargetSlot = nullptr;
    currentEmoteSelected = nullptr;
    for (const auto& slot : emoteSlots) slot->TurnDark(false);
    for (const auto& selector : emoteSelectors) selector->TurnDark(false);
    selectorPointer->GetObject()->SetActive(false);
}

void PopupEmoteConfigure::OffAnimation() {
    if (currentTargetSlot) currentTargetSlot->SetRunEmoteAnimation(false);
    if (currentEmoteSelected) currentEmoteSelected->SetRunEmoteAnimation(false);
}

void PopupEmoteConfigure::LightenUpAllSlot() {
    for (const auto& slot : emoteSlots) slot->LightUp(true);
}

/// The slots show what the server answered last, also when the second half of a swap fails.
Task<> PopupEmoteConfigure::Equip(Weak<ProfileEmoteCell> slot, Shared<QuickChatContentPreset> emote) {
    if (NoInternetHelper::CheckNoInternet(UITextContent::GetI2("ui_main_sidebar_download_no_internet"))) co_return;

    const int here = slot->SlotIndex(), formerly = slot->EmoteId();
    const int other = equipedEmoteIDs.IndexOf(emote->emoteID);
    const ResponseCover cover;
    List<int> answer;
    for (const auto [id, place] : {std::pair{formerly, other}, std::pair{emote->emoteID, here}}) {
        if (place < 0) continue;
        const auto reply = co_await DataManagerStatic::EquipEmote(id, place);
        if (!CheckAccepted(reply)) break;
        answer = reply->data;
    }
    if (!IsAlive() || answer.IsNull()) co_return;

    equipedEmoteIDs = answer;
    DataManagerStatic::SetEquippedEmotes(answer);
    UpdateStates();
    co_await FillSlots(false);
    if (!IsAlive()) co_return;
    slot->SetRunEmoteAnimation(true);
    slot->SetRunEmoteAudio(playEmoteSoundWhenClick);
    slot->LightUp(true);
    if (other >= 0) emoteSlots.at(other)->LightUp(true);
    if (_shown == emote) ShowEmoteInfo(true);
    EventManager::OnUpdatedEmotesEquiped.Raise();
}

Task<bool> PopupEmoteConfigure::UnLockEmote(int emoteId, PriceType priceType, Bill bill) {
    const auto request = New<BuyEmoteRequestData>({emoteId, priceType});
    if (!co_await CheckOut(bill, [=] { return DataManagerStatic::UnlockEmote(request); })) co_return false;
    if (!IsAlive()) co_return true;

    UpdateStates();
    if (_shown && _shown->emoteID == emoteId) ShowEmoteInfo(true);
    if (!DataManagerStatic::GetOwnedEmotes().Contains(emoteId)) co_return true;  // More ads are to be watched.
    for (const auto& selector : emoteSelectors) {
        if (selector->EmoteId() == emoteId) selector->PlayUnlockEffectAndAnimation();
    }
    EventManager::OnUpdatedEmotesOwned.Raise();
    co_return true;
}

void PopupEmoteConfigure::ShowEmoteInfo(bool _show) {
    emoteInfosSection->SetActive(_show);
    if (!_show) return;

    emoteNameTxt->SetText(QuorUtils::GetI2(_shown->emoteName));
    equipedTxt->SetActive(_shown->status == EmoteStatus::Equiped);
    unequipedTxt->SetActive(_shown->status == EmoteStatus::Unlocked);
    if (_shown->status != EmoteStatus::Locked) return _unlockButtons->Hide();
    const int id = _shown->emoteID;
    _unlockButtons->Show({.Price = _shown->emotePrice,
                          .AdKind = AdUnlockType::Emote,
                          .Id = id,
                          .Placement = RewardedVideoType::FreeEmote,
                          .Buy = Bind(this, [this, id](PriceType priceType, Bill bill) {
                              return UnLockEmote(id, priceType, std::move(bill));
                          })});
}

void PopupEmoteConfigure::PointAt(int emoteId) {
    for (const auto& selector : emoteSelectors) {
        if (selector->EmoteId() != emoteId) continue;
        selectorPointer->SetParent(selector->SelectorAligner(), Keep::LocalPose);
        selectorPointer->SetLocalPosition({});
        selectorPointer->GetObject()->SetActive(true);
    }
}

void PopupEmoteConfigure::OnLayerClose() {
    RevertVisualizer();
    CloseTopLayer();
}

Task<> ShowPopupEmoteConfigure(Action<> onDone) {
    return OpenLayer<PopupEmoteConfigure>(
        ShowLayerData::NormalPopup(LayerType::PopupEmoteConfigure),
        [](PopupEmoteConfigure& layer) { layer.InitLayer(); }, std::move(onDone));
}

}  // namespace menu
