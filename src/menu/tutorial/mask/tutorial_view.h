#pragma once

#include "engine/gui/gui_component.h"
#include "menu/shared/tutorial_targets/target_ui_tutorial.h"
#include "services/events/slots.h"

namespace menu {

/// The remote value that has the first tutorials do without a dim: they only point.
bool IsDimOff();

/// A hint of the menu's tutorials. While it shows, the control that it is about is lifted above the dim, and its words
/// and a pointing hand keep beside that.
class TutorialView : public GuiComponent {
public:
    DESCRIBED(TutorialView);

    /// Whether the control's screen is not on top, so that the hint would lie over something else.
    bool IsCovered() const;

protected:
    virtual void Lift() {}
    virtual void Lower() {}
    /// Absent for a hint that stays where its template puts it.
    void PointAt(Weak<SceneMember> target) { _target = RectTransform::Of(target); }

private:
    void WhenEnabled() override;
    void WhenDisabled() override { Lower(); }
    void LateInFrame() override { Place(); }
    void Place();

    Weak<RectTransform> _words;
    Weak<RectTransform> _hand;
    Weak<RectTransform> _target;
};

/// For a control that the player has to tap.
class TapTutorialView : public TutorialView {
protected:
    using Slot = Provider<Weak<TargetUiTutorialTap>()>;
    /// What decides whether the control is lifted, or only pointed at.
    enum class Lifting { Always, UnlessDimOff };

    explicit TapTutorialView(const Slot& slot, Lifting lifting = Lifting::Always) : _slot(slot), _lifting(lifting) {}

    void Lift() override;
    void Lower() override;
    /// Called when there is no such control.
    virtual void MissTarget() {}

private:
    const Slot& _slot;
    Lifting _lifting;
    Weak<TargetUiTutorialTap> _tap;
};

}  // namespace menu
