#pragma once

#include "config/cards/ConfigCardRarity.h"
#include "core/Game.h"
#include "engine/base/List.h"
#include "engine/object/Component.h"

namespace engine {
class Camera;
class ClipPlayer;
class Label;
class MeshRenderer;
class SpriteRenderer;
class Texture;
}  // namespace engine

namespace QProject {

class GachaItemCardUI;

/// The card that flies out of a box.
class Card3D : public Component {
public:
    // Set in the template. The texts lie on the screen, over the stage's picture, and follow the card there.
    Handle<Label> txtCardName, txtQuantity;
    Handle<SpriteRenderer> imgBG, imgCard, imgRarityTag, imgTagNew;
    Handle<SceneObject> texts;  ///< holds both, as on a card of `kTextsHeight`
    Handle<Camera> eye;

    QProject::CardRarity CardRarity = QProject::CardRarity::Common;

    void Init(const GachaItemCardUI& cell);  ///< takes its look
    // Called by the clips.
    void OnEndCardAnim();
    void OnCardAppear();

    void late() override;
    void disabled() override;

private:
    static constexpr float kTextsHeight = 600;
};

/// A sealed pack of cards.
class CardGacha3D : public Component {
public:
    // Set in the template.
    Handle<ClipPlayer> animation;
    List<Handle<MeshRenderer>> meshRenderers;

    void Init(const Handle<Texture>& texture);
};

}  // namespace QProject
