#pragma once

#include "menu/market/detail/detail_view.h"
#include "menu/market/goods/market_car_info.h"

namespace menu {

/// A car on offer, and beside it the car that the player races with: their stats, or their skills.
class MarketLayer_SellDataDetailCar : public MarketLayer_SellDataDetail_Base {
public:
    DESCRIBED(MarketLayer_SellDataDetailCar);

private:
    void SetupData(const Shared<MarketSellData>& data) override { infoPanel->SetupData(data); }
    bool StartComparison() override;
    void CompareCars(bool isOn);
    void CompareSkills(bool isOn);

    Weak<MarketCarInfo> infoPanel;
    Weak<Toggle> statsTab;
    Weak<SceneObject> compareCarPanel;
    Weak<SceneObject> compareSkillPanel;
    Weak<MarketCarInfo> MyCarInfo;
    Weak<MarketCarInfo> TargetCarInfo;
    Weak<MarketCarInfo> m_CarSkill;  ///< The player's.
    Weak<MarketCarInfo> c_CarSkill;
};

}  // namespace menu
