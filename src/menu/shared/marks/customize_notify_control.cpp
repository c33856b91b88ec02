#include "menu/shared/marks/customize_notify_control.h"

#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "menu/shared/events/mark_events.h"
#include "net/store/garage/cars.h"
#include "net/store/menu_slots.h"

namespace menu {
namespace {

constexpr int AllItems = -1;

const Multicast<int, int>& ChangeOf(CustomizeKind kind) {
    switch (kind) {
        case CustomizeKind::BodySurface: return EventManager::OnNotifyBodySurfaceChange;
        case CustomizeKind::RimSurface: return EventManager::OnNotifyRimSurfaceChange;
        case CustomizeKind::GlassSurface: return EventManager::OnNotifyGlassSurfaceChange;
        default: return EventManager::OnNotifyDecalChange;
    }
}

}  // namespace

DESCRIBE_ENUM(CustomizeKind, BodySurface, RimSurface, GlassSurface, Decal);
DESCRIBE(CustomizeNotifyData, FIELD(BodySurfaceIds), FIELD(RimSurfaceIds), FIELD(GlassSurfaceIds), FIELD(DecalIds));
DESCRIBE(CustomizeNotifyDataList, FIELD(AccountID), FIELD(DataDict));
DESCRIBE(CustomizeNotifyControl, FIELD(SaveInterval));

List<int>& CustomizeNotifyData::Of(CustomizeKind kind) {
    switch (kind) {
        case CustomizeKind::BodySurface: return BodySurfaceIds;
        case CustomizeKind::RimSurface: return RimSurfaceIds;
        case CustomizeKind::GlassSurface: return GlassSurfaceIds;
        default: return DecalIds;
    }
}

bool CustomizeNotifyData::HasAny() const {
    return !BodySurfaceIds.IsEmpty() || !RimSurfaceIds.IsEmpty() || !GlassSurfaceIds.IsEmpty() || !DecalIds.IsEmpty();
}

void CustomizeNotifyControl::WhenCreated() {
    Singleton::WhenCreated();
    const auto adding = [this](CustomizeKind kind) {
        return Bind(this, [this, kind](int carId, int itemId) { AddNotify(kind, carId, itemId); });
    };
    MenuSlots::AddBodySurfaceNotify.Set(adding(CustomizeKind::BodySurface));
    MenuSlots::AddRimSurfaceNotify.Set(adding(CustomizeKind::RimSurface));
    MenuSlots::AddGlassSurfaceNotify.Set(adding(CustomizeKind::GlassSurface));
    MenuSlots::AddDecalSurfaceNotify.Set(adding(CustomizeKind::Decal));
}

void CustomizeNotifyControl::EachFrame() {
    _file.SaveNowAndThen(Time::Delta(), SaveInterval);
}

void CustomizeNotifyControl::AddNotify(CustomizeKind kind, int carId, int itemId) {
    const auto marks = _file.Get();
    if (!marks) return;

    if (!marks->DataDict.ContainsKey(carId)) marks->DataDict.Set(carId, New<CustomizeNotifyData>());
    marks->DataDict[carId]->Of(kind).Add(itemId);
    Announce(kind, carId, itemId);
}

void CustomizeNotifyControl::RemoveNotify(CustomizeKind kind, int carId, int itemId) {
    auto marks = MarksOf(kind, carId);
    if (!marks.Remove(itemId)) return;

    // A paint is marked once for each time that it came; the others are seen all at once.
    while (kind != CustomizeKind::BodySurface && marks.Remove(itemId)) {
    }
    Announce(kind, carId, itemId);
}

void CustomizeNotifyControl::RemoveAll(CustomizeKind kind, int carId) {
    auto marks = MarksOf(kind, carId);
    if (marks.IsEmpty()) return;

    marks.Clear();
    Announce(kind, carId, AllItems);
}

void CustomizeNotifyControl::Announce(CustomizeKind kind, int carId, int itemId) {
    _file.MarkDirty();
    ChangeOf(kind).Raise(carId, itemId);
    EventManager::OnCarCustomizeNotifyChange.Raise(carId);
}

bool CustomizeNotifyControl::CheckNotify(CustomizeKind kind, int carId, int itemId) {
    return MarksOf(kind, carId).Contains(itemId);
}

bool CustomizeNotifyControl::CheckNotifyHas(CustomizeKind kind, int carId) {
    return !MarksOf(kind, carId).IsEmpty();
}

bool CustomizeNotifyControl::CheckCarNotify(int carId) {
    const auto marks = _file.Get();
    const auto ofCar = marks ? marks->DataDict.GetOrDefault(carId) : nullptr;
    return ofCar && ofCar->HasAny();
}

bool CustomizeNotifyControl::HasData() {
    return DataManagerStatic::CarDataOwnerList().Any([this](const auto& car) { return CheckCarNotify(car->Id); });
}

List<int> CustomizeNotifyControl::MarksOf(CustomizeKind kind, int carId) {
    const auto marks = _file.Get();
    const auto ofCar = marks ? marks->DataDict.GetOrDefault(carId) : nullptr;
    return ofCar ? ofCar->Of(kind) : List<int>();
}

}  // namespace menu
