#include "services/user/user_data.h"

#include "data/device/config_files.h"
#include "engine/core/global.h"

namespace services::UserData {

State& Current() {
    return Global<State>();
}

bool HasBundleFile(const String& bundleName) {
    return ConfigHelper::Exists(bundleName, true) && Current().IsBundleComplete(bundleName);
}

}  // namespace services::UserData
