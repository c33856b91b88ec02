#pragma once

#include <optional>

#include "data/records/enums/car_enums.h"
#include "engine/core/described.h"
#include "engine/core/list.h"
#include "engine/core/string.h"
#include "engine/gui/rect_transform.h"
#include "engine/tasks/task.h"
#include "menu/progression/collection/gallery_data.h"
#include "services/events/slots.h"
#include "ui/basics/singleton.h"

namespace services::EventManager {

/// Whether a tab has anything new above, and below.
inline constexpr Provider<List<bool>()> CheckNotifyGalleryCar;
inline constexpr Provider<List<bool>()> CheckNotifyGalleryAccessory;

}  // namespace services::EventManager

namespace menu {

/// A car that is new in a quality.
struct CarNewIds {
    DESCRIBED(CarNewIds);

    int Id{};
    data::Quality Quality{};
};

struct GalleryNotifyData {
    DESCRIBED(GalleryNotifyData);

    String AccountID{};
    List<Shared<menu::CarNewIds>> CarNewIds{};
    List<int> AccessoriesNewIds{};
};

/// Remembers on the device what is new in the player's collection. It begins with what the collection itself says.
class NotifyGalleryControl : public Singleton<NotifyGalleryControl> {
public:
    DESCRIBED(NotifyGalleryControl);

    /// Read at first use. Absent without a player or a collection.
    Shared<menu::GalleryNotifyData> GalleryNotifyData();
    void SaveData();
    /// Takes the collection's word anew, also for what has been claimed since.
    void RefreshData();

    // These only change what is in memory.
    void ClaimNotifyCar(const List<int>& carIds);
    void ClaimNotifyAccessory(const List<int>& accessoryIds);

    bool CheckNotifyCarByIdAndQuality(int carId, Quality quality);
    bool CheckNotifyAccessoryById(int accessoryId);

private:
    Shared<menu::GalleryNotifyData> _data;
};

/// A panel that scrolls, and whether anything in it is new.
struct GalleryNotifyPanel {
    DESCRIBED(GalleryNotifyPanel);

    Weak<RectTransform> Panel;
    bool IsNew = false;
    std::optional<Vector2> SeenAt{};
};

/// Two badges that say whether the tab in view has anything new above or below. Whoever knows that provides it by
/// `EventManager::CheckNotifyGalleryCar` and `CheckNotifyGalleryAccessory`.
class GalleryAccessoryNotify : public Component {
public:
    DESCRIBED(GalleryAccessoryNotify);

    /// For a tab to call as it opens.
    Task<> CheckNotifyOnChangeTab(GalleryType tab);
    /// What to mark, once after each time that the panel has scrolled. Without anything new the badges go.
    std::optional<List<bool>> CheckNotifyCar() { return Check(_cars, EventManager::CheckNotifyGalleryCar); }
    std::optional<List<bool>> CheckNotifyAccessory() {
        return Check(_accessories, EventManager::CheckNotifyGalleryAccessory);
    }
    void SetTopNotifyIcon(bool isOn) { topNotifyIcon->SetActive(isOn); }
    void SetBottomNotifyIcon(bool isOn) { bottomNotifyIcon->SetActive(isOn); }

private:
    std::optional<List<bool>> Check(GalleryNotifyPanel& panel, const Provider<List<bool>()>& marks);

    Weak<SceneObject> topNotifyIcon;
    Weak<SceneObject> bottomNotifyIcon;
    GalleryNotifyPanel _cars;
    GalleryNotifyPanel _accessories;
};

}  // namespace menu
