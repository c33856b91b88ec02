#include "menu/market/browse/live_history.h"

#include "common/text/ui_text_content.h"
#include "data/display/names.h"
#include "engine/core/describe.h"
#include "engine/gui/text/rich_text.h"
#include "engine/math/random.h"
#include "net/store/economy/market.h"
#include "services/events/market_events.h"

namespace menu {
namespace {

/// The nickname and the item's name come from other players.
std::string LineOf(const LiveHistoryData& event) {
    const auto pattern = event.Type == LiveHistoryType::Listed ? "ui_market_list_sell" : "ui_market_list_purchase";
    const auto item = TUtilitis::FormatNumberedAccessoryName(event.ItemName.Str());
    return UITextContent::StringFormat(UITextContent::GetI2(pattern), EscapeRichText(event.NickName),
                                       EscapeRichText(item));
}

}  // namespace

DESCRIBE(Marketlayer_LiveHistory, FIELD(contentObj), FIELD(notilivehistory), FIELD(valuetxt), FIELD(quietNote),
         FIELD(requestInterval));

void Marketlayer_LiveHistory::WhenCreated() {
    EventManager::OnReceivedMarketLiveHistory += Bind(this, &Marketlayer_LiveHistory::SetContent);
    SetContent({});
}

void Marketlayer_LiveHistory::SetRunning(bool isRunning) {
    _running.Cancel();
    if (isRunning) SendDataToServerRoutine();
}

Task<> Marketlayer_LiveHistory::SendDataToServerRoutine() {
    const auto token = _running.Restart().Or(DestructionToken());
    while (true) {
        const auto events = co_await DataManagerStatic::GetMarketLiveHistory();
        token.ThrowIfCancelled();
        if (!events.IsEmpty()) SetContent(events);
        co_await WaitSeconds(requestInterval, token);
    }
}

void Marketlayer_LiveHistory::SetContent(const List<Shared<LiveHistoryData>>& data) {
    auto drawn = data.Copy();
    quietNote->SetActive(drawn.IsEmpty());
    Random::Generator().Shuffle(drawn);
    for (int line = 0; line < std::ssize(contentObj); ++line) {
        contentObj.at(line)->SetActive(drawn.HasIndex(line));
        if (!drawn.HasIndex(line)) continue;
        notilivehistory.at(line)->SetText(LineOf(*drawn[line]));
        valuetxt.at(line)->SetText(std::to_string(drawn[line]->Price));
    }
}

}  // namespace menu
