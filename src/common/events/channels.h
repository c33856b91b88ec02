#pragma once

#include <string_view>

#include "common/layer.h"
#include "engine/core/handler.h"

namespace common {

/// Signals by name. Raising an `EventObject` also invokes the channel that has the asset's name.
namespace ChannelCenter {

/// A listener that is added twice is called twice.
void AddListener(std::string_view key, Action<> response);
void RemoveListener(std::string_view key, const Action<>& response);

/// In the order of adding, over a snapshot. A listener that throws is logged and the others still run.
void Invoke(std::string_view key);

/// Forgets every channel.
void ManualReloadDomain();

}  // namespace ChannelCenter

namespace Channels {

constexpr std::string_view CompleteLoading = "CompleteLoading";
constexpr std::string_view ShowFinalResultLayer = "ShowFinalResultLayer";
constexpr std::string_view OnCompleteLoadingTut1 = "OnCompleteLoadingTut1";
constexpr std::string_view StartRace = "StartRace";
constexpr std::string_view StartEngine = "StartEngine";
constexpr std::string_view OnChangeRound = "OnChangeRound";
constexpr std::string_view Finish = "Finish";
constexpr std::string_view OnPlayerPassesTimeGate = "OnPlayerPassesTimeGate";
constexpr std::string_view OnPlayerCollectBonusTimeItem = "OnPlayerCollectBonusTimeItem";
constexpr std::string_view OnDoneLoadingToShowroom = "OnDoneLoadingToShowroom";
constexpr std::string_view OnChangeShowRoomScreenOrientation = "OnChangeShowRoomScreenOrientation";
constexpr std::string_view SwitchCam = "SwitchCam";
constexpr std::string_view StartDownloadData = "StartDownloadData";
constexpr std::string_view CompleteDownloadData = "CompleteDownloadData";

}  // namespace Channels
}  // namespace common
