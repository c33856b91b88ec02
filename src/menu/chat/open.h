#pragma once

#include "engine/core/described.h"
#include "engine/core/handler.h"
#include "engine/core/list.h"
#include "engine/tasks/task.h"
#include "menu/layer.h"

namespace menu {

struct ListButtonData;

enum class ChatPanelType { World, Country, Room, Private };
DESCRIBED_ENUM(ChatPanelType);

struct ChatLayerData {
    List<ChatPanelType> ChatPanelTypes;  ///< Those to offer beside the country's and the world's.
    ChatPanelType FirstPanelShowUp = ChatPanelType::World;
};

Task<> ShowChatLayer(ChatLayerData chatLayerData = {}, Action<> onDone = {});

/// What can be done about a player who has been tapped in a list.
Task<> ShowPopupListButton(ListButtonData listButtonData, Action<> onDone = {});

}  // namespace menu
