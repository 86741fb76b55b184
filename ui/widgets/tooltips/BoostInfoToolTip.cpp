/*
 * Explains a boost or a consumable by switching on one of eight panels. Most panels get title and
 * text from the shop's item record through `Tell`; the two X2 boosts have their bonus rate put
 * into a fixed sentence instead. Both entry points end in `ShowOnly`, which hides the other
 * panels, so a kind without a panel hides them all.
 */
#include "ui/widgets/tooltips/BoostInfoToolTip.h"

#include "config/ConfigManager.h"
#include "config/passes/ConfigBulletRushBoostBonus.h"
#include "config/shop/ConfigShopBankBattleItem.h"
#include "core/definitions/BoostType.h"
#include "core/definitions/ConsumableType.h"
#include "core/util/QUtil.h"
#include "engine/base/Format.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"
#include "engine/ui/Label.h"

namespace QProject {

namespace {

std::string WithRate(std::string_view text, BoostType boost) {
    const auto rates = ConfigManager::instance().configBulletRushBoostBonus();
    // A rate of 0.5 is passed on as 50. Without the table the sentence is still written, with 0.
    return format(text, rates ? rates->GetBonusRate(boost) * 100 : 0.0f);
}

}  // namespace

void BoostInfoToolTip::Tell(const SceneObject& panel, const Shared<ConfigShopBankBattleItemRecord>& item) {
    // Without a record the labels keep the text they had.
    if (!item) return;
    const auto write = [&](const char* name, const std::string& text) {
        const Handle<SceneObject> label = panel.find(name);
        // A panel may lack either label; the other one is still written.
        if (label) label->component<Label>()->setText(text);
    };
    write("Title", toUpper(QUtil::GetString(item->nameId)));
    write("Text", QUtil::GetString(item->desId));
}

void BoostInfoToolTip::ShowBoostInfo(BoostType boostType) {
    const auto item = ConfigManager::instance().ConfigShopBankBoostItem()->GetConfigByType(boostType);
    switch (boostType) {
        case BoostType::Toxic:
            return ShowItem(_goBoostToxic, item);
        case BoostType::Explosive:
            return ShowItem(_goBoostExplosive, item);
        case BoostType::Penetrating:
            return ShowItem(_goBoostPenetrating, item);
        case BoostType::X2Cash:
            _txtX2CashDes->setText(WithRate("+{0}% Cash Reward for Missions.", boostType));
            return ShowOnly(_goBoostX2CashInfo);
        case BoostType::X2Point:
            _txtX2PointDes->setText(WithRate("+{0}% Event Points on Mission Completion.", boostType));
            return ShowOnly(_goBoostX2PointInfo);
        default:
            return ShowOnly(nullptr);
    }
}

void BoostInfoToolTip::ShowConsumableInfo(ConsumableType consumableType) {
    const auto item =
        ConfigManager::instance().ConfigShopBankConsumableItem()->GetConfigByType(consumableType);
    switch (consumableType) {
        case ConsumableType::FragGrenade:
            return ShowItem(_goConsumableGrenade, item);
        case ConsumableType::CryoCapsule:
            return ShowItem(_goConsumableCryoBomb, item);
        case ConsumableType::Painkiller:
            return ShowItem(_goConsumablePainkiller, item);
        default:
            return ShowOnly(nullptr);
    }
}

void BoostInfoToolTip::ShowItem(const Handle<SceneObject>& panel,
                                const Shared<ConfigShopBankBattleItemRecord>& item) {
    // The panel is dereferenced here, so unlike in `ShowOnly` it must not be null.
    Tell(*panel, item);
    ShowOnly(panel);
}

void BoostInfoToolTip::ShowOnly(Handle<SceneObject> panel) {
    // A new panel must be added to this list, or it stays on beside the others. All eight handles
    // have to be set, as each is used without a test. A null `panel` matches none of them, which
    // hides all.
    for (const Handle<SceneObject>& each :
         {_goBoostToxic, _goBoostExplosive, _goBoostPenetrating, _goBoostX2CashInfo, _goBoostX2PointInfo,
          _goConsumableGrenade, _goConsumableCryoBomb, _goConsumablePainkiller}) {
        each->setActive(each == panel);
    }
}

DESCRIBE(BoostInfoToolTip, Component) {
    FIELDS(_goBoostToxic, _goBoostExplosive, _goBoostPenetrating, _goBoostX2CashInfo, _goBoostX2PointInfo,
           _goConsumableGrenade, _goConsumableCryoBomb, _goConsumablePainkiller, _txtX2CashDes,
           _txtX2PointDes);
}

}  // namespace QProject
