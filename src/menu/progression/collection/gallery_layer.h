#pragma once

#include "engine/gui/controls/dropdown.h"
#include "engine/gui/controls/toggle.h"
#include "menu/progression/collection/gallery_abilities.h"
#include "ui/toggles/tab_groups.h"

namespace menu {

/// A tab of the filter by class.
class GalleryClassCarTabToggle : public Component {
public:
    DESCRIBED(GalleryClassCarTabToggle);

    services::FilterTier FilterTier() const { return _filterTier; }
    /// The badge of a class that has something new. A new filter takes it away.
    void SetActivateNoti(bool isOn) { _noti->SetActive(isOn); }
    bool GetActivateNoti() const { return _noti->IsActiveSelf(); }
    Event<> OnSelected;

private:
    void WhenCreated() override;
    void OnTabToggle(bool isOn);

    services::FilterTier _filterTier = services::FilterTier::All;
    Weak<Toggle> _toggle;
    Weak<Text> labelTxt;
    Weak<SceneObject> _noti;
};

/// All cars and accessories of the game, with what the player has collected of them, and all skills and items.
class GalleryLayer : public LayerBase {
public:
    DESCRIBED(GalleryLayer);

    /// Begins with the cars.
    void InitLayer();

    // For the tabs.
    void ShowCars(bool isOn) { OnTab(GalleryType::Car, isOn); }
    void ShowAccessories(bool isOn) { OnTab(GalleryType::Accessory, isOn); }
    void ShowSkillsAndItems(bool isOn) { OnTab(GalleryType::SkillAndItem, isOn); }
    void OnFilterOwn(int own);

private:
    void WhenCreated() override;
    void WhenDestroyed() override;

    void OnTab(GalleryType type, bool isOn);
    void ReloadData();
    void ReloadFilter();
    void FilterData();
    Weak<GalleryPanelBase> PanelOf(GalleryType type) const;

    Weak<GalleryCarsPanel> galleryCarsPanel;
    Weak<GalleryAccessoryPanel> galleryAccessoryPanel;
    Weak<GallerySkillAndItemPanel> gallerySkillAndItemPanel;
    Weak<ToggleEffectorGroup> _tabs;
    Weak<SceneObject> galleryFilter;
    Weak<SceneObject> noResultView;
    Weak<Dropdown> _ownFilter;
    std::vector<Weak<GalleryClassCarTabToggle>> _tierTabs;  ///< The first stands for all.

    GalleryType _currentGalleryType = GalleryType::Car;
    FilterOwn _own = FilterOwn::All;
    FilterTier _tier = FilterTier::All;
};

}  // namespace menu
