#pragma once

#include <vector>

#include "engine/audio/audio_source.h"
#include "engine/effects/particle_system.h"
#include "engine/math/spline.h"
#include "race/hazards/traffic/lamps.h"
#include "race/hazards/trigger_point.h"
#include "race/track/race_path.h"

namespace race {

/// A locomotive's lamps, engine, horn and smoke.
class TrainObstacleController : public Component {
public:
    DESCRIBED(TrainObstacleController);

    void SetRunning(bool isRunning);
    /// It then sounds in the next frame, and every so often.
    void StartHorn();
    void StopHorn();
    // For events to call.
    void StartFlashingLight() { TurnOnLight(Lights); }
    void StopFlashingLight() { TurnOffLight(Lights); }

    bool HornWhenStopping = false;  ///< A reversed train sounds its horn on the second half of its way.
    Lamps Lights;

private:
    void WhenCreated() override { TurnOnLight(Lights); }
    void EachFrame() override;

    Weak<AudioSource> engineAudioSource;
    Weak<AudioSource> hornAudioSource;
    Weak<ParticleSystem> speedEffect;
    Event<> OnStartRunning;
    Event<> OnStopRunning;
    float hornFrequently = 10;  ///< Seconds.
    float hornTimer = 0;
    bool horning = false;
};

/// One train on the rails.
struct TrainSetup {
    DESCRIBED(TrainSetup);

    /// The locomotive is always seen.
    void ShowCarriages(bool isShown) const;
    void StopAndHide();

    float trainSpeed = 35;
    int numberOfCarriage = 2;   ///< With the locomotive.
    bool RevertedPath = false;  ///< It runs from the end to the start.
    bool Loop = false;
    float Offset = 0;
    float Delay = 0;  ///< Seconds after the trigger.
    float TraveledDistance = 0;

    bool Started = false;
    bool Stoped = false;
    Weak<TrainObstacleController> TrainController;
    std::vector<Weak<Transform>> TrainCarriages;  ///< The locomotive first.
};

/// A line of rails with its trains, which start when a car fires the trigger point.
class KinematicTrainObstacleController : public Component {
public:
    DESCRIBED(KinematicTrainObstacleController);

    /// Samples a spline whose points are in the space of `frame`.
    static Shared<RacePath> CreatePathFromSplineComputer(const Spline& spline, const Transform& frame,
                                                         float sampleDistance);

    std::vector<TrainSetup> Trains;

private:
    void WhenCreated() override;
    void EachFrame() override;
    void CreateCars(TrainSetup& train) const;
    void Place(const TrainSetup& train) const;
    void Advance(TrainSetup& train) const;
    void HideAllModels();

    Spline trainSplinePath;  ///< In the object's own space.
    float sampleDistance = 2;
    Weak<race::TriggerPoint> TriggerPoint;
    int lapActive = 0;
    float trainCarriageDistance = 3;
    float Height = 0;
    Weak<SceneObject> TrainHeadModel;  ///< Its first child is the model, which has the controller.
    Weak<SceneObject> TrainCarriageModel;
    Weak<Transform> trainsContainer;

    Shared<RacePath> trainPath;
    float timer = 0;
    bool started = false;
};

}  // namespace race
