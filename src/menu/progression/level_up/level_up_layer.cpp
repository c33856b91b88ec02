#include "menu/progression/level_up/level_up_layer.h"

#include <algorithm>

#include "data/config/progression_queries.h"
#include "data/records/api/api_list.h"
#include "engine/core/describe.h"
#include "engine/text/format.h"
#include "menu/progression/open.h"
#include "menu/shared/ads/rewarded_ad.h"
#include "menu/shared/events/bar_events.h"
#include "net/store/economy/currency.h"
#include "net/store/economy/rewards.h"
#include "net/store/player.h"
#include "services/analytics/tracking.h"
#include "services/events/store_events.h"
#include "services/sound/sound_manager.h"
#include "ui/layers/open_layer.h"
#include "ui/popups/refusal.h"
#include "ui/popups/response_cover.h"

namespace menu {
namespace {

constexpr float FlightSeconds = 0.3f;  ///< The rewards have set off by then.

bool IsLevelDue() {
    const auto player = DataManagerStatic::PlayerData();
    return player && Rules::LevelsDue(*player).Level > player->Level;
}

int CashIn(const List<Shared<RewardItem>>& rewards) {
    const auto cash = rewards.Find([](const auto& reward) {
        return reward->RewardType == RewardType::Currency && reward->ItemId == static_cast<int>(CurrencyId::Cash);
    });
    return cash ? cash->Quantity : 0;
}

}  // namespace

DESCRIBE(LevelUpLayer, FIELD(_rewardPanel), FIELD(_animation), FIELD(_levelText), FIELD(_cashX2RewardText),
         FIELD(_buttonClaim), FIELD(_buttonX3Claim), FIELD(_buttonDim), FIELD(_buttonNoThanks), FIELD(_x3CashClip),
         METHOD(WatchAd), METHOD(Claim));

void LevelUpLayer::WhenCreated() {
    LayerBase::WhenCreated();
    EventManager::UpdateLocalDataDone += Bind(this, &LevelUpLayer::FollowAccount);
}

/// Another device may have claimed the level, or earned the next one too.
void LevelUpLayer::FollowAccount() {
    if (!IsActive() || _onWaitingHide) return;
    if (!IsLevelDue()) {
        CloseLayer(LayerType::LevelUpLayer);
    } else if (Rules::LevelsDue(*DataManagerStatic::PlayerData()).Level != _gain.Level) {
        SetupData();
    }
}

void LevelUpLayer::SetupData() {
    const auto player = DataManagerStatic::PlayerData();
    _gain = Rules::LevelsDue(*player);
    _isX3Reward = false;
    _onWaitingHide = false;

    _actionId = std::to_string(player->Level + 1);
    const int cash = CashIn(_gain.Rewards);
    _levelText->SetText(fmt::format("{:02}", _gain.Level));
    _cashX2RewardText->SetText(cash > 0 ? ToText(3 * cash, "N0") : "");
    _rewardPanel->Initialization(_gain.Rewards);
    ShowButtons(cash > 0 ? CaseButton::X2Cash : CaseButton::OnlyCollect);

    const int needed = std::max(ConfigData::GetLevelUpExpOfLevel(_gain.Level), 1);
    _animation->Apply(_gain.Level - player->Level,
                      std::min(static_cast<float>(_gain.Exp) / static_cast<float>(needed), 1.0f));
}

void LevelUpLayer::ShowButtons(CaseButton buttons) {
    _buttonClaim->SetActive(buttons == CaseButton::OnlyCollect);
    _buttonX3Claim->SetActive(buttons == CaseButton::X2Cash);
    _buttonNoThanks->SetActive(buttons == CaseButton::X2Cash);
    _buttonDim->SetActive(buttons == CaseButton::TapToContinue);
}

Task<> LevelUpLayer::WatchAd() {
    if (!co_await WatchRewardedAd(RewardedVideoType::ad_x3_levelup) || _onWaitingHide || _isX3Reward) co_return;

    _isX3Reward = true;
    _rewardPanel->CountCash(3 * CashIn(_gain.Rewards), _x3CashClip->Length());
    SoundManager::Instance()->PlayOneShotFx(_x3CashClip);
    ShowButtons(CaseButton::TapToContinue);
}

Task<> LevelUpLayer::Claim() {
    if (std::exchange(_onWaitingHide, true)) co_return;

    Log::Info("LevelUp: Request!");
    const auto reply = co_await Covered(DataManagerStatic::UpLevelAndClaimReward(_isX3Reward));
    if (IsSuccess(reply)) {
        if (_isX3Reward) Rules::TripleCash(_gain.Rewards);
        LevelUpHelper::Current().OpenChestData.emplace(_gain.Rewards);
        DataManagerStatic::AddItemProcess({.rewardItems = _gain.Rewards,
                                           .action = ApiFireBase::GetApi(ApiList::UpLevelAndClaimReward, _isX3Reward),
                                           .actionId = _actionId,
                                           .haveWatchAds = _isX3Reward});
        EventManager::OnUpLevelComplete.Raise();
        _rewardPanel->FlyToCounters();
        Log::Info("LevelUp: Request success!");
        co_await WaitSeconds(FlightSeconds, DestructionToken());
    }
    co_await CloseLayer(LayerType::LevelUpLayer);
    CheckAccepted(reply);  // A notice that was there before would go with the layer.
}

Task<> ShowPopupLevelUp(Action<> onDone) {
    return OpenLayer<LevelUpLayer>(
        ShowLayerData::NormalPopup(LayerType::LevelUpLayer), [](LevelUpLayer& levelUp) { levelUp.SetupData(); },
        std::move(onDone));
}

DESCRIBE(CheckLevelUp);

Task<bool> CheckLevelUp::CheckRequire() {
    co_return IsLevelDue();
}

void CheckLevelUp::Invoke() {
    ShowPopupLevelUp();
}

DESCRIBE(CheckChestInLevelUp);

Task<bool> CheckChestInLevelUp::CheckRequire() {
    co_return IsLevelDue() || !DataManagerStatic::OwedChestId().IsNullOrEmpty();
}

void CheckChestInLevelUp::Invoke() {
    ShowChests();
}

Task<> CheckChestInLevelUp::ShowChests() {
    auto chests = std::exchange(LevelUpHelper::Current().OpenChestData, std::nullopt);
    if (!chests || !chests->HasAny()) chests = WonChests::Owed();
    if (!chests->HasAny() || !co_await chests->Show()) End();
}

}  // namespace menu
