#pragma once

#include <string>

#include "engine/core/list.h"
#include "engine/core/string.h"
#include "engine/scene/component.h"
#include "engine/tasks/task.h"
#include "race/layer.h"

namespace race {

/// Shows a race model with its parts, but unmerged, unpainted and with its wheels still.
class PreviewCarBuilder : public Component {
public:
    DESCRIBED(PreviewCarBuilder);

    /// Each call adds another model below this object.
    void Build() { AsyncBuild(); }
    Task<> AsyncBuild();

private:
    std::string _baseCar;
    List<String> _accessories;  ///< As in `CarVisualBuilderData`.
};

}  // namespace race
