#include "menu/shared/items/cars/car_status_info.h"

#include "common/text/ui_text_content.h"
#include "data/config/accessory_queries.h"
#include "data/config/combat_queries.h"
#include "engine/core/describe.h"
#include "engine/math/scalar.h"
#include "engine/text/format.h"
#include "net/store/garage/accessories.h"

namespace menu {
namespace {

using PassiveEffects::Side;

void Fill(MonoPool<Text>& lines, const List<std::string>& texts) {
    lines.BeginSetup();
    for (const auto& text : texts) lines.Get()->SetText(text);
    lines.EndSetup();
}

/// The strength of each accessory's first effect, summed by combat item. An accessory without one adds nothing.
List<std::string> SummedEffects(const List<Shared<AccessoryData>>& accessories, Side side) {
    auto strengths = Dictionary<int, float>::New();
    for (const auto& accessory : accessories) {
        const auto effects = accessory ? PassiveEffects::Of(*accessory, side) : nullptr;
        const auto design = effects.IsEmpty() ? nullptr : ConfigData::GetAccessoryById(accessory->itemId);
        if (!design) continue;

        const auto effect = effects.First();
        if (const auto strength = PassiveEffects::Strength(*effect, PassiveEffects::Of(*design, side)))
            strengths.GetOrAdd(effect->id) += *strength;
    }

    auto texts = List<std::string>::New();
    for (const auto& [itemId, strength] : strengths) {
        if (const auto item = ConfigData::GetCombatItemInfoById(itemId))
            texts.Add(PassiveEffects::Sentence(side, *item, strength));
    }
    return texts;
}

List<std::string> EveryEffect(const List<Shared<AccessoryData>>& accessories, Side side) {
    auto texts = List<std::string>::New();
    for (const auto& accessory : accessories) {
        const auto design = accessory ? ConfigData::GetAccessoryById(accessory->itemId) : nullptr;
        if (!design) continue;

        for (const auto& effect : PassiveEffects::Of(*accessory, side)) {
            const auto strength = PassiveEffects::Strength(*effect, PassiveEffects::Of(*design, side));
            const auto info = ConfigData::GetItemPassiveEffectInfoById(effect->id);
            const auto pattern = info ? UITextContent::GetI2(info->DescriptionI2) : "";
            if (!strength || pattern.empty()) continue;

            const auto size = ToText(Math::Round(*strength, 1));
            texts.Add(UITextContent::StringFormat(pattern, (side == Side::Advantage ? "-" : "+") + size));
        }
    }
    return texts;
}

}  // namespace

DESCRIBE(PopupCarStatusInfo, FIELD(advantageStatTxt), FIELD(disAdvantageStatTxt), FIELD(content), FIELD(dimButton));

void PopupCarStatusInfo::WhenCreated() {
    _advantageStatHolder = {advantageStatTxt, content};
    _disAdvantageStatHolder = {disAdvantageStatTxt, content};
    dimButton->OnClick += Bind(this, [this] { GetObject()->SetActive(false); });
}

void PopupCarStatusInfo::SetupData(const String& carInstanceId) {
    const auto accessories = DataManagerStatic::GetAccessoryDataEquipByCar(carInstanceId).Values();
    GetObject()->SetActive(!accessories.IsEmpty());
    if (accessories.IsEmpty()) return;

    Fill(_advantageStatHolder, SummedEffects(accessories, Side::Advantage));
    Fill(_disAdvantageStatHolder, SummedEffects(accessories, Side::Disadvantage));
}

Task<> PopupCarStatusInfo::SetupDataExtend(String /*carInstanceId*/, List<Shared<AccessoryData>> accessoryDatas) {
    GetObject()->SetActive(!accessoryDatas.IsNull());
    if (accessoryDatas.IsNull()) co_return;

    Fill(_advantageStatHolder, EveryEffect(accessoryDatas, Side::Advantage));
    Fill(_disAdvantageStatHolder, EveryEffect(accessoryDatas, Side::Disadvantage));
}

}  // namespace menu
