#pragma once

#include "engine/core/handler.h"
#include "engine/core/list.h"
#include "engine/tasks/task.h"
#include "menu/layer.h"

namespace menu {

enum class ChatPanelType { World, Country, Room, Private };

struct ChatLayerData {
    List<ChatPanelType> ChatPanelTypes;  ///< Those to offer beside the country's and the world's.
    ChatPanelType FirstPanelShowUp = ChatPanelType::World;
};

Task<> ShowChatLayer(ChatLayerData chatLayerData = {}, Action<> onDone = {});

}  // namespace menu
