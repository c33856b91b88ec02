#include "race/audio/bot_car_audio.h"

#include "engine/core/describe.h"
#include "race/audio/skill_and_item_audio_manager.h"

namespace race {

DESCRIBE(BotCarAudio, FIELD(_smallCarMoveAudio).Optional(), FIELD(_bigCarMoveAudio).Optional(),
         FIELD(_carTurnSignalAudio).Optional(), FIELD(_truckSkiddingAudio).Optional(),
         FIELD(_truckExplosionAudio).Optional(), FIELD(_woodDropAudio).Optional());

void BotCarAudio::StopSound() {
    // The source may have gone back to the pool by itself, and be playing for another by now.
    if (_audioSource && _audioSource->GetObject()->Parent() == GetObject()) _audioSource->Stop();
}

void BotCarAudio::Loop(Weak<AudioClip> clip) {
    const auto manager = SkillAndItemAudioManager::Instance();
    if (!manager) return;

    _audioSource = manager->GetAudioSource(GetTransform());
    manager->PlayLoopSound3DVer2(_audioSource, clip);
}

void BotCarAudio::PlayOnce(Weak<AudioClip> clip) {
    if (const auto manager = SkillAndItemAudioManager::Instance())
        manager->PlaySound3DVer2(clip, {}, GetTransform(), false);
}

}  // namespace race
