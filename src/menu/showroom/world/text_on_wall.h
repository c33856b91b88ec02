#pragma once

#include "engine/content/terms.h"
#include "engine/gui/text/world_text.h"
#include "menu/layer.h"

namespace menu {

/// The owner's name and the showroom's level, in large letters on the wall.
class ShowRoom_TextOnWall : public Component {
public:
    DESCRIBED(ShowRoom_TextOnWall);

private:
    void WhenStarted() override;
    void ReloadLoadTextWall();
    void SetText(const String& playerName, int level);

    Weak<WorldText> textName;
    Weak<WorldText> textLevel;
    TermKey levelTerm;
    float widestName = 8;  ///< In metres. A longer name is written smaller.
};

}  // namespace menu
