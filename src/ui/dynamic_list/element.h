#pragma once

#include <any>
#include <functional>

#include "engine/gui/gui_component.h"
#include "engine/gui/rect_transform.h"
#include "ui/layer.h"

namespace ui {

/// The component of a cell that shows a record.
class IDataLoader {
public:
    /// `data` holds what the place holder was made with.
    virtual void LoadData(const std::any& data) = 0;

protected:
    ~IDataLoader() = default;
};

/// For a filler cell.
class EmptyDataLoader : public Component, public IDataLoader {
public:
    DESCRIBED(EmptyDataLoader);

    void LoadData(const std::any&) override { GetObject()->SetActive(true); }
};

/// On the template of a dynamic list's cell, which has a size of its own and its pivot in the middle.
class DynamicScrollViewElement : public GuiComponent {
public:
    DESCRIBED(DynamicScrollViewElement);

    void LoadData(const std::any& data) { dataLoader->LoadData(data); }

    int numPerRow = 0;          ///< Counts only when it is not flexible.
    bool flexible = true;       ///< A line takes as many as fit.
    bool ignoreLayout = false;  ///< It starts its line at the content's very edge.

private:
    void WhenDestroyed() override;

    Weak<IDataLoader> dataLoader;
};

/// One item of a dynamic list. It has a view only while it is in sight.
struct DynamicScrollViewPlaceHolder {
    explicit DynamicScrollViewPlaceHolder(Weak<DynamicScrollViewElement> cellTemplate);
    template <class Record>
    DynamicScrollViewPlaceHolder(Weak<DynamicScrollViewElement> cellTemplate, const Record& record)
        : DynamicScrollViewPlaceHolder(cellTemplate) {
        Data = record;
        HashCode = HashOf(record);
    }

    /// The number by which a list knows a record.
    template <class Record>
    static int HashOf(const Record& record) {
        return static_cast<int>(std::hash<Record>{}(record));
    }

    bool HasElement() const { return static_cast<bool>(Element); }
    void SetItemHeight(float preferredHeight) { Bound.y = preferredHeight; }
    /// From the pivot to the top right corner, and from the bottom left corner to the pivot.
    Vector2 FlexiblePosition() const { return Bound - FlexibleInversePosition(); }
    Vector2 FlexibleInversePosition() const { return Bound * Template->GetRectTransform()->Pivot(); }

    Weak<DynamicScrollViewElement> Template;
    Weak<DynamicScrollViewElement> Element;
    std::any Data;
    int HashCode = 0;

    Vector2 Position;     ///< From the content's top left corner, so y is negative.
    Vector2 Bound;        ///< Its size.
    float RoomAfter = 0;  ///< Left free between its line and the next, besides the spacing.
    int numPerRow = 0;
    bool flexible = true;
    bool ignoreLayout = false;
    bool isVisible = false;
};

}  // namespace ui
