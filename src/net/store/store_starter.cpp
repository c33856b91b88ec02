#include "data/rules/cars/rule_sources.h"
#include "engine/core/application.h"
#include "engine/core/describe.h"
#include "engine/scene/component.h"
#include "net/api/tapped_calls.h"
#include "net/offline/pending_queue.h"
#include "net/store/account/lost_changes.h"
#include "net/store/account/player_analytics.h"
#include "net/store/economy/free_rewards.h"
#include "net/store/garage/accessories.h"
#include "net/store/player.h"
#include "net/store/progress/midnight.h"
#include "services/ads/admob_manager.h"
#include "services/user/user_data.h"

namespace net {

/// On the persistent root: answers what the lower layers ask of the player's store.
class StoreStarter : public Component {
public:
    DESCRIBED(StoreStarter);

private:
    void WhenCreated() override {
        CarRuleSources::Current().GetEquippedAccessories = [](const String& carInstanceId) {
            return DataManagerStatic::GetAccessoryDataEquipByCar(carInstanceId).Values();
        };
        UserData::Current().GetAccountId = [] {
            const auto player = DataManagerStatic::PlayerData();
            return player ? player->AccountId : String();
        };
        AdCounters::Current().FirebaseTrackingAdCounter = &DataManagerStatic::FirebaseTrackingAdCounter;
        AdCounters::Current().UpdateAdsCounter = &DataManagerStatic::UpdateAdsCounter;
    }

    void WhenStarted() override {
        LocalDatabaseManager::OnCallGivenUp += &ApiManager::TappedCalls::NoteLostChange;
        LocalDatabaseManager::OnLateAnswer += &ApiManager::TappedCalls::NoteLostChange;
        Application::OnPause() += Bind(this, [](bool isPaused) {
            if (!isPaused) DataManagerStatic::LostChanges::NoteReturn();
        });
    }

    void EachFrame() override {
        DataManagerStatic::LostChanges::SettleWhenPossible();
        DataManagerStatic::RenewWhatHasEnded();
    }
};

DESCRIBE(StoreStarter);

}  // namespace net
