/*
 * Dresses one card for display: picture and names come from the card's record, while frame,
 * background and lights are looked up by its rarity in lists set in the template.
 */
#include "flow/loading/LoadingCard.h"

#include "config/cards/ConfigCard.h"
#include "core/util/QUtil.h"
#include "engine/base/Numbers.h"
#include "engine/base/Text.h"
#include "engine/drawing/Sprite.h"
#include "engine/object/Describe.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "meta/cards/CardSystemController.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

void LoadingCard::Init(const ConfigCardRecord& card) {
    CardImage->setSprite(CardSystemController::GetSpriteCard(card.Image));
    for (const Handle<Label>& name : CardName)
        name->setText(toUpper(QUtil::GetString(parseOr(card.Name, 0))));

    // Serves as an index from 0. Both colour lists need an entry for every rarity in use, as they
    // are read without a bounds check; the sprite lists may be shorter, since show then just
    // disables the image.
    const int rarity = int(card.CardRarity);
    const auto show = [rarity](Image& image, const List<std::string>& sprites) {
        const bool hasOne = rarity < sprites.size() && !sprites[rarity].empty();
        if (hasOne) image.setSprite(GUIManager::GetSpriteLoading(sprites[rarity]));
        image.setEnabled(hasOne);
    };
    CardBorder->color = CardBorderColors[rarity];
    show(*CardBG, CardBGSprites);
    LightBG->color = LightBGColors[rarity];
    for (const Handle<Image>& light : Lights) show(*light, LightsSprites);
}

DESCRIBE(LoadingCard, Component) {
    FIELDS(CardImage, CardBorder, CardBG, LightBG, Lights, CardName);
    FIELDS(CardBorderColors, LightBGColors, CardBGSprites, LightsSprites);
}

}  // namespace QProject
