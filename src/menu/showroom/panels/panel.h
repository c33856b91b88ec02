#pragma once

#include "engine/animation/clip_player.h"
#include "engine/core/event.h"
#include "engine/gui/controls/button.h"
#include "menu/showroom/open.h"
#include "menu/showroom/panels/layer_stack.h"

namespace menu {

enum class ShowRoomPanelType {
    QuitTheShowRoom,  ///< No panel: the way back.
    SelectCharacter,
    OpenShowRoomFriend,
    IncomePanel,
    ShopPanel,
    ReceiveIncome,
    VistorHistory,
    Rank,
    SelectCar,
};
DESCRIBED_ENUM(ShowRoomPanelType);

/// A panel that shows a T. It is filled while it is hidden, and again whenever the data is new.
template <class T>
class IShowRoomPanelLoader {
public:
    virtual void LoadData(T data) = 0;

protected:
    ~IShowRoomPanelLoader() = default;
};

/// A panel over the hall. While it is hidden its component is disabled too, so `WhenEnabled` runs at each showing.
class ShowRoom_Panel : public Component, public IShowRoomLayer {
public:
    DESCRIBED(ShowRoom_Panel);

    /// Nothing while it shows.
    void Show() override;
    void Hide() override;
    bool IsShowing() const { return isShowing; }

    Event<> OnShow;
    Event<> OnHide;
    /// The avatar's camera takes no pictures meanwhile. For a panel that leaves nothing of the hall in view.
    bool IsDisableCamareWhenShowing = true;

protected:
    void WhenCreated() override;

private:
    void SetDrawn(bool isDrawn);

    Weak<Canvas> canvas;
    Weak<ClipPlayer> _sheet;  ///< How it comes in.
    bool isShowing = false;
};

}  // namespace menu
