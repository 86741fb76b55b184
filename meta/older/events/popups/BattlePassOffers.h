#pragma once

#include "meta/older/MapCover.h"
#include "meta/older/OlderController.h"
#include "meta/older/cards/CardRow.h"

namespace engine {
class Label;
}

namespace QProject {

/// The packs for an older battle pass, side by side. None are offered any more.
class BattlePassOffers : public Component {
public:
    // Set in the template.
    Handle<SceneObject> Container;
    Handle<SceneObject> PromoPackTemplate;  ///< a pack's card

protected:
    static constexpr CardRow::Room kOlderCards = {.widePlace = 55, .wideStep = 410};
    static constexpr CardRow::Room kNewerCards = {.sizedPlace = -230, .sizedGap = 105, .widePlace = 200};

    /// Answers how many packs there are.
    int LayOutPacks(const RecommendPackMng::Packs& offers, const Handle<SceneObject>& card,
                    const CardRow::Room& room);
};

/// Offers to upgrade the pass.
class BattlePassUpgrade : public BattlePassOffers {
public:
    // Set in the template.
    Handle<SceneObject> PromoPackNewTemplate;
    Handle<Label> textOnly, textDesc, textOr;
    Handle<SceneObject> btnBack;

    void ShowMe(const Parameters&) { Show(); }
    void HideMe() { cover.GiveBack(); }
    void Show();
    void Hide();
    void InitBattlePassPacks();
    void InitBattlePassPacksNew();
    void AutoScale34();

    void frame() override;  ///< who has bought it needs no offer

private:
    void Describe(int packs);

    MapCover cover{SubMapState::MAP_STATE_BUY_BATTLE_PASS, SubMapState::MAP_STATE_BATTLE_PASS};
};

/// Offers more tokens for each battle.
class BattlePassX2Token : public BattlePassOffers {
public:
    static constexpr SubMapState MAP_STATE_BATTLE_PASS_X2_TOKEN{22};

    // Set in the template.
    Handle<SceneObject> goInfo;  ///< explains them; shown by itself the first time
    Handle<Label> lbInfo, lbNote;

    void ShowMe(const Parameters&) { Show(); }
    void HideMe() { cover.GiveBack(); }
    void Show();
    void Hide();
    void ShowInfo();
    void HideInfo();
    void UpdateInfo();
    void InitBattlePassX2TokenPacks();
    void AutoScale34();

private:
    bool isScale34 = false;
    MapCover cover{MAP_STATE_BATTLE_PASS_X2_TOKEN, SubMapState::MAP_STATE_BATTLE_PASS};
};

/// Says that the pass was bought, or upgraded.
class BattlePassPopupSuccess : public Component {
public:
    void ShowMe(const Parameters&) { Show(); }
    void HideMe() {}
    void Show() { object().setActive(true); }
    void Hide();
    void ReceiveRewards() { Hide(); }
};

/// Shows a text about the pass.
class UpgradeBattlePassPopup : public Component {
public:
    Handle<Label> lbMessage;  ///< set in the template

    void ShowMe(const Parameters& parameters);
    void HideMe() {}
    void ShowPopup(const std::string& text);
    void Hide();
    void OnUpgradeBattlePass() { Hide(); }
};

class BattlePassUpgradeController : public OlderDialogController<BattlePassUpgrade> {
public:
    BattlePassUpgradeController() : OlderDialogController("Older/Events/PassUpgrade") {}
};
class BattlePassX2TokenController : public OlderDialogController<BattlePassX2Token> {
public:
    BattlePassX2TokenController() : OlderDialogController("Older/Events/PassTokens") {}
};
class BattlePassPopupSuccessController : public OlderDialogController<BattlePassPopupSuccess> {
public:
    BattlePassPopupSuccessController() : OlderDialogController("Older/Events/PassBought") {}
};
/// Shown with the text.
class UpgradeBattlePassPopupController : public OlderDialogController<UpgradeBattlePassPopup> {
public:
    UpgradeBattlePassPopupController() : OlderDialogController("Older/Events/PassMessage") {}
};

}  // namespace QProject
