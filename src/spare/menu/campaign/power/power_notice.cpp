#include "spare/menu/campaign/power/power_notice.h"

#include <algorithm>

#include "engine/core/describe.h"

namespace menu {

DESCRIBE(SatisfyDisplayData, FIELD(IsSatisfy), FIELD(Color), FIELD(Sprite));
DESCRIBE_ENUM(PowerConditionItem::PowerType, Current, Require);
DESCRIBE(PowerConditionItem, FIELD(_iconSatisfy), FIELD(_powerText), FIELD(_powerType), FIELD(_satisfyDisplayDatas));
DESCRIBE(PopupNotifyPower, FIELD(_powerText), FIELD(_raceButton), METHOD(Race));

void PowerConditionItem::LoadSatisfyItemData(const SatisfyData& data) {
    const bool looksSatisfied = data.IsSatisfy || _powerType == PowerType::Require;
    const auto look = std::ranges::find(_satisfyDisplayDatas, looksSatisfied, &SatisfyDisplayData::IsSatisfy);
    if (look == _satisfyDisplayDatas.end()) return;

    _iconSatisfy->SetSprite(look->Sprite);
    _iconSatisfy->SetColor(look->Color);
    _powerText->SetColor(look->Color);
    _powerText->SetText(std::to_string(data.PowerValue));
}

void PopupNotifyPower::LoadPowerData(std::pair<int, int> powerValueTuple, Action<> raceAction) {
    _raceAction = std::move(raceAction);
    _raceButton->SetInteractable(true);
    _powerText->SetText(fmt::format("<color=red>{}</color>/ {}", powerValueTuple.first, powerValueTuple.second));
    GetObject()->SetActive(true);
}

void PopupNotifyPower::Race() {
    _raceButton->SetInteractable(false);
    std::exchange(_raceAction, {})();
}

}  // namespace menu
