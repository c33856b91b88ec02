#pragma once

#include "engine/animation/tween.h"
#include "engine/gui/text/text.h"
#include "menu/layer.h"
#include "net/download/download_file.h"

namespace menu {

/// Two bars for bundles that are fetched on demand: the present one, and the whole batch. The last to be enabled gets
/// the reports.
class UpdateBundleProgress : public Component {
public:
    DESCRIBED(UpdateBundleProgress);

private:
    void WhenEnabled() override;
    void WhenDisabled() override;

    void BundleDownloading(bool isDownloading);
    /// `current` counts from 0.
    void UpdateBundleBarProgress(std::int64_t size, std::int64_t newSize, int totalBundleDownload, int current,
                                 StateType stateType);
    /// Returns the share that has come.
    float ShowBundle(std::int64_t loaded, std::int64_t size, int stage);
    void ShowBatch(float done, int total);

    Weak<SceneObject> _bundleDownload;
    Weak<Text> _bundleStateDownloadPercentTxt;
    Weak<Transform> _bundleLoadingBar;
    Weak<Text> _bundleLoadingText;
    Weak<Text> _progressTxt;
    Weak<Transform> _progressBar;

    std::int64_t _currentSize = 0;
    Tween _tween;
};

}  // namespace menu
