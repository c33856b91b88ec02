#include "common/components/singleton.h"

#include "engine/core/describe.h"
#include "engine/scene/scene.h"

namespace common {

void singleton_detail::IgnoreSecond(Component& second, std::string_view typeName) {
    Log::Info("Already has a {} in scene. This instance will be ignored", typeName);
    second.SetEnabled(false);
}

void singleton_detail::ReportCoexistence(const Component& second) {
    Log::Error("Another instance of {} is co-exist", TypeName(typeid(second)));
}

void singleton_detail::KeepAcrossLoads(Component& component) {
    Scenes::KeepAcrossLoads(&component);
}

DESCRIBE(DontDestroyOnLoadGameObject);

}  // namespace common
