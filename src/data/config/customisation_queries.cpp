#include "data/config/customisation_queries.h"

#include "data/config/accessory_queries.h"
#include "data/config/query_tools.h"

namespace data::ConfigData {

List<Shared<BodyKit>> GetBodyKitAll() {
    return Section(&CarConfig::BodyKits);
}
List<Shared<BodyKit>> GetBodyKitByCar(int carId) {
    return AllWith(GetBodyKitAll(), &BodyKit::CarId, carId);
}
Shared<BodyKit> GetBodyKit(int id) {
    return id < 0 ? nullptr : FirstWith(GetBodyKitAll(), &BodyKit::Id, id);
}
Shared<Price> GetBodyKitPrice(int dataId) {
    return MemberOf(FirstWith(GetBodyKitAll(), &BodyKit::Id, dataId), &BodyKit::Price);
}

List<Shared<Accessory>> GetAccessoryByBodyKit(int bodyKitId) {
    const auto ids = MemberOf(GetBodyKit(bodyKitId), &BodyKit::AccessoryIds);
    if (ids.IsNull()) return nullptr;

    return ids.Values().Select(GetAccessoryById).Where([](const auto& accessory) { return accessory != nullptr; });
}

Dictionary<AccessoryType, String> GetStockModels(const Car& design, int bodyKitId) {
    auto models = design.AccessoryDefaultModels.Copy();
    if (bodyKitId < 1) return models;
    for (const auto& part : GetAccessoryByBodyKit(bodyKitId)) models.Set(part->Type, part->Model);
    return models;
}

Shared<Price> GetBodySurfacePrice(int dataSurfaceId) {
    return Section(&CarConfig::CarBodySurfacePrices).GetOrDefault(dataSurfaceId);
}
Shared<Price> GetRimSurfacePrice(int surfaceId) {
    return Section(&CarConfig::CarRimSurfacePrices).GetOrDefault(surfaceId);
}
Shared<Price> GetGlassSurfacePrice(int surfaceId) {
    return Section(&CarConfig::CarGlassSurfacePrices).GetOrDefault(surfaceId);
}
Shared<Price> GetDecalPrice(int decalId) {
    return Section(&CarConfig::Decals).GetOrDefault(decalId);
}
Shared<DecalExtend> GetDecalExtend(int decalId) {
    return Section(&CarConfig::DecalExtends).GetOrDefault(decalId);
}
List<int> GetDecalIds() {
    return Root().Decals.Keys();
}
List<int> GetBodySurfaceIds() {
    return Root().CarBodySurfacePrices.Keys();
}

}  // namespace data::ConfigData
