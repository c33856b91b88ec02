#pragma once

#include <vector>

#include "menu/shared/emotes/emote_cells.h"
#include "menu/shared/prices/price_buttons.h"
#include "ui/layers/layer_base.h"

namespace menu {

/// Chooses the emotes of the quick chat. The player taps a slot and an emote, in either order. An emote that is in
/// another slot changes places with the one here, and one that is locked can be bought.
class PopupEmoteConfigure : public LayerBase {
public:
    DESCRIBED(PopupEmoteConfigure);

    void InitLayer();
    void HideLayer() override;
    void LightenUpAllSlot();

private:
    using Presets = List<Shared<QuickChatContentPreset>>;

    void WhenStarted() override;
    void WhenEnabled() override { _torvicScroll->StopMove(); }

    Task<> InitializeEmoteData();
    /// Gives each slot its emote, where it has another.
    Task<> FillSlots(bool isAnimLoop);
    /// From what the player owns and wears.
    void UpdateStates();
    void ShowCollection();

    void OnSlotClick(Weak<ProfileEmoteCell> slot);
    void OnSelectorClick(Weak<EmoteSelectorItem> selector);
    void SelectSlot(Weak<ProfileEmoteCell> slot);
    void SelectEmote(Weak<EmoteSelectorItem> selector);
    void RevertVisualizer();
    void OffAnimation();

    Task<> Equip(Weak<ProfileEmoteCell> slot, Shared<QuickChatContentPreset> emote);
    Task<bool> UnLockEmote(int emoteId, PriceType priceType, Bill bill);

    void ShowEmoteInfo(bool _show);
    void PointAt(int emoteId);
    void OnLayerClose();

    Weak<TorvicScroll> _torvicScroll;
    Weak<EmoteCellsData> cellDataManager;
    bool playEmoteSoundWhenClick = true;
    bool EmoteLoop = false;  ///< Whether the slots' emotes repeat.
    std::vector<Weak<ProfileEmoteCell>> emoteSlots;
    std::vector<Weak<EmoteSelectorItem>> emoteSelectors;
    Weak<RectTransform> selectorPointer;
    Weak<Text> collectionInfos;
    Weak<SceneObject> emoteInfosSection;
    Weak<Text> emoteNameTxt;
    Weak<SceneObject> equipedTxt;
    Weak<SceneObject> unequipedTxt;
    Weak<PriceButtons> _unlockButtons;

    Presets allEmoteContents;
    List<int> equipedEmoteIDs;
    Weak<ProfileEmoteCell> currentTargetSlot;      ///< Waits for an emote.
    Weak<EmoteSelectorItem> currentEmoteSelected;  ///< Waits for a slot.
    Shared<QuickChatContentPreset> _shown;         ///< Of the info panel.
};

}  // namespace menu
