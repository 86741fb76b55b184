/*
 * Fills one place of the board from a table row and passes clicks on to the view. The view calls
 * Init for each place whenever it refreshes, so both the won and the open look are set in full
 * each time. The view has to exist first, since the mythical material comes from it.
 */
#include "meta/events/fortune/GoldenFortuneContent.h"

#include "battle/effects/ambient/ScreenEffects.h"
#include "config/events/ShortTimeEventTables.h"
#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/AtlasImage.h"
#include "engine/ui/Label.h"
#include "meta/events/fortune/FortunePrize.h"
#include "meta/events/fortune/GoldenFortuneManager.h"
#include "meta/events/fortune/GoldenFortuneView.h"

namespace QProject {

bool GoldenFortuneContent::Init(const Shared<QProject::ConfigGoldenFortuneDetailRecord>& row) {
    const GoldenFortuneData& fortune = GoldenFortuneManager::CurrentData();
    const bool isWon = fortune.ListIDCollected.contains(row->ID);
    // A skin that was won here stays one, and so does the gold that stood for another.
    if (!isWon || fortune.ListIDOwned.contains(row->ID)) row->CheckOwner();
    // The row is settled by now. FortunePrize::Of below reads it, so the ownership check has to
    // stay above.
    ID = row->ID;
    ConfigGoldenFortuneDetailRecord = row;
    ShowBackground(isWon);
    FortunePrize::Show(FortunePrize::Of(*row), row->IconScale, icon, des);
    obtained->setActive(isWon);
    icon->color = isWon ? Color::gray() : Color::white();
    // The view puts a slot into its draw only on true, which keeps won slots from being drawn
    // again.
    return !isWon;
}

void GoldenFortuneContent::ShowBackground(bool isWon) {
    const Rarity rarity = ConfigGoldenFortuneDetailRecord->Rarity;
    const bool isMythical = rarity == Rarity::Mythical;
    mythicalEffect->setActive(isMythical);
    bg->material = isMythical ? GoldenFortuneView::Instance()->MythicalMat : nullptr;
    setUIEffectUV->setEnabled(isMythical);
    const auto show = [this](Rarity shown, const std::string& sprite) {
        // A rarity without a line below keeps the sprite that was there. The sprite names don't
        // match the rarities: Rare takes slotuncommon, Legendary slotrare and Mythical slotlegend.
        if (ConfigGoldenFortuneDetailRecord->Rarity == shown) bg->spriteName = sprite;
    };
    show(Rarity::Common, sprBG_slotcommon);
    show(Rarity::Rare, sprBG_slotuncommon);
    show(Rarity::Legendary, sprBG_slotrare);
    show(Rarity::Mythical, sprBG_slotlegend);
    // Has to come last, as it replaces the sprite chosen by rarity.
    if (isWon) bg->spriteName = sprBG_slotinactive;
}

void GoldenFortuneContent::OnClickMe() {
    SoundManager::PlayAudio2D(EffectID::ClickNormal);
    if (ConfigGoldenFortuneDetailRecord) GoldenFortuneView::Instance()->OnContainClick(this);
}

DESCRIBE(GoldenFortuneContent, Component) {
    FIELDS(bg, icon, des, mythicalEffect, obtained, setUIEffectUV, sprBG_slotcommon, sprBG_slotuncommon,
           sprBG_slotrare, sprBG_slotlegend, sprBG_slotinactive);
    OPERATIONS(OnClickMe);
}

}  // namespace QProject
