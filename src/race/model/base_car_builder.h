#pragma once

#include <string>

#include "engine/core/list.h"
#include "engine/core/string.h"
#include "engine/scene/component.h"
#include "engine/tasks/task.h"
#include "race/layer.h"

namespace race {

/// What makes one car look as it does.
struct CarVisualBuilderData {
    std::string BaseCar;       ///< The model's name, without "R_".
    List<String> Accessories;  ///< Part names; the index is the `AccessoryType` divided by 1000.
    int BodySurfaceId = 0;
    int RimSurfaceId = 0;
    int GlassSurfaceId = 0;
    int DecalId = 0;
};

/// Makes the visible model of a race car.
class BaseCarBuilder : public Component {
public:
    DESCRIBED(BaseCarBuilder);

    /// Gives the model, or nothing when the build failed. An id below 1 leaves that surface, or the decal, alone.
    virtual Task<Weak<SceneObject>> Build(std::string baseCar, List<String> accessory, int bodySurfaceId,
                                          int rimSurfaceId, int glassSurfaceId, int decalId) = 0;

    /// What the last build was asked for.
    const CarVisualBuilderData& Look() const { return _look; }

protected:
    CarVisualBuilderData _look;
};

}  // namespace race
