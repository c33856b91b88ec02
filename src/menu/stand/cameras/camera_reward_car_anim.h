#pragma once

#include "common/components/singleton.h"
#include "engine/animation/tweens.h"
#include "engine/render/camera.h"
#include "menu/layer.h"

namespace menu {

// A camera shot around a new car, as content describes it. Positions are local, and angles are local Euler degrees.

struct TransformOrigin {
    DESCRIBED(TransformOrigin);
    void Reset() const;

    Weak<Transform> transform;
    Vector3 position;
    Vector3 rotation;
};

struct CameraOrigin {
    DESCRIBED(CameraOrigin);
    void Reset() const { camera->FieldOfView = fieldOfView; }

    Weak<Camera> camera;
    float fieldOfView = 60;
};

struct AnimTransformTarget {
    DESCRIBED(AnimTransformTarget);
    Tween Play() const;
    /// Makes the present place the target.
    void ImportData();

    float duration = 1;
    Weak<Transform> transform;
    Vector3 targetPosition;
    Vector3 targetRotation;
};

/// Targets that move together.
struct AnimTransformStep {
    DESCRIBED(AnimTransformStep);
    Tween Play() const;

    std::vector<AnimTransformTarget> animTransformTargets;
};

struct AnimCameraStep {
    DESCRIBED(AnimCameraStep);
    Tween Play() const;
    void ImportData() { targetFieldOfView = camera->FieldOfView; }

    float duration = 1;
    Weak<Camera> camera;
    float targetFieldOfView = 60;
};

/// Jumps to the origins, and then runs the moves and the zooms side by side.
struct AnimRewardStep {
    DESCRIBED(AnimRewardStep);
    Tween Play() const;
    void Reset() const;

    std::vector<TransformOrigin> transformOrigins;
    std::vector<CameraOrigin> cameraOrigins;
    std::vector<AnimTransformStep> animTransformSteps;
    std::vector<AnimCameraStep> animCameraSteps;
};

struct AnimRewardByCarStep {
    DESCRIBED(AnimRewardByCarStep);
    Tween Play() const;

    int CarId = 0;
    std::vector<AnimRewardStep> animRewardSteps;
    Action<> OnStart;
    Action<> OnComplete;
};

/// Films the car that the player has just got.
class CameraRewardCarAnim : public MonoSingleton<CameraRewardCarAnim> {
public:
    DESCRIBED(CameraRewardCarAnim);

    /// A car without a shot of its own gets the default one.
    void PlayAnimRewardCar(int carId);
    /// The last car's again.
    void PlayAnimRewardCar();
    /// Everything stays where it is.
    void StopAnimRewardCar() { _mainSequence.Kill(); }

    // For whoever works on the default shot. All concern its step `animIndex`.

    void PlayAnimStep();
    /// Puts everything where the step begins.
    void ImportOriginData();
    /// Has the move `animTransformStepIndex` end where everything is now.
    void ImportTransformData();
    /// Has the zoom `animCameraStepIndex` end with the present lens.
    void ImportCameraData();

    int animIndex = 0;
    int animTransformStepIndex = 0;
    int animCameraStepIndex = 0;

private:
    void WhenCreated() override;
    AnimRewardStep& EditedStep() { return animRewardByCarStepDefault.animRewardSteps.at(animIndex); }
    void Play(Tween shot);

    AnimRewardByCarStep animRewardByCarStepDefault;
    std::vector<AnimRewardByCarStep> animRewardByCarSteps;
    int CarId = 0;  ///< Of the last shot.
    Tween _mainSequence;
};

}  // namespace menu
