#include "menu/shared/emotes/emote_cells.h"

#include <algorithm>

#include "common/time/delays.h"
#include "engine/core/describe.h"

namespace menu {

DESCRIBE(EmoteCellsData);
DESCRIBE(EmotePlace, FIELD(thisCellButton), FIELD(emoteContainer), FIELD(lightenLayer), FIELD(lightenAlphaClamp),
         FIELD(lightUpSpeedFactor), FIELD(darkenLayer), FIELD(emotePreviewerScale));
DESCRIBE(EmoteSelectorItem, FIELD(equipedNotiObj).Optional(), FIELD(selectorAligner), FIELD(lockedDim),
         FIELD(unlockAnimation), FIELD(unlockAnimationObject), FIELD(EmoteBool));
DESCRIBE(ProfileEmoteCell, FIELD(emoteIndex));

namespace {

constexpr float UnlockSeconds = 1.05f;  ///< Until the padlock has opened.

void MarkAsPooled(Weak<SceneObject> emote, bool isPooled) {
    if (const auto pooled = emote->Find<EmotePoolObject>()) pooled->poolActive = isPooled;
}

}  // namespace

void EmoteCellsData::SetupData(const List<Shared<QuickChatContentPreset>>& _emoteItems) {
    cellDatas = _emoteItems.Copy();
    InitScroll();
}

void EmotePlace::Place(Weak<SceneObject> emote) {
    currentEmote = emote;
    currentEmoteAnimatorHandler = emote->Find<EmotePrefabHandler>();
    currentEmoteAnimatorHandler->PlayEmoteSound(false);
    MarkAsPooled(emote, false);  // Otherwise moving it would return it to the pool.
    emote->SetParent(emoteContainer, Keep::LocalPose);
    emote->GetTransform()->SetLocalPosition({});
    emote->GetTransform()->SetLocalScale(emotePreviewerScale);
    SetRunEmoteAnimation(false);
}

void EmotePlace::SetRunEmoteAnimation(bool _running) {
    if (!currentEmoteAnimatorHandler) return;
    const auto animator = currentEmoteAnimatorHandler->emoteAnimator;
    animator->Rebind();
    animator->SetBool(QuickChatSharedProperties::EmoteLoopAnimParameter, isAnimationLoop);
    animator->SetEnabled(_running);
}

void EmotePlace::LightUp(bool _isLightingUp, float _delay) {
    _flash.Stop();
    if (_isLightingUp) {
        _flash = StartRoutine(Flash(_delay));
    } else {
        lightenLayer->SetAlpha(lightenAlphaClamp.x);
    }
}

Routine EmotePlace::Flash(float delay) {
    constexpr float most = 0.99f, fallShare = 0.25f;
    if (delay > 0) co_await WaitSeconds(delay);

    const float peak = std::clamp(lightenAlphaClamp.y, 0.0f, most);
    for (bool isFalling = false, isOver = false; !isOver;) {
        float alpha = lightenLayer->GetColor().a;
        isFalling = isFalling || alpha >= peak;
        alpha += isFalling ? -fallShare * lightUpSpeedFactor : lightUpSpeedFactor;
        isOver = isFalling && alpha <= lightenAlphaClamp.x;
        lightenLayer->SetAlpha(std::clamp(alpha, 0.0f, most));
        co_await NextFrame();
    }
}

void EmoteSelectorItem::WhenCreated() {
    ResisterOnclickEvent(Bind(this, [this] { SetRunEmoteAnimation(true); }));
}

void EmoteSelectorItem::SetupEmoteCell(Shared<QuickChatContentPreset> entry) {
    currentEmoteContent = entry;
    if (const auto emote = entry->emoteContent) {
        if (currentEmote && currentEmote != emote) currentEmote->SetActive(false);
        isAnimationLoop = EmoteBool;
        Place(emote);
        emote->SetActive(true);
    }
    LightUp(false);
    TurnDark(false);
    UpdateThisEmoteCellStatus();
}

void EmoteSelectorItem::UpdateThisEmoteCellStatus() {
    const auto status = currentEmoteContent->status;
    if (equipedNotiObj) equipedNotiObj->SetActive(status == EmoteStatus::Equiped);
    unlockAnimationObject->SetActive(status == EmoteStatus::Locked);
    SetLockedDim(status == EmoteStatus::Locked);
}

void EmoteSelectorItem::PlayUnlockEffectAndAnimation() {
    unlockAnimationObject->SetActive(true);
    unlockAnimation->SetEnabled(true);
    unlockAnimation->Play();
    LightUp(true, UnlockSeconds);
    TurnDark(false, UnlockSeconds);
    SetLockedDim(true);
    SetLockedDim(false, UnlockSeconds);
}

void EmoteSelectorItem::SetAudioPlay(bool _play) {
    if (currentEmoteAnimatorHandler) currentEmoteAnimatorHandler->PlayEmoteSound(_play);
}

void EmoteSelectorItem::TurnDark(bool _darken, float _delay) {
    if (_delay <= 0) return SetDim(_darken);
    Helper::Delay(this, _delay, Bind(this, [this, _darken] { SetDim(_darken); }));
}

void EmoteSelectorItem::SetLockedDim(bool _enable, float _delay) {
    if (_delay <= 0) return lockedDim->SetEnabled(_enable);
    Helper::Delay(this, _delay, Bind(this, [this, _enable] { lockedDim->SetEnabled(_enable); }));
}

void ProfileEmoteCell::WhenCreated() {
    ResisterOnclickEvent(Bind(this, [this] {
        SetRunEmoteAnimation(true);
        SetRunEmoteAudio(true);
    }));
}

void ProfileEmoteCell::SetupEmoteCell(Shared<QuickChatContentPreset> entry, int _index, bool isSwapping,
                                      bool isAnimLoop) {
    currentEmoteContent = entry;
    if (const auto emote = entry->emoteContent) {
        SetRunEmoteAnimation(false);
        if (currentEmote && currentEmote != emote && !isSwapping) currentEmote->SetActive(false);
        slotIndex = _index - 1;
        emoteIndex->SetText(std::to_string(_index));
        isAnimationLoop = isAnimLoop;
        Place(emote);
        emote->SetActive(true);
        MarkAsPooled(emote, true);  // So that it goes back once another takes its place.
    }
    SetDim(false);
    LightUp(false);
}

void ProfileEmoteCell::SetRunEmoteAudio(bool _play) {
    if (currentEmoteAnimatorHandler) currentEmoteAnimatorHandler->PlayEmoteSound(_play);
}

}  // namespace menu
