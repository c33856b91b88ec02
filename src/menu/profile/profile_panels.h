#pragma once

#include <vector>

#include "data/display/profile_views.h"
#include "engine/gui/controls/toggle.h"
#include "engine/gui/graphics/image.h"
#include "engine/gui/text/text.h"
#include "menu/shared/players/racer_car_icon.h"
#include "ui/icons/icon_tables.h"
#include "ui/icons/quality_displays.h"
#include "ui/toggles/toggle_effector_pro.h"

namespace menu {

/// What the garage of a profile is sorted by, in the order of its tabs.
enum class GarageProfileSortingType { Favorite, Power };
DESCRIBED_ENUM(GarageProfileSortingType);

/// A car of the profile. A tap shows it in full.
class ProfileGarageCell : public Component {
public:
    DESCRIBED(ProfileGarageCell);

    void Show(Shared<CarDetailData> car, GarageProfileSortingType type);

private:
    void OnCellButtonClicked();

    Weak<CarQualityDisplaySO> carQualityDisplaySO;
    Weak<Image> _background;
    Weak<Text> _brandNameTMP;
    Weak<Text> _carNameTMP;
    Weak<RacerCarIcon> _carIconImg;
    Weak<SceneObject> bottomFavorite;
    Weak<SceneObject> bottomPower;
    Weak<Text> _value;
    Shared<CarDetailData> myOwnCarDetailData;
};

/// The owner's best cars: those raced most often, or the strongest.
class ProfileGarageSortTogglesController : public Component {
public:
    DESCRIBED(ProfileGarageSortTogglesController);

    /// Begins with the favourites.
    void InitExternal(Shared<UserProfileData> userData);

private:
    void ShowFavorites(bool isOn);
    void ShowStrongest(bool isOn);
    void ShowSortResult(GarageProfileSortingType type);

    std::vector<Weak<ToggleEffectorPro>> _tabs;
    std::vector<Weak<ProfileGarageCell>> profileGarageCells;
    List<Shared<CarDetailData>> OwnedCarDetailData;
};

/// What the owner has achieved, in numbers.
class ProfileAchievementPanelController : public Component {
public:
    DESCRIBED(ProfileAchievementPanelController);

    void InitAsyncExternal(const UserProfileData& profileData);

private:
    Weak<Text> _allTimeBest;
    Weak<Text> _racesWon;
    Weak<Text> _carsCollected;
    Weak<Text> _races;
    Weak<Text> _pvpRacesWon;
    Weak<Text> _pvpRaces;
    Weak<Text> _rankName;
    Weak<Image> rankIconImg;
    Weak<RankIconSO> rankIconSO;
};

/// The player's campaign rank, now and at its best. Nothing is known of another player's.
class ProfileRankPanelController : public Component {
public:
    DESCRIBED(ProfileRankPanelController);

    void InitAsyncExternal(const UserProfileData& profileData);

private:
    Weak<Text> _score;
    Weak<Text> _title;
    Weak<Image> _current;
    Weak<Image> _best;
};

}  // namespace menu
