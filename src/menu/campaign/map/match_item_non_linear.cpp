#include "menu/campaign/map/match_item_non_linear.h"

#include "common/text/ui_text_content.h"
#include "data/config/chest_queries.h"
#include "data/config/race_reward_queries.h"
#include "data/records/chests/battle_chest.h"
#include "data/records/player/player_data.h"
#include "data/records/race/battle_config.h"
#include "data/records/values/reward_item.h"
#include "engine/core/describe.h"
#include "menu/campaign/events.h"
#include "net/store/player.h"
#include "services/events/store_events.h"
#include "ui/popups/popup_feedback.h"

namespace menu {

DESCRIBE(DifficultyLook, FIELD(Difficulty), FIELD(Chest));

DESCRIBE(MatchItem_NonLinear, FIELD(_difficultItems), FIELD(_difficultImages), FIELD(_chestImage), FIELD(_looks),
         FIELD(_progressChestImage), FIELD(_remainingMatchesText), FIELD(rewardText), METHOD(ExplainDifficulties));

void MatchItem_NonLinear::WhenCreated() {
    MatchItem_Base::WhenCreated();
    EventManager::OnBattleChestItemsChangeStatusLocalSuccess += Bind(this, [this] {
        if (Data()) LoadBattleChestInfo();
    });
}

void MatchItem_NonLinear::LoadMatchData(Shared<MatchItemData> match) {
    MatchItem_Base::LoadMatchData(match);
    LoadMatchAnimation();

    for (const auto& label : _difficultItems) label->OnLoadDifficultType(match->MatchIndex, match->MatchState);
    const auto& look = _looks.at(match->MatchIndex);
    _difficultImages->SetSprite(look.Difficulty);
    _chestImage->SetSprite(look.Chest);
    LoadBattleChestInfo();
    LoadReward();
}

void MatchItem_NonLinear::LoadBattleChestInfo() {
    const auto chests = DataManagerStatic::PlayerData()->BattleChestInfo;
    int remaining = 1;
    int of = 1;  // The first chest of all comes with the first win.
    if (chests && chests->RewardedCounts >= 1) {
        of = ConfigData::GetRequiredWinsByDifficulty(Data()->MatchIndex);
        const auto onMap = chests->Progress.GetOrDefault(std::to_string(Data()->MapIndex));
        const int won = Data()->MatchIndex < onMap.Count() ? onMap[Data()->MatchIndex]->Current : 0;
        remaining = std::max(of - won, 0);
    }
    _progressChestImage->SetFillAmount(of > 0 ? static_cast<float>(remaining) / static_cast<float>(of) : 0);
    const bool isWaitingForSlot = remaining == 0;
    _remainingMatchesText->SetText(isWaitingForSlot
                                       ? UITextContent::GetI2("Campaign/ChestWaits")
                                       : fmt::format("{} {}", remaining, UITextContent::GetI2("mainmenu_chest_left")));
}

void MatchItem_NonLinear::LoadReward() {
    const int cash = Data()->RewardItems.Sum([](const auto& reward) {
        const bool isCash =
            reward->RewardType == RewardType::Currency && reward->ItemId == static_cast<int>(CurrencyId::Cash);
        return isCash ? reward->Quantity : 0;
    });
    const float share = ConfigData::GetBonusConfficient()->DifficultCoefficient[Data()->MatchIndex];
    rewardText->SetText(fmt::format("{}~", static_cast<float>(cash) * share));
}

std::string MatchItem_NonLinear::PowerText() const {
    const auto [own, required] = Data()->PowerRequirement;
    const std::string_view colour = IsLocked() ? "white" : own < required ? "#FF4D5E" : "#4CD97B";
    return fmt::format("<color={}>{}~</color>", colour, required);
}

void MatchItem_NonLinear::OnToggleValueChange(bool isOn) {
    MatchItem_Base::OnToggleValueChange(isOn);
    if (isOn) EventManager::OnScaleMap.Raise(Data()->MapIndex);
}

void MatchItem_NonLinear::ExplainDifficulties() {
    ui::ShowPopupFeedback(UITextContent::GetI2("ui_main_nonlinear_descript"));
}

}  // namespace menu
