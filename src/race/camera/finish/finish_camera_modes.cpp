#include "race/camera/finish/finish_camera_modes.h"

#include <algorithm>
#include <utility>

#include "common/events/static_event_broker.h"
#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "engine/math/random.h"
#include "race/vehicle/base_car_controller.h"

namespace race {

DESCRIBE(FinishCamera_Rotate, FIELD(SwitchCarWaitTime), FIELD(distance));
DESCRIBE(DynamicSection, FIELD(StartPoint), FIELD(EndPoint), FIELD(LookatTarget).Optional(), FIELD(SpeedMove),
         FIELD(IsLookatTarget), FIELD(DefaultDirection));
DESCRIBE(FinishCamera_Dynamic, FIELD(Sections));
DESCRIBE(FinishCamera_Follow, FIELD(Settings));
DESCRIBE(FinishCamera_Fixed, FIELD(FixedPoints), FIELD(Zoom), METHOD(ZoomTrigger));

namespace {

constexpr float TransitionSeconds = 0.5f;
constexpr float SectionEndSeconds = 0.1f;
/// The car's estimate of its drift is a little short.
constexpr float DriftTimeMargin = 1.1f;
constexpr float DriftChaseHeight = 3;
constexpr Vector3 DriftChaseAim{0, 2, 0};
constexpr float FollowStartHeight = 4;

}  // namespace

void BehindTransition(Action<> action) {
    Broker().OnTransitionUI(TransitionSeconds, std::move(action));
}

void FinishCamera_Rotate::EnterState() {
    // The car may have finished anywhere on the track, with its back to this camera or its face.
    _virtualCamera->BlendAround = CurrentCar()->GetTransform();
    GoLive();
    _carPosition = CarPosition();
    GetTransform()->SetPosition(_carPosition);
    LateUpdateState();
}

void FinishCamera_Rotate::LateUpdateState() {
    if (!CurrentCar()) return;

    // It goes along with the car, which would otherwise run it over where the road leads the other way.
    const Vector3 travelled = CarPosition() - std::exchange(_carPosition, CarPosition());
    GetTransform()->SetPosition(GetTransform()->Position() + travelled);
    const FollowCameraSettings chase{.LookatOffset = DriftChaseAim};
    chase.Chase(*GetTransform(), CarPosition(), {0, DriftChaseHeight, distance}, _velocity, StepSeconds());
}

void FinishCamera_Rotate::StartDriftRota(Vector3, float time) {
    FinishCameraCoroutineRunner::StartNew(WaitOutDrift(time));
}

Routine FinishCamera_Rotate::WaitOutDrift(float driftTime) {
    co_await WaitSeconds(driftTime * DriftTimeMargin + SwitchCarWaitTime);
    OnRotateCompleted();
}

void FinishCamera_Dynamic::EnterState() {
    if (Sections.empty()) return;

    ChangeVirtualCam(0);
    GoLive();
}

void FinishCamera_Dynamic::ChangeNextSectionCam() {
    if (!Sections.empty()) ChangeVirtualCam((_section + 1) % Sections.size());
}

void FinishCamera_Dynamic::ChangeVirtualCam(std::size_t section) {
    _section = section;
    GetTransform()->SetPositionAndRotation(Sections[section].StartPoint->Position(),
                                           Euler(Sections[section].DefaultDirection));
    FinishCameraCoroutineRunner::StartNew(FlySection());
}

Routine FinishCamera_Dynamic::FlySection() {
    if (CalculateTimeToEndPoint() <= SectionEndSeconds) co_return;

    do {
        Move();
        co_await NextFrame();
    } while (CalculateTimeToEndPoint() > SectionEndSeconds);
    BehindTransition(Bind(this, &FinishCamera_Dynamic::ChangeNextSectionCam));
}

float FinishCamera_Dynamic::CalculateTimeToEndPoint() const {
    return Distance(GetTransform()->Position(), Sections[_section].EndPoint->Position()) / Sections[_section].SpeedMove;
}

void FinishCamera_Dynamic::Move() {
    const DynamicSection& section = Sections[_section];
    Transform& camera = *GetTransform();
    camera.SetPosition(
        MoveTowards(camera.Position(), section.EndPoint->Position(), section.SpeedMove * Time::UnscaledDelta()));
    if (section.IsLookatTarget && section.LookatTarget) camera.LookAt(section.LookatTarget->Position());
}

void FinishCamera_Follow::EnterState() {
    GoLive();
    _currentOffsetIndex = 0;
    _currentFollowOffset = {_currentFollowOffset.x, FollowStartHeight, _currentFollowOffset.y};
    Settings.Snap(*GetTransform(), CarPosition(), _currentFollowOffset);
    FinishCameraCoroutineRunner::StartNew(ChangeFollowOffset());
}

void FinishCamera_Follow::LateUpdateState() {
    if (!CurrentCar()) return;

    const Vector3 offset = _currentFollowOffset + Settings.ShakeAt(CurrentCar()->ForwardSpeed());
    Settings.Chase(*GetTransform(), CarPosition(), offset, _velocity, StepSeconds());
}

Vector3 FinishCamera_Follow::GetRandomOffset() {
    const int count = static_cast<int>(Settings.FollowOffsets.size());
    if (count == 0) return _currentFollowOffset;

    _currentOffsetIndex = (_currentOffsetIndex + Random::Range(1, count)) % count;
    return Settings.FollowOffsets[_currentOffsetIndex];
}

void FinishCamera_Follow::SetNewOffset(Vector3 newOffset) {
    Settings.FollowOffset = newOffset;
    Settings.Snap(*GetTransform(), CarPosition(), newOffset);
}

Routine FinishCamera_Follow::ChangeFollowOffset() {
    while (true) {
        co_await WaitSeconds(Settings.DelayChangeOffsetTime);
        co_await ChangeOffset(GetRandomOffset(), Settings.TransitionOffsetDuration);
        co_await NextFrame();
    }
}

Routine FinishCamera_Follow::ChangeOffset(Vector3 offset, float duration) {
    const Vector3 from = _currentFollowOffset;
    for (float timer = 0; timer < duration; timer += StepSeconds()) {
        _currentFollowOffset = Lerp(from, offset, timer / duration);
        co_await NextFrame();
    }
    _currentFollowOffset = offset;
}

void FinishCamera_Fixed::EnterState() {
    ShowMarkers(true);
    if (_currentPoint.Trans) GetTransform()->SetPosition(_currentPoint.Trans->Position());
    GoLive();
}

void FinishCamera_Fixed::LateUpdateState() {
    if (!CurrentCar() || !_currentPoint.Trans) return;

    if (_currentPoint.HasLost(CarPosition())) OnChangeState(EndCameraState::Follow);
    GetTransform()->LookAt(CarPosition());
}

void FinishCamera_Fixed::DisableAllCamera() {
    IFinishCamera::DisableAllCamera();
    ShowMarkers(false);
}

void FinishCamera_Fixed::CheckOnState(Weak<BaseCarController> car) {
    const Vector3 position = car->GetTransform()->Position();
    const auto point =
        std::ranges::find_if(FixedPoints, [&](const FixedCAMPoint& each) { return each.Sees(position); });
    if (point == FixedPoints.end()) return;

    _currentPoint = *point;
    SetCarTarget(car);
    OnChangeState(EndCameraState::Fixed);
}

void FinishCamera_Fixed::ShowMarkers(bool shown) const {
    for (const FixedCAMPoint& point : FixedPoints) {
        if (point.Trans) point.Trans->GetObject()->SetActive(shown);
    }
}

}  // namespace race
