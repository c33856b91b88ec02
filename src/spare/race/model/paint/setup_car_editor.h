#pragma once

#include "race/model/paint/car_material_setup.h"

namespace race {

/// Prepares the cars of a test scene for property blocks. Each model is the first child of its object.
class SetupCarEditor : public Component {
public:
    DESCRIBED(SetupCarEditor);

    void Setup();

private:
    std::vector<Weak<SceneObject>> _objects;
};

}  // namespace race
