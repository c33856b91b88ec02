#pragma once

#include <vector>

#include "tools/features/variable_object_ui.h"

namespace tools {

/// Lists the game's variables, with a control for each that is a boolean or a float.
class FeatureManager : public Component {
public:
    DESCRIBED(FeatureManager);

private:
    void WhenStarted() override;

    std::vector<Weak<Asset>> Features;
    Weak<FloatVariableUI> FloatFeaturePrefab;
    Weak<BooleanVariableUI> BooleanVariablePrefab;
};

}  // namespace tools
