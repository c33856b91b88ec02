#include "menu/shared/items/cars/car_stat_rows.h"

#include "data/rules/cars/accessory_stats.h"
#include "engine/core/describe.h"
#include "engine/text/format.h"
#include "menu/shared/items/change_colors.h"
#include "ui/basics/widget_tools.h"
#include "ui/setters/safe_setters.h"

namespace menu {
namespace {

constexpr float CountSeconds = 0.4f;
constexpr Color ValueBarColor = Color::FromRgb(0xFFB400);

}  // namespace

DESCRIBE(CarIndexInfo, FIELD(Type), FIELD(IndexTxt), FIELD(IndexAddTxt), FIELD(MaxIndexTxt), FIELD(IndexSlider),
         FIELD(IndexAddSlider), FIELD(MaxIndexSlider), FIELD(BaseMaxIndex), FIELD(AddSliderFillImage).Optional(),
         FIELD(ValueSliderFillImage).Optional(), FIELD(Button).Optional(), FIELD(DescriptionPos).Optional(),
         FIELD(CountsWholeSpeed));
DESCRIBE(UpgradeCarIndexElement, FIELD(Row));
DESCRIBE(CarIndexStat, FIELD(type), FIELD(indexTxt), FIELD(maxIndexTxt), FIELD(indexSlider), FIELD(maxIndexSlider),
         FIELD(baseMaxIndex));

void CarIndexInfo::SetupData(float index, float addIndex, float maxIndex, bool isPlayAnim) {
    maxIndex = std::max(maxIndex, index + addIndex);  // Parts, and the last levels, can lift a car above its own limit.
    IndexTxt->SetEnabled(false);
    ShowText(IndexAddTxt, index + addIndex, isPlayAnim);
    IndexAddTxt->SetColor(ColorOfChange(addIndex));
    MaxIndexTxt->SetText(TUtilitis::FormatIndexStat(maxIndex, Type));
    ShowBars(index, index + addIndex);
    MaxIndexSlider->SetValue(maxIndex / BaseMaxIndex);
}

void CarIndexInfo::ShowBars(float before, float after) {
    IndexSlider->SetValue(std::min(before, after) / BaseMaxIndex);
    IndexAddSlider->SetValue(std::max(before, after) / BaseMaxIndex);
    if (ValueSliderFillImage) ValueSliderFillImage->SetColor(ValueBarColor);
    if (AddSliderFillImage) AddSliderFillImage->SetColor(after < before ? LossColor : GainColor);
}

void CarIndexInfo::ShowText(Weak<Text> label, float value, bool isPlayAnim) const {
    if (isPlayAnim) {
        TUtilitis::TextUpgradeTween(label, value, CountSeconds, CountsWholeSpeed && Type == CarIndexType::Speed);
    } else {
        label->SetText(TUtilitis::FormatIndexStat(value, Type));
    }
}

void CarIndexInfo::SetupDataToComparing(float index, float addIndex, float maxIndex, bool isPlayAnim) {
    currentValue = index + addIndex;
    IndexTxt->SetEnabled(true);
    MaxIndexTxt->SetEnabled(false);
    IndexAddTxt->SetEnabled(false);
    IndexAddSlider->GetObject()->SetActive(false);
    MaxIndexSlider->GetObject()->SetActive(true);

    ShowText(IndexTxt, currentValue, isPlayAnim);
    MaxIndexTxt->SetText(TUtilitis::FormatIndexStat(maxIndex, Type));
    ShowBars(index, currentValue);
}

void CarIndexInfo::SetComparedResult(float comparedIndex, Color betterColor, Color worstColor, Color equalColor) {
    MaxIndexTxt->SetEnabled(false);
    IndexAddTxt->SetEnabled(false);

    const float difference = currentValue - comparedIndex;
    const auto color = difference > 0 ? betterColor : difference < 0 ? worstColor : equalColor;
    IndexTxt->SetColor(color);
    IndexAddSlider->GetObject()->SetActive(difference != 0);
    if (difference == 0) return;

    if (difference > 0) IndexSlider->SetValue(comparedIndex / BaseMaxIndex);
    IndexAddSlider->SetValue(std::max(currentValue, comparedIndex) / BaseMaxIndex);
    if (AddSliderFillImage) AddSliderFillImage->SetColor(color);
}

float CarIndexInfo::GetCarIndex(const CarBaseIndex& carBaseIndex) const {
    return QuorUtils::RoundDecimal(TUtilitis::GetCarIndex(carBaseIndex, Type), 2);
}

float CarIndexInfo::GetCarMaxIndex(const Shared<CarData>& carData) const {
    return QuorUtils::RoundDecimal(TUtilitis::GetCarMaxIndex(carData, Type), 2);
}

void CarIndexInfo::Dispose() {
    if (Button) Button->OnClick.RemoveAll();
}

float CarIndexStat::GetCarMaxIndex(const Shared<CarData>& carData) const {
    return QuorUtils::RoundDecimal(TUtilitis::GetCarMaxIndex(carData, type), type == CarIndexType::Speed ? 0 : 2);
}

void CarIndexStat::SetupData(float index, float maxIndex) {
    indexTxt->SetText(ToText(index));
    maxIndexTxt->SetText(ToText(maxIndex));
    indexSlider->SetValue(index / baseMaxIndex);
    maxIndexSlider->SetValue(maxIndex / baseMaxIndex);
}

void CarIndexStat::SetupDataMarketPlace(float index, float /*maxIndex*/, float addedIndexValue) {
    indexTxt->SetText(ToText(index + addedIndexValue));
    indexSlider->SetValue((index + addedIndexValue) / baseMaxIndex);
    maxIndexTxt->SetEnabled(false);
    maxIndexSlider->GetObject()->SetActive(false);
}

}  // namespace menu
