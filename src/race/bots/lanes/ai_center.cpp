/*
 * Hands the scene track's path to the shared `AICenter` on creation and again whenever loading
 * completes while enabled; without a track it logs a warning and leaves the old path in place.
 */
#include "race/bots/lanes/ai_center.h"

#include "common/events/channels.h"
#include "engine/core/describe.h"
#include "race/track/race_track.h"

namespace race {

DESCRIBE(AICenterBehaviour);

void AICenterBehaviour::Init() {
    const auto track = RaceTrack::FindInScene();
    if (!track) return Log::Warning("Can't find race track");

    AICenter::Current().Path = track->Path();
}

void AICenterBehaviour::WhenEnabled() {
    ChannelCenter::AddListener(Channels::CompleteLoading, Bind(this, &AICenterBehaviour::Init));
}

void AICenterBehaviour::WhenDisabled() {
    ChannelCenter::RemoveListener(Channels::CompleteLoading, Bind(this, &AICenterBehaviour::Init));
}

}  // namespace race
