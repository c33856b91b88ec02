#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "data/layer.h"
#include "engine/core/asset.h"

namespace data {

/// The measures of a layout's track, without the track.
class Course : public Asset {
public:
    DESCRIBED(Course);

    static std::string KeyOf(std::string_view layout) { return "course/" + std::string(layout); }

    float LapLength = 0;         ///< In metres.
    std::vector<float> BoxRows;  ///< How far round the lap there are item boxes, in metres from the gate.
};

}  // namespace data
