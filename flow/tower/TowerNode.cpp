/*
 * Draws the floors of the tower's strip and reads the text that names a floor's gift. A page
 * numbers its nodes from left to right; a node compares its floor with the one reached to choose
 * lock, tick or highlight, then shows either the gift or a money icon. The node at the reached
 * floor reports itself to the tower's screen as the selected one. A tap goes to that screen, which
 * moves the selection and calls the node back for its animation.
 */
#include "flow/tower/TowerNode.h"

#include "config/ConfigManager.h"
#include "config/missions/ConfigBattle.h"
#include "config/skins/ConfigWeaponSkin.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/definitions/GameState.h"
#include "core/system/QSystem.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/base/Format.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "flow/battle/TowerInfoView.h"
#include "ui/navigation/GUIManager.h"
#include "ui/widgets/GraphicExtensions.h"

namespace QProject {

// "MP5" has no underscore and is looked up as a gun; "AK47_3" becomes skin 3 of "AK47". An index
// that can't be parsed counts as 0, and an unknown name gives an empty gift.
TowerGift TowerGift::Read(const std::string& text) {
    const List<std::string> parts = split(text, '_');
    if (parts.size() < 2) {
        const Shared<ItemConfig> gun = Tables().configItem()->GetConfigByName(text, true);
        return gun ? TowerGift{gun->idName, gun->picName, gun->picName} : TowerGift();
    }
    const auto skin = Tables().configItemSkin()->GetSkinRecord(parts[0], parseOr(parts[1], 0));
    if (!skin) return {};
    return {skin->nameID, format("{0}_{1}", skin->picName, skin->index), skin->picName, skin->index};
}

std::string TowerGift::Of(const BattleConfig& floor) {
    const auto gun = Tables().configItem()->GetConfigByName(floor.gift, true);
    // The reached floor still counts as to come. A passed floor keeps its gift on show, even
    // though the player may own that gun by now.
    const bool isToCome = floor.battleInfoID >= TowerInfoView::CurTower();
    return isToCome && gun && User().Inventory().contains(gun->idItem) ? std::string() : floor.gift;
}

void TowerNode::FillButton(int level, int reached) {
    constexpr float kCurrentScale = 1.5f;
    floor = level;
    txtLevel->setText(toText(level));
    imgLock->setActive(level > reached);
    imgTick->setActive(level < reached);
    imgPassed->setActive(level < reached);
    imgSelected->setActive(level == reached);
    if (level == reached) TowerInfoView::Instance()->selectedNode = this;
    object().setLocalScale(Vector3::one() * (level == reached ? kCurrentScale : 1));

    const Shared<BattleConfig> battle = QSystem::instance()->GetConfigByID(level, MissionType::Extreme);
    const std::string gift = battle ? TowerGift::Of(*battle) : std::string();
    // Set before the early return, because the width that frame applies depends on it.
    showsMoney = gift.empty();
    if (!showsMoney) return SetPicGift(gift);
    imgReward->setSprite(GUIManager::GetSpriteBase(battle && battle->paymoney >= 1 ? sprGold : sprCash));
    imgReward->setEnabled(true);
}

void TowerNode::SetPicGift(const std::string& text) {
    const TowerGift gift = TowerGift::Read(text);
    if (!gift.picture.empty()) GUIManager::LoadSpriteGunOrSkin(imgReward, gift.picture);
}

/// A picture may arrive at any time.
void TowerNode::frame() {
    constexpr float kMoneyWidth = 60, kGiftWidth = 135;
    GraphicExtensions::SetNativeSizeScaleByWidth(*imgReward, showsMoney ? kMoneyWidth : kGiftWidth);
}

void TowerNode::OnClick() {
    TowerInfoView::Instance()->Select(*this, floor);
}

void TowerNode::ShowPressed() {
    constexpr float kScale = 0.7f, kSeconds = 0.2f;
    imgSelected->setActive(true);
    // A quick second tap would otherwise leave two tweens writing the same scale.
    shrinking.stop();
    imgSelected->setLocalScale(Vector3::one());
    shrinking = tweenScale(imgSelected, kScale, kSeconds).ease(Easing::Linear);
}

void TowerMapBG::FillButton(int from, int reached) {
    for (int i = 0; i < btnTowers.size(); ++i) btnTowers[i]->FillButton(from + i, reached);
}

DESCRIBE(TowerNode, Component) {
    FIELDS(txtLevel, imgLock, imgTick, imgPassed, imgSelected, imgReward, divisionPos, sprGold, sprCash);
    OPERATIONS(OnClick);
}
DESCRIBE(TowerMapBG, Component) {
    FIELDS(btnTowers);
}

}  // namespace QProject
