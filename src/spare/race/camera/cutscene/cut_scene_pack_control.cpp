/*
 * Runs a cut-scene around the cars and two billboards. Init hands the targets to the dolly tracks
 * and cameras and sets the race camera's tutorial priority, StartCutscene plays the timeline, and
 * EndCutScene puts the race camera on standby. Apart from these calls, EachFrame carries the
 * anchor along the path.
 */
#include "spare/race/camera/cutscene/cut_scene_pack_control.h"

#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "race/blackboard/game_world.h"
#include "race/camera/camera_priorities.h"
#include "race/track/race_track.h"

namespace race {

DESCRIBE(CutScenePackControl, FIELD(_playerDollyTrackInfo), FIELD(_enemyDollyTrackInfos), FIELD(_VCPlayerCutScenes),
         FIELD(_VCRace), FIELD(_VCBB1), FIELD(_VCBB2), FIELD(_raceFollowTrans), FIELD(_speed), FIELD(_director),
         METHOD(StartCutscene), METHOD(EndCutScene));

void CutScenePackControl::Init(Weak<Transform> playerTrans, const std::vector<Weak<Transform>>& enemyTrans) {
    _playerDollyTrackInfo.SetTarget(playerTrans);
    // The shorter list sets the limit, so tracks without an opponent keep the target they had.
    for (std::size_t index = 0; index < std::min(enemyTrans.size(), _enemyDollyTrackInfos.size()); ++index) {
        _enemyDollyTrackInfos[index].SetTarget(enemyTrans[index]);
    }
    for (const auto& camera : _VCPlayerCutScenes) FollowAndLookAt(*camera, playerTrans);
    _VCRace->SetPriority(CameraPriority::Tutorial);

    // A billboard that is not on the blackboard leaves its camera's LookAt as it was.
    if (const auto billboard = GameWorld::Data().GetValue(BlackboardKeys::BB1Ref)) _VCBB1->LookAt = billboard;
    if (const auto billboard = GameWorld::Data().GetValue(BlackboardKeys::BB2Ref)) _VCBB2->LookAt = billboard;
}

void CutScenePackControl::EndCutScene() {
    _VCRace->SetPriority(CameraPriority::Standby);
}

void CutScenePackControl::EachFrame() {
    if (!_path) {
        const auto track = RaceTrack::Instance();
        if (!track || !track->Path()) return;

        _path = track->Path();
        // The anchor's own position is read only here, to find the starting distance; from then on
        // _dis decides where it stands.
        _dis = _path->GetClosestDistanceAlongPath(_raceFollowTrans->Position());
    }
    _dis += _speed * Time::Delta();
    const DirectionalPoint point = _path->GetDirectionalPointAtDistance(_dis);
    _raceFollowTrans->SetPositionAndRotation(point.Position, point.Rotation());
}

}  // namespace race
