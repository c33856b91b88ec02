#pragma once

#include <string>
#include <utility>

#include "engine/render/sprite.h"
#include "menu/layer.h"

namespace menu {

/// A map in the list of maps.
struct SelectMapItemData {
    int ChapterID = 0;
    int MapIndex = 0;         ///< Within its chapter.
    int MapIndexDisplay = 0;  ///< Over all chapters.
    std::string MapName;
    std::string MatchName;      ///< "Map 3"
    std::pair<int, int> Stars;  ///< Those earned, and all.
    bool IsLock = false;
    std::string LockContent;  ///< What opens it.
    Weak<Sprite> MapBG;
    bool IsSelected = false;
};

}  // namespace menu
