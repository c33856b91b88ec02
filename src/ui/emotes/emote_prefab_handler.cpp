#include "ui/emotes/emote_prefab_handler.h"

#include "common/pools/pool.h"
#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "engine/tasks/wait.h"
#include "ui/emotes/quick_chat_shared_properties.h"

namespace ui {

DESCRIBE(EmoteElement, FIELD(image), FIELD(color));
DESCRIBE(EmotePrefabHandler, FIELD(EmoteID), FIELD(emoteAnimator), FIELD(emoteAudioSource),
         FIELD(emoteAnimationClip).Optional(), FIELD(emoteAnimationIdleClip).Optional(), FIELD(EmoteAudioChannel),
         FIELD(soundDelayStart), FIELD(soundDelayBetweenEachTime), FIELD(soundPlayCount),
         FIELD(listEmoteColor_Original), FIELD(listEmoteColor_Locked), FIELD(lockedColor),
         METHOD(GetOriginalEmoteColorDatas), METHOD(SetupLockedEmoteColors), METHOD(SaveLockedEmoteColors));
DESCRIBE(EmotePoolObject, FIELD(manuallyPushBack), FIELD(_lifeTime));

void EmotePrefabHandler::ExecuteEmoteAnimation(bool play, bool withSound) {
    emoteAnimator->SetEnabled(play);
    emoteAnimator->Rebind();
    emoteAnimator->SetBool(QuickChatSharedProperties::EmoteLoopAnimParameter, false);
    PlayEmoteSound(withSound);
}

void EmotePrefabHandler::ExecuteLoopEmoteAnimation(bool withSound) {
    emoteAnimator->SetEnabled(true);
    emoteAnimator->SetBool(QuickChatSharedProperties::EmoteLoopAnimParameter, true);
    PlayEmoteSound(withSound);
}

void EmotePrefabHandler::PlayEmoteSound(bool play) {
    emoteAudioSource->Stop();
    StopRoutines();
    if (play && emoteAudioSource->Clip() && GetObject()->IsActiveInHierarchy()) StartRoutine(Sound());
}

void EmotePrefabHandler::SwitchAudioTo3D(int range) {
    emoteAudioSource->SetSpatialBlend(1);
    emoteAudioSource->SetMaxDistance(static_cast<float>(range));
    emoteAudioSource->SetRollOff(RollOff::Linear);
}

float EmotePrefabHandler::AnimationLength() const {
    return emoteAnimationClip ? emoteAnimationClip->Length() : 1;
}

void EmotePrefabHandler::ApplyLockedEmoteColors() const {
    for (const auto& element : listEmoteColor_Original) element.image->SetColor(lockedColor);
    for (const auto& element : listEmoteColor_Locked) element.image->SetColor(element.color);
}

void EmotePrefabHandler::ApplyOriginalEmoteColors() const {
    for (const auto& element : listEmoteColor_Original) element.image->SetColor(element.color);
}

void EmotePrefabHandler::SetupLockedEmoteColors() {
    SaveLockedEmoteColors();
    for (auto& element : listEmoteColor_Locked) element.color = lockedColor;
}

void EmotePrefabHandler::WhenCreated() {
    emoteAudioSource->SetOutput(EmoteAudioChannel);
    if (!emoteAnimationClip) return;

    const auto clips = emoteAnimator->Controller()->Clips();
    emoteAnimator->OverrideClip(clips.at(0), emoteAnimationClip);
    emoteAnimator->OverrideClip(clips.at(1), emoteAnimationIdleClip);
}

Routine EmotePrefabHandler::Sound() {
    if (soundDelayStart > 0) co_await WaitSeconds(soundDelayStart);
    for (int played = 0; played < soundPlayCount; ++played) {
        emoteAudioSource->Play();
        co_await WaitSeconds(soundDelayBetweenEachTime > 0 ? soundDelayBetweenEachTime
                                                           : emoteAudioSource->Clip()->Length());
    }
}

std::vector<EmoteElement> EmotePrefabHandler::ImagesAsTheyAre() const {
    std::vector<EmoteElement> images;
    for (const auto& image : FindAllInChildren<Image>(Inactive::Include)) images.push_back({image, image->GetColor()});
    return images;
}

void EmotePoolObject::WhenEnabled() {
    poolActive = false;
    _timer = _lifeTime;
}

void EmotePoolObject::EachFrame() {
    if (manuallyPushBack) return;
    _timer -= Time::Delta();
    if (_timer >= 0) return;

    poolActive = true;
    GetObject()->SetActive(false);
}

void EmotePoolObject::WhenDisabled() {
    if (poolActive) Pool::ReturnToPool(GetObject());
}

}  // namespace ui
