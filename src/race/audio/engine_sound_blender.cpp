#include "race/audio/engine_sound_blender.h"

#include <cmath>

#include "engine/core/describe.h"
#include "engine/math/scalar.h"

namespace race {
namespace {

enum class EngineLoad { Any, On, Off };

/// A loop is loudest at `Peak`, as a share of the rpm limit, and silent beyond `From` and `To`.
struct EngineLoop {
    Weak<AudioClip> EngineSoundClipSet::* Clip;
    EngineLoad Load;
    float From;
    float Peak;
    float To;
};

constexpr std::array<EngineLoop, 8> EngineLoops{{
    {&EngineSoundClipSet::Idle, EngineLoad::Any, -1, 0.13f, 0.35f},
    {&EngineSoundClipSet::LowOff, EngineLoad::Off, 0.13f, 0.35f, 0.6f},
    {&EngineSoundClipSet::LowOn, EngineLoad::On, 0.13f, 0.35f, 0.6f},
    {&EngineSoundClipSet::MedOff, EngineLoad::Off, 0.35f, 0.6f, 0.85f},
    {&EngineSoundClipSet::MedOn, EngineLoad::On, 0.35f, 0.6f, 0.85f},
    {&EngineSoundClipSet::HightOff, EngineLoad::Off, 0.6f, 0.85f, 1.15f},
    {&EngineSoundClipSet::HightOn, EngineLoad::On, 0.6f, 0.85f, 1.15f},
    {&EngineSoundClipSet::MaxRPM, EngineLoad::Any, 0.85f, 1.15f, 99},
}};

/// Above the speed of its recording a loop's pitch runs ahead of the rpm, because a race hardly leaves the upper third
/// of the range.
float PitchOf(float rpmRatio) {
    constexpr float lead = 1.35f;
    return rpmRatio > 1 ? std::pow(rpmRatio, lead) : rpmRatio;
}

float ShareOf(const EngineLoop& loop, float rpmShare, float load) {
    const float byRpm = rpmShare < loop.Peak ? Math::InverseLerp(loop.From, loop.Peak, rpmShare)
                                             : Math::InverseLerp(loop.To, loop.Peak, rpmShare);
    return byRpm * (loop.Load == EngineLoad::Any ? 1 : loop.Load == EngineLoad::On ? load : 1 - load);
}

}  // namespace

DESCRIBE(EngineSoundClipSet, FIELD(Idle), FIELD(LowOff), FIELD(LowOn), FIELD(MedOff), FIELD(MedOn), FIELD(HightOff),
         FIELD(HightOn), FIELD(MaxRPM), FIELD(RecordedRpm));
DESCRIBE(EngineSoundBlender, FIELD(_clips), FIELD(_output), FIELD(_volume), FIELD(RpmLimit));
DESCRIBE(EngineSoundOverrider, FIELD(_engineSoundData));

void EngineSoundBlender::WhenCreated() {
    for (auto& source : _sources) {
        source = GetObject()->Add<AudioSource>();
        source->SetOutput(_output);
        source->SetLooping(true);
        source->SetPriority(0);
        source->SetVolume(0);
    }
}

void EngineSoundBlender::SetClips(Weak<EngineSoundClipSet> clips) {
    _clips = clips;
    if (!IsActiveAndEnabled()) return;

    for (std::size_t index = 0; index < _sources.size(); ++index) {
        _sources[index]->SetClip((*_clips).*EngineLoops[index].Clip);
        _sources[index]->Play();
    }
}

void EngineSoundBlender::WhenDisabled() {
    for (const auto& source : _sources) source->Stop();
}

void EngineSoundBlender::LateInFrame() {
    const float load = IsGasPedalPressed ? Math::Clamp01(GasPedalValue) : 0;
    for (std::size_t index = 0; index < _sources.size(); ++index) {
        // The shares add up to one, and it is their power that should.
        _sources[index]->SetVolume(_volume * std::sqrt(ShareOf(EngineLoops[index], CurrentRpm / RpmLimit, load)));
        _sources[index]->SetPitch(PitchOf(CurrentRpm / _clips->RecordedRpm));
    }
}

void EngineSoundOverrider::WhenStarted() {
    if (const auto blender = GetObject()->Root()->FindInChildren<EngineSoundBlender>())
        blender->SetClips(_engineSoundData);
}

}  // namespace race
