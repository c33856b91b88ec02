#include "tools/features/feature_manager.h"

#include "engine/core/describe.h"
#include "engine/scene/instantiate.h"

namespace tools {

DESCRIBE(FeatureManager, FIELD(Features), FIELD(FloatFeaturePrefab), FIELD(BooleanVariablePrefab));

void FeatureManager::WhenStarted() {
    for (const auto& feature : Features) {
        if (const auto boolean = feature.As<BooleanVariable>())
            Instantiate(BooleanVariablePrefab, GetTransform())->Init(boolean);
        if (const auto number = feature.As<FloatVariable>())
            Instantiate(FloatFeaturePrefab, GetTransform())->Init(number);
    }
}

}  // namespace tools
