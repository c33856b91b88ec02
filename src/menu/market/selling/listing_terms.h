#pragma once

#include "engine/gui/text/text.h"
#include "menu/layer.h"

namespace menu {

/// What it costs to put something up, and what the seller gets for it.
class ListingTerms : public Component {
public:
    DESCRIBED(ListingTerms);

    /// Without a price it shows dashes.
    void Show(int price, bool isHalfDay);

private:
    Weak<Text> transactionFeeTxt;
    Weak<Text> depositFeeText;
    Weak<Text> receiveAmountText;
};

}  // namespace menu
