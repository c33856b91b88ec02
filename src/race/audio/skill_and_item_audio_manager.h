#pragma once

#include "common/components/singleton.h"
#include "data/records/enums/car_enums.h"
#include "engine/audio/audio_source.h"
#include "engine/core/dictionary.h"
#include "engine/scene/transform.h"
#include "race/basics/ability.h"

namespace race {

enum class AudioState { Start, Loop, End };
DESCRIBED_ENUM(AudioState);

/// Plays the placed sounds of skills, items and traffic on pooled sources, and takes each source back once it can no
/// longer be heard. A sound with a target follows that; an absent clip is skipped.
class SkillAndItemAudioManager : public MonoSingleton<SkillAndItemAudioManager> {
public:
    DESCRIBED(SkillAndItemAudioManager);

    void PlaySound3D(Weak<AudioClip> audioClip, Vector3 position, Weak<Transform> targetTrans = {});
    /// Carries five times as far.
    void PlaySound3DMax(Weak<AudioClip> audioClip, Vector3 position, Weak<Transform> targetTrans = {});
    void PlaySound3DVer2(Weak<AudioClip> audioClip, Vector3 position, Weak<Transform> targetTrans, bool isLoop);

    /// Lends a source, for one of the calls below.
    Weak<AudioSource> GetAudioSource(Weak<Transform> targetTrans);
    /// Whether a loop from there would be heard.
    static bool IsWithinEarshot(Vector3 position);
    /// Loops until the source is stopped or out of earshot, and then takes it back.
    void PlayLoopSound3DVer2(Weak<AudioSource> audioSource, Weak<AudioClip> audioClip);
    static void RemoveAudioSource(Weak<AudioSource> audioSource);

    // A lasting sound: its start clip and then its loop; at last its end clip, after which the source goes back.
    void StartPlaySkillSoundSAndL(Weak<AudioSource> audioSource, CarType id) {
        Begin(audioSource, _skillSoundNew.GetOrDefault(id));
    }
    void StartPlaySkillEndSound(Weak<AudioSource> audioSource, CarType id) {
        End(audioSource, _skillSoundNew.GetOrDefault(id));
    }
    void StartPlayAbilitySoundSAndL(Weak<AudioSource> audioSource, Ability::Identity id) {
        Begin(audioSource, _abilitySoundNew.GetOrDefault(id));
    }
    void StartPlayAbilityEndSound(Weak<AudioSource> audioSource, Ability::Identity id) {
        End(audioSource, _abilitySoundNew.GetOrDefault(id));
    }

private:
    using Clips = Dictionary<AudioState, Weak<AudioClip>>;

    void WhenCreated() override;
    /// Keeps the source of a car's lasting sound from its beginning to its end.
    void SetLastingSound(Weak<Component> car, Clips clips, bool isOn);

    Weak<AudioSource> Place(Vector3 position, Weak<Transform> targetTrans, float maxDistance);
    void PlayOnce(Weak<AudioSource> source, Weak<AudioClip> clip);
    void Play(Weak<AudioSource> source, Weak<AudioClip> clip, bool isLoop);
    void Begin(Weak<AudioSource> source, Clips clips);
    void End(Weak<AudioSource> source, Clips clips);

    Weak<AudioSource> _audioSource;  ///< The template.
    Dictionary<Ability::Identity, Clips> _abilitySoundNew;
    Dictionary<CarType, Clips> _skillSoundNew;
    Dictionary<Weak<AudioSource>, RoutineHandle> _beginnings;

    struct LastingSound {
        Weak<Component> Car;
        Clips Sound;
        Weak<AudioSource> Source;
    };
    List<LastingSound> _lastingSounds;
};

}  // namespace race
