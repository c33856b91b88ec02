#pragma once

#include "engine/tasks/task.h"
#include "menu/garage/garage_select_car_layer.h"
#include "menu/shared/items/cars/car_row_views.h"
#include "services/events/slots.h"
#include "ui/dynamic_list/dynamic_scroll_view.h"
#include "ui/toggles/toggle_events.h"

namespace menu {

/// A list of cars, under a heading for each class. Its rows are compact or detailed, all together.
class CarListPanel : public GaragePanel {
public:
    DESCRIBED(CarListPanel);

    void SetActive(bool isOn) override;

protected:
    using Row = DynamicScrollViewData::PlaceHolder;

    /// How the list's rows look now. Each cell takes it from here when it is filled.
    struct View {
        CarGarageViewState State = CarGarageViewState::LessInfo;
    };

    void WhenCreated() override;
    void EachFrame() override;
    /// Fills the list as the tab opens.
    virtual void ShowList() = 0;
    virtual View& CurrentView() const = 0;
    /// Tells the cells.
    virtual void AnnounceView(CarGarageViewState state) = 0;
    /// Follows each step as the rows grow or shrink.
    virtual void WhenRowsMove() {}

    Row Heading(CarCategory category) const { return MakeRow(garageTierElementPF, static_cast<int>(category)); }
    template <class Record>
    Row CarRow(const Record& record) const {
        return MakeRow(carRowPF, record);
    }
    /// Replaces the rows. They are compact again.
    void SetRows(const List<Row>& rows);

    Weak<RectTransform> ContentRect() const { return dynamicScrollView->Content(); }
    float ViewportHeight() const { return dynamicScrollView->ScrollControl()->Viewport()->Height(); }
    static float TopOf(const Row& row) { return -row->Position.y - row->Bound.y / 2; }
    static float BottomOf(const Row& row) { return -row->Position.y + row->Bound.y / 2; }

    bool IsShown() const { return canvasGroup->Alpha() > 0; }

    Weak<GarageSelectCarLayer> garageSelectCarLayer;
    Weak<DynamicScrollViewData> dynamicScrollView;
    float _scrollDuration = 0.4f;  ///< Of every movement in the list.

private:
    template <class Record>
    Row MakeRow(Weak<DynamicScrollViewElement> cell, const Record& record) const {
        const auto row = New<DynamicScrollViewPlaceHolder>(cell, record);
        row->Bound.x = dynamicScrollView->ViewportWidth();
        return row;
    }
    Task<> ChangeView(bool isDetailed);
    void ResizeRows(float height);

    Weak<CanvasGroup> canvasGroup;
    Weak<SceneObject> changeViewTabGO;
    Weak<ToggleListener> changeViewStateToggle;
    Weak<DynamicScrollViewElement> garageTierElementPF;
    Weak<DynamicScrollViewElement> carRowPF;  ///< As high as a compact row.
    float FullInfoHeight = 0;
    Tween _resizing;
};

/// The heading of a class.
class GarageTierElement : public Component, public IDataLoader {
public:
    DESCRIBED(GarageTierElement);

    void LoadData(const std::any& data) override;

private:
    Weak<Text> tierTxt;
};

}  // namespace menu
