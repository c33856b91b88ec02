#pragma once

#include "menu/showroom/income/income_panel.h"
#include "menu/showroom/income/income_timer.h"

namespace menu {

/// The gold that the showroom earns by its level. The server keeps it as a slot of its own, which is made when the
/// owner first looks.
class ShowRoom_GoldIncome : public ShowRoom_IncomeBase {
public:
    DESCRIBED(ShowRoom_GoldIncome);

    void ReloadData() override;
    void SetUIUpdateActive(bool isActive) override { Income->IsUIUpdate = isActive; }

private:
    void WhenCreated() override;

    static Task<> AddGoldIncome();
    Task<> ActiveGoldIncome();
    Task<> ClaimedGoldIncome();

    Weak<Button> _activeButton;
    Weak<Button> _claimButton;
    Weak<GoldIncome> Income;
};

}  // namespace menu
