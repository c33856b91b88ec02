#include "menu/workshop/popup_fuse_accessory.h"

#include <utility>

#include "engine/animation/gui_tweens.h"
#include "engine/animation/tweens.h"
#include "engine/core/describe.h"
#include "ui/layers/open_layer.h"

namespace menu {

DESCRIBE(PopupFuseAccessory, FIELD(fuseProcessAnim), FIELD(accessoryFuseSuccessAnim), FIELD(ingredientFuseAnimManager),
         FIELD(fuseFigures), FIELD(topTileTransform), FIELD(petals), FIELD(tabContinueCanvasGroup), FIELD(timeAutoHide),
         FIELD(waitToShowSuccess), FIELD(delayToFly), FIELD(itemDataCount), METHOD(HidePopup));

void PopupFuseAccessory::SetupData(const PopupFuseAccessoryData& data) {
    StopAnim();
    _data = data;
    if (_data.IngredientDatas.IsEmpty()) {
        _data.IngredientDatas = List<Shared<AccessoryData>>::New();
        for (int item = 0; item < itemDataCount; ++item) _data.IngredientDatas.Add(nullptr);
    }
    _isOutcomeShown = false;
    petals->SetActive(false);
    fuseFigures->GetObject()->SetActive(false);
    tabContinueCanvasGroup->SetAlpha(0);
    accessoryFuseSuccessAnim->SetupData(_data.FuseAccessory, _data.ResultAccessory);
    ingredientFuseAnimManager->InitData(_data.IngredientDatas);
    fuseProcessAnim->PlayAnim(IsFuseSuccess(), Bind(this, &PopupFuseAccessory::ShowOutcome));
}

void PopupFuseAccessory::ShowOutcome() {
    _isOutcomeShown = true;
    TellCaller();
    if (IsFuseSuccess()) {
        _next = Tweens::Delay(waitToShowSuccess, Bind(this, &PopupFuseAccessory::PlayAnimSuccess));
        return;
    }
    ingredientFuseAnimManager->PlayFailure();
    accessoryFuseSuccessAnim->PlayFailure();
    _next = Tweens::Delay(timeAutoHide, [] { CloseLayer(LayerType::PopupFuseAccessory); });
}

void PopupFuseAccessory::PlayAnimSuccess() {
    constexpr float SecondsEach = 0.125f;
    const float shakeSeconds = SecondsEach * static_cast<float>(_data.IngredientDatas.Count());
    accessoryFuseSuccessAnim->PlayAnim(2 * delayToFly, shakeSeconds, Bind(this, &PopupFuseAccessory::ShowFigures));
    ingredientFuseAnimManager->PlayAnim(delayToFly);
}

void PopupFuseAccessory::ShowFigures() {
    petals->SetActive(true);
    fuseProcessAnim->Hide();
    fuseFigures->GetObject()->SetActive(true);
    fuseFigures->SetupData(_data.FuseAccessory);
    _figures = Tweens::Sequence(this)
                   .Wait(0.1f)
                   .Append(fuseFigures->PlayEntrance())
                   .Join(Tweens::Scale(topTileTransform, 1, 0.5f).From(0).With(Ease::OutBack))
                   .Append(Tweens::Fade(tabContinueCanvasGroup, 1, 0.4f));
}

void PopupFuseAccessory::StopAnim() {
    _next.Kill();
    _figures.Complete();
    fuseProcessAnim->StopAnim();
    accessoryFuseSuccessAnim->StopAnim();
    ingredientFuseAnimManager->StopAnim();
}

void PopupFuseAccessory::HidePopup() {
    if (_isOutcomeShown) CloseTopLayer();
}

void PopupFuseAccessory::HideLayer() {
    const bool wasShown = IsActive();
    LayerBase::HideLayer();
    if (!wasShown) return;

    StopAnim();
    TellCaller();
}

Task<> ShowPopupFuseAccessory(PopupFuseAccessoryData fusion, Action<> onDone) {
    return OpenLayer<PopupFuseAccessory>(
        ShowLayerData::NormalPopup(LayerType::PopupFuseAccessory),
        [fusion](PopupFuseAccessory& popup) { popup.SetupData(fusion); }, std::move(onDone));
}

}  // namespace menu
