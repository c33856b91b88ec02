#include "common/components/updater.h"

#include "engine/core/describe.h"
#include "engine/core/global.h"
#include "engine/scene/scene.h"

namespace common {

DESCRIBE(Updater);

Weak<Updater> Updater::Instance() {
    auto& instance = Global<Weak<Updater>>();
    if (!instance) instance = Scenes::Find<Updater>();
    if (!instance) instance = SceneObject::Create("Updater")->Add<Updater>();
    return instance;
}

}  // namespace common
