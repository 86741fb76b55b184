/*
 * Fills a list of score lines for a battle: the base score, then one line per boost with its
 * percentage and points. The base line is the template itself; boost lines are copies of it, made
 * when needed and kept for the next call. Each line switches between three pictures: the result,
 * ammunition and other boosts.
 */
#include "ui/widgets/tooltips/BoostItemBattleToolTip.h"

#include <iterator>

#include "core/definitions/BoostType.h"
#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "meta/passes/BoostX2UIController.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

std::string_view BoostItemBattle::GetBoostSpriteName(BoostType boostType) {
    constexpr std::string_view kNames[] = {"Boost_Toxic",   "Boost_Explosive", "Boost_Penetrating",
                                           "Boost_x2_cash", "Boost_x2_point",  "video"};
    // The boost's number is the index, so the names must stay in the order of the enum. A negative
    // number becomes huge as `size_t` and so gives an empty name too.
    const auto number = std::size_t(boostType);
    return number < std::size(kNames) ? kNames[number] : "";
}

void BoostItemBattle::ShowBase(int baseScore, bool isWin) {
    imgBase->object().setActive(true);
    imgBase->setSprite(GUIManager::GetSpriteRGBA(isWin ? "MissionWin" : "MissionLose"));
    imgOtherBoost->object().setActive(false);
    goBoost->setActive(false);
    txtPercent->color = txtPoint->color = Color::white();
    txtPercent->setText("Base");
    txtPoint->setText(std::to_string(baseScore));
}

void BoostItemBattle::ShowBoost(const BoostRecord& boost, int baseScore) {
    constexpr Color kGreen = {0, 1, 0};
    txtPercent->color = txtPoint->color = kGreen;
    txtPoint->setText("+" + std::to_string(BoostX2UIController::GetBoostBonus(baseScore, boost.boostRate)));
    txtPercent->setText(format("+{0}%", boost.boostRate * 100));

    const std::string_view name = GetBoostSpriteName(boost.boostType);
    Handle<Sprite> sprite = GUIManager::GetSpriteRGBA(name);
    if (!sprite) sprite = GUIManager::GetSpriteBase(name);
    // Relies on the order of the enum: whatever is numbered up to `Penetrating` counts as
    // ammunition.
    const bool isAmmunition = boost.boostType <= BoostType::Penetrating;
    // A new copy of the template comes with the result picture on, because `ShowBase` ran first.
    imgBase->object().setActive(false);
    goBoost->setActive(isAmmunition);
    imgOtherBoost->object().setActive(!isAmmunition);
    (isAmmunition ? imgBoost : imgOtherBoost)->setSprite(sprite);
}

void BoostItemBattleToolTip::ShowTip(int baseScore, bool isWin, const List<BoostRecord>& boosts) {
    itemTemplate->ShowBase(baseScore, isWin);
    for (int i = 0; i < boosts.size(); ++i) {
        if (i == items.size()) {
            SceneObject& original = itemTemplate->object();
            items.add(world().copy(original, original.parent())->component<BoostItemBattle>());
        }
        items[i]->object().setActive(true);
        items[i]->ShowBoost(boosts[i], baseScore);
    }
    for (int i = boosts.size(); i < items.size(); ++i) items[i]->object().setActive(false);
}

DESCRIBE(BoostItemBattle, Component) {
    FIELDS(txtPercent, txtPoint, imgBase, imgOtherBoost, imgBoost, goBoost);
}
DESCRIBE(BoostItemBattleToolTip, Component) {
    FIELDS(itemTemplate);
}

}  // namespace QProject
