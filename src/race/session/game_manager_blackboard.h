#pragma once

#include "race/blackboard/game_world.h"
#include "race/session/leader_board_controller.h"
#include "race/session/modes/game_mode_master.h"

/// The race's managers on the world's blackboard. Each is absent until it has registered.
namespace race::GameManagerBlackboard {

inline void SetGameMaster(Weak<GameModeMaster> master) {
    GameWorld::Data().SetValue(BlackboardKeys::GameMaster, master);
}
inline Weak<GameModeMaster> GetGameMaster() {
    return GameWorld::Data().GetValue(BlackboardKeys::GameMaster);
}
inline void SetLeaderBoard(Weak<LeaderBoardController> board) {
    GameWorld::Data().SetValue(BlackboardKeys::LeaderBoard, board);
}
inline Weak<LeaderBoardController> GetLeaderBoard() {
    return GameWorld::Data().GetValue(BlackboardKeys::LeaderBoard);
}

}  // namespace race::GameManagerBlackboard
