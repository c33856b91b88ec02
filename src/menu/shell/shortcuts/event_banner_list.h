#pragma once

#include "engine/gui/controls/scroll_view.h"
#include "menu/shell/shortcuts/event_banner.h"
#include "ui/layers/show_layer_data.h"
#include "ui/pools/mono_pool.h"

namespace menu {

/// The banners beside the main screens. Where there are many, the first are in view, and a button shows the others.
class MM_ListEventPanel : public Component {
public:
    DESCRIBED(MM_ListEventPanel);

    /// Fills it again.
    void InitListEventData();
    /// Forgets a banner, and leaves it as it is.
    void OnReloadMMEvent(Weak<MM_EventElement> banner) { _banners.ReleaseItem(banner); }

private:
    void WhenCreated() override;
    void WhenDestroyed() override;

    /// In the shop the player may have taken what is free.
    void OnHideLayer(Shared<ShowLayerData>);
    void OnCloseExpandPanel();
    /// For when the banners go.
    void ReportLastShows();
    void ChangeSizeContent(bool isPlayAnim);

    Weak<SceneObject> expandButton;
    Weak<MM_EventElement> eventElementPF;
    Weak<RectTransform> eventElementContainer;
    Weak<ScrollView> scrollRect;
    int eventShortLimit = 2;
    int eventFullLimit = 6;
    float rowHeight = 140;  ///< With the spacing.
    float edge = 0;         ///< Above the first row and below the last, together.

    MonoPool<MM_EventElement> _banners;
    bool _isClosePanel = true;
    bool _isAtHome = false;  ///< Beside the campaign's map there is no room for live events.
};

}  // namespace menu
