#pragma once

#include "data/records/market/market_messages.h"
#include "engine/audio/audio_clip.h"
#include "engine/gui/controls/button.h"
#include "engine/gui/text/text.h"
#include "menu/market/detail/purchase_result.h"

namespace menu {

/// Shows one offer of the list over the market, by itself or beside what the player has. They can step to its
/// neighbours, and buy it.
class MarketLayer_SellDataDetail_Base : public Component {
public:
    DESCRIBED(MarketLayer_SellDataDetail_Base);

    /// Gives the offer at that place of the list, and the place that it has taken in place of one outside the list.
    using DataByIndex = Handler<std::pair<Shared<MarketSellData>, int>(int)>;

    void Init(int currentIndex, DataByIndex getDataByIndex, int maxIndex);
    void SetShow(bool isShow) { GetObject()->SetActive(isShow); }
    /// Leaves the comparison, or the offer. False when it does not show.
    bool GoBack();

protected:
    virtual void SetupData(const Shared<MarketSellData>& data) = 0;
    /// Fills the comparison. False when there is nothing to compare with.
    virtual bool StartComparison() = 0;
    /// What is asked before anything else; `goOn` asks for the price.
    virtual void CheckBeforeBuying(Action<> goOn) { goOn(); }

    Shared<MarketSellData> CurrentData;

private:
    void AddCurrentIndex(int step);
    void Next() { AddCurrentIndex(1); }
    void Back() { AddCurrentIndex(-1); }

    bool IsComparing() const { return comparePanel->IsActiveSelf(); }
    void ShowPanel(bool isComparing);
    void ToggleComparison();
    void OnCloseButton() { GoBack(); }

    void OnPurchaseButtonClick();
    void ShowPopupConfirmTransaction();
    Task<> OnBuyItem(Shared<MarketSellData> listing);
    static void OnFeedbackBuyFail();

    Weak<SceneObject> singlePanel;
    Weak<SceneObject> comparePanel;
    Weak<Button> buttonBack;
    Weak<Button> buttonNext;
    Weak<Text> textPurchaseButton;
    Weak<BuyItemOnMarketDone> buyItemOnMarketDone;
    Weak<AudioClip> soundNotEnoughCurrency;

    DataByIndex GetDataByIndex;
    int CurrentIndex = 0;
    int MaxIndex = 0;
};

}  // namespace menu
