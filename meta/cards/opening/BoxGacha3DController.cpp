/*
 * Runs the stage on which a box or a pack of cards opens, through an animator for the stage and
 * clips for the models. Each Play picks a model or wrapper and ends in Begin, which resets the
 * stage and starts the animator; OpenBox triggers the next part. Clips report back through
 * SetBoxState, which plays the matching clip on whatever `myType` says is staged. SetCard then
 * fills the one card model, which is used again for each card, and PlayCardAnim sends it flying.
 */
#include "meta/cards/opening/BoxGacha3DController.h"

#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "engine/animation/Animator.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/drawing/Light.h"
#include "engine/drawing/Material.h"
#include "engine/drawing/SceneSettings.h"
#include "engine/drawing/SpriteRenderer.h"
#include "engine/drawing/Texture.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/session/Session.h"
#include "engine/tween/Tween.h"
#include "meta/cards/CardSystemController.h"
#include "meta/cards/opening/BoxGacha3DGunSkin.h"
#include "meta/cards/opening/Card3D.h"
#include "meta/gifts/BoxItemData.h"

namespace QProject {

Handle<BoxGacha3DController> BoxGacha3DController::Instance() {
    return sessionState<Staged>().instance;
}

void BoxGacha3DController::created() {
    // Registered before the base class sets itself up, so Instance() already answers during that.
    sessionState<Staged>().instance = this;
    GachaStage::created();
}

/// Both stages stand at one place.
void BoxGacha3DController::enabled() {
    // Instance() builds the other stage if there is none yet.
    const Handle<BoxGacha3DGunSkin> other = BoxGacha3DGunSkin::Instance();
    // The other stage stays active and is merely shrunk and unlit; its own Play sets scale and
    // light back.
    other->object().setLocalScale({});
    other->DirLight->setEnabled(false);
}

void BoxGacha3DController::frame() {
    // Both flags are cleared as they are read, so each acts once. Reset goes first: with both set,
    // the box is staged and then opened in the same frame. `myType` is that of the last staging,
    // so a pack comes up here only after another pack.
    if (std::exchange(Reset, false)) myType == MyType::Card ? Play(cardRarity) : Play(boxType);
    if (std::exchange(Open, false)) OpenBox();
}

// --- The box ----------------------------------------------------------------------------------------------

void BoxGacha3DController::Play(const BoxItemData& box) {
    box.boxType == BoxType::CARD_TYPE ? Play(box.GetCardRarity()) : Play(box.boxType);
}

void BoxGacha3DController::Play(BoxType type) {
    const BoxMap* model = boxMaps.find([&](const BoxMap& each) { return each.boxType == type; });
    // A type without a model falls back to the first entry, so `boxMaps` must not be empty.
    boxMap = model ? *model : boxMaps.first();
    // All models go off before the chosen one goes on, which also holds if two types share a
    // model.
    for (const BoxMap& each : boxMaps) each.animation->object().setActive(false);
    boxMap.animation->object().setActive(true);
    Begin(MyType::Box);
}

void BoxGacha3DController::Play(CardRarity rarity) {
    const CardMap* wrapper = cardMaps.find([&](const CardMap& each) { return each.cardRarity == rarity; });
    cardGacha3D->Init((wrapper ? *wrapper : cardMaps.first()).texture);
    Begin(MyType::Card);
}

void BoxGacha3DController::Begin(MyType type) {
    myType = type;
    ResetMapLighting();
    FitToScreen();  // the window may have changed
    object().setActive(true);
    BGLegendary->object().setActive(false);
    cardAnim->object().setActive(false);
    // Switches the parent of the first model, which has to be the parent of all of them. The list
    // is needed for packs too.
    boxMaps.first().animation->object().parent()->setActive(type == MyType::Box);
    cardGacha3D->object().setActive(type == MyType::Card);
    animator->rebind();  // no trigger of the last box is left
    // Has to follow rebind(), which resets the animator, and precede "Start", so that the kind is
    // known when the animator sets off.
    animator->setInt("GachaType", int(type));
    animator->setTrigger("Start");
}

void BoxGacha3DController::ResetMapLighting() {
    SceneSettings& scene = sceneSettings();
    scene.sky = myLightingData.SkyBoxMat;
    scene.fog = myLightingData.IsFog;
    scene.ambientIntensity = myLightingData.ambientIntensity;
    scene.ambientMode = AmbientMode::Flat;
    scene.ambientSky = scene.ambientEquator = scene.ambientGround = Color::black();
}

void BoxGacha3DController::OpenBox() {
    animator->setTrigger("Open");
}

void BoxGacha3DController::EndBoxAnim() {
    animator->setTrigger("End");
    SetBoxState(MyState::End);
    BGLegendary->object().setActive(false);
}

void BoxGacha3DController::SetBoxState(MyState state) {
    // Both tables are indexed by MyState and must keep its order: Open is 2, which gives "Open"
    // for a box and "Card_Open" for a pack.
    constexpr const char* kOfBox[] = {"", "Reset", "Open", "End"};
    constexpr const char* kOfPack[] = {"", "Card_Reset", "Card_Open", "Card_End"};
    myState = state;
    if (state == MyState::None) return;
    if (myType == MyType::Card) {
        cardGacha3D->animation->play(kOfPack[int(state)]);
    } else if (boxMap.animation) {
        boxMap.animation->play(kOfBox[int(state)]);
    }
}

void BoxGacha3DController::OnHitGround() {
    SoundManager::PlayAudio2D(EffectID::BoxHitGround);
}

// --- The cards --------------------------------------------------------------------------------------------

bool BoxGacha3DController::IsLegendary() const {
    return card3D->CardRarity == CardRarity::Legendary;
}

void BoxGacha3DController::SetCard(int index, const GachaItemCardUI& cell) {
    card3D->Init(cell);
    // Card 0 is just filled in here; PlayCardAnim, offered to the clips below, starts its flight.
    if (index != 0) PlayCardAnim();
}

void BoxGacha3DController::PlayCardAnim() {
    // Must come first, as it turns off the legendary background that may be turned on again below.
    EndBoxAnim();
    cardAnim->object().setActive(true);
    if (IsLegendary()) {
        BGLegendary->object().setActive(true);
        BGLegendary->sprite = CardSystemController::GetSpriteRGB("BGLegendary");
        BGLegendary->color = {1, 1, 1, 0};
        // A fade still running from the card before would write the same colour. The new one waits
        // half a second and is complete after 1.5.
        tweensOf(BGLegendary).stop();
        tweenValue(BGLegendary, &SpriteRenderer::color, Color::white(), 1).delay(0.5f);
    }
    // Stopped first so that the clip starts over, even when two normal cards in a row use the same
    // one.
    cardAnim->stop();
    cardAnim->play(IsLegendary() ? "CardAnim_Legendary" : "CardAnim_Normal");
}

bool BoxGacha3DController::IsCardPlaying() const {
    // Also true during the clip that EndCardAnim starts, since it runs on the same player.
    return cardAnim->isPlaying();
}

void BoxGacha3DController::EndCardAnim() {
    // The clip is chosen by the rarity now in `card3D`, so this has to run before SetCard puts the
    // next card there.
    cardAnim->play(IsLegendary() ? "CardAnim_Legendary_End" : "CardAnim_Normal_End");
}

void BoxGacha3DController::ShowAllCard() {
    EndBoxAnim();
    cardAnim->object().setActive(false);
}

DESCRIBE(BoxMap) {
    FIELDS(boxType, animation);
}
DESCRIBE(CardMap) {
    FIELDS(cardRarity, texture);
}
DESCRIBE(MyLightingData) {
    FIELDS(SkyBoxMat, IsFog, ambientIntensity);
}
DESCRIBE(BoxGacha3DController, GachaStage) {
    FIELDS(myLightingData, boxMaps, cardGacha3D, cardMaps, cardAnim, card3D, BGLegendary, Reset, Open,
           boxType, cardRarity);
    OPERATIONS(SetBoxState, OnHitGround, PlayCardAnim);
}

}  // namespace QProject
