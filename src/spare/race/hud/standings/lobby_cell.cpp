#include "spare/race/hud/standings/lobby_cell.h"

#include <fmt/core.h>

#include "engine/core/describe.h"
#include "engine/text/format.h"

namespace race {

DESCRIBE(LobbyCell, FIELD(cellIndex), FIELD(mainTrans), FIELD(waitTrans), FIELD(textIndex), METHOD(OnCellReceivedIndex),
         METHOD(OnCellWait));

void LobbyCell::OnCellReceivedIndex(int index, bool IsLocalClient) {
    ShowTaken(true);
    textIndex->SetText(Format("Player-{0}{1}", index, IsLocalClient ? " (You)" : ""));
}

void LobbyCell::ShowTaken(bool isTaken) {
    mainTrans->GetObject()->SetActive(isTaken);
    waitTrans->GetObject()->SetActive(!isTaken);
}

}  // namespace race
