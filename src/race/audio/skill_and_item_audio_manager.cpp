/*
 * Plays sounds in the world on pooled audio sources and hands the sources back afterwards. Passing
 * sounds are placed, started and then watched by a routine that returns the source once it is
 * virtual. Lasting sounds of abilities and skills arrive as on and off events; they are kept in a
 * list by car and clips, and go through a start, a loop and an end on one source. Such a source is
 * not watched, and goes back after its ending instead.
 */
#include "race/audio/skill_and_item_audio_manager.h"

#include "common/pools/pool.h"
#include "engine/audio/audio_listener.h"
#include "engine/core/describe.h"
#include "race/audio/item_sounds.h"
#include "race/audio/items_sound_config.h"
#include "race/vehicle/base_car_controller.h"

namespace race {
namespace {

constexpr float UsualEarshot = 100;
constexpr float LoopEarshot = 150;
constexpr float WidestEarshot = 500;

// The source can vanish while this waits, for instance with the object it follows. The loop then
// ends, and the removal ignores it.
Routine ReturnWhenInaudible(Weak<AudioSource> source) {
    while (source && !source->IsVirtual()) co_await NextFrame();
    SkillAndItemAudioManager::RemoveAudioSource(source);
}

Routine PlayThrough(Weak<AudioSource> source, Weak<AudioClip> clip) {
    source->PlayOneShot(clip);
    // A missing clip counts as zero seconds, so a set without a start goes on to its loop.
    co_await WaitSeconds(clip ? clip->Length() : 0);
}

Routine PlayStartThenLoop(Weak<AudioSource> source, Weak<AudioClip> start, Weak<AudioClip> loop) {
    co_await PlayThrough(source, start);
    // The source may have gone during the start clip, so it is checked again. Without a loop clip
    // the sound is only its start.
    if (!source || !loop) co_return;

    source->SetClip(loop);
    source->SetLooping(true);
    source->Play();
}

Routine PlayEndThenReturn(Weak<AudioSource> source, Weak<AudioClip> end) {
    // The loop has to be silenced first, as the ending plays on the same source.
    source->Stop();
    co_await PlayThrough(source, end);
    SkillAndItemAudioManager::RemoveAudioSource(source);
}

}  // namespace

DESCRIBE_ENUM(AudioState, Start, Loop, End);
DESCRIBE(SkillAndItemAudioManager, FIELD(_audioSource), FIELD(_abilitySoundNew), FIELD(_skillSoundNew));

void SkillAndItemAudioManager::WhenCreated() {
    MonoSingleton::WhenCreated();
    // A second manager must not subscribe, or each cue would be played twice.
    if (!IsInstance()) return;

    auto& slots = ItemSoundSlots::Instance();
    slots.OnCue += Bind(this, [this](ItemSoundType type, Vector3 position) { PlaySound3D(ItemSound(type), position); });
    slots.OnAbilitySound += Bind(this, [this](Weak<BaseCarController> car, Ability::Identity id, bool isOn) {
        SetLastingSound(car, _abilitySoundNew.GetOrDefault(id), isOn);
    });
    slots.OnSkillSound += Bind(this, [this](Weak<BaseCarController> car, CarType id, bool isOn) {
        SetLastingSound(car, _skillSoundNew.GetOrDefault(id), isOn);
    });
}

void SkillAndItemAudioManager::SetLastingSound(Weak<Component> car, Clips clips, bool isOn) {
    // A sound is known by its car and its clips together, so one car can have several at once.
    // Beginning one that already runs, or ending one that does not, changes nothing.
    const int index = _lastingSounds.FindIndex(
        [&](const LastingSound& each) { return each.Car == car && each.Sound.IsSameAs(clips); });
    if (!isOn && index >= 0) {
        End(_lastingSounds[index].Source, clips);
        // The entry goes even if the car no longer exists; only a beginning needs the car.
        _lastingSounds.RemoveAt(index);
    } else if (isOn && index < 0 && car) {
        _lastingSounds.Add({car, clips, GetAudioSource(car->GetTransform())});
        Begin(_lastingSounds.Last().Source, clips);
    }
}

void SkillAndItemAudioManager::PlaySound3D(Weak<AudioClip> audioClip, Vector3 position, Weak<Transform> targetTrans) {
    PlayOnce(Place(position, targetTrans, UsualEarshot), audioClip);
}

void SkillAndItemAudioManager::PlaySound3DMax(Weak<AudioClip> audioClip, Vector3 position,
                                              Weak<Transform> targetTrans) {
    PlayOnce(Place(position, targetTrans, WidestEarshot), audioClip);
}

void SkillAndItemAudioManager::PlaySound3DVer2(Weak<AudioClip> audioClip, Vector3 position, Weak<Transform> targetTrans,
                                               bool isLoop) {
    Play(Place(position, targetTrans, UsualEarshot), audioClip, isLoop);
}

bool SkillAndItemAudioManager::IsWithinEarshot(Vector3 position) {
    // A place at exactly 150 is already out of earshot.
    return AudioListener::DistanceTo(position) < LoopEarshot;
}

void SkillAndItemAudioManager::PlayLoopSound3DVer2(Weak<AudioSource> audioSource, Weak<AudioClip> audioClip) {
    audioSource->SetMaxDistance(LoopEarshot);
    // The source comes from the caller but is watched like the others, so it goes back to the pool
    // once it is virtual. It must therefore be a pooled one, and the caller must not count on
    // keeping it.
    Play(audioSource, audioClip, true);
}

Weak<AudioSource> SkillAndItemAudioManager::GetAudioSource(Weak<Transform> targetTrans) {
    // No routine watches this source, so whoever asks for it has to give it back through
    // RemoveAudioSource. Its range is that of the prefab.
    return Place({}, targetTrans, _audioSource->MaxDistance());
}

void SkillAndItemAudioManager::RemoveAudioSource(Weak<AudioSource> audioSource) {
    if (!audioSource) return;

    audioSource->GetObject()->SetActive(false);
    // The source is detached so that it does not stay under a car while it is in the pool.
    audioSource->GetObject()->SetParent(nullptr);
    Pool::ReturnToPool(audioSource);
}

Weak<AudioSource> SkillAndItemAudioManager::Place(Vector3 position, Weak<Transform> targetTrans, float maxDistance) {
    const auto source = Pool::GetFromPool(_audioSource);
    source->GetObject()->SetParent(targetTrans, Keep::LocalPose);
    // With a target the source sits at the target's origin and the position is ignored; without a
    // parent the local position is the one in the world.
    source->GetTransform()->SetLocalPosition(targetTrans ? Vector3() : position);
    source->SetMaxDistance(maxDistance);
    source->GetObject()->SetActive(true);
    return source;
}

void SkillAndItemAudioManager::PlayOnce(Weak<AudioSource> source, Weak<AudioClip> clip) {
    source->PlayOneShot(clip);
    StartRoutine(ReturnWhenInaudible(source));
}

void SkillAndItemAudioManager::Play(Weak<AudioSource> source, Weak<AudioClip> clip, bool isLoop) {
    source->SetClip(clip);
    // Looping is set either way, because the source may have looped in an earlier use.
    source->SetLooping(isLoop);
    source->Play();
    StartRoutine(ReturnWhenInaudible(source));
}

void SkillAndItemAudioManager::Begin(Weak<AudioSource> source, Clips clips) {
    // The routine is kept by its source so that End can stop it during the start clip.
    _beginnings.Set(source, StartRoutine(PlayStartThenLoop(source, clips.GetOrDefault(AudioState::Start),
                                                           clips.GetOrDefault(AudioState::Loop))));
}

void SkillAndItemAudioManager::End(Weak<AudioSource> source, Clips clips) {
    _beginnings.GetOrDefault(source).Stop();  // Or its loop would still start, on a source that has gone back.
    _beginnings.Remove(source);
    // If the source has gone there is no ending to play, but its routine has been cleared away
    // above.
    if (source) StartRoutine(PlayEndThenReturn(source, clips.GetOrDefault(AudioState::End)));
}

}  // namespace race
