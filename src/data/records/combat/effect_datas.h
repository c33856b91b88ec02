#pragma once

#include "data/records/enums/combat_enums.h"
#include "data/records/record.h"
#include "data/records/values/vectors.h"

namespace data {

/// What an effect does to one car.
struct CarEffect {
    DESCRIBED(CarEffect);

    float Duration{};
    float AddSpeed{};
    bool BlockUseItem{};
    bool BlockUseNitro{};
    bool StopNitroImmediate{};
};

/// The settings of one pick-up effect.
struct EffectItem {
    DESCRIBED(EffectItem);

    data::EffectType EffectType{};
    int ActiveTime{};
    float CoolDown{};
    float Duration{};
    Vector2D Range{};
    Shared<CarEffect> MyCar{};     ///< On the user.
    Shared<CarEffect> OtherCar{};  ///< On the car that is hit.
};

/// Where an item box stands on a track.
struct EffectItemPos {
    DESCRIBED(EffectItemPos);

    Vector3D Position{};
    float ReSpawnTime{};
};

/// The pick-up effects and their odds.
struct EffectDatas {
    DESCRIBED(EffectDatas);

    List<Shared<EffectItem>> EffectItems{};
    Dictionary<EffectType, List<int>> Rates{};  ///< For each effect, a row of weights.
    Dictionary<EffectType, List<int>> NitroData{};

    /// Draws an effect by column `number` of `Rates`, or evenly when that column has no weight. Absent when the effect
    /// that was drawn has no item.
    Shared<EffectItem> GetCurrentEffect(int number) const;
};

}  // namespace data
