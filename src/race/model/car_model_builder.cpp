/*
 * Builds a car's visible model as a chain of asynchronous steps. `Build` records the wanted look,
 * which the later steps read, and turns an error into an absent result. The model is loaded and
 * its parts are mounted before the body is processed and painted; then the effect anchors move to
 * the model's markers and the jet engines are copied. The model is switched on near the end, when
 * all of this is done.
 */
#include "race/model/car_model_builder.h"

#include "common/loading/loading_helper.h"
#include "engine/core/describe.h"
#include "engine/core/log.h"
#include "engine/scene/instantiate.h"
#include "race/model/car_model_controller.h"
#include "race/model/vehicle_interesting_component.h"
#include "race/model/vehicle_model_controller.h"
#include "race/vehicle/rev/rev.h"
#include "services/race/game_static.h"

namespace race {

DESCRIBE(BaseCarBuilder);
DESCRIBE(CarModelBuilder, FIELD(_effectRoot).Optional(), FIELD(_transformMarkers), FIELD(jetEngineSource).Optional(),
         FIELD(legacyJets), FIELD(jetEngineParent).Optional(), FIELD(OnJetEnginesMounted));

Task<Weak<SceneObject>> CarModelBuilder::Build(std::string baseCar, List<String> accessory, int bodySurfaceId,
                                               int rimSurfaceId, int glassSurfaceId, int decalId) {
    _look = {std::move(baseCar), accessory, bodySurfaceId, rimSurfaceId, glassSurfaceId, decalId};
    try {
        // Awaited inside the `try`, so that errors raised after a suspension are caught here as
        // well.
        co_return co_await BuildCarNew();
    } catch (...) {
        Log::Exception("Building a car's model");
    }
    co_return nullptr;
}

void CarModelBuilder::Setup() {
    _transformMarkers = FindAllInChildren<TransformMarker>(Inactive::Include);
}

Task<Weak<SceneObject>> CarModelBuilder::BuildCarNew() {
    // Done before the model is loaded below this object; otherwise the search would take the
    // model's own markers for anchors. Later builds keep the anchors that were found.
    if (_transformMarkers.empty()) Setup();
    const std::string key = LoadingHelper::GetRCarBasePath(_look.BaseCar);
    Log::Info("BuildCar: {}", key);
    const auto model = co_await LoadingHelper::InstantiateAsync(key, this, true);
    if (!model) {
        VehicleModelController::SetFirstTimeInit(false);
        co_return nullptr;
    }

    // The model may still be switched off at this point, so inactive objects are searched too.
    const auto parts = model->FindInChildren<CarModelController>(Inactive::Include);
    const auto controller = model->FindInChildren<VehicleModelController>(Inactive::Include);
    co_await parts->MountAccessories(_look.Accessories);
    if (!model) co_return nullptr;  // The race was left meanwhile.

    // Waits until the parts hang on their bones, as a part that came later would miss the merge.
    controller->Preprocess();
    Paint(*controller);
    FollowMarkers(*parts->GetObject());
    // Follows `FollowMarkers`, because any anchors below the effect root would otherwise be found
    // among the model's markers.
    if (_effectRoot) _effectRoot->SetParent(parts->GetObject()->Child(0));
    if (const auto links = model->Find<VehicleInterestingComponent>()) links->Init();
    model->SetActive(true);
    VehicleModelController::SetFirstTimeInit(false);
    co_return model;
}

void CarModelBuilder::Paint(VehicleModelController& controller) const {
    try {
        // The order is body, decal, glass, rim and differs from that of `Build`. All four are
        // plain integers, so the compiler would not notice a swap.
        controller.Recolor(_look.BodySurfaceId, _look.DecalId, _look.GlassSurfaceId, _look.RimSurfaceId);
        if (GameStatic::Stage().Map == 0) controller.ReplaceLitMaterials();
    } catch (const std::exception& error) {
        // A failed paint job is only logged, and the build goes on to show the car with the
        // materials it has.
        Log::Error("[Catch] {}", error.what());
    }
}

// Each marker of the model either moves the anchors that share its label or, for a jet engine,
// gets a copy of the source. A model with one left and one right jet marker thus yields two
// copies, and none when there is no source. If several markers share another label, the last one
// found decides.
void CarModelBuilder::FollowMarkers(const SceneObject& model) {
    for (const auto& jet : legacyJets) jet->GetObject()->SetActive(false);

    auto jets = List<Weak<SceneObject>>::New();
    for (const auto& marker : model.FindAllInChildren<TransformMarker>(Inactive::Include)) {
        const Vector3 position = marker->GetTransform()->Position();
        const Quaternion rotation = marker->GetTransform()->Rotation();
        if (marker->Label != TransformLabel::JetEngineLeft && marker->Label != TransformLabel::JetEngineRight) {
            for (const auto& anchor : _transformMarkers) {
                if (anchor->Label == marker->Label) anchor->GetTransform()->SetPositionAndRotation(position, rotation);
            }
        } else if (jetEngineSource) {
            const auto jet = Instantiate(jetEngineSource->GetObject(), position, rotation, jetEngineParent);
            // The source was switched off by an earlier build, if there was one, so a copy may
            // start out switched off.
            jet->SetActive(true);
            jets.Add(jet);
        }
    }
    // Only after the loop, when the copies have been made. The source itself is never shown as
    // part of the built car.
    if (jetEngineSource) jetEngineSource->GetObject()->SetActive(false);
    // Called with an empty list too, so the listeners and the `Rev` also hear of a model without
    // jets.
    InjectJetEngines(jets);
}

void CarModelBuilder::InjectJetEngines(const List<Weak<SceneObject>>& jets) const {
    OnJetEnginesMounted.Raise(jets);
    std::vector<Weak<IRevEffect>> flames;
    for (const auto& jet : jets) {
        // A jet without a flame effect adds nothing, so the flames can be fewer than the jets and
        // their indices need not match.
        if (const auto flame = jet->FindInChildren<IRevEffect>(Inactive::Include)) flames.push_back(flame);
    }
    if (const auto rev = FindInParents<Rev>()) rev->InjectJetEngine(std::move(flames));
}

}  // namespace race
