/*
 * Holds two small boxes of the battle screen: a question before entering, and a notice of changed
 * cash. For the question, Show and ShowWarningDownload both go through Open, which stores the
 * type; the buttons read it later to decide what an answer means.
 */
#include "flow/older/preparation/BattleWarnings.h"

#include "core/util/QUtil.h"
#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "engine/ui/Label.h"
#include "ui/dialogs/GuiManager.h"

namespace QProject {

void EnterBattleWarningCtrl::Open(WarningType type, int caption, const std::string& yes,
                                  const std::string& no) {
    constexpr int kTextTitle = 5262;
    warningtype = type;
    object().setActive(true);
    lbTitle->setText(QUtil::GetString(kTextTitle));
    lbCaption->setText(QUtil::GetString(caption));
    lbYes->setText(yes);
    lbNo->setText(no);
}

void EnterBattleWarningCtrl::Show(int gunid) {
    constexpr int kTextTooWeak = 5263, kTextFight = 5264;
    _gunid = gunid;
    Open(WarningType::Power, kTextTooWeak, QUtil::GetString(kTextFight), "Upgrade gun");
}

void EnterBattleWarningCtrl::ShowWarningDownload() {
    constexpr int kTextDownloading = 5580;
    // The captions are swapped here: the yes button reads "NO" and the no button "YES". OnYes
    // therefore only closes, and OnNo enters the battle.
    Open(WarningType::Download, kTextDownloading, "NO", "YES");
}

void EnterBattleWarningCtrl::OnYes() {
    Hide();
    if (warningtype == WarningType::Power) GuiManager::BattleEquipmentEnterBattle();
}

void EnterBattleWarningCtrl::OnNo() {
    // Hiding leaves warningtype and _gunid as they were, so both can still be read below.
    Hide();
    if (warningtype == WarningType::Download) return GuiManager::BattleEquipmentEnterBattle();
    GuiManager::ShowWeaponShop(_gunid, false);
}

void EnterBattleWarningCtrl::OnBack() {
    Hide();
}

void ChallengeModeCashChangeCtrl::Show(int oldCash, int newCash) {
    constexpr int kTextChange = 8343, kTextMode = 5730;
    // The inner format wraps the mode's name in a colour tag; the result becomes {0}, the old cash
    // {1} and the new cash {2}.
    lbCaption->setText(format(QUtil::GetString(kTextChange),
                              format("<color=#dcb43a>{0}</color>", QUtil::GetString(kTextMode)),
                              QUtil::GetStringFormatNum(oldCash), QUtil::GetStringFormatNum(newCash)));
    object().setActive(true);
}

DESCRIBE(EnterBattleWarningCtrl, Component) {
    FIELDS(lbTitle, lbCaption, lbYes, lbNo);
    OPERATIONS(OnYes, OnNo, OnBack);
}
DESCRIBE(ChallengeModeCashChangeCtrl, Component) {
    FIELDS(lbCaption);
    OPERATIONS(OnBack);
}

}  // namespace QProject
