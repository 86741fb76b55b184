/*
 * Shows how many pieces the last battle brought and how far the skin has come, or congratulates
 * once it is complete. Both ShowPopup and ShowMe end in Init, which reads the skin from the shared
 * features and the pieces from session state. These must be set before opening: without a skin,
 * Init hides the popup at once.
 */
#include "meta/older/events/challenge/GuiChallengePopupEvent.h"

#include "config/skins/ConfigWeaponSkin.h"
#include "core/system/FeatureState.h"
#include "core/util/QUtil.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/object/Describe.h"
#include "engine/tween/TweenComponent.h"
#include "engine/ui/Bar.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

void GuiChallengePopupEvent::ShowPopup() {
    object().setActive(true);
    Init();
}

void GuiChallengePopupEvent::ShowMe(const Parameters&) {
    cover.Take();
    ShowPopup();
}

void GuiChallengePopupEvent::HideMe() {
    cover.GiveBack();
}

void GuiChallengePopupEvent::Hide() {
    // As long as this record is set, ShowLastBattle takes the battle as not yet reported and would
    // open the popup again.
    QSystem::instance()->features.currentSkinRecord = nullptr;
    HideMe();
    object().setActive(false);
}

void GuiChallengePopupEvent::Init() {
    const Shared<WeaponSkinRecord> skin = QSystem::instance()->features.currentSkinRecord;
    if (!skin) return Hide();
    constexpr int kTextComplete = 5323;
    const SkinData owned = User().GunSkinData().get(skin->picName);
    const bool isComplete = owned.IsEnable(skin->index);
    const std::string name = QUtil::GetString(skin->nameID);
    // For a complete skin the title congratulates and the name moves into the note; otherwise the
    // name is the title and the note is empty.
    Name->setText(isComplete ? "CONGRATULATION!" : name);
    Note->setText(isComplete ? format(QUtil::GetString(kTextComplete), name) : "");
    GUIManager::LoadSpriteGunOrSkin(Image, SkinKey(skin->picName, skin->index));

    ShowProgress(owned.GetPart(skin->index), skin->numOfPart);
    Progress->object().setActive(!isComplete);
    BtnOpenSkin->setActive(isComplete);
    Flash->setActive(isComplete);
    Notice->setActive(true);
    Notice_Num->setText("+" + std::to_string(gunpiece()));
    for (const Handle<TweenComponent>& tween : {Notice_TPos, Notice_TAlpha}) {
        tween->playForward();
        tween->reset();
    }
}

void GuiChallengePopupEvent::ShowProgress(int pieces, int needed) {
    constexpr float kGap = 15;
    // 3 of 10 pieces fill the bar to 0.3; the casts keep the division from being cut to 0. A skin
    // that needs no pieces counts as full, which also avoids dividing by zero.
    Progress->setValue(needed > 0 ? float(pieces) / float(needed) : 1);
    Amount->setText(std::to_string(pieces) + "/" + std::to_string(needed));
    // Uses the width of the text just set. A text 80 wide puts the icon 80 / 2 + 15 = 55 to the
    // right of the label's position.
    PieceIcon->setLocalPosition(Amount->object().localPosition() +
                                Vector3{Amount->preferredWidth() / 2 + kGap, 0, 0});
}

DESCRIBE(GuiChallengePopupEvent, Component) {
    FIELDS(Name, Note, Image, Flash, BtnOpenSkin, Progress, Amount, PieceIcon, Notice, Notice_Num,
           Notice_TPos, Notice_TAlpha);
    OPERATIONS(OnBtnCloseClick, OnBtnOpenSkinClick);
}
DESCRIBE(GuiChallengePopupEventController, GuiController) {}

}  // namespace QProject
