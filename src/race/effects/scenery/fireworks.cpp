#include "race/effects/scenery/fireworks.h"

#include <utility>

#include "engine/core/describe.h"
#include "engine/math/random.h"
#include "engine/scene/instantiate.h"
#include "engine/tasks/wait.h"
#include "race/audio/skill_and_item_audio_manager.h"
#include "race/track/race_track.h"

namespace race {

DESCRIBE(FireWorkLine, FIELD(_audioClips), FIELD(FireworksEffect), FIELD(FireworksEffect2), FIELD(_launchers),
         FIELD(OtherFireWorkLines), FIELD(delayPerFireWork), METHOD(PlayAll), METHOD(PlayAll2));
DESCRIBE(GateFirework, FIELD(_numberOfLine), FIELD(_distanceBetweenLines), FIELD(_distanceBetweenLaunchers),
         FIELD(_fireworkLine), FIELD(_delayPerLine), FIELD(_raceGate).Optional(), FIELD(_collisionDistanceOffset),
         METHOD(StartFire));

void FireWorkLine::Setup(float distanceBetweenLauncher) {
    _launchers.at(0)->SetLocalPosition(Vectors::Right * distanceBetweenLauncher);
    _launchers.at(1)->SetLocalPosition(Vectors::Left * distanceBetweenLauncher);
}

void FireWorkLine::Fire() {
    for (const auto& firework : FireworksEffect) firework->Play();
    if (!FireworksEffect.empty()) PlaySound();
}

void FireWorkLine::Fire2() {
    for (const auto& firework : FireworksEffect2) firework->Play();
}

void FireWorkLine::PlaySound() {
    const auto sound = SkillAndItemAudioManager::Instance();
    if (!sound || _audioClips.empty()) return;
    sound->PlaySound3DMax(_audioClips[Random::Range(0, static_cast<int>(_audioClips.size()))],
                          GetTransform()->Position());
}

Routine FireWorkLine::FireInTurn(void (FireWorkLine::*fire)()) {
    (this->*fire)();
    for (const auto& line : OtherFireWorkLines) {
        co_await WaitSeconds(delayPerFireWork);
        ((*line).*fire)();
    }
}

void GateFirework::StartFire() {
    if (!_firing) _firing = StartRoutine(FirePerLine());
}

void GateFirework::CreateFireWork() {
    _firing.Stop();
    for (const auto& line : std::exchange(_fireworkList, {})) DestroyNow(line->GetObject());

    const auto track = RaceTrack::FindInScene();
    const auto path = track && _raceGate ? track->Path() : nullptr;
    const bool isOnTrack = path && path->NumPoints() > 1;
    const float gate = isOnTrack ? path->GetClosestDistanceAlongPath(_raceGate->GetTransform()->Position()) : 0;
    const auto place = [&](Transform& thing, float beyondGate) {
        if (!isOnTrack) return;
        const auto point = path->GetDirectionalPointAtDistance(gate + beyondGate);
        thing.SetPositionAndRotation(point.Position, point.Rotation());
    };

    place(*GetTransform(), -_collisionDistanceOffset);  // First, since the lines are its children.
    for (int number = 1; number <= _numberOfLine; ++number) {
        const auto line = _fireworkList.emplace_back(Instantiate(_fireworkLine, this));
        line->Setup(_distanceBetweenLaunchers);
        place(*line->GetTransform(), static_cast<float>(number) * _distanceBetweenLines + _collisionDistanceOffset);
    }
}

Routine GateFirework::FirePerLine() {
    for (const auto& line : _fireworkList) {
        line->Fire();
        co_await WaitRealSeconds(_delayPerLine);
    }
}

}  // namespace race
