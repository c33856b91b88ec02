#pragma once

#include <optional>

#include "data/records/quest/quest_config.h"
#include "engine/core/list.h"
#include "menu/shared/locks/lock_tab.h"
#include "ui/layers/layer_type.h"

namespace menu {

/// Where a kind of quest is done.
struct QuestDestination {
    List<LayerType> Screens;          ///< None for what needs no place, such as a login. Of several the player chooses.
    std::optional<LockTab::Tab> Tab;  ///< The feature that has to be open.

    static QuestDestination Of(QuestKeyType type);
};

/// Takes the player there.
void GoToQuestDestination(QuestKeyType type);

}  // namespace menu
