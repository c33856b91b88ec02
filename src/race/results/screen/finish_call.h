#pragma once

#include "common/stats/stat_fields.h"
#include "engine/animation/tween.h"
#include "engine/scene/component.h"
#include "race/layer.h"

namespace race {

/// The moment in which the player's race ends: it calls out the place or the verdict, and a race on this device goes on
/// in slow motion for a while.
class FinishCall : public Component {
public:
    DESCRIBED(FinishCall);

    /// Raises `OnSaid` once the call has had its time.
    void GoOnAfterwards() { StartRoutine(WaitForTheCall()); }

private:
    void WhenEnabled() override;
    void WhenDisabled() override;

    void CallOut();
    void MakeWay();
    void SlowDown();
    void SetPace(float pace);
    Routine WaitForTheCall();

    // Each has one text.
    Weak<SceneObject> _won;
    Weak<SceneObject> _lost;
    Event<> OnSaid;
    float _pace = 0.3f;  ///< Of the slow motion.
    // Real seconds.
    float _slowSeconds = 0.6f;
    float _speedUpSeconds = 0.5f;
    float _callSeconds = 1.2f;

    FloatModifier _timeScaler{"Finish", FloatStatModify::Multiply, 1};
    Tween _slowMotion;
    float _calledAt = 0;
};

}  // namespace race
