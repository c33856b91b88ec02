#pragma once

#include "engine/gui/text/text.h"
#include "engine/scene/component.h"
#include "engine/scene/transform.h"
#include "race/layer.h"

namespace race {

/// A seat of a lobby, taken or waiting.
class LobbyCell : public Component {
public:
    DESCRIBED(LobbyCell);

    void OnCellReceivedIndex(int index, bool IsLocalClient);
    void OnCellWait() { ShowTaken(false); }

    int cellIndex = 0;

private:
    void ShowTaken(bool isTaken);

    Weak<Transform> mainTrans;
    Weak<Transform> waitTrans;
    Weak<Text> textIndex;
};

}  // namespace race
