#pragma once

#include "engine/content/content.h"
#include "engine/platform/files.h"
#include "engine/platform/platform.h"

namespace test {

/// Where the build puts the downloadable bundles, in a folder for the platform.
inline std::filesystem::path BuiltBundleFolder() {
    return engine::Platform::ReadOnlyFolder() / "bundles";
}

/// Makes their content loadable without a download.
inline void MountBuiltBundles() {
    for (const auto& bundle : engine::Files::InFolder(BuiltBundleFolder() / "android")) engine::Content::Mount(bundle);
}

}  // namespace test
