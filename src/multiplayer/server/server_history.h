#pragma once

#include <initializer_list>
#include <string>
#include <string_view>

#include "multiplayer/layer.h"

/// The file in which a match server keeps its log. It is complete after each write.
namespace multiplayer::ServerHistory {

/// One line each.
void Write(std::initializer_list<std::string_view> lines);
/// Names the file after the moment and the lobby.
void RenameFile(int lobbyId);

std::string FilePath();
/// This moment, as 2026-12-20-06-21-00.
std::string DateTimeText();

/// Writes the whole log from now on.
void FollowLog();

}  // namespace multiplayer::ServerHistory
