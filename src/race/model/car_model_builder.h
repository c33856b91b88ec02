#pragma once

#include <vector>

#include "common/components/transform_marker.h"
#include "engine/core/event.h"
#include "race/model/base_car_builder.h"

namespace race {

class VehicleModelController;

/// Lies on or below a car's controller. It loads the model under itself, mounts the parts, has the body merged and
/// painted, and moves the car's effect anchors to the model's markers.
class CarModelBuilder : public BaseCarBuilder {
public:
    DESCRIBED(CarModelBuilder);

    Task<Weak<SceneObject>> Build(std::string baseCar, List<String> accessory, int bodySurfaceId, int rimSurfaceId,
                                  int glassSurfaceId, int decalId) override;
    /// Takes every marker below it as an anchor. A build does so when the content names none.
    void Setup();

    /// The copies of the jet engine, in the order of the model's markers. The car's `Rev` gets them by itself.
    Event<List<Weak<SceneObject>>> OnJetEnginesMounted;

private:
    Task<Weak<SceneObject>> BuildCarNew();
    void Paint(VehicleModelController& controller) const;
    void FollowMarkers(const SceneObject& model);
    void InjectJetEngines(const List<Weak<SceneObject>>& jets) const;

    Weak<Transform> _effectRoot;  ///< Moves into the model, so that the effects follow its animation.
    std::vector<Weak<TransformMarker>> _transformMarkers;
    Weak<Transform> jetEngineSource;
    std::vector<Weak<Transform>> legacyJets;  ///< Switched off by a build.
    Weak<Transform> jetEngineParent;
};

}  // namespace race
