/*
 * Fills a cell with one drawn or sold card and later stamps its tags on. Init must run first, as
 * OnShowAllCards relies on the rarity and the new mark it stores. Until then a new card has its
 * shine but not its tag.
 */
#include "meta/cards/opening/GachaItemCardUI.h"

#include "core/texts/ResourceStringController.h"
#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/UiTweens.h"
#include "meta/cards/CardSystemController.h"

namespace QProject {

void GachaItemCardUI::Init(const GachaItemCardUIData& data) {
    CardInfo* owned = CardSystemController::DicActiveCard().find(data.cardId);
    // New means not owned, or owned with `NewOpen` still set. Reading clears that flag, so if two
    // cells show the same owned card, only the first is marked.
    showTagNew = !owned || std::exchange(owned->NewOpen, false);
    shinyLineEffect->object().setActive(showTagNew);
    imgTagNew->object().setActive(false);
    txtCardName->setText(ResourceStringController::GetLocalizedString(data.cardName, data.cardName));
    // 3 gives "x3"; 0 leaves the text empty.
    txtQuantity->setText(data.cardQuantity >= 1 ? format("x{0}", data.cardQuantity) : "");
    CardRarity = data.cardRarity;
    imgBG->setSprite(CardSystemController::GetSpriteBGCard(CardRarity));
    // Takes the background's sprite, so it must follow the line that sets it.
    shinyLineEffect->setSprite(imgBG->sprite());
    imgRarityTag->setSprite(CardSystemController::GetSpriteTagCard(CardRarity));
    imgRarityTag->object().setActive(true);
    _legendaryEffect->setActive(CardRarity == QProject::CardRarity::Legendary);
    imgCard->setSprite(CardSystemController::GetSpriteCard(data.cardImage));
    imgCard->object().setActive(true);
}

void GachaItemCardUI::OnShowAllCards() {
    _legendaryEffect->setActive(CardRarity == QProject::CardRarity::Legendary);
    PlayTagRarityAnim();
    imgTagNew->object().setActive(showTagNew);
    // Both stamps run at the same time, as neither sequence is waited for.
    if (showTagNew) PlayTagNewAnim();
}

Sequence GachaItemCardUI::Stamp(const Handle<Image>& tag) {
    constexpr float kSeconds = 0.3f, kFromScale = 3;
    tag->object().setActive(true);
    tag->color = {1, 1, 1, 0};
    tag->object().setLocalScale(Vector3::one() * kFromScale);
    // Fades in while shrinking from three times the size to normal. InCirc starts slowly and ends
    // fast, like a stamp coming down.
    return Sequence(this)
        .append(tweenAlpha(tag, 1, kSeconds))
        .join(tweenScale(tag->object(), 1, kSeconds).ease(Easing::InCirc));
}

DESCRIBE(GachaItemCardUI, Component) {
    FIELDS(txtCardName, txtQuantity, imgBG, imgCard, imgRarityTag, imgTagNew, shinyLineEffect,
           _legendaryEffect);
    OPERATIONS(OnShowAllCards, PlayTagNewAnim, PlayTagRarityAnim);
}

}  // namespace QProject
