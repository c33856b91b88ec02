/*
 * Runs trains along a path sampled from a spline. WhenCreated builds the path and copies the cars
 * from two template models; the trigger point then sets a flag, and from there EachFrame starts
 * each train after its own delay, places its cars and advances its distance. That one distance,
 * measured at the locomotive, determines where the other cars go, when the train ends or loops,
 * and when a reversed train sounds its horn.
 */
#include "race/hazards/traffic/trains.h"

#include "common/components/hierarchy.h"
#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "engine/scene/instantiate.h"
#include "race/hazards/placement.h"

namespace race {

DESCRIBE(TrainObstacleController, FIELD(HornWhenStopping), FIELD(Lights), FIELD(engineAudioSource),
         FIELD(hornAudioSource), FIELD(speedEffect), FIELD(OnStartRunning), FIELD(OnStopRunning), FIELD(hornFrequently),
         METHOD(StartFlashingLight), METHOD(StopFlashingLight));
DESCRIBE(TrainSetup, FIELD(trainSpeed), FIELD(numberOfCarriage), FIELD(RevertedPath), FIELD(Loop), FIELD(Offset),
         FIELD(Delay), FIELD(TraveledDistance));
DESCRIBE(KinematicTrainObstacleController, FIELD(trainSplinePath), FIELD(sampleDistance), FIELD(TriggerPoint),
         FIELD(lapActive), FIELD(trainCarriageDistance), FIELD(Height), FIELD(Trains), FIELD(TrainHeadModel),
         FIELD(TrainCarriageModel), FIELD(trainsContainer));

void TrainObstacleController::SetRunning(bool isRunning) {
    isRunning ? engineAudioSource->Play() : engineAudioSource->Stop();
    isRunning ? speedEffect->Play() : speedEffect->Stop();
    (isRunning ? OnStartRunning : OnStopRunning).Raise();
}

void TrainObstacleController::StartHorn() {
    // Advance calls this in each frame of the horn's stretch, so only the change from silent to
    // sounding may reset the timer.
    if (!std::exchange(horning, true)) hornTimer = 0;
}

void TrainObstacleController::StopHorn() {
    if (std::exchange(horning, false)) hornAudioSource->Stop();
}

void TrainObstacleController::EachFrame() {
    // A zero timer means that the horn is due now. A frame without elapsed time would leave it at
    // zero and play the sound again in the next frame.
    if (!horning || Time::Delta() == 0) return;

    if (hornTimer == 0 || hornTimer > hornFrequently) {
        hornAudioSource->Play();
        hornTimer = 0;
    }
    hornTimer += Time::Delta();
}

void TrainSetup::ShowCarriages(bool isShown) const {
    // Starts at 1 to skip the locomotive, and switches the model below the car, not the car
    // itself.
    for (std::size_t car = 1; car < TrainCarriages.size(); ++car)
        Helper::SetActive(TrainCarriages[car]->Child(0), isShown);
}

void TrainSetup::StopAndHide() {
    // EachFrame passes over a stopped train from now on, and nothing here clears the flag again.
    Stoped = true;
    TransformHandleGeneral::SetActiveListObjects(TrainCarriages, false);
    TrainController->SetRunning(false);
}

Shared<RacePath> KinematicTrainObstacleController::CreatePathFromSplineComputer(const Spline& spline,
                                                                                const Transform& frame,
                                                                                float sampleDistance) {
    std::vector<Vector3> points, normals, tangents;
    // Rounds down and samples both ends of the range: a length of 101 at a distance of 2 gives 50
    // steps and 51 points, the last at 100. A distance of zero or less gives just the starting
    // point.
    const int steps = sampleDistance > 0 ? Math::FloorToInt(spline.Length() / sampleDistance) : 0;
    for (int step = 0; step <= steps; ++step) {
        const auto sample = spline.AtDistance(static_cast<float>(step) * sampleDistance);
        points.push_back(frame.TransformPoint(sample.Position));
        normals.push_back(frame.TransformDirection(sample.Up));
        tangents.push_back(frame.TransformDirection(sample.Forward));
    }
    return New<RacePath>(std::move(points), std::move(normals), std::move(tangents), spline.IsClosed());
}

void KinematicTrainObstacleController::WhenCreated() {
    // Without a spline the trigger is never subscribed to, so EachFrame stays idle and does not
    // touch the missing path.
    if (trainSplinePath.IsEmpty()) return;

    trainPath = CreatePathFromSplineComputer(trainSplinePath, *GetTransform(), sampleDistance);
    for (auto& train : Trains) {
        CreateCars(train);
        // Zero counts as unset for a reversed train, which then begins at the far end. This has to
        // come before Place, which reads the distance.
        if (train.RevertedPath && train.TraveledDistance == 0) train.TraveledDistance = trainPath->Length();
        Place(train);
    }
    // The templates are hidden only after the copies have been made from them.
    TrainHeadModel->SetActive(false);
    TrainCarriageModel->SetActive(false);

    TriggerPoint->LapActive = lapActive;
    TriggerPoint->OnInteract += Bind(this, [this] { started = true; });
    TriggerPoint->OnHideObstacle += Bind(this, &KinematicTrainObstacleController::HideAllModels);
}

void KinematicTrainObstacleController::EachFrame() {
    if (!started) return;

    timer += Time::Delta();
    for (auto& train : Trains) {
        // The timer runs from the trigger and is shared, so each delay counts from the same
        // moment.
        if (!train.Started && timer > train.Delay) {
            train.Started = true;
            train.ShowCarriages(true);
            train.TrainController->SetRunning(true);
        }
        if (!train.Started || train.Stoped) continue;

        Place(train);
        Advance(train);
    }
}

void KinematicTrainObstacleController::CreateCars(TrainSetup& train) const {
    // At least one car is made, since the locomotive is needed below: a count of 0 still gives a
    // head.
    for (int index = 0; index < std::max(train.numberOfCarriage, 1); ++index) {
        const auto car = Instantiate(index == 0 ? TrainHeadModel : TrainCarriageModel, trainsContainer);
        car->SetActive(true);
        // The half turn goes on the child, because Place sets the car's own transform.
        car->GetTransform()->Child(0)->SetLocalEulerAngles({0, train.RevertedPath ? 180 : 0, 0});
        train.TrainCarriages.push_back(car->GetTransform());
    }
    train.TrainController = train.TrainCarriages.front()->Child(0)->Find<TrainObstacleController>();
    (train.RevertedPath ? TurnOnLight : TurnOffLight)(train.TrainController->Lights);
    train.ShowCarriages(false);
}

void KinematicTrainObstacleController::Place(const TrainSetup& train) const {
    float distance = train.TraveledDistance;
    for (const auto& car : train.TrainCarriages) {
        PlaceBeside(*car, trainPath->GetDirectionalPointAtDistance(distance), train.Offset, Height);
        // The cars trail against the direction of travel. With the head at 20 and a spacing of 3,
        // they stand at 20, 17, 14, or at 20, 23, 26 when reversed.
        distance += train.RevertedPath ? trainCarriageDistance : -trainCarriageDistance;
    }
}

void KinematicTrainObstacleController::Advance(TrainSetup& train) const {
    const float pathLength = trainPath->Length();
    float& distance = train.TraveledDistance;
    distance += (train.RevertedPath ? -train.trainSpeed : train.trainSpeed) * Time::Delta();

    const float trainLength = trainCarriageDistance * static_cast<float>(train.numberOfCarriage);
    // A forward train runs on until its tail is off the path: with a path of 100 and two cars 3
    // apart, the head goes past 106. A reversed one ends as soon as its head passes 0.
    if (train.RevertedPath ? distance < 0 : distance > pathLength + trainLength) {
        if (!train.Loop) return train.StopAndHide();
        distance = train.RevertedPath ? pathLength : 0;
    }
    if (!train.RevertedPath) return;

    const auto head = train.TrainController;
    // The distance of a reversed train falls, so its second half on a path of 100 is from 50 down
    // to 0. A loop puts it back at 100, which silences the horn.
    const bool sounds = head->HornWhenStopping && distance <= pathLength / 2;
    sounds ? head->StartHorn() : head->StopHorn();
}

void KinematicTrainObstacleController::HideAllModels() {
    started = false;
    for (const auto& train : Trains) TransformHandleGeneral::SetActiveListObjects(train.TrainCarriages, false);
}

}  // namespace race
