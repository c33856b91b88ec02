#include "data/config/race_reward_queries.h"
#include "engine/content/scene_loading.h"
#include "engine/core/describe.h"
#include "engine/scene/scene.h"
#include "menu/campaign/open.h"
#include "menu/chat/open.h"
#include "menu/friends/open.h"
#include "menu/progression/open.h"
#include "net/store/economy/free_rewards.h"
#include "net/store/player.h"
#include "net/store/social/mail.h"
#include "race/results/scoring.h"
#include "race/session/race_scenes.h"
#include "services/events/chat_events.h"
#include "services/events/store_events.h"
#include "tools/fakes/fake_end_game_result.h"
#include "tools/fakes/fake_game_data.h"
#include "tools/panel/device_account_tool.h"

namespace tools {

/// Opens the menu's own screens with made-up records. They stay until the game is started again, and are never sent.
class FakeScreens : public Component {
public:
    DESCRIBED(FakeScreens);

private:
    template <class Open>
    void InMenu(Open open) {
        const auto panel = DeviceAccountTool::Instance();
        if (!Scenes::Named(race::RaceScenes::Menu)) return panel->ShowNotification("Only the menu has this screen.");
        panel->StepAside();
        open();
    }

    void ShowPlayer();
    void ShowMails();
    void ShowChat();
    void ShowGift();
    void ShowCampaign();
    void ShowResults();
};

DESCRIBE(FakeScreens, METHOD(ShowPlayer), METHOD(ShowMails), METHOD(ShowChat), METHOD(ShowGift), METHOD(ShowCampaign),
         METHOD(ShowResults));

void FakeScreens::ShowPlayer() {
    InMenu([] {
        const auto fake = FakeGameDataEditor::GetPlayerDataEditor();
        const auto player = DataManagerStatic::PlayerData();
        player->NickName = fake->NickName;
        player->Level = fake->Level;
        player->Exp = fake->Exp;
        player->Gold = fake->Gold;
        player->Cash = fake->Cash;
        player->EnergyData = fake->EnergyData;
        player->AvatarId = fake->AvatarId;
        player->OwnedAvatar = fake->OwnedAvatar;
        player->BorderId = fake->BorderId;
        player->OwnedBorder = fake->OwnedBorder;
        player->RegionID = fake->RegionID;
        Scenes::LoadAsync(std::string(race::RaceScenes::Menu));  // Every screen reads the player anew.
    });
}

void FakeScreens::ShowMails() {
    InMenu([]() -> Task<> {
        co_await menu::ShowMailBoxLayer();
        co_await DataManagerStatic::RegainMailDataOnServer();  // As the mail box itself does when it opens.
        DataManagerStatic::SaveMailDataOverride(FakeGameDataEditor::GetMailBoxDataEditor());
        EventManager::UpdateLocalDataDone.Raise();
    });
}

void FakeScreens::ShowChat() {
    InMenu([] {
        const auto messages = FakeGameDataEditor::GetListChatItemData();
        EventManager::GetChatItemDatas.Set([messages](const String&) { return messages; });
        menu::ShowChatLayer();
    });
}

void FakeScreens::ShowGift() {
    InMenu([] {
        DataManagerStatic::SetDailyGiftResponseOverride(FakeGameDataEditor::GetDailyGiftDataEditor());
        menu::ShowDailyGiftLayer();
    });
}

void FakeScreens::ShowCampaign() {
    InMenu([] {
        DataManagerStatic::PlayerData()->CampaignProcess = FakeGameDataEditor::GetMapProcessDatas();
        menu::ShowCampaignHorizontalLayer();
    });
}

void FakeScreens::ShowResults() {
    using namespace race::EndGameManagerSharedProperties;
    FakeDataEndGameResult::GenerateFakeData();
    const auto results = GameResult::Current().PersonalResults;
    for (int place = 1; const auto& result : results) result->FinishPosition = place++;
    // Only a player who has qualified sees the achievements.
    const auto player = FindPlayer(results);
    player->Qualified = true;
    constexpr int laps = 2;
    race::EndGameUiData::Current() = {.AchivementDatas = InitAchivementPlayerData(player->AchivementResults),
                                      .RaceStandingItemDatas = InitRaceStandingData(results),
                                      .ListPointStar = ConfigData::GetListPointStar(0, 0, laps)};
    DeviceAccountTool::Instance()->StepAside();
    Scenes::LoadAsync("test_Results");
}

}  // namespace tools
