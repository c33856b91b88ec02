/*
 * Supplies the text, colour and value of each car stat for the menus. Label and colour come from
 * one table, `LookOf`, so that the functions for the name, the colour and the tagged text agree.
 * Both overloads of `FormatIndexStat` meet in `StatText`, which writes the number. Translated
 * texts are looked up on each call, so they are not held here.
 */
#include "data/display/stat_labels.h"

#include <fmt/core.h>

#include "common/text/ui_text_content.h"
#include "data/config/car_queries.h"
#include "data/records/accessories/accessory.h"
#include "data/records/accessories/accessory_data.h"
#include "data/records/cars/car_data.h"
#include "engine/core/describe.h"
#include "engine/math/scalar.h"
#include "engine/text/format.h"

namespace data {

DESCRIBE_ENUM(CarIndexType, Speed, Acceleration, Nitro, Durable, None);

namespace TUtilitis {
namespace {

// Both pointers refer to string literals, which live as long as the program, so a copy may be kept
// freely.
struct StatLook {
    const char* Term;
    const char* Colour;
};

StatLook LookOf(CarIndexType type) {
    switch (type) {
        case CarIndexType::Acceleration: return {"ui_utility_car_acceleration", "#81D4FF"};
        case CarIndexType::Nitro: return {"ui_utility_car_nitro", "#FFDC30"};
        case CarIndexType::Durable: return {"ui_utility_car_durability", "#FC7EFF"};
        // Speed has no case of its own: it shares this one with `None` and with any number outside
        // the enum.
        default: return {"ui_utility_car_maxspeed", "#13FF00"};
    }
}

// The type comes as a number so that two enums can share this code. It is only compared with an
// upper bound, so their different order of nitro and durability does not matter. A value of
// 12.3456 is written as 12.35, and `CarIndexType::None` as a dash.
std::string StatText(float value, int type) {
    constexpr int Decimals = 2;
    return type > static_cast<int>(StatType::Nitro) ? "-" : ToText(Math::Round(value, Decimals));
}

}  // namespace

std::string GetCarIndexTypeTxt(CarIndexType type) {
    return UITextContent::GetI2(LookOf(type).Term);
}
std::string GetCarIndexTypeColor(CarIndexType type) {
    return LookOf(type).Colour;
}
std::string GetCarIndexValueColorTxt(CarIndexType type, std::string_view text) {
    return fmt::format("<color={}>{}</color>", LookOf(type).Colour, text);
}

float GetCarIndex(const CarBaseIndex& stats, CarIndexType type) {
    switch (type) {
        case CarIndexType::Speed: return stats.Speed;
        case CarIndexType::Acceleration: return stats.Acceleration;
        case CarIndexType::Nitro: return stats.Nitro;
        case CarIndexType::Durable: return stats.Durable;
        case CarIndexType::None: return 0;
    }
    return 0;
}

// The maximum depends on the car's own record as well as on the configuration found by its id. The
// result is dereferenced at once, so there must be one for any car passed in.
float GetCarMaxIndex(const Shared<CarData>& car, CarIndexType type) {
    return car ? GetCarIndex(*car->GetCarMaxIndexValue(ConfigData::GetCarById(car->Id)), type) : 0;
}

std::string GetCarIndexDescription(CarIndexType type) {
    switch (type) {
        case CarIndexType::Speed: return UITextContent::GetI2("ui_garage_des_speed");
        case CarIndexType::Acceleration: return UITextContent::GetI2("ui_garage_des_acceleration");
        case CarIndexType::Nitro: return UITextContent::GetI2("ui_garage_des_nitro");
        case CarIndexType::Durable: return UITextContent::GetI2("ui_garage_des_durable");
        case CarIndexType::None: return "";
    }
    return "";
}

std::string FormatIndexStat(float value, StatType type) {
    return StatText(value, static_cast<int>(type));
}
std::string FormatIndexStat(float value, CarIndexType type) {
    return StatText(value, static_cast<int>(type));
}

// Nitro is never the answer, and each type not named here counts as durability. The accessory must
// not be null.
CarIndexType GetCarIndexTypeAdd(const Shared<Accessory>& accessory) {
    switch (accessory->Type) {
        case AccessoryType::Spoiler:
        case AccessoryType::Engine: return CarIndexType::Speed;
        case AccessoryType::Rim: return CarIndexType::Acceleration;
        default: return CarIndexType::Durable;
    }
}

float GetCarIndexValue(const Shared<AccessoryData>& /*accessoryData*/, const Shared<CarData>& /*carData*/) {
    return 0;
}

}  // namespace TUtilitis

}  // namespace data
