/*
 * Gives access to the race, garage and main menu tutorials in the configuration. The race tutorial
 * queries catch an Error, log it and answer with null or a built-in fallback, so a broken entry
 * does not stop the caller. The garage queries have no such guard and let an Error through.
 */
#include "data/config/tutorial_queries.h"

#include "data/config/query_tools.h"
#include "data/records/enums/economy_enums.h"
#include "data/records/race/battle_config.h"

namespace data::ConfigData {

Shared<TutorialConfig> GetTutotialConfig() {
    return GetTutotialConfigByIndex(1);
}
Shared<TutorialConfig> GetSecondTutotialConfig() {
    return GetTutotialConfigByIndex(2);
}

Shared<TutorialConfig> GetTutotialConfigByIndex(int index) {
    try {
        // Callers count from 1 and the list from 0, so index 1 reads entry 0.
        return Pve().TutorialConfigs[index - 1];
    } catch (const Error& error) {
        Log::Error("{}", error.what());
        return nullptr;
    }
}

String GetTutorialMapName(int index) {
    try {
        // The try also covers reading MapName from the entry, not just finding the entry.
        return Pve().TutorialConfigs[index - 1]->MapName;
    } catch (const Error& error) {
        Log::Error("Error retrieving tutorial map name for index {}: {}", index, error.what());
        return "Env_Race01_Sec02.1";
    }
}

List<Shared<RewardItem>> GetTutorialRewardItems() {
    try {
        // Copies let the caller change a reward without altering the configuration that later
        // calls read.
        return Required(Pve().TutorialConfigs.First()->Rewards).Select(&RewardItem::Copy);
    } catch (const Error& error) {
        Log::Error("GetTutorialRewardItems: {}", error.what());
        return {
            New<RewardItem>(
                {.RewardType = RewardType::Currency, .ItemId = static_cast<int>(CurrencyId::Cash), .Quantity = 500}),
            New<RewardItem>({.RewardType = RewardType::Exp, .ItemId = 1, .Quantity = 50}),
        };
    }
}

int GetGarageTutorialSectionAmount() {
    return Root().GarageTutorial->SectionAmount;
}

List<Shared<RewardItem>> GetGarageTutorialRewardBySection(int section) {
    // A section without rewards gives a new empty list, so callers can loop over the result
    // without a null check.
    return Root().GarageTutorial->RewardItems.GetOrDefault(section, List<Shared<RewardItem>>::New());
}

List<Shared<RewardItem>> GetGarageTutorialRewardAll() {
    // Joins the rewards of the sections into one list; the items do not pass through
    // RewardItem::Copy as the race tutorial's do.
    return Flatten(Root().GarageTutorial->RewardItems);
}

List<Shared<MainMenuTutorial>> GetMainMenuTutorials() {
    return Root().MainMenuTutorials;
}

Shared<MainMenuTutorial> TryGetMainMenuTutorial(int stage) {
    const auto tutorials = Section(&CarConfig::MainMenuTutorials);
    // Logging does not end the call: the search below still runs on the null list.
    if (tutorials.IsNull()) Log::Error("MainMenuTutorials is null");
    return FirstWith(tutorials, &MainMenuTutorial::Level, stage);
}

}  // namespace data::ConfigData
