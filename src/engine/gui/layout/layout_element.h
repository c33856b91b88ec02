#pragma once

#include "engine/gui/gui_component.h"
#include "engine/gui/layout/layout.h"

namespace engine {

/// Overrides what its rectangle asks of a layout group.
class LayoutElement : public GuiComponent {
public:
    DESCRIBED(LayoutElement);

    Vector2 MinSize() const { return _minSize; }
    void SetMinSize(Vector2 size) { SetLayoutValue(_minSize, size); }

    /// Negative on an axis where the element has no say.
    Vector2 PreferredSize() const { return _preferredSize; }
    void SetPreferredSize(Vector2 size) { SetLayoutValue(_preferredSize, size); }
    void SetPreferredWidth(float width) { SetPreferredSize({width, _preferredSize.y}); }
    void SetPreferredHeight(float height) { SetPreferredSize({_preferredSize.x, height}); }

    /// The share of a row's (x) or a column's (y) spare room. It is added to the minimum, not to the content's size.
    Vector2 Flex() const { return _flex; }
    void SetFlex(Vector2 flex) { SetLayoutValue(_flex, flex); }

    /// The group leaves this rectangle to its anchors.
    bool IgnoresLayout() const { return _ignoreLayout; }
    void SetIgnoresLayout(bool ignores);

private:
    void WhenEnabled() override;
    void WhenDisabled() override;
    void MarkSelfAndParent() const;

    Vector2 _minSize;
    Vector2 _preferredSize{-1, -1};
    Vector2 _flex;
    bool _ignoreLayout = false;
};

/// Gives its rectangle the size of its text, picture or layout group. The pivot stays where it is.
class FitToContent : public GuiComponent {
public:
    DESCRIBED(FitToContent);

    bool Fits(Axis axis) const { return axis == AxisX ? _width : _height; }
    void SetFits(Axis axis, bool fits) { SetLayoutValue(axis == AxisX ? _width : _height, fits); }

private:
    void WhenEnabled() override;
    void WhenDisabled() override;

    bool _width = false;
    bool _height = false;
};

}  // namespace engine
