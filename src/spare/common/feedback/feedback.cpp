#include "spare/common/feedback/feedback.h"

#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "engine/math/scalar.h"

namespace common {

DESCRIBE(Feedback, FIELD(Description));

DESCRIBE(FeedbackController, FIELD(_feedbacks), METHOD(Play));

Routine FeedbackController::PlayAll() {
    for (const auto& feedback : _feedbacks) co_await feedback->Play();
}

DESCRIBE_ENUM(ActivationMode, Active, Inactive, Switch);
DESCRIBE(FeedbackActivation, FIELD(_target), FIELD(_mode));

Routine FeedbackActivation::Play() {
    _target->SetActive(_mode == ActivationMode::Switch ? !_target->IsActiveSelf() : _mode == ActivationMode::Active);
    co_return;
}

DESCRIBE_ENUM(EnableMode, Enable, Disable, Switch);
DESCRIBE(FeedbackEnable, FIELD(_target), FIELD(_mode));

Routine FeedbackEnable::Play() {
    _target->SetEnabled(_mode == EnableMode::Switch ? !_target->IsEnabled() : _mode == EnableMode::Enable);
    co_return;
}

DESCRIBE(FeedbackEnableGameObject, FIELD(_target));

Routine FeedbackEnableGameObject::Play() {
    _target->SetActive(true);
    co_return;
}

DESCRIBE_ENUM(DelayType, Frames, Seconds);
DESCRIBE(FeedbackHold, FIELD(_mode), FIELD(_delayFrames), FIELD(_delaySeconds));

Routine FeedbackHold::Play() {
    if (!IsEnumMember(_mode)) throw RangeError("Unknown kind of delay");

    if (_mode == DelayType::Frames) {
        co_await WaitFrames(Math::CeilToInt(_delayFrames));
    } else {
        for (float timer = 0; timer < _delaySeconds; timer += Time::Delta()) co_await NextFrame();
    }
}

DESCRIBE(FeedbackEvent, FIELD(OnPlay));

Routine FeedbackEvent::Play() {
    OnPlay.Raise();
    co_return;
}

}  // namespace common
