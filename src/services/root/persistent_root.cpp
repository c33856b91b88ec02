/*
 * Builds the persistent root from its template, then creates the managers of each layer beneath
 * it, from the first layer up to the highest one wanted.
 */
#include "services/root/persistent_root.h"

#include "engine/content/content.h"
#include "engine/core/describe.h"
#include "engine/scene/instantiate.h"
#include "engine/scene/scene.h"

namespace services {

DESCRIBE_ENUM(RootLayer, Services, Net, Ui, Race, Multiplayer, Social, Menu, Tools, App);

Weak<SceneObject> CreatePersistentRoot(RootLayer highest) {
    const auto root = Instantiate(Content::Load<SceneObject>("PersistentRoot"));
    Scenes::KeepAcrossLoads(root);
    for (const auto layer : EnumValues<RootLayer>()) {
        // Layers compare by their order in the enum: with `Ui` as the highest, Services, Net and
        // Ui are made.
        if (layer > highest) break;
        for (const auto& managers : Content::LoadByLabel<SceneObject>("Root" + EnumName(layer)))
            Instantiate(managers, root);
    }
    return root;
}

}  // namespace services
