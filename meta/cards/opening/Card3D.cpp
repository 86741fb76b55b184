/*
 * Dresses the models that appear on the cards' stage. Card3D copies its look from a list cell, and
 * after each frame's movement projects itself through the camera to lay its texts over the
 * picture. Its clips call back for the sound and for the closing flight. CardGacha3D puts one
 * texture on all meshes of a pack.
 */
#include "meta/cards/opening/Card3D.h"

#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/Material.h"
#include "engine/drawing/MeshRenderer.h"
#include "engine/drawing/Sprite.h"
#include "engine/drawing/SpriteRenderer.h"
#include "engine/drawing/Texture.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Box.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "meta/cards/opening/BoxGacha3DController.h"
#include "meta/cards/opening/GachaItemCardUI.h"

namespace QProject {

void Card3D::Init(const GachaItemCardUI& cell) {
    txtCardName->setText(cell.txtCardName->text());
    txtQuantity->setText(cell.txtQuantity->text());
    imgBG->sprite = cell.imgBG->sprite();
    imgCard->sprite = cell.imgCard->sprite();
    imgRarityTag->sprite = cell.imgRarityTag->sprite();
    // Reads the tag's own switch, so it counts even if a parent of the cell is hidden.
    imgTagNew->object().setActive(cell.imgTagNew->object().isActiveSelf());
    CardRarity = cell.CardRarity;
}

void Card3D::OnEndCardAnim() {
    if (const auto stage = BoxGacha3DController::Instance()) stage->EndCardAnim();
}

void Card3D::OnCardAppear() {
    SoundManager::PlayAudio2D(EffectID::RewardAppear);
}

void Card3D::late() {
    constexpr float kFacing = 0.9f;  // while it turns, its texts can't be read
    const SceneObject& face = imgBG->object();
    // 0.9 allows a tilt of about 25 degrees. The test for a sprite also protects the lines below,
    // which read its size.
    texts->setActive(imgBG->sprite && dot(face.forward(), eye->object().forward()) > kFacing);
    if (!texts->isActiveSelf()) return;
    // Half the card's height in its own units: 600 pixels at 100 per unit give 3.
    const float half = imgBG->sprite->size().y / imgBG->sprite->pixelsPerUnit / 2;
    const Vector3 middle = eye->toViewport(face.position()),
                  top = eye->toViewport(face.toWorld({0, half, 0}));
    Box& box = *texts->box();
    // Equal anchors pin the texts to one point, given as a fraction of the parent box.
    box.setAnchorMin({middle.x, middle.y});
    box.setAnchorMax({middle.x, middle.y});
    // Card height on the screen over design height: a half of 0.25 in a parent 1200 high gives 2 *
    // 0.25 * 1200 / 600 = 1.
    texts->setLocalScale(Vector3::one() *
                         (2 * (top.y - middle.y) * box.parentBox()->height() / kTextsHeight));
}

void Card3D::disabled() {
    // The texts don't lie under the card, so they must be hidden separately.
    if (texts) texts->setActive(false);
}

void CardGacha3D::Init(const Handle<Texture>& texture) {
    for (const Handle<MeshRenderer>& renderer : meshRenderers)
        renderer->ownMaterial()->setMainTexture(texture);
}

DESCRIBE(Card3D, Component) {
    FIELDS(txtCardName, txtQuantity, imgBG, imgCard, imgRarityTag, imgTagNew, texts, eye);
    OPERATIONS(OnEndCardAnim, OnCardAppear);
}
DESCRIBE(CardGacha3D, Component) {
    FIELDS(animation, meshRenderers);
}

}  // namespace QProject
