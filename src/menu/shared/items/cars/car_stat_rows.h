#pragma once

#include "data/display/stat_labels.h"
#include "data/records/cars/car_base_index.h"
#include "data/records/cars/car_data.h"
#include "engine/gui/controls/button.h"
#include "engine/gui/controls/slider.h"
#include "engine/gui/graphics/image.h"
#include "engine/gui/text/text.h"
#include "menu/layer.h"

// The rows of a car's stats. Their bars are full at `BaseMaxIndex`.
namespace menu {

/// A row that a screen holds. Two bars lie over each other, and the part of the longer one that sticks out is the
/// change; a third one behind them shows how far the car can go.
struct CarIndexInfo {
    DESCRIBED(CarIndexInfo);

    /// The stat at `index`, changed by `addIndex`.
    void SetupData(float index, float addIndex, float maxIndex, bool isPlayAnim);

    // To compare the row with another car's, call the first, then the second.

    void SetupDataToComparing(float index, float addIndex, float maxIndex, bool isPlayAnim);
    void SetComparedResult(float comparedIndex, Color betterColor, Color worstColor, Color equalColor);
    float GetCurrentIndexValue() const { return currentValue; }

    // To two decimals; 0 for a row without a stat.

    float GetCarIndex(const CarBaseIndex& carBaseIndex) const;
    float GetCarMaxIndex(const Shared<CarData>& carData) const;
    std::string GetDescription() const { return TUtilitis::GetCarIndexDescription(Type); }
    void Dispose();

    CarIndexType Type = CarIndexType::None;
    Weak<Text> IndexTxt;     ///< Only while comparing.
    Weak<Text> IndexAddTxt;  ///< After the change.
    Weak<Text> MaxIndexTxt;
    Weak<Slider> IndexSlider;
    Weak<Slider> IndexAddSlider;
    Weak<Slider> MaxIndexSlider;
    float BaseMaxIndex = 1;
    Weak<Image> AddSliderFillImage;
    Weak<Image> ValueSliderFillImage;
    Weak<engine::Button> Button;
    Weak<Transform> DescriptionPos;
    bool CountsWholeSpeed = true;  ///< While a speed counts up or down.
    float currentValue = 0;

private:
    void ShowBars(float before, float after);
    void ShowText(Weak<Text> label, float value, bool isPlayAnim) const;
};

/// A row that stands by itself.
class UpgradeCarIndexElement : public Component {
public:
    DESCRIBED(UpgradeCarIndexElement);

    void SetupData(float index, float addIndex, float maxIndex, bool isPlayAnim) {
        Row.SetupData(index, addIndex, maxIndex, isPlayAnim);
    }
    float GetCarIndex(const CarBaseIndex& carBaseIndex) const { return Row.GetCarIndex(carBaseIndex); }
    float GetCarMaxIndex(const Shared<CarData>& carData) const { return Row.GetCarMaxIndex(carData); }
    std::string GetDescription() const { return Row.GetDescription(); }
    CarIndexType Type() const { return Row.Type; }
    void Dispose() { Row.Dispose(); }

    CarIndexInfo Row;
};

/// The simplest row: a value and its maximum.
struct CarIndexStat {
    DESCRIBED(CarIndexStat);

    float GetCarIndex(const CarBaseIndex& carBaseIndex) const { return TUtilitis::GetCarIndex(carBaseIndex, type); }
    /// Speed in whole numbers, the others to two decimals.
    float GetCarMaxIndex(const Shared<CarData>& carData) const;

    void SetupData(float index, float maxIndex);
    /// Without the maximum.
    void SetupDataMarketPlace(float index, float maxIndex, float addedIndexValue);

    CarIndexType type = CarIndexType::None;
    Weak<Text> indexTxt;
    Weak<Text> maxIndexTxt;
    Weak<Slider> indexSlider;
    Weak<Slider> maxIndexSlider;
    float baseMaxIndex = 1;
};

}  // namespace menu
