/*
 * Plays the entrance of an unlocked card and holds the player until it has finished. Init() resets
 * the view and drops the card in; the end of that fall calls Slam(), which shakes the panel and
 * reveals the description, and its completion frees the exit. OnCloseClick() then leaves the view
 * and runs OnNext.
 */
#include "meta/cards/UnlockCardView.h"

#include "config/cards/ConfigCard.h"
#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "core/util/TweenUtil.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/object/World.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Control.h"
#include "engine/ui/Label.h"
#include "engine/ui/UiTweens.h"
#include "meta/cards/screens/CardMoves.h"
#include "meta/cards/screens/CardUI.h"
#include "ui/framework/ViewLayerType.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

Handle<UnlockCardView> UnlockCardView::Instance() {
    return world().first<UnlockCardView>();
}

void UnlockCardView::SetBlockClose(bool isBlocked) {
    blockClose = isBlocked;
    btnExit->object().setActive(!isBlocked);
}

void UnlockCardView::Init(const Shared<ConfigCardRecord>& card) {
    constexpr float kFall = 0.3f, kFromScale = 5;
    canvasGroupUP->alpha = 0;
    for (const Handle<Graphic>& graphic : descGraphic) graphic->color = {1, 1, 1, 0};
    txtDesc->setText("");
    fxSlamCard->setActive(false);
    SetBlockClose(true);
    // Kept because Slam() runs after the fall and reads the description by this card's ID.
    configCard = card;
    Card->UpdateInfo(card);
    Card->HideProgress();
    canvasGroupUP->object().setLocalScale(Vector3::one() * kFromScale);
    Sequence(this)
        .append(tweenAlpha(canvasGroupUP, 1, kFall))
        .join(tweenScale(canvasGroupUP->object(), 1, kFall).ease(Easing::InCirc))
        .call([this] { Slam(); });
}

void UnlockCardView::Slam() {
    constexpr float kLettersPerSecond = 100;
    SoundManager::PlayAudio2D(EffectID::Drop_Down);
    CardMoves::PlayFlash(fxSlamCard);
    const Sequence telling = CardMoves::Shake(rootPanel);
    for (const Handle<Graphic>& graphic : descGraphic) telling.insert(0, tweenAlpha(graphic, 1, 1));
    // Inserted at 0 like the fades, so that text and shake run together. At 100 letters a second,
    // 250 letters take 2.5 seconds, and the exit waits for the longest tween.
    telling.insert(0,
                   TweenUtil::TweenText(txtDesc, ConfigCard::GetDesc(configCard->ID, 1), kLettersPerSecond));
    telling.onComplete([this] { SetBlockClose(false); });
}

void UnlockCardView::OnCloseClick() {
    if (blockClose) return;
    SetBlockClose(true);  // against a second touch
    // Taken out before the view closes, so that a callback runs at most once and is held by a
    // local instead of the view.
    const std::function<void()> next = std::exchange(OnNext, nullptr);
    GUIManager::BackHandle(ViewLayerType::Topmost);
    if (next) next();
}

DESCRIBE(UnlockCardView, View) {
    FIELDS(rootPanel, fxSlamCard, canvasGroupUP, Card, descGraphic, txtDesc, btnExit);
    OPERATIONS(OnCloseClick);
}

}  // namespace QProject
