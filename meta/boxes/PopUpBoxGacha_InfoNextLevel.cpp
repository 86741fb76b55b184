/*
 * Refills the next-level popup whenever it is shown, setting the player's box level beside the one
 * above it for the kinds that the shop has.
 */
#include "meta/boxes/PopUpBoxGacha_InfoNextLevel.h"

#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "meta/gifts/BoxGachaManager.h"
#include "meta/lobby/PopupMoves.h"

namespace QProject {

void PopUpBoxGacha_InfoNextLevel::Show() {
    View::Show();
    const int level = BoxGachaManager::PlayerGachaLevel();
    txtLevel->setText(toText(level));
    txtNextLevel->setText(toText(level + 1));
    int row = 0;
    // Rows are filled in the order of lst_BoxType, so the template must supply at least four
    // items.
    for (const BoxType kind : PopUpBoxGacha_InfoItem::lst_BoxType)
        items[row++]->SetInfo(kind, level, level + 1);
}

void PopUpBoxGacha_InfoNextLevel::OnClickClose() {
    SoundManager::PlayAudio2D(EffectID::N_Back);
    PopupMoves::Close("Popup_BoxGacha_InfoNextLevelView");
}

DESCRIBE(PopUpBoxGacha_InfoNextLevel, View) {
    FIELDS(items, txtLevel, txtNextLevel);
    OPERATIONS(OnClickClose);
}

}  // namespace QProject
