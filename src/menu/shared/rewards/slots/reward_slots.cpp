#include "common/pools/pool.h"
#include "engine/core/describe.h"
#include "engine/scene/instantiate.h"
#include "menu/shared/rewards/details/accessory_detail.h"
#include "menu/shared/rewards/fly/reward_effect.h"
#include "menu/shared/rewards/open.h"
#include "ui/chests/card_flip_animation.h"
#include "ui/layers/layer_game_play_ui_helper.h"
#include "ui/layers/layer_manager.h"

namespace menu {

/// Gives the chests' cards their popups, in the menu and after a race, and their flight to the garage.
class RewardSlots : public Component {
public:
    DESCRIBED(RewardSlots);

private:
    void WhenCreated() override {
        PlayRewardEffect.Set(Bind(this, &RewardSlots::Fly));
        CardPopups::ShowPopupPackDetailAccessory.Set(Bind(this, &RewardSlots::ShowAccessory));
        CardPopups::ShowPopupPackDetailCar.Set(Bind(this, &RewardSlots::ShowCar));
        CardPopups::ShowPopupPackDetailReward.Set(Bind(this, &RewardSlots::ShowReward));
        CardPopups::ShowPopupCarRewardLayerInShop.Set(
            [](Shared<CarData> car, Action<> onClosed) { ShowPopupCarRewardLayerInShop(car, onClosed); });
    }

    void Fly(Weak<Transform> from, RewardType type, int id) {
        Pool::GetFromPool(_rewardEffect)->Play(type, id, 1, from);
    }
    void ShowAccessory(const Shared<AccessoryData>& accessory, Weak<RectTransform> card) {
        const PopupPackDetailAccessoryData data{accessory, card};
        if (LayerManager::Instance()) {
            ShowPopupPackDetailAccessory(data);
        } else {
            InRace<PopupPackDetailAccessory>(LayerType::PopupPackDetailAccessory)->SetupData(data);
        }
    }
    void ShowCar(const Shared<CarData>& car, Weak<RectTransform> card, float scale) {
        const PopupPackDetailCarData data{car, card, scale};
        if (LayerManager::Instance()) {
            ShowPopupPackDetailCar(data);
        } else {
            InRace<PopupPackDetailCar>(LayerType::PopupPackDetailCar)->InitData(data);
        }
    }
    void ShowReward(const Shared<RewardItem>& reward, Weak<RectTransform> card) {
        const PopupPackDetailRewardData data{reward, card};
        if (LayerManager::Instance()) {
            ShowPopupPackDetailReward(data);
        } else {
            InRace<PopupPackDetailReward>(LayerType::PopupPackDetailReward)->InitData(data);
        }
    }

    /// The race knows nothing of these popups, so their host joins its scene at the first tap.
    template <class Popup>
    Weak<Popup> InRace(LayerType type) const {
        auto host = Scenes::Find<LayerGamePlayUIHelper>();
        if (!host) host = Instantiate(_raceHost);
        return host->ShowLayer(type).template As<Popup>();
    }

    Weak<RewardEffect> _rewardEffect;
    Weak<LayerGamePlayUIHelper> _raceHost;
};

DESCRIBE(RewardSlots, FIELD(_rewardEffect), FIELD(_raceHost));

}  // namespace menu
