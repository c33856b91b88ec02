#pragma once

#include <string>

#include "engine/core/asset.h"
#include "engine/core/list.h"
#include "race/layer.h"

namespace race {

/// The names that bots may carry.
class BotNameData : public Asset {
public:
    DESCRIBED(BotNameData);

    /// That many different names, or all when there are fewer. Null when there are none.
    List<std::string> GetRandomName(int count);

private:
    List<std::string> _listBotNames;
};

}  // namespace race
