#include "menu/shop/battle/battle_chest_manager.h"

#include "common/events/static_event_broker.h"
#include "data/config/chest_queries.h"
#include "data/config/config_store.h"
#include "data/records/player/player_data.h"
#include "engine/core/describe.h"
#include "engine/tasks/wait.h"
#include "menu/shop/events.h"
#include "net/store/account/player_lookups.h"
#include "services/events/loading_events.h"
#include "services/events/screen_events.h"
#include "services/events/store_events.h"
#include "ui/layers/layer_manager.h"

namespace menu {
namespace {

constexpr float LongestWaitForTime = 2;
constexpr float SecondsBeforeDrop = 0.6f;

bool IsCampaignOnTop() {
    const auto layers = LayerManager::Instance();
    return layers && layers->GetLastStackLayerType().Contains(LayerType::CampaignHorizontalLayer);
}

}  // namespace

DESCRIBE(BattleChestManager, FIELD(chestSlotGroup), FIELD(_cansvasGroup), FIELD(_itemControllers));

bool BattleChestManager::HasBattleChestBefore() {
    const auto chests = QuorUtils::GetPlayerBattleChestInfo();
    return chests && !chests->ChestItems.IsNull() && (chests->BattleChestInfoState >= 1 || chests->RewardedCounts >= 1);
}

void BattleChestManager::WhenCreated() {
    ShowRow(false);
    EventManager::ReceiveCurrentTimeFromChatServer += Bind(this, [this](DateTime) { _canGetSVChatTime = true; });
    EventManager::OnShowLayerComplete += Bind(this, [this](Shared<ShowLayerData> shown) {
        if (!shown->LayerTypes.Contains(LayerType::CampaignHorizontalLayer)) return;
        if (_hasInit) {
            PlayDropAnims();
        } else {
            StartRow();
        }
    });
    Broker().OnFinishLoadingEveryEvents += Bind(this, [this] {
        if (_hasInit) PlayDropAnims();
    });
    // The answer to a race may come when the map is open already.
    EventManager::OnBattleChestItemsChangeStatusLocalSuccess += Bind(this, [this] {
        if (_hasInit) {
            PlayDropAnims();
        } else if (IsCampaignOnTop()) {
            StartRow();
        }
    });
}

Task<> BattleChestManager::StartRow() {
    if (std::exchange(_isStarting, true)) co_return;

    const auto isGone = DestructionToken();
    co_await WaitUntil([] { return static_cast<bool>(QuorUtils::GetPlayerData()); }, isGone);
    if (HasBattleChestBefore() && ConfigData::NoInternet()) {
        ShowRow(true);
        EventManager::OnConnectionError.Raise();
        co_await WaitUntil([] { return !ConfigData::NoInternet(); }, isGone);
    }
    if (!ConfigData::GetBattleChestConfig()) {
        Log::Info("Battle Chest MainMenu: BattleChestConfig is null, disable battle chest on MainMenu");
    } else if (HasBattleChestBefore()) {
        EventManager::RequestCurrentTimeFromChatServer.CallIfSet();
        for (float waited = 0; !_canGetSVChatTime && waited < LongestWaitForTime; waited += 0.1f)
            co_await WaitSeconds(0.1f, isGone);
        InitRow();
    }
    _isStarting = false;
}

void BattleChestManager::InitRow() {
    _hasInit = true;
    ShowRow(true);  // First, because slots that have not been active yet hear nothing.
    for (std::size_t index = 0; index < _itemControllers.size(); ++index)
        _itemControllers[index]->SetIndexExternal(static_cast<int>(index));
    PlayDropAnims();
}

void BattleChestManager::ShowRow(bool isShown) {
    chestSlotGroup->SetActive(isShown);
    _cansvasGroup->SetAlpha(isShown ? 1 : 0);
}

Task<> BattleChestManager::PlayDropAnims() {
    if (std::exchange(_isWaitingToDrop, true)) co_return;

    co_await WaitSeconds(SecondsBeforeDrop, DestructionToken());
    co_await WaitUntil(&IsCampaignOnTop, DestructionToken());
    _isWaitingToDrop = false;

    std::vector<Weak<BattleChestItemController>> dropped;
    for (const auto& slot : _itemControllers) {
        if (slot->PlayDropAnim()) dropped.push_back(slot);
    }
    for (const auto& slot : dropped) {
        if (slot) co_await slot->ReportDropAnim();  // One by one, as each reply has the state of all.
    }
}

}  // namespace menu
