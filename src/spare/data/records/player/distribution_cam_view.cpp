#include "spare/data/records/player/distribution_cam_view.h"

#include "data/layer.h"
#include "engine/core/global.h"
#include "engine/math/random.h"

namespace data::DistributionCamView {

int& UserThisSessionCounter() {
    struct Counter {
        int Value = -1;
    };
    return Global<Counter>().Value;
}

int GetNewAccountCamView() {
    const int counter = ++UserThisSessionCounter();
    return IsOddNumber(counter == 0 ? Random::Range(0, 2) : counter) ? -1 : -2;
}

}  // namespace data::DistributionCamView
