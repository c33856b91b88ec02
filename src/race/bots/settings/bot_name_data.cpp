/*
 * Draws bot names by shuffling the list and taking the first `count`, so no entry is drawn twice.
 */
#include "race/bots/settings/bot_name_data.h"

#include "common/collections/random_picks.h"
#include "engine/core/describe.h"

namespace race {

DESCRIBE(BotNameData, FIELD(_listBotNames));

List<std::string> BotNameData::GetRandomName(int count) {
    if (_listBotNames.IsEmpty()) return nullptr;
    return Helper::Shuffle(_listBotNames).Slice(0, count);
}

}  // namespace race
