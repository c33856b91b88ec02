#include "spare/menu/progression/collection/gallery_marks.h"

#include "common/files/object_file.h"
#include "data/records/player/player_data.h"
#include "data/records/quest/collection.h"
#include "engine/core/describe.h"
#include "engine/core/log.h"
#include "engine/tasks/wait.h"
#include "net/store/player.h"
#include "net/store/progress/collection.h"

namespace menu {

DESCRIBE(CarNewIds, FIELD(Id), FIELD(Quality));
DESCRIBE(GalleryNotifyData, FIELD(AccountID), FIELD(CarNewIds), FIELD(AccessoriesNewIds));
DESCRIBE(GalleryNotifyPanel, FIELD(Panel), FIELD(IsNew));
DESCRIBE(GalleryAccessoryNotify, FIELD(topNotifyIcon), FIELD(bottomNotifyIcon), FIELD(_cars), FIELD(_accessories));
DESCRIBE(NotifyGalleryControl, METHOD(RefreshData), METHOD(SaveData));

namespace {

constexpr const char* FileName = "GalleryNotifyV01.torvic";

using Marks = Shared<GalleryNotifyData>;

Marks Read() {
    Marks marks;
    if (DeviceFileHelper::Exists(FileName))
        Guarded(FileName, [&] { marks = DeviceFileHelper::ReadBinaryObject<GalleryNotifyData>(FileName, true); });
    return marks;
}

Marks FromCollection() {
    const auto player = DataManagerStatic::PlayerData();
    const auto collection = DataManagerStatic::GetCollectionData();
    if (!player || !collection) return nullptr;

    const auto isNew = [](const auto& entry) { return entry->IsNewlyCollected; };
    return New<GalleryNotifyData>({.AccountID = player->AccountId,
                                   .CarNewIds = collection->CarsCollected.Where(isNew).Select(
                                       [](const auto& car) { return New<CarNewIds>({car->Id, car->Quality}); }),
                                   .AccessoriesNewIds = collection->AccessoriesCollected.Where(isNew).Select(
                                       [](const auto& accessory) { return accessory->Id; })});
}

}  // namespace

Marks NotifyGalleryControl::GalleryNotifyData() {
    const auto player = DataManagerStatic::PlayerData();
    if (!player) return nullptr;
    if (_data && _data->AccountID == player->AccountId) return _data;

    _data = Read();
    if (!_data || _data->AccountID != player->AccountId) {
        _data = FromCollection();
        SaveData();
    }
    return _data;
}

void NotifyGalleryControl::SaveData() {
    if (_data) Guarded(FileName, [this] { DeviceFileHelper::SaveAsByte(_data, FileName, true); });
}

void NotifyGalleryControl::RefreshData() {
    const auto marks = FromCollection();
    if (!marks) return;

    _data = marks;
    SaveData();
}

void NotifyGalleryControl::ClaimNotifyCar(const List<int>& carIds) {
    if (const auto marks = GalleryNotifyData())
        marks->CarNewIds.RemoveAll([&](const auto& car) { return carIds.Contains(car->Id); });
}

void NotifyGalleryControl::ClaimNotifyAccessory(const List<int>& accessoryIds) {
    if (const auto marks = GalleryNotifyData())
        marks->AccessoriesNewIds.RemoveAll([&](int id) { return accessoryIds.Contains(id); });
}

bool NotifyGalleryControl::CheckNotifyCarByIdAndQuality(int carId, Quality quality) {
    const auto marks = GalleryNotifyData();
    return marks && marks->CarNewIds.Any([&](const auto& car) { return car->Id == carId && car->Quality == quality; });
}

bool NotifyGalleryControl::CheckNotifyAccessoryById(int accessoryId) {
    const auto marks = GalleryNotifyData();
    return marks && marks->AccessoriesNewIds.Contains(accessoryId);
}

Task<> GalleryAccessoryNotify::CheckNotifyOnChangeTab(GalleryType tab) {
    co_await NextFrame(DestructionToken());  // The tab fills its list first.
    const auto marks = tab == GalleryType::Car         ? EventManager::CheckNotifyGalleryCar.CallIfSet()
                       : tab == GalleryType::Accessory ? EventManager::CheckNotifyGalleryAccessory.CallIfSet()
                                                       : List<bool>();
    SetTopNotifyIcon(marks.Count() > 0 && marks[0]);
    SetBottomNotifyIcon(marks.Count() > 1 && marks[1]);
}

std::optional<List<bool>> GalleryAccessoryNotify::Check(GalleryNotifyPanel& panel,
                                                        const Provider<List<bool>()>& marks) {
    if (!panel.IsNew) {
        SetTopNotifyIcon(false);
        SetBottomNotifyIcon(false);
        return std::nullopt;
    }
    const auto place = panel.Panel->AnchoredPosition();
    if (std::exchange(panel.SeenAt, place) == place) return std::nullopt;
    return marks.CallIfSet();
}

}  // namespace menu
