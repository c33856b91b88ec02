#pragma once

#include <deque>

#include "engine/gui/controls/scroll_view.h"
#include "menu/shared/chat/chat_item_pool.h"

namespace menu {

/// Shows a chat of any length with a few cells, which move along with the player: whenever the list nears an end of
/// them, the cell at the other end takes the next message over there.
class ChatLoopScroll : public Component {
public:
    DESCRIBED(ChatLoopScroll);
    using Messages = List<Shared<ChatItemData>>;

    /// Begins at the end. The list itself is kept.
    void Show(Messages messages);
    /// Adds the message to the list. The view follows if it is at the end, or near.
    void Append(Shared<ChatItemData> message);
    void Clear();
    /// Does what changes the height of the view. What was at its lower edge stays there.
    void Resize(Action<> change);

private:
    using Cells = std::deque<Weak<ChatItemInstance>>;

    void WhenCreated() override;

    void OnScrollRectValueChanged();
    // Each shows one more message at its end, and drops one at the other. False when there is none.
    bool MoveUpAction();
    bool MoveDownAction();
    void CheckAndJumpToBottom();

    Weak<ChatItemInstance> AddCell(int index, bool isOld);
    bool OpensGroup(int index) const;
    /// Takes the cell out, and gives the height that it has filled.
    float Drop(Weak<ChatItemInstance> cell);
    void ShiftContent(float distance);

    /// How far the content's end lies below the view.
    float RoomBelow() const;
    float RoomAbove() const;

    Weak<ScrollView> _scrollRect;
    Weak<ChatItemPool> chatItemPool;
    Weak<LineLayout> _layoutGroup;  ///< On the content.
    int _maxIndexUse = 14;          ///< The number of cells. They have to be higher than the view by far.
    float _checkLoopValue = 200;    ///< How near an end of the cells the view may come.

    Messages _messages;
    Cells _cells;
    int _currentIndex = -1;  ///< Of the message in the last cell.
    float _lastRoomAbove = 0;
};

}  // namespace menu
