#include "menu/shared/marks/notify_blueprint_control.h"

#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "menu/shared/events/mark_events.h"
#include "net/store/menu_slots.h"

namespace menu {

DESCRIBE(BlueprintNotifyData, FIELD(AccountID), FIELD(CarIDs));
DESCRIBE(NotifyBlueprintControl, FIELD(SaveInterval));

void NotifyBlueprintControl::WhenCreated() {
    Singleton::WhenCreated();
    MenuSlots::AddBlueprintNotify.Set(Bind(this, &NotifyBlueprintControl::AddNotify));
}

void NotifyBlueprintControl::EachFrame() {
    _file.SaveNowAndThen(Time::Delta(), SaveInterval);
}

void NotifyBlueprintControl::AddNotify(int carId) {
    const auto marks = _file.Get();
    if (!marks) return;

    if (!marks->CarIDs.Contains(carId)) marks->CarIDs.Add(carId);
    _file.MarkDirty();
    EventManager::OnNotifyBlueprintChange.Raise();
}

void NotifyBlueprintControl::HitANotify(int carId) {
    const auto marks = _file.Get();
    if (!marks) return;

    marks->CarIDs.Remove(carId);
    _file.MarkDirty();
    EventManager::OnNotifyBlueprintChange.Raise();
}

void NotifyBlueprintControl::HitAllNotify() {
    if (!_file.Get()) return;

    _file.Clear();
    EventManager::OnNotifyBlueprintChange.Raise();
}

bool NotifyBlueprintControl::IsHasNotify(int carId) {
    const auto marks = _file.Get();
    return marks && marks->IsHasNotify(carId);
}

}  // namespace menu
