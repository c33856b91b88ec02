#include "menu/showroom/data/showroom_state.h"

#include "engine/core/global.h"
#include "engine/text/strings.h"
#include "net/store/player.h"

namespace menu::ShowRoomUtilities {

State& Current() {
    return Global<State>();
}

String MineShowRoomID() {
    return DataManagerStatic::AccountID().Str();
}

String CurrentShowRoomID() {
    const auto& shown = Current().CurrentShowRoomData;
    return shown ? shown->AccountID.Str() : "";
}

bool IsMineShowRoom() {
    return Strings::EqualsIgnoringCase(MineShowRoomID().Str(), CurrentShowRoomID().Str());
}

}  // namespace menu::ShowRoomUtilities
