#include "spare/menu/market/goods/market_detail_car_slot_part.h"

#include "data/config/car_queries.h"
#include "engine/core/describe.h"
#include "ui/setters/safe_setters.h"

namespace menu {

DESCRIBE(MarketDetailCarSlotPart, FIELD(accessoryIconDefaultSO), FIELD(iconImages), FIELD(lockGO), FIELD(emptyGO));

void MarketDetailCarSlotPart::SetupData(const CarSlotElementData& slotData, const Shared<CarData>& carData) {
    const bool isUnlocked = carData->Level >= ConfigData::GetCarById(carData->Id)->GetLevelUnlockSlot(slotData.Type);
    lockGO->SetActive(!isUnlocked);
    emptyGO->SetActive(isUnlocked);
    const auto icon = accessoryIconDefaultSO->GetAccessoryIconDefaultByType(slotData.Type).Sprite;
    for (const auto& image : iconImages) QuorUtils::TrySetSprite(image, icon);
}

}  // namespace menu
