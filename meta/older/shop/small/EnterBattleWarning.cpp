/*
 * Shows one dialog for two kinds of warning and routes its two buttons by the kind that was opened
 * last. Both ways of showing it go through Open, which stores that kind and sets the texts they
 * share; each then labels the buttons itself.
 */
#include "meta/older/shop/small/EnterBattleWarning.h"

#include "core/util/QUtil.h"
#include "engine/object/Describe.h"
#include "engine/ui/Label.h"
#include "ui/dialogs/GuiManager.h"

namespace QProject {

void EnterBattleWarning::Open(WarningType type, int caption) {
    constexpr int kTextTitle = 5178;
    warningtype = type;
    object().setActive(true);
    lbTitle->setText(QUtil::GetString(kTextTitle));
    lbCaption->setText(QUtil::GetString(caption));
}

void EnterBattleWarning::Show(int gunid) {
    constexpr int kTextTooWeak = 5263, kTextFight = 5264;
    _gunid = gunid;
    Open(WarningType::Power, kTextTooWeak);
    lbYes->setText(QUtil::GetString(kTextFight));
    lbNo->setText("Upgrade gun");
}

void EnterBattleWarning::ShowWarningDownload() {
    constexpr int kTextDownload = 5580;
    Open(WarningType::Download, kTextDownload);
    // The labels are swapped to match the handlers: OnBtnYes, here labelled NO, just closes the
    // dialog, while OnBtnNo, labelled YES, goes on to the battle.
    lbYes->setText("NO");
    lbNo->setText("YES");
}

void EnterBattleWarning::OnBtnYes() {
    Hide();
    if (warningtype == WarningType::Power) GuiManager::BattleEquipmentEnterBattle();
}

void EnterBattleWarning::OnBtnNo() {
    Hide();
    warningtype == WarningType::Download ? GuiManager::BattleEquipmentEnterBattle()
                                         : GuiManager::ShowWeaponShop(_gunid, false);
}

DESCRIBE(EnterBattleWarning, Component) {
    FIELDS(lbTitle, lbCaption, lbYes, lbNo);
    OPERATIONS(OnBtnYes, OnBtnNo, OnBtnBack);
}

}  // namespace QProject
