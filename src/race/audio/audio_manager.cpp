#include "race/audio/audio_manager.h"

#include "engine/core/describe.h"
#include "engine/scene/instantiate.h"
#include "engine/scene/scene.h"
#include "race/audio/car_audio_controller.h"
#include "race/vehicle/base_car_controller.h"
#include "services/race/game_static.h"

namespace race {

DESCRIBE(AudioManager, METHOD(SetActiveAllSound), METHOD(SetActiveCarSound), METHOD(SetUpCar));
DESCRIBE(GamePlaySoundManager, FIELD(_sourceTemplate));

void AudioManager::WhenEnabled() {
    StartRoutine(FindCarSounds());
}

Routine AudioManager::FindCarSounds() {
    _operation = GameStatic::Network() == GameMode::PvP ? Shared<AudioStrategy>(New<PvPAudio>()) : New<PvEAudio>();
    while (!_operation->PreSetupCondition()) co_await NextFrame();
    _operation->FindAudioController(_listAudioController);
}

void AudioManager::SetActiveAllSound(bool isActive) {
    SetActiveCarSound(isActive);
    if (const auto unpaused = Scenes::FindByTag("AudioUnPause")) {
        for (const auto& source : unpaused->FindAll<AudioSource>()) source->Resume();
    }
}

void AudioManager::SetActiveCarSound(bool isActive) {
    for (const auto& scene : Scenes::Loaded()) {
        for (const auto& root : scene->Roots()) {
            for (const auto& source : root->FindAllInChildren<AudioSource>())
                isActive ? source->Resume() : source->Pause();
        }
    }
}

void AudioManager::SetUpCar(Weak<BaseCarController> car, bool isPlayerCar) {
    if (const auto sounds = car->FindInChildren<CarAudioController>()) sounds->SetupSpatialSound(isPlayerCar);
}

void SetRaceSoundsActive(bool isActive) {
    if (const auto manager = AudioManager::Instance()) manager->SetActiveAllSound(isActive);
}

void GamePlaySoundManager::PlayOneShotFx(Weak<AudioClip> clip, Vector3 position, bool isSound3D) {
    if (!clip) return;
    if (_audioSourcePool.empty()) _audioSourcePool.push_back(Instantiate(_sourceTemplate, this));

    const auto source = _audioSourcePool.back();
    _audioSourcePool.pop_back();
    source->GetTransform()->SetPosition(position);
    source->SetSpatialBlend(isSound3D ? 1 : 0);
    source->GetObject()->SetActive(true);
    source->PlayOneShot(clip);
    StartRoutine(ReleaseAfter(source, clip->Length()));
}

Routine GamePlaySoundManager::ReleaseAfter(Weak<AudioSource> source, float seconds) {
    co_await WaitSeconds(seconds);
    source->GetObject()->SetActive(false);
    _audioSourcePool.push_back(source);
}

}  // namespace race
