#pragma once

#include "data/records/enums/progression_enums.h"
#include "engine/math/vector.h"
#include "services/events/menu_enums.h"
#include "services/events/slots.h"

namespace data {
struct CarData;
}

namespace menu {
struct MatchItemData;
struct SelectMapItemData;
}  // namespace menu

/// Between the parts of the campaign map.
namespace services::EventManager {

inline constexpr Provider<void(const menu::SelectMapItemData&)> OnSelectMap;
inline constexpr Multicast<int> OnSelectChapter;
inline constexpr Multicast<bool> OnActiveNormalCampaign;
inline constexpr Multicast<int> OnSelectMatchByIndex;
inline constexpr Provider<void(Shared<menu::MatchItemData>)> OnInvokeIncreaseProgressEvent;
inline constexpr Multicast<bool> OnDuringSelectMatchItem;
inline constexpr Provider<void(Shared<menu::MatchItemData>, bool)> OnSelectMatchItem;
inline constexpr Provider<void(Vector2)> OnScrollToMatchSelected;
inline constexpr Multicast<int> OnScaleMap;
inline constexpr Multicast<> OnResetScaleMap;
inline constexpr Multicast<Vector3, float> OnMatchItemScaleAnimated;
inline constexpr Multicast<bool> OnMatchItemScaleAnimatedFirst;
inline constexpr Provider<void(Shared<CarData>)> OnRequestChangeCar;
inline constexpr Provider<> OnPlayAnywayClick;

}  // namespace services::EventManager
