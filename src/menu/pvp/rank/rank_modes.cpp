/*
 * Shows the ranked modes as items that can be selected, and a panel that describes one mode. The
 * selector creates an item for each entry of RankedModes and sets the selection back to Classic
 * when the menu layer is shown. The selection lives in two places that have to agree: the list in
 * the user data and the flag in the item. An item asks for its description through a shared event,
 * which the selector answers by opening the panel.
 */
#include "menu/pvp/rank/rank_modes.h"

#include <algorithm>
#include <array>

#include "common/text/ui_text_content.h"
#include "data/extensions/placement_math.h"
#include "engine/core/describe.h"
#include "engine/scene/instantiate.h"
#include "engine/text/strings.h"
#include "menu/pvp/events.h"
#include "services/user/user_data.h"

namespace menu {
namespace {

/// Those that ranked play has.
constexpr std::array RankedModes{MultiPlayMode::Classic};

// Classic with the term ui_pvp_ gives the key ui_pvp_classic.
std::string TextOf(std::string_view term, MultiPlayMode mode) {
    return UITextContent::GetI2(std::string(term) + Strings::ToLower(EnumName(mode)));
}

// A reference, so that callers change the user data itself.
List<MultiPlayMode>& SelectedModes() {
    return UserData::Current().MultiPlayModeSelected;
}

}  // namespace

DESCRIBE(PVPModeDisplayInfo, FIELD(Mode), FIELD(BGSprite));
DESCRIBE(PVPModeDisplaySO, FIELD(DisplayInfos));
DESCRIBE(RankModeItem, FIELD(pvpModeDisplaySO), FIELD(modeTxt), FIELD(modeBG), FIELD(border), FIELD(borderSelect),
         FIELD(dim), FIELD(checkSign), METHOD(ToggleSelection), METHOD(ShowInfo));
DESCRIBE(RankModeInfoPanel, FIELD(pvpModeDisplaySO), FIELD(modeBG), FIELD(modeTxt), FIELD(descriptionTxt),
         FIELD(_leafButtons), METHOD(ShowPrevious), METHOD(ShowNext), METHOD(Close));
DESCRIBE(RankModeSelector, FIELD(rankModeContainer), FIELD(rankModeItemPF), FIELD(rankModeItemComingSoon),
         FIELD(pvpMenuLayer), FIELD(rankModeInfoPanelPF));

PVPModeDisplayInfo PVPModeDisplaySO::GetDisplayInfo(MultiPlayMode mode) const {
    const auto found = std::ranges::find(DisplayInfos, mode, &PVPModeDisplayInfo::Mode);
    // An unlisted mode gets a default entry instead of an error.
    return found == DisplayInfos.end() ? PVPModeDisplayInfo() : *found;
}

void RankModeItem::SetupData(MultiPlayMode mode) {
    _data = mode;
    OnSelected(false);
    modeTxt->SetText(TextOf("ui_pvp_", mode));
    modeBG->SetSprite(pvpModeDisplaySO->GetDisplayInfo(mode).BGSprite);
}

// Changes the flag and the look alone; the list in the user data is the caller's to update.
void RankModeItem::OnSelected(bool isSelected) {
    _isSelected = isSelected;
    border->SetActive(!isSelected);
    dim->SetActive(!isSelected);
    borderSelect->SetActive(isSelected);
    checkSign->SetActive(isSelected);
}

void RankModeItem::ToggleSelection() {
    if (!_isSelected) {
        SelectedModes().Add(_data);
    } else if (SelectedModes().Count() > 1) {
        SelectedModes().Remove(_data);
    } else {
        // The last selected mode stays on, so that a click doesn't empty the list.
        return;
    }
    OnSelected(!_isSelected);
}

void RankModeItem::ShowInfo() {
    EventManager::OnShowRankModeInfo.Raise(this);
}

void RankModeInfoPanel::SetupData(MultiPlayMode mode) {
    GetObject()->SetActive(true);
    // With a single ranked mode there is nothing to leaf through, so the buttons are hidden.
    for (const auto& button : _leafButtons) button->SetActive(std::size(RankedModes) > 1);
    OnShowModeInfo(static_cast<int>(std::ranges::find(RankedModes, mode) - RankedModes.begin()));
}

void RankModeInfoPanel::OnShowModeInfo(int modeIndex) {
    _currentModeIndex = TUtilitis::ClampInfinity(modeIndex, 0, static_cast<int>(RankedModes.size()) - 1);
    const auto mode = RankedModes.at(_currentModeIndex);
    modeBG->SetSprite(pvpModeDisplaySO->GetDisplayInfo(mode).BGSprite);
    modeTxt->SetText(TextOf("ui_pvp_modeinfo_title_", mode));
    descriptionTxt->SetText(TextOf("ui_pvp_modeinfo_des_", mode));
}

void RankModeSelector::WhenCreated() {
    rankModeItemPF->GetObject()->SetActive(false);
    pvpMenuLayer->OnShowLayer += Bind(this, &RankModeSelector::OnInitLayout);
    EventManager::OnShowRankModeInfo += Bind(this, &RankModeSelector::OnShowRankModeInfo);
    for (const auto mode : RankedModes) {
        const auto item = Instantiate(rankModeItemPF, rankModeContainer);
        item->SetupData(mode);
        item->GetObject()->SetActive(true);
        _rankModeItems.push_back(item);
    }
    rankModeItemComingSoon->GetObject()->SetAsLastSibling();
    // The items must exist by now, as OnInitLayout selects among them.
    OnInitLayout();
}

void RankModeSelector::WhenDestroyed() {
    // The event is shared and can outlive the selector, which it must not call any more.
    EventManager::OnShowRankModeInfo -= Bind(this, &RankModeSelector::OnShowRankModeInfo);
}

void RankModeSelector::OnInitLayout() {
    // Cleared first, because SetupData switches the items off; the list and the items then start
    // out alike.
    SelectedModes().Clear();
    for (const auto& item : _rankModeItems) {
        item->SetupData(item->Data());
        if (item->Data() != MultiPlayMode::Classic) continue;
        item->OnSelected(true);
        SelectedModes().Add(MultiPlayMode::Classic);
    }
}

void RankModeSelector::OnShowRankModeInfo(Weak<RankModeItem> item) {
    // Created at the first request and reused after that.
    if (!_rankModeInfoPanel) _rankModeInfoPanel = Instantiate(rankModeInfoPanelPF, pvpMenuLayer);
    _rankModeInfoPanel->SetupData(item->Data());
}

}  // namespace menu
