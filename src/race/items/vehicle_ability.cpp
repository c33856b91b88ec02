#include "race/items/vehicle_ability.h"

#include "data/records/enums/combat_items.h"
#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "engine/math/random.h"
#include "engine/render/sprite.h"
#include "engine/scene/transform.h"
#include "engine/tasks/wait.h"
#include "race/blackboard/blackboard_keys.h"
#include "race/items/ability_center.h"
#include "race/items/ability_core.h"
#include "race/items/gameplay_event_manager.h"
#include "race/items/visuals/ability_visual.h"
#include "race/vehicle/base_car_controller.h"
#include "race/vehicle/nitro/nitro_analytics.h"
#include "race/vehicle/vehicle_slots.h"
#include "services/analytics/event_names.h"
#include "services/analytics/parameter_names.h"
#include "services/race/game_static.h"

namespace race {
namespace {

constexpr int RollFaces = 5;
constexpr float RollFaceSeconds = 0.2f;
constexpr float SpentNoticeDelay = 0.25f;
constexpr float OddsDelay = 0.5f;  // By then every car has been built.

Shared<Ability> UsableItem(const Shared<Ability>& ability) {
    if (!ability || !AbilityCore::IsItem(ability->Id)) return New<Ability>(Ability::Identity::Shield, 1);

    const int level = Math::Clamp(ability->Level, 0, AbilityCore::MaxLevel);
    return level == ability->Level ? ability : New<Ability>(ability->Id, level);
}

}  // namespace

DESCRIBE(VehicleAbility, FIELD(_controller), FIELD(_transformMarkers));

void VehicleAbility::RecieveBox() {
    const auto ability = UsableItem(AbilityCore::GetAbility(_controller));
    HideVisual();
    _usage = 0;
    if (GameStatic::Network() == GameMode::PvP) CurrentAbility = ability;
    StartRoll(ability);
}

void VehicleAbility::RecieveBoxItem(Shared<Ability> ability) {
    ability = UsableItem(ability);
    HideVisual();
    PreviousAbilityID = ability->Id;
    if (GameStatic::Network() == GameMode::PvP) CurrentAbility = ability;
    StartRoll(ability);
}

void VehicleAbility::QuickReceiveBoxItem(Shared<Ability> ability) {
    ability = UsableItem(ability);
    HideVisual();
    BeginReceipt(*ability);
    ChangeAbility(ability);
}

void VehicleAbility::MakeReady() {
    if (_roll && CurrentAbility) QuickReceiveBoxItem(CurrentAbility);
    _cooldown = 0;
}

void VehicleAbility::UseOnAllDevices() {
    if (_controller->IsLockedButton) return;

    const bool isUsed = MayUse();
    _controller->OnUseAbility.Raise();
    if (isUsed && GameStatic::Network() == GameMode::PvP) _controller->OnHeraldUseAbility.Raise();
}

void VehicleAbility::UseAbility() {
    if (!MayUse()) return;

    const auto ability = CurrentAbility;
    SpendUse(*ability);
    Log::Info("[Vehicle Ability] {} UseAbility: {} Level: {}", Name(), EnumName(ability->Id), ability->Level + 1);
    TrackUse(*ability);
    AnnounceUse(SpentNoticeDelay, _cooldown);
}

void VehicleAbility::UseAbilityWithoutCoolDown() {
    if (!IsReady()) return;

    SpendUse(*CurrentAbility);
    AnnounceUse(0, 0);
}

bool VehicleAbility::MayUse() const {
    return !_controller->FinishedRace() && IsReady();
}

bool VehicleAbility::IsReady() const {
    return CurrentAbility && _currentAbilityVisual && CooldownFinish() && _usage > 0;
}

void VehicleAbility::SpendUse(const Ability& ability) {
    --_usage;
    ++Uses.GetOrAdd(ability.Id);
    _cooldown = ability.Cooldown;
    _currentAbilityVisual->SetupAbilityPos(_usage);
    _currentAbilityVisual->Active();
    AbilityCenter::Instance()->GetAttachment(ability)->AttachInstance(_controller);
}

void VehicleAbility::AnnounceUse(float spentNoticeDelay, float shownCooldown) {
    if (_usage < 1) {
        if (_controller->IsPlayerCar) _spentNotice = StartRoutine(AnnounceSpent(spentNoticeDelay));
        CurrentAbility = nullptr;
    }
    if (_controller->IsPlayerCar) _controller->OnChangUsageAbility.Raise(_usage, shownCooldown);
    _countdown = StartRoutine(CountCooldown());
}

void VehicleAbility::InterruptAbility() {
    if (_usage < 1) HideVisual();
}

void VehicleAbility::WhenCreated() {
    _controller->CarAbilityControl = this;
    AbilityCore::SplitByKind(_controller);
    for (const auto& item : CombatItems) _abilities.Add(New<Ability>(item.Identity, 0));
}

void VehicleAbility::WhenEnabled() {
    _controller->OnReceiveMisteryBox += Bind(this, &VehicleAbility::RecieveBox);
    _controller->OnReceiveSpecificallyBox += Bind(this, &VehicleAbility::RecieveBoxItem);
    _controller->OnUseAbility += Bind(this, &VehicleAbility::UseAbility);
    _controller->OnInterruptAbility += Bind(this, &VehicleAbility::InterruptAbility);
    _controller->OnCarGetMysteryBox += Bind(this, &VehicleAbility::UpdateInteracableObjectID);
}

void VehicleAbility::WhenStarted() {
    StartRoutine(CacheOdds());
}

void VehicleAbility::WhenDisabled() {
    _controller->OnReceiveMisteryBox -= Bind(this, &VehicleAbility::RecieveBox);
    _controller->OnReceiveSpecificallyBox -= Bind(this, &VehicleAbility::RecieveBoxItem);
    _controller->OnUseAbility -= Bind(this, &VehicleAbility::UseAbility);
    _controller->OnInterruptAbility -= Bind(this, &VehicleAbility::InterruptAbility);
    _controller->OnCarGetMysteryBox -= Bind(this, &VehicleAbility::UpdateInteracableObjectID);
}

Routine VehicleAbility::CacheOdds() {
    co_await WaitSeconds(OddsDelay);
    const auto center = AbilityCenter::Instance();
    if (!center) co_return;  // A scene without items.

    const int count = AbilityCore::NumberOfVehicles();
    const bool isOnline = GameStatic::Network() == GameMode::PvP && center->ItemRatePvp()->UsePvpItemRate;
    _controller->Data().SetValue(BlackboardKeys::FinalRatioAbilities,
                                 isOnline ? OnlineOdds(*center->ItemRatePvp(), count) : CampaignOdds(count));
}

List<ItemOdds> VehicleAbility::CampaignOdds(int carCount) const {
    auto tables = List<ItemOdds>::New();
    for (int rank = 0; rank < carCount; ++rank) {
        const auto own =
            _controller->IsPlayerCar ? nullptr : AbilityCore::CalculateFinalBotRatioAbilities(_controller, rank);
        tables.Add(own.IsEmpty() ? AbilityCore::CalculateFinalRatioAbilities(_controller, rank) : own);
    }
    return tables;
}

List<ItemOdds> VehicleAbility::OnlineOdds(const ItemRatePvp& rates, int carCount) const {
    Log::Info("[Vehicle Ability] Vehicle Count: {}", carCount);
    auto tables = List<ItemOdds>::New();
    if (!rates.VehiclesOfName.HasIndex(carCount - 1)) return tables;

    for (const auto& [position, ranks] : rates.VehiclesOfName[carCount - 1].RankPositionVehicles) {
        Log::Info("[Vehicle Ability] Rank Position: {} Count: {}", EnumName(position), ranks);
        const auto odds =
            AbilityCore::CalculateFinalRatioAbilitiesPvP(_controller, rates.GetItemRateRankPosition(position));
        for (int rank = 0; rank < ranks; ++rank) tables.Add(odds);
    }
    return tables;
}

void VehicleAbility::BeginReceipt(const Ability& ability) {
    _cooldown = 0;
    for (const auto& routine : {_roll, _countdown, _spentNotice}) routine.Stop();

    _controller->OnAbilityChange.Raise(AbilityCenter::Instance()->GetSprite(ability));
    if (_controller->IsPlayerCar) _controller->OnReceiveAbility.Raise(true);
    _controller->OnPlayerUsedAllItems.Raise(false);
}

void VehicleAbility::StartRoll(Shared<Ability> ability) {
    if (GameStatic::Mode() == ModePlay::Rocket)
        ability = New<Ability>(Ability::Identity::Rocket, AbilityCore::MaxLevel);
    BeginReceipt(*ability);
    _roll = StartRoutine(Roll(ability));
}

Routine VehicleAbility::Roll(Shared<Ability> ability) {
    for (int shown = 0; shown < RollFaces; ++shown) {
        const auto face = UsableItem(_abilities.IsEmpty() ? nullptr : _abilities[Random::Range(0, _abilities.Count())]);
        if (_controller->IsPlayerCar) {
            _controller->OnRollingAbility.Raise(AbilityCenter::Instance()->GetSprite(*face), false, face->Id);
        }
        co_await WaitSeconds(RollFaceSeconds);
    }
    ChangeAbility(ability);
}

void VehicleAbility::ChangeAbility(Shared<Ability> ability) {
    const auto center = AbilityCenter::Instance();
    const auto marker = AbilityTransform(*ability);
    const auto visual = center->GetVisual(*ability);
    visual->ResetAbilityModel();
    visual->Setup(marker, marker->Position(), marker->Rotation(), _controller);
    visual->Show();

    CurrentAbility = ability;
    _currentAbilityVisual = visual;
    _usage = ability->Usage = visual->Uses().Usage;
    ability->Cooldown = visual->Uses().Cooldown;
    if (!_controller->IsPlayerCar) return;

    TrackReceipt(*ability);
    _controller->OnRollingAbility.Raise(center->GetSprite(*ability), true, ability->Id);
    _controller->OnChangUsageAbility.Raise(_usage, 0);
}

void VehicleAbility::HideVisual() {
    const auto visual = std::exchange(_currentAbilityVisual, nullptr);
    if (visual && visual->IsShownOn(_controller) && !visual->OnDisabling) visual->Hide();
}

Routine VehicleAbility::CountCooldown() {
    while (_cooldown > 0) {
        co_await NextFrame();
        _cooldown -= Time::Delta();
    }
}

Routine VehicleAbility::AnnounceSpent(float delay) {
    if (delay > 0) co_await WaitSeconds(delay);
    _controller->OnRollingAbility.Raise(nullptr, false, Ability::Identity::None);
    _controller->OnReceiveAbility.Raise(false);
    _controller->OnPlayerUsedAllItems.Raise(true);
}

void VehicleAbility::TrackReceipt(const Ability& ability) {
    using namespace FirebaseManager::ParameterName;
    if (!IsTrackedCar(*_controller)) return;

    const auto& tracker = Global<VehicleSlots>();
    timeGetCurrentItem = tracker.RaceTime(_controller);
    LogSpeedEvent(*_controller, FirebaseManager::EventName::INGAME_ITEM_GET,
                  {{ITEM_NAME, EnumName(ability.Id)},
                   {ITEM_LEVEL, ability.Level + 1},
                   {PROGRESS, static_cast<int>(tracker.CompletedPathPercent(_controller))},
                   {TIMEPLAY_GET, timeGetCurrentItem}});
}

void VehicleAbility::TrackUse(const Ability& ability) const {
    using namespace FirebaseManager::ParameterName;
    if (!IsTrackedCar(*_controller)) return;

    GameplayEventManager::Instance().OnPlayerUsingItem.Raise(ability.Id);
    LogSpeedEvent(*_controller, FirebaseManager::EventName::INGAME_ITEM_USE,
                  {{ITEM_NAME, EnumName(ability.Id)},
                   {ITEM_LEVEL, ability.Level + 1},
                   {TIMEPLAY_GET, timeGetCurrentItem},
                   {TIMEPLAY_USE, Global<VehicleSlots>().RaceTime(_controller)}});
}

}  // namespace race
