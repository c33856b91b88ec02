/*
 * Keeps a window of consecutive messages in a small set of pooled cells and slides it along as the
 * view scrolls. `_currentIndex` and the number of cells define the window together: 14 cells with
 * the last at 19 show messages 6 to 19. Moving the window changes the content's height above the
 * view, so each move shifts the content by the same distance and what the player sees stays put.
 * `_lastRoomAbove` has to be brought up to date after such shifts, because the scroll handler
 * reads its direction from it.
 */
#include "menu/shared/chat/chat_loop_scroll.h"

#include <algorithm>

#include "engine/core/describe.h"
#include "net/store/player.h"

namespace menu {

DESCRIBE(ChatLoopScroll, FIELD(_scrollRect), FIELD(chatItemPool), FIELD(_layoutGroup), FIELD(_maxIndexUse),
         FIELD(_checkLoopValue));

void ChatLoopScroll::WhenCreated() {
    _scrollRect->OnValueChanged += Bind(this, &ChatLoopScroll::OnScrollRectValueChanged);
}

void ChatLoopScroll::Show(Messages messages) {
    Clear();
    _messages = messages;
    const int count = messages.Count();
    for (int index = std::max(0, count - _maxIndexUse); index < count; ++index) _cells.push_back(AddCell(index, true));
    _currentIndex = count - 1;
    CheckAndJumpToBottom();
}

void ChatLoopScroll::Append(Shared<ChatItemData> message) {
    constexpr float near = 100;
    // Measured before the message is added, since a new cell makes the content higher and the view
    // would no longer count as at its end.
    const bool isAtEnd = RoomBelow() <= near;
    _messages.Add(message);
    // Fewer cells than the limit means that the whole list is on show, so the new message belongs
    // right after the last cell.
    if (std::ssize(_cells) < _maxIndexUse) {
        _currentIndex = _messages.Count() - 1;
        _cells.push_back(AddCell(_currentIndex, false));
    }
    if (!isAtEnd) return;
    while (MoveDownAction()) continue;
    CheckAndJumpToBottom();
}

void ChatLoopScroll::Clear() {
    for (const auto& cell : _cells) chatItemPool->ReturnChatItem(cell);
    _cells.clear();
    _messages = nullptr;
    _currentIndex = -1;
}

void ChatLoopScroll::Resize(Action<> change) {
    const float below = RoomBelow();
    change();
    Layout::FlushFor(_scrollRect->Viewport());
    // If the view shrinks by 300, the room below grows by 300 and the content moves up by as much.
    // If it grows by 300 with 100 left above, the shift is max(-300, -100) = -100, which stops at
    // the content's top.
    const float lost = std::max(RoomBelow() - below, -RoomAbove());
    ShiftContent(lost);
    _lastRoomAbove = RoomAbove();
}

/// Only the side that the player moves towards counts. Otherwise two cells of different height could take turns for
/// ever.
void ChatLoopScroll::OnScrollRectValueChanged() {
    const float movement = RoomAbove() - _lastRoomAbove;
    if (movement < 0) {
        while (RoomAbove() < _checkLoopValue && MoveUpAction()) continue;
    } else if (movement > 0) {
        while (RoomBelow() < _checkLoopValue && MoveDownAction()) continue;
    }
    // Read again rather than reused, because the moves above shift the content themselves.
    _lastRoomAbove = RoomAbove();
}

bool ChatLoopScroll::MoveUpAction() {
    // The message just before the window: 19 - 14 = 5. With the first message on show it is 13 -
    // 14 = -1, and an empty list gives -1 too, so `back()` is not reached without cells.
    const int index = _currentIndex - static_cast<int>(_cells.size());
    if (index < 0) return false;

    Drop(_cells.back());
    _cells.pop_back();
    --_currentIndex;
    const auto cell = AddCell(index, true);
    cell->GetObject()->SetAsFirstSibling();
    _cells.push_front(cell);
    // The new cell has its final height only after the rebuild, and the shift below depends on it.
    Layout::RebuildNow(_scrollRect->Content());
    ShiftContent(RectTransform::Of(cell)->Height() + _layoutGroup->Spacing());
    return true;
}

bool ChatLoopScroll::MoveDownAction() {
    if (_currentIndex >= _messages.Count() - 1) return false;

    const float dropped = Drop(_cells.front());
    _cells.pop_front();
    ++_currentIndex;
    // The newest message alone is not old, so its emote may still play.
    _cells.push_back(AddCell(_currentIndex, _currentIndex < _messages.Count() - 1));
    Layout::RebuildNow(_scrollRect->Content());
    ShiftContent(-dropped);
    return true;
}

void ChatLoopScroll::CheckAndJumpToBottom() {
    Layout::RebuildNow(_scrollRect->Content());
    _scrollRect->SetVerticalPosition(0);
    _lastRoomAbove = RoomAbove();
}

Weak<ChatItemInstance> ChatLoopScroll::AddCell(int index, bool isOld) {
    const auto message = _messages[index];
    const bool isOwn = message->AccountId == DataManagerStatic::AccountID();
    const auto cell =
        chatItemPool->GetChatItem(isOwn ? ChatItemType::Right : ChatItemType::Left, _layoutGroup->GetObject());
    cell->GetObject()->SetAsLastSibling();
    const auto previous = index > 0 ? _messages[index - 1]->messageType : MessageType::Text;
    cell->SetData(message, OpensGroup(index), isOld, previous);
    return cell;
}

bool ChatLoopScroll::OpensGroup(int index) const {
    return index == 0 || _messages[index - 1]->AccountId != _messages[index]->AccountId;
}

float ChatLoopScroll::Drop(Weak<ChatItemInstance> cell) {
    // Measured before the return, which switches the cell off and takes it out of the layout.
    const float height = RectTransform::Of(cell)->Height() + _layoutGroup->Spacing();
    chatItemPool->ReturnChatItem(cell);
    return height;
}

void ChatLoopScroll::ShiftContent(float distance) {
    const auto content = _scrollRect->Content();
    content->SetAnchoredY(content->AnchoredPosition().y + distance);
}

float ChatLoopScroll::RoomAbove() const {
    return _scrollRect->Content()->AnchoredPosition().y;
}

float ChatLoopScroll::RoomBelow() const {
    // Content of 2000 in a view of 800, scrolled by 1100, leaves 100 below.
    return _scrollRect->Content()->Height() - _scrollRect->Viewport()->Height() - RoomAbove();
}

}  // namespace menu
