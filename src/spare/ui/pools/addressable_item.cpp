/*
 * Chooses the field that serves as content key: the reference's key, the path, or for other load
 * types the name.
 */
#include "spare/ui/pools/addressable_item.h"

#include "engine/core/describe.h"

namespace ui {

DESCRIBE(AddressableSource, FIELD(PrefabLoadType), FIELD(PrefabName), FIELD(Prefab).Optional(), FIELD(PrefabPath));

const std::string& AddressableSource::Key() const {
    if (PrefabLoadType == LoadPrefabType::LoadByReference) return Prefab.Key;
    return PrefabLoadType == LoadPrefabType::LoadByPath ? PrefabPath : PrefabName;
}

}  // namespace ui
