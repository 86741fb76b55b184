/*
 * Shows the dialogs around the battle pass: an upgrade, packs for more tokens, and two plain
 * messages. Show in either offer dialog takes the cover, then fetches packs from RecommendPackMng
 * and lays them out through LayOutPacks, whose count decides texts and places in the upgrade. In
 * the token dialog AutoScale34 has to come before Show to affect the position. Closing goes
 * through GuiManager and the dialog's controller.
 */
#include "meta/older/events/popups/BattlePassOffers.h"

#include "config/ConfigManager.h"
#include "config/offers/ConfigRecommend.h"
#include "core/definitions/TradeFeature.h"
#include "core/util/QUtil.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/object/Describe.h"
#include "engine/ui/Box.h"
#include "engine/ui/Label.h"
#include "meta/older/cards/PackCard.h"
#include "meta/older/cards/PromoPackObject.h"
#include "ui/dialogs/GuiManager.h"

namespace QProject {

int BattlePassOffers::LayOutPacks(const RecommendPackMng::Packs& offers, const Handle<SceneObject>& card,
                                  const CardRow::Room& room) {
    // The card passed in has to carry a PackCard, which the row works with.
    CardRow row{card->component<PackCard>(), Container, TradeFeature::EventBP, SizedByRow::Events, room};
    return row.Show(offers, RecommendPackMng::TYPE::EVENT_BATTLE_PASS);
}

// --- The upgrade ------------------------------------------------------------------------------------------

void BattlePassUpgrade::Show() {
    cover.Take();
    textOr->object().setActive(false);
    InitBattlePassPacks();
}

void BattlePassUpgrade::InitBattlePassPacks() {
    Describe(LayOutPacks(RecommendPackMng::GetBattlePassPacks(), PromoPackTemplate, kOlderCards));
}

void BattlePassUpgrade::InitBattlePassPacksNew() {
    const RecommendPackMng::Packs offers = RecommendPackMng::GetBattlePassPacks();
    Describe(LayOutPacks(offers, PromoPackNewTemplate, kNewerCards));
    // With one pack there is no alternative to name, so this text goes; Describe hides textOnly by
    // the same rule.
    if (offers.size() == 1) textOr->object().setActive(false);
}

void BattlePassUpgrade::Describe(int packs) {
    constexpr int kTextWhat = 5671, kTextHow = 5718;
    const bool isOnlyOne = packs == 1;
    // A single card gets a place of its own; with another count the position stays as it was. This
    // overrides the position from AutoScale34, though not its scale.
    if (isOnlyOne) Container->setLocalPosition({-61, 53, 0});
    textOnly->object().setActive(!isOnlyOne);
    textDesc->setText(QUtil::GetString(kTextWhat) + " " + QUtil::GetString(kTextHow));
}

void BattlePassUpgrade::frame() {
    // Checked each frame, so the dialog closes by itself once the flag is set, whatever set it.
    if (User().isLazyEventPaidUser) Hide();
}

void BattlePassUpgrade::Hide() {
    GuiManager::Hide(OlderController<BattlePassUpgradeController>());
}

void BattlePassUpgrade::AutoScale34() {
    Container->setLocalPosition({-260, 53, 0});
    Container->setLocalScale(Vector3::one() * 0.85f);
    btnBack->setLocalScale(Vector3::one() * 0.8f);
    btnBack->setLocalPosition({28, 281, 0});
}

// --- More tokens ------------------------------------------------------------------------------------------

void BattlePassX2Token::Show() {
    cover.Take();
    goInfo->setActive(User().firstTimeShowX2Token);
    // Cleared after goInfo has used it: the first showing opens the info by itself, later ones
    // leave that to ShowInfo.
    User().firstTimeShowX2Token = false;
    UpdateInfo();
    InitBattlePassX2TokenPacks();
    const bool hasUsualTokens = User().multiTokenInBattle == 1;
    // A multiTokenInBattle of 1 puts the row further left: -260 instead of -60, or -220 instead of
    // -50 once AutoScale34 has run.
    const float x = isScale34 ? (hasUsualTokens ? -220.f : -50.f) : (hasUsualTokens ? -260.f : -60.f);
    Container->setLocalPosition({x, 35, 0});
}

void BattlePassX2Token::InitBattlePassX2TokenPacks() {
    LayOutPacks(RecommendPackMng::GetBattlePassX2TokenPacks(), PromoPackTemplate, kOlderCards);
}

void BattlePassX2Token::UpdateInfo() {
    constexpr int kTextNote = 5774, kTextOffer = 5775;
    const auto text = [](int id) { return QUtil::GetString(id); };
    // The first tag opens a colour and [-] ends it, so the lines that follow keep the usual one.
    const auto golden = [&](int id) { return "[DCB43A]" + text(id) + "[-]"; };
    lbInfo->setText(golden(5753) + "\n" + text(5754) + "\n" + text(5755) + "\n\n" + golden(5756) + "\n" +
                    golden(5757) + "\n\n" + text(5758) + "\n\n" + golden(5759));
    // One text serves two lines, filled first with x3 and 2, then with x6 and 3.
    lbNote->setText(text(kTextNote) + "\n" + format(text(kTextOffer), "x3", 2) + "\n" +
                    format(text(kTextOffer), "x6", 3));
}

void BattlePassX2Token::ShowInfo() {
    goInfo->setActive(true);
}
void BattlePassX2Token::HideInfo() {
    goInfo->setActive(false);
}

void BattlePassX2Token::Hide() {
    GuiManager::Hide(OlderController<BattlePassX2TokenController>());
}

void BattlePassX2Token::AutoScale34() {
    goInfo->setLocalScale(Vector3::one() * 0.85f);
    Container->setLocalScale(Vector3::one() * 0.85f);
    // Kept for Show, which sets the position anew and would otherwise use the values for full
    // scale.
    isScale34 = true;
}

// --- Messages ---------------------------------------------------------------------------------------------

void BattlePassPopupSuccess::Hide() {
    object().setActive(false);
    GuiManager::Hide(OlderController<BattlePassPopupSuccessController>());
}

void UpgradeBattlePassPopup::ShowMe(const Parameters& parameters) {
    const std::string* text = Wrenkit::UI::ParameterAs<std::string>(parameters, 0);
    // Without a text among the parameters the message is empty, and no null pointer is read.
    ShowPopup(text ? *text : "");
}

void UpgradeBattlePassPopup::ShowPopup(const std::string& text) {
    lbMessage->setText(text);
    object().setActive(true);
}

void UpgradeBattlePassPopup::Hide() {
    object().setActive(false);
    GuiManager::Hide(OlderController<UpgradeBattlePassPopupController>());
}

DESCRIBE(BattlePassOffers, Component) {
    FIELDS(Container, PromoPackTemplate);
}
DESCRIBE(BattlePassUpgrade, BattlePassOffers) {
    FIELDS(PromoPackNewTemplate, textOnly, textDesc, textOr, btnBack);
    OPERATIONS(Hide);
}
DESCRIBE(BattlePassX2Token, BattlePassOffers) {
    FIELDS(goInfo, lbInfo, lbNote);
    OPERATIONS(Hide, ShowInfo, HideInfo);
}
DESCRIBE(BattlePassPopupSuccess, Component) {
    OPERATIONS(ReceiveRewards);
}
DESCRIBE(UpgradeBattlePassPopup, Component) {
    FIELDS(lbMessage);
    OPERATIONS(OnUpgradeBattlePass);
}
DESCRIBE(BattlePassUpgradeController, GuiController) {}
DESCRIBE(BattlePassX2TokenController, GuiController) {}
DESCRIBE(BattlePassPopupSuccessController, GuiController) {}
DESCRIBE(UpgradeBattlePassPopupController, GuiController) {}

}  // namespace QProject
