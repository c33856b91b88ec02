#pragma once

#include "engine/gui/graphics/image.h"
#include "engine/gui/text/text.h"
#include "engine/tasks/cancellation.h"
#include "menu/progression/collection/gallery_data.h"
#include "ui/dynamic_list/element.h"

namespace menu {

/// The heading of a class of cars.
class GalleryCarGroupElement : public Component, public IDataLoader {
public:
    DESCRIBED(GalleryCarGroupElement);

    void LoadData(const std::any& data) override;

protected:
    virtual void ShowTitle(int id);

    Weak<Text> titleTxt;

private:
    Weak<Text> countTxt;
    Weak<Text> totalTxt;
};

/// The heading of a car's accessories.
class GalleryAccessoryGroupElement : public GalleryCarGroupElement {
public:
    DESCRIBED(GalleryAccessoryGroupElement);

private:
    void ShowTitle(int id) override;

    Weak<Image> carImg;
    CancellationSource _carLoad;
};

/// Something in the collection. A tap shows it closely, once the player has collected any of it.
class GalleryItem : public Component, public IDataLoader {
public:
    DESCRIBED(GalleryItem);

    void LoadData(const std::any& data) override;
    void OnShowDetail();

protected:
    virtual void SetNameAndIcon() = 0;
    virtual void ShowPreview() = 0;
    /// The term that says how to get it.
    virtual std::string_view UnlockHint() const = 0;

    template <class Record>
    Shared<Record> Data() const {
        return Shared<Record>(std::static_pointer_cast<Record>(_data.Pointer()));
    }

    Weak<Text> nameTxt;
    Weak<Text> subNameTxt;
    Weak<Image> iconImg;
    CancellationSource _iconLoad;

private:
    Weak<SceneObject> lockGO;
    Weak<SceneObject> fullGO;
    Weak<SceneObject> hideGO;
    Weak<SceneObject> claimDot;  ///< Its preview has a reward to collect.

    Shared<GalleryItemData> _data;
};

class GalleryCarItem : public GalleryItem {
public:
    DESCRIBED(GalleryCarItem);

private:
    void SetNameAndIcon() override;
    void ShowPreview() override;
    std::string_view UnlockHint() const override { return "ui_popup_fb_getcar"; }
};

class GalleryAccessoryDataItem : public GalleryItem {
public:
    DESCRIBED(GalleryAccessoryDataItem);

private:
    void SetNameAndIcon() override;
    void ShowPreview() override;
    std::string_view UnlockHint() const override { return "ui_popup_fb_getaccessory"; }

    Weak<Image> carIconImg;
    CancellationSource _carIconLoad;
};

}  // namespace menu
