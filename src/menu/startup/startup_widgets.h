#pragma once

#include <string>

#include "engine/animation/tween.h"
#include "engine/gui/canvas.h"
#include "engine/gui/rect_transform.h"
#include "engine/gui/text/text.h"
#include "menu/layer.h"

namespace menu {

class DownloadDataLayer;

/// The start-up screen's backdrop. It moves to the interface camera when start-up is over, and goes with the screen.
class DownloadDataLayerBackground : public Component {
public:
    DESCRIBED(DownloadDataLayerBackground);

private:
    void WhenCreated() override;

    void OnStartDownload();
    void Hide() { Destroy(GetObject()); }

    Weak<Canvas> _canvas;
};

/// Glides after the start-up's progress, and gives it in per cent.
class DownloadDataLoadingBar : public Component {
public:
    DESCRIBED(DownloadDataLoadingBar);

private:
    void WhenCreated() override;
    void EachFrame() override;

    Weak<DownloadDataLayer> _control;
    Weak<RectTransform> _loadingSlider;  ///< At its full width in content.
    Weak<Text> _loadingText;

    Vector2 _originalSizeDelta;
    float _width = 0;
};

/// A second bar, which shows while design files are downloaded.
class UpdateConfigProgress : public Component {
public:
    DESCRIBED(UpdateConfigProgress);

private:
    void WhenEnabled() override;
    void WhenDisabled() override;

    void ConfigDownloading(bool isDownloading);
    void UpdateConfigBarProgress(int step, float percent);
    void SetProgress(float progress);

    Weak<SceneObject> _configDownload;
    Weak<Transform> _configLoadingBar;
    Weak<Text> _progressTxt;

    float _currentProgress = 0;
    Tween _tween;
};

}  // namespace menu
