/*
 * Registers itself as the handler of a screen event, and when called shows its canvas group with
 * the given callback on the dim button.
 */
#include "spare/ui/ranks/open_up_rank_layer.h"

#include "engine/core/describe.h"
#include "services/events/screen_events.h"
#include "ui/basics/widget_tools.h"

namespace ui {

DESCRIBE(OpenUpRankLayer, FIELD(dimButton), FIELD(canvasGroup));

void OpenUpRankLayer::WhenCreated() {
    EventManager::OpenUpRankLayer.Set(Bind(this, &OpenUpRankLayer::Init));
}

void OpenUpRankLayer::Init(Shared<RankTypeConverter>, Action<> callBack) {
    // An earlier opening's callback must not run again.
    dimButton->OnClick.RemoveAll();
    dimButton->OnClick += std::move(callBack);
    TUtilitis::SetActive(canvasGroup, true);
}

}  // namespace ui
