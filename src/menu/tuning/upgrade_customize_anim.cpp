#include "menu/tuning/upgrade_customize_anim.h"

#include "engine/animation/gui_tweens.h"
#include "engine/core/describe.h"

namespace menu {

DESCRIBE(SlidingSlots, FIELD(Rect), FIELD(Away), FIELD(IsForCustomize));
DESCRIBE(UpgradeCustomizeAnim, FIELD(_slots), FIELD(_sheet), FIELD(mainInfoRect), FIELD(_lowSheetHeight));

void UpgradeCustomizeAnim::WhenCreated() {
    for (const auto& slot : _slots) _homes.push_back(slot.Rect->AnchoredPosition().x);
    _sheetHeight = _sheet->SizeDelta().y;
}

void UpgradeCustomizeAnim::OnActiveCustomizeAnim(bool isOn, bool isReset) {
    constexpr float Seconds = 0.4f;
    activeCustomizeSequence.Kill();
    activeCustomizeSequence = Tweens::Sequence(this);
    for (std::size_t index = 0; index < _slots.size(); ++index) {
        const auto& slot = _slots[index];
        const float away = slot.IsForCustomize == isOn ? 0 : slot.Away;
        activeCustomizeSequence.Join(Tweens::Slide(slot.Rect, Along::X, _homes[index] + away, Seconds));
    }
    activeCustomizeSequence.Join(Tweens::Resize(_sheet, Along::Y, isOn ? _lowSheetHeight : _sheetHeight, Seconds));
    mainInfoRect->SetActive(!isOn);
    if (isReset) activeCustomizeSequence.Complete();
}

}  // namespace menu
