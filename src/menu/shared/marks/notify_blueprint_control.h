#pragma once

#include "menu/shared/marks/mark_file.h"
#include "ui/basics/singleton.h"

namespace menu {

struct BlueprintNotifyData {
    DESCRIBED(BlueprintNotifyData);

    /// 0 stands for any car.
    bool IsHasNotify(int carId) const { return carId == 0 ? !CarIDs.IsEmpty() : CarIDs.Contains(carId); }

    String AccountID{};
    List<int> CarIDs{};
};

/// Remembers the cars for which blueprint fragments have come that the player has not looked at. It lives on the
/// persistent root, since a race's chest brings fragments too.
class NotifyBlueprintControl : public Singleton<NotifyBlueprintControl> {
public:
    DESCRIBED(NotifyBlueprintControl);

    void AddNotify(int carId);
    void HitANotify(int carId);
    void HitAllNotify();
    /// 0 stands for any car.
    bool IsHasNotify(int carId);
    /// Absent until an account has been loaded.
    Shared<menu::BlueprintNotifyData> BlueprintNotifyData() { return _file.Get(); }

private:
    void WhenCreated() override;
    void EachFrame() override;

    float SaveInterval = 1;
    MarkFile<menu::BlueprintNotifyData> _file{"CarBlueprintNotifyV01.torvic"};
};

}  // namespace menu
