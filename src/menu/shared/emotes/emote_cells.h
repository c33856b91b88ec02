#pragma once

#include "engine/animation/clip_player.h"
#include "engine/gui/controls/button.h"
#include "engine/gui/graphics/image.h"
#include "engine/gui/text/text.h"
#include "menu/layer.h"
#include "ui/emotes/emote_prefab_handler.h"
#include "ui/emotes/quick_chat_shared_properties.h"
#include "ui/scrolling/cell_window.h"

namespace menu {

using QuickChatSharedProperties::EmoteStatus;
using QuickChatSharedProperties::QuickChatContentPreset;

/// A scrolling list of emotes. What its cells show is up to the screen.
class EmoteCellsData : public TorvicScrollDatas<Shared<QuickChatContentPreset>> {
public:
    DESCRIBED(EmoteCellsData);

    /// Replaces what is shown. The list itself is not kept.
    void SetupData(const List<Shared<QuickChatContentPreset>>& _emoteItems);
};

/// A place that shows one emote alive, can be dimmed, and flashes.
class EmotePlace : public Component {
public:
    DESCRIBED(EmotePlace);

    const Shared<QuickChatContentPreset>& Content() const { return currentEmoteContent; }
    /// Absent while the place is empty.
    int EmoteId() const { return currentEmoteContent ? currentEmoteContent->emoteID : 0; }

    /// Starts the animation from its beginning, or stops it.
    void SetRunEmoteAnimation(bool _running);
    /// The alpha changes by a fixed step each frame.
    void LightUp(bool _isLightingUp, float _delay = 0);

    void ResisterOnclickEvent(Action<> action) { thisCellButton->OnClick += std::move(action); }

protected:
    /// Stands still, and is silent.
    void Place(Weak<SceneObject> emote);
    void SetDim(bool isDim) { darkenLayer->SetEnabled(isDim); }

    /// Whether another place has taken the emote meanwhile.
    bool HasLost(const Weak<SceneObject>& emote) const { return emote->Parent() != emoteContainer->GetObject(); }

    Shared<QuickChatContentPreset> currentEmoteContent;
    Weak<SceneObject> currentEmote;
    Weak<EmotePrefabHandler> currentEmoteAnimatorHandler;
    Weak<Button> thisCellButton;
    bool isAnimationLoop = false;

private:
    Routine Flash(float delay);

    Weak<RectTransform> emoteContainer;
    Weak<Image> lightenLayer;
    Vector2 lightenAlphaClamp{0, 1};  ///< At rest, and at the peak.
    float lightUpSpeedFactor = 1;
    Weak<Image> darkenLayer;
    Vector3 emotePreviewerScale{0.5f, 0.5f, 0.5f};
    RoutineHandle _flash;
};

/// A cell in the list of all emotes: whether this one is locked, and whether it is in use.
class EmoteSelectorItem : public EmotePlace, public ITorvicScrollCell<Shared<QuickChatContentPreset>> {
public:
    DESCRIBED(EmoteSelectorItem);

    void InitCell(Shared<QuickChatContentPreset> entry) override { SetupEmoteCell(std::move(entry)); }
    Shared<QuickChatContentPreset> GetCellData() const override { return currentEmoteContent; }
    Weak<Object> GetOtherData() override { return this; }

    void SetupEmoteCell(Shared<QuickChatContentPreset> entry);
    /// Reads the entry's state anew.
    void UpdateThisEmoteCellStatus();
    void PlayUnlockEffectAndAnimation();

    void SetAudioPlay(bool _play);
    void TurnDark(bool _darken, float _delay = 0);
    void SetLockedDim(bool _enable, float _delay = 0);
    Weak<RectTransform> SelectorAligner() const { return selectorAligner; }

    void RemoveOnclickEvent(const Action<>& action) { thisCellButton->OnClick -= action; }
    void RemoveAllOnClickEvents() { thisCellButton->OnClick.RemoveAll(); }

private:
    void WhenCreated() override;

    Weak<SceneObject> equipedNotiObj;
    Weak<RectTransform> selectorAligner;  ///< Where a screen puts its pointer.
    Weak<Image> lockedDim;
    Weak<ClipPlayer> unlockAnimation;
    Weak<SceneObject> unlockAnimationObject;
    bool EmoteBool = false;  ///< Whether the emotes repeat.
};

/// One of the four places of the quick chat.
class ProfileEmoteCell : public EmotePlace {
public:
    DESCRIBED(ProfileEmoteCell);

    /// The slots count from 1. While two swap, the emote that was here stays in view.
    void SetupEmoteCell(Shared<QuickChatContentPreset> entry, int _index, bool isSwapping, bool isAnimLoop);

    int SlotIndex() const { return slotIndex; }  ///< From 0.
    void SetRunEmoteAudio(bool _play);
    void TurnDark(bool _darken) { SetDim(_darken); }

    void UnresisterOnclickEvent(const Action<>& action) { thisCellButton->OnClick -= action; }
    void UnresisterAllOnclickEvent() { thisCellButton->OnClick.RemoveAll(); }

private:
    void WhenCreated() override;

    Weak<Text> emoteIndex;
    int slotIndex = 0;
};

}  // namespace menu
