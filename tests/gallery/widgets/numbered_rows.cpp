#include "tests/gallery/widgets/numbered_rows.h"

#include "engine/core/describe.h"

namespace gallery {

DESCRIBE(NumberedRow, FIELD(_label));
DESCRIBE(NumberedCellWindow);
DESCRIBE(NumberedSlidingWindow);
DESCRIBE(NumberedDynamicList, FIELD(_list), FIELD(_cell));

namespace {

constexpr int FirstRowCount = 1000;

List<int> NumbersBelow(int count) {
    auto numbers = List<int>::New();
    for (int number = 0; number < count; ++number) numbers.Add(number);
    return numbers;
}

}  // namespace

void NumberedRow::SetupItem(int slot) {
    _label->SetText(fmt::format("Row {}", slot));
}

void NumberedCellWindow::ShowRows(int count) {
    ClearData();
    AddRange(NumbersBelow(count));
    JumpToIndex(0);
}

void NumberedCellWindow::WhenStarted() {
    ShowRows(FirstRowCount);
}

void NumberedSlidingWindow::ShowRows(int count) {
    Init(NumbersBelow(count));
}

void NumberedSlidingWindow::WhenStarted() {
    ShowRows(FirstRowCount);
}

void NumberedDynamicList::ShowRows(int count) {
    _list->ClearData();
    _list->AddRangeElements(DynamicScrollViewData::ConvertToElementDatas(NumbersBelow(count), _cell));
    _list->JumpToTop();
}

void NumberedDynamicList::WhenStarted() {
    ShowRows(FirstRowCount);
}

}  // namespace gallery
