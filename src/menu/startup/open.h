#pragma once

#include "engine/tasks/task.h"
#include "menu/layer.h"
#include "services/events/slots.h"
#include "ui/layers/show_layer_data.h"

/// What start-up asks of the features that come after it, which fill these in. It skips a slot that nobody has filled.
namespace menu::MenuFeatures {

using Response = Shared<ShowLayerResponse>;

// The screens that can come first.
inline constexpr Provider<Task<>()> ShowCampaignHorizontalLayerAsync;
/// Opens on the player's own cars.
inline constexpr Provider<void(Action<Response> onDone)> ShowGarageSelectLayer;
inline constexpr Provider<Task<>(Action<Response> onDone, bool isShow)> ShowMainPvpLayerAsync;

/// Goes back into the room that the player raced from.
inline constexpr Provider<void(Action<> onFailure)> ReconnectLobby;
/// Lets the player choose among the device's accounts, and then opens the menu scene anew.
inline constexpr Provider<> ShowSelectAccountLayer;

inline constexpr Provider<void(String accountId, String userName)> SetVoiceChatUser;

}  // namespace menu::MenuFeatures
