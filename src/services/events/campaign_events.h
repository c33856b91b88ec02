#pragma once

#include "data/records/enums/progression_enums.h"
#include "engine/math/vector.h"
#include "services/events/menu_enums.h"
#include "services/events/slots.h"

namespace engine {
class RectTransform;
}

namespace services {
struct MatchItemData;
}

namespace menu {
struct SelectMapItemData;
}

/// Campaign map.
namespace services::EventManager {

inline constexpr Provider<void(const menu::SelectMapItemData&)> OnSelectMap;
inline constexpr Multicast<int> OnSelectChapter;
inline constexpr Multicast<bool> OnActiveNormalCampaign;
inline constexpr Multicast<int> OnSelectMatchByIndex;
inline constexpr Multicast<> OnOutGamePlayLoadingDone;
inline constexpr Multicast<int, CampaignModeType> SelectMatchByCampaignModeType;
inline constexpr Provider<void(Shared<MatchItemData>)> OnInvokeIncreaseProgressEvent;
inline constexpr Multicast<MatchState> OnCheckMatchState;
inline constexpr Multicast<ModePlay> OnCheckModePlay;
inline constexpr Multicast<int> OnCheckMapLock;
inline constexpr Multicast<int> OnRefreshCampaignCanvasSortingOrder;
inline constexpr Multicast<MatchState, int, int> OnCheckMatchStatePlay;
inline constexpr Multicast<int, int, int> OnCheckDataPlay;
inline constexpr Multicast<bool> OnDuringSelectMatchItem;
inline constexpr Provider<void(bool)> OnHideCampaign;
inline constexpr Provider<void(Shared<MatchItemData>, bool)> OnSelectMatchItem;
inline constexpr Provider<std::pair<int, int>()> GetCurrentMatchPowerRequire;
inline constexpr Multicast<> OnCampaignCliked;
inline constexpr Provider<void(Vector2)> OnScrollToMatchSelected;
inline constexpr Multicast<Action<>> OnTriggerEndGameRewardEffect;
inline constexpr Provider<Weak<RectTransform>()> GetRectButtonRace;
inline constexpr Multicast<> OnOpenLobbyDone;
inline constexpr Multicast<int> OnScaleMap;
inline constexpr Multicast<> OnResetScaleMap;
inline constexpr Multicast<> OnNormalMapSelected;
inline constexpr Multicast<Shared<MatchItemData>> OnScrollToPosition;
inline constexpr Multicast<Vector3, float> OnMatchItemScaleAnimated;
inline constexpr Multicast<bool> OnMatchItemScaleAnimatedFirst;
inline constexpr Multicast<CampaignModeType> LoadMapItemByModeType;

}  // namespace services::EventManager
