#pragma once

#include "engine/core/dictionary.h"
#include "menu/shared/marks/mark_file.h"
#include "ui/basics/singleton.h"

namespace menu {

/// What a car is dressed with.
enum class CustomizeKind { BodySurface, RimSurface, GlassSurface, Decal };
DESCRIBED_ENUM(CustomizeKind);

/// One car's unseen items.
struct CustomizeNotifyData {
    DESCRIBED(CustomizeNotifyData);

    List<int>& Of(CustomizeKind kind);
    bool HasAny() const;

    List<int> BodySurfaceIds{};
    List<int> RimSurfaceIds{};
    List<int> GlassSurfaceIds{};
    List<int> DecalIds{};
};

struct CustomizeNotifyDataList {
    DESCRIBED(CustomizeNotifyDataList);

    String AccountID{};
    Dictionary<int, Shared<CustomizeNotifyData>> DataDict{};  ///< By the car's design id.
};

/// Remembers the paints, rims, glasses and decals that the player has received and not looked at. It lives on the
/// persistent root. Each change raises the event of its kind, and then `OnCarCustomizeNotifyChange`.
class CustomizeNotifyControl : public Singleton<CustomizeNotifyControl> {
public:
    DESCRIBED(CustomizeNotifyControl);

    // A car is given by its design id.
    void AddNotify(CustomizeKind kind, int carId, int itemId);
    void RemoveNotify(CustomizeKind kind, int carId, int itemId);
    void RemoveAll(CustomizeKind kind, int carId);
    bool CheckNotify(CustomizeKind kind, int carId, int itemId);
    bool CheckNotifyHas(CustomizeKind kind, int carId);
    /// Of any kind.
    bool CheckCarNotify(int carId);
    /// For any car that the player owns.
    bool HasData();

private:
    void WhenCreated() override;
    void EachFrame() override;

    /// Null when nothing of the kind is marked.
    List<int> MarksOf(CustomizeKind kind, int carId);
    void Announce(CustomizeKind kind, int carId, int itemId);

    float SaveInterval = 1;
    MarkFile<CustomizeNotifyDataList> _file{"CarCustomizeNotifyV01.torvic"};
};

}  // namespace menu
