#include "engine/gui/layout/layout_element.h"

#include "engine/core/describe.h"

namespace engine {

DESCRIBE(LayoutElement, FIELD(_minSize), FIELD(_preferredSize), FIELD(_flex), FIELD(_ignoreLayout));
DESCRIBE(FitToContent, FIELD(_width), FIELD(_height));

void LayoutElement::SetIgnoresLayout(bool ignores) {
    _ignoreLayout = ignores;
    MarkSelfAndParent();
}

void LayoutElement::WhenEnabled() {
    Parts().Element = this;
    MarkSelfAndParent();
}

void LayoutElement::WhenDisabled() {
    Parts().Element = nullptr;
    MarkSelfAndParent();
}

void LayoutElement::MarkSelfAndParent() const {
    MarkLayoutDirty();
    Layout::MarkDirty(GetRectTransform()->ParentRect());
}

void FitToContent::WhenEnabled() {
    Parts().Fitter = this;
    MarkLayoutDirty();
}

void FitToContent::WhenDisabled() {
    Parts().Fitter = nullptr;
    MarkLayoutDirty();
}

}  // namespace engine
