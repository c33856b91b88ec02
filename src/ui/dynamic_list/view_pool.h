#pragma once

#include <deque>
#include <unordered_map>

#include "engine/core/global.h"
#include "ui/dynamic_list/element.h"
#include "ui/layer.h"

namespace ui {

/// The free views of all dynamic lists, by template. They stay active, far out of sight.
class DynamicScrollViewPool {
public:
    static DynamicScrollViewPool& Instance() { return Global<DynamicScrollViewPool>(); }
    static void ManualReload() { Instance() = {}; }

    /// Gives the place holder a view under `content`, with its record loaded.
    void Spawn(DynamicScrollViewPlaceHolder& placeHolder, Weak<RectTransform> content);
    void Return(DynamicScrollViewPlaceHolder& placeHolder);
    void OnElementDestroy(Weak<DynamicScrollViewElement> element);

private:
    using Element = Weak<DynamicScrollViewElement>;

    Element TakeFree(Element cellTemplate);

    std::unordered_map<Element, std::deque<Element>> Pools;
    std::unordered_map<Element, Element> Instance2Template;
};

}  // namespace ui
