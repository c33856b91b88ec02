/*
 * Gives the first child of each listed object a CarMaterialPropertySetup, reusing one already
 * there, and sets it up only where the model has a CarMaterialSetup.
 */
#include "spare/race/model/paint/setup_car_editor.h"

#include "engine/core/describe.h"
#include "race/model/paint/car_material_property_setup.h"

namespace race {

DESCRIBE(SetupCarEditor, FIELD(_objects), METHOD(Setup));

void SetupCarEditor::Setup() {
    for (const auto& object : _objects) {
        const auto model = object->Child(0);
        const auto blocks = model->FindOrAdd<CarMaterialPropertySetup>();
        if (const auto setup = model->Find<CarMaterialSetup>()) blocks->SetUp(setup);
    }
}

}  // namespace race
