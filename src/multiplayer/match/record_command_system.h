#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "common/components/singleton.h"
#include "multiplayer/layer.h"
#include "race/basics/ability.h"
#include "race/basics/interaction.h"

namespace multiplayer {

/// For finding faults: what the cars of online races do, as lines of text such as "120,3,USE_ABILITY". The first field
/// is the tick and the second the player. It keeps them as long as the game runs, and can post how often each player
/// was given which item to a web form.
class RecordCommandSystem : public GameSingletonPersistent<RecordCommandSystem> {
public:
    DESCRIBED(RecordCommandSystem);

    struct MultiplayerInteractableItem {
        int Id = 0;  ///< The attacker's.
        MultiplayerInteractType Type = MultiplayerInteractType::Spike;
    };

    /// Only a clear change from the player's last offset makes a line.
    void AddChangeOffsetCommand(int tick, int id, float offset);
    void AddUseNitroCommand(int id) { Add(id, "NITRO"); }
    void AddUseSkillCommand(int id) { Add(id, "SKILL"); }
    void AddUseAbilityCommand(int id) { Add(id, "USE_ABILITY"); }
    void AddReceiveAbilityCommand(int id, Ability::Identity abilityId, int level);
    void AddIteractWithItemCommand(int id, int attackerId, MultiplayerInteractType itemType);

    /// The tick that the shared clock had one round trip ago. Unlike a race's ticks, these never begin again from 0.
    static int GetCurrentTick();
    /// The lines of that tick and of all later ones.
    std::vector<std::string> GetCommandsFromTick(int startTick) const;
    static void LogCommands(const std::vector<std::string>& lines);

    // These throw `FormatError` for a line without the field.
    static int GetTickFromRecordCommand(std::string_view line);
    static int GetIdFromRecordCommand(std::string_view line);
    static std::string GetCommandTypeFromRecordCommand(std::string_view line);

    // These give nothing, or the default, for a line of another kind.
    static float GetOffsetFromRecordCommand(std::string_view line);
    static Shared<Ability> GetAbilityFromRecordCommand(std::string_view line);
    static MultiplayerInteractableItem GetInteractableItemFromRecordCommand(std::string_view line);

    /// Counts the items anew, and posts the counts.
    void SubmitAbilityTrackingsToSheet() { StartRoutine(Post()); }
    int GetAbilityTrackingValue(int id, Ability::Identity identity) const;

private:
    void Add(int id, std::string_view command);
    void CountAbilities();
    std::string FormBody() const;
    Routine Post();

    std::string formUrl;
    std::vector<std::vector<std::string>> abilityFieldNames;  ///< For each player the form's keys, in its items' order.

    std::vector<std::string> _commands;
    std::map<int, float> _lastOffsets;  ///< By player.
    std::map<int, std::map<Ability::Identity, int>> _abilityTrackings;
};

}  // namespace multiplayer
