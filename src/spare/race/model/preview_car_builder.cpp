/*
 * Instantiates the base car's model by its key, disables its wheel components, then mounts the
 * accessories and activates it last, so it is not switched on here half fitted.
 */
#include "spare/race/model/preview_car_builder.h"

#include "common/loading/loading_helper.h"
#include "engine/core/describe.h"
#include "engine/core/log.h"
#include "race/model/car_model_controller.h"
#include "race/model/car_wheel_model.h"

namespace race {

DESCRIBE(PreviewCarBuilder, FIELD(_baseCar), FIELD(_accessories), METHOD(Build));

Task<> PreviewCarBuilder::AsyncBuild() {
    const std::string key = LoadingHelper::GetRCarBasePath(_baseCar);
    const auto model = co_await LoadingHelper::InstantiateAsync(key, this, true);
    if (!model) co_return Log::Info("Không tìm thấy mẫu xe {}", key);

    for (const auto& wheel : model->FindAllInChildren<CarWheelModel>(Inactive::Include)) wheel->Disable();
    co_await model->FindInChildren<CarModelController>(Inactive::Include)->MountAccessories(_accessories);
    // The model can be destroyed while the accessories mount, so it is tested again after the
    // wait.
    if (model) model->SetActive(true);
}

}  // namespace race
