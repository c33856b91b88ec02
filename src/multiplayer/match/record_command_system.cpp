#include "multiplayer/match/record_command_system.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <utility>

#include "engine/core/describe.h"
#include "engine/core/log.h"
#include "engine/net/http.h"
#include "engine/netplay/network_time.h"
#include "engine/text/encoding.h"
#include "engine/text/parse.h"
#include "engine/text/strings.h"
#include "multiplayer/match/tick.h"

namespace multiplayer {

DESCRIBE(RecordCommandSystem, FIELD(formUrl), FIELD(abilityFieldNames));

namespace {

constexpr float ClearOffsetChange = 0.05f;

using enum Ability::Identity;
/// The columns of the form.
constexpr std::array FormAbilities{Bazooka, Blink,  Booster,   Magnet, Nitro,      Oil,   Radar,
                                   Rocket,  Shield, Shockwave, Spike,  StealNitro, Storm, Vacuum};

std::string FieldOf(std::string_view line, std::size_t index) {
    const auto fields = Strings::Split(line, ",");
    if (index >= fields.size()) throw FormatError(fmt::format("The line \"{}\" is too short", line));
    return fields[index];
}

bool IsOfKind(std::string_view line, std::string_view kind) {
    return RecordCommandSystem::GetCommandTypeFromRecordCommand(line) == kind;
}

std::optional<MultiplayerInteractType> ReadInteractType(std::string_view text) {
    if (const auto named = ParseEnum<MultiplayerInteractType>(text)) return named;
    const auto number = ParseNumber<int>(text);
    const bool isKnown = number && !DescriptionOfEnum(MultiplayerInteractType()).NameOf(*number).empty();
    return isKnown ? std::optional(static_cast<MultiplayerInteractType>(*number)) : std::nullopt;
}

}  // namespace

void RecordCommandSystem::AddChangeOffsetCommand(int tick, int id, float offset) {
    const auto [last, isFirst] = _lastOffsets.try_emplace(id, offset);
    const float change = std::abs(offset - std::exchange(last->second, offset));
    if (!isFirst && change > ClearOffsetChange) _commands.push_back(fmt::format("{},{},OFFSET,{}", tick, id, offset));
}

void RecordCommandSystem::AddReceiveAbilityCommand(int id, Ability::Identity abilityId, int level) {
    Add(id, fmt::format("RECEIVE_ABILITY,{},{}", static_cast<int>(abilityId), level));
}

void RecordCommandSystem::AddIteractWithItemCommand(int id, int attackerId, MultiplayerInteractType itemType) {
    Add(id, fmt::format("INTERACT,{},{}", attackerId, EnumName(itemType)));
}

void RecordCommandSystem::Add(int id, std::string_view command) {
    _commands.push_back(fmt::format("{},{},{}", GetCurrentTick(), id, command));
}

int RecordCommandSystem::GetCurrentTick() {
    const auto seconds = static_cast<float>(NetworkTime::Now() - NetworkTime::RoundTripSeconds());
    return static_cast<int>(std::floor(seconds / Tick::SEC_PER_TICK));
}

std::vector<std::string> RecordCommandSystem::GetCommandsFromTick(int startTick) const {
    return {std::ranges::lower_bound(_commands, startTick, {}, GetTickFromRecordCommand), _commands.end()};
}

void RecordCommandSystem::LogCommands(const std::vector<std::string>& lines) {
    std::string text;
    for (const auto& line : lines) text += line + "\n";
    Log::Warning("{}", text);
}

int RecordCommandSystem::GetTickFromRecordCommand(std::string_view line) {
    return ToNumber<int>(FieldOf(line, 0));
}

int RecordCommandSystem::GetIdFromRecordCommand(std::string_view line) {
    return ToNumber<int>(FieldOf(line, 1));
}

std::string RecordCommandSystem::GetCommandTypeFromRecordCommand(std::string_view line) {
    return FieldOf(line, 2);
}

float RecordCommandSystem::GetOffsetFromRecordCommand(std::string_view line) {
    return IsOfKind(line, "OFFSET") ? ToNumber<float>(FieldOf(line, 3)) : 0;
}

Shared<Ability> RecordCommandSystem::GetAbilityFromRecordCommand(std::string_view line) {
    if (!IsOfKind(line, "RECEIVE_ABILITY")) return nullptr;
    const auto identity = static_cast<Ability::Identity>(ToNumber<int>(FieldOf(line, 3)));
    return New<Ability>(identity, ToNumber<int>(FieldOf(line, 4)));
}

RecordCommandSystem::MultiplayerInteractableItem RecordCommandSystem::GetInteractableItemFromRecordCommand(
    std::string_view line) {
    const auto fields = Strings::Split(line, ",");
    if (fields.size() < 5 || fields[2] != "INTERACT") return {};
    const auto attacker = ParseNumber<int>(fields[3]);
    const auto type = ReadInteractType(fields[4]);
    return attacker && type ? MultiplayerInteractableItem{*attacker, *type} : MultiplayerInteractableItem();
}

int RecordCommandSystem::GetAbilityTrackingValue(int id, Ability::Identity identity) const {
    const auto player = _abilityTrackings.find(id);
    if (player == _abilityTrackings.end()) return 0;
    const auto count = player->second.find(identity);
    return count == player->second.end() ? 0 : count->second;
}

void RecordCommandSystem::CountAbilities() {
    _abilityTrackings.clear();
    for (const auto& line : _commands) {
        if (const auto ability = GetAbilityFromRecordCommand(line)) {
            ++_abilityTrackings[GetIdFromRecordCommand(line)][ability->Id];
        }
    }
}

std::string RecordCommandSystem::FormBody() const {
    std::string body;
    for (int id = 0; id < std::ssize(abilityFieldNames); ++id) {
        for (std::size_t column = 0; column < FormAbilities.size(); ++column) {
            body += fmt::format("{}{}={}", body.empty() ? "" : "&", PercentEncode(abilityFieldNames[id].at(column)),
                                GetAbilityTrackingValue(id, FormAbilities[column]));
        }
    }
    return body;
}

Routine RecordCommandSystem::Post() {
    CountAbilities();
    const auto response = co_await Http::Send({.Url = formUrl,
                                               .Verb = Http::Method::Post,
                                               .Headers = {{"Content-Type", "application/x-www-form-urlencoded"}},
                                               .Body = FormBody()});
    if (response.IsSuccess()) {
        Log::Info("Feedback submitted successfully.");
    } else {
        Log::Error("Error in feedback submission: {}",
                   response.Error.empty() ? fmt::format("HTTP {}", response.Status) : response.Error);
    }
}

}  // namespace multiplayer
