/*
 * Shows the two tower phases as sliding panels, with the two passes of the chosen phase on sale
 * beside them. The member phase, counted from 1, decides which panel stands in the middle and
 * which products the price row shows, so whatever changes it must also refresh that row, as
 * SelectPhase does. The panels are filled once in created, and Show and a finished purchase bring
 * them up to date through RefreshData.
 */
#include "meta/passes/screens/TowerPassView.h"

#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "data/Stored.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/tween/Sequence.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/UiTweens.h"
#include "flow/battle/TowerInfoView.h"
#include "meta/passes/EventID.h"
#include "meta/passes/PassProduct.h"
#include "meta/passes/PassSystem.h"
#include "meta/passes/TowerPassController.h"
#include "meta/passes/screens/TowerPassPanel.h"
#include "meta/shop/PaymentController.h"
#include "ui/navigation/GUIManager.h"
#include "ui/widgets/badges/NotificationDot.h"
#include "ui/widgets/badges/Notifiers.h"
#include "ui/widgets/tooltips/ToolTip.h"

namespace QProject {

namespace {
constexpr Stored<bool> _seePass2Once{"tower_pass_see_pass_2_once"};
// The order matches the template's lists: entry 0 of txtPrice, groupLock and groupUnlock is the
// pass for two stars, entry 1 the one for three.
constexpr PassPremiumType kLevels[] = {PassPremiumType::Premium, PassPremiumType::Premium_Plus};
}  // namespace

Handle<TowerPassView> TowerPassView::Instance() {
    return world().first<TowerPassView>();
}

// --- Opening ----------------------------------------------------------------------------------------------

void TowerPassView::created() {
    View::created();
    const TowerPassController::Phase phases[] = {TowerPassController::Phase1, TowerPassController::Phase2};
    for (int i = 0; i < towerPassPanel.size(); ++i) {
        // Panels are indexed from 0 but phases from 1. The dot gets the same floors as its panel,
        // so it speaks for that phase alone.
        towerPassPanel[i]->Init(i + 1);
        redNoti[i]->SetNotiContext<TowerPassNotifier>().SetNotiRange(phases[i].first, phases[i].last);
    }
}

void TowerPassView::Show() {
    View::Show();
    RefreshData();
    const bool isInPhase2 = TowerInfoView::CurTower() > TowerPassController::Phase1.last;
    // The button of the second phase stays hidden until the player stands beyond the last floor of
    // the first.
    imgButtonSwitchPass[1]->object().setActive(isInPhase2);
    // Both flags must be set to keep the phase that the player last chose. SeePass2ThisSession
    // lives in the view, so a newly made view moves to the second phase once more.
    if (isInPhase2 && _seePass2Once && SeePass2ThisSession) {
        for (const auto& panel : towerPassPanel) panel->ScrollToClaimableOrCurrentReward();
        return;
    }
    if (isInPhase2) _seePass2Once = SeePass2ThisSession = true;
    SelectPhase(isInPhase2 ? 2 : 1);
}

void TowerPassView::Hide() {
    View::Hide();
    if (const auto toolTip = ToolTip::Instance()) toolTip->Hide();
}

void TowerPassView::RefreshData() {
    for (const auto& panel : towerPassPanel) panel->RefreshData();
    SetStatusPremiumPass();
}

// --- Phases -----------------------------------------------------------------------------------------------

void TowerPassView::SelectPhase(int newPhase) {
    constexpr float kSeconds = 0.5f;
    constexpr Color kYellow = {1, 0.92156863f, 0.015686275f};
    phase = newPhase;
    // An earlier slide still under way would pull the panels towards its own targets.
    tweenTransition.stop();
    Sequence slide(this);
    for (int i = 0; i < towerPassPanel.size(); ++i) {
        const bool isChosen = i + 1 == phase;
        imgButtonSwitchPass[i]->setSprite(
            GUIManager::GetSpriteBase(isChosen ? "img_trapezoid_active" : "img_trapezoid_inactive"));
        txtSwitchPass[i]->color = isChosen ? kYellow : Color::white();
        const Handle<Box> panel = towerPassPanel[i]->object().box();
        // Panels stand one width apart around the chosen one. For phase 2 the first goes to -width
        // and the second to 0; for phase 1 they go to 0 and +width. kSame leaves the height alone.
        slide.join(tweenAnchored(panel, {float(i + 1 - phase) * panel->width(), kSame}, kSeconds));
    }
    // The scrolling waits for the end of the slide, and curPassPanel already follows the new phase
    // because it was set above.
    tweenTransition = slide.onComplete([this] { curPassPanel()->ScrollToClaimableOrCurrentReward(); });
    SetStatusPremiumPass();
}

// --- The passes -------------------------------------------------------------------------------------------

bool TowerPassView::IsUnlocked(const PassProduct& pass) {
    using Passes = TowerPassController;
    // Premium stands for the two star pass; the other level is taken as the three star one.
    if (pass.level == PassPremiumType::Premium)
        return pass.phase == 1 ? Passes::Unlock2Stars() : Passes::Unlock2StarsPhase2();
    return pass.phase == 1 ? Passes::Unlock3Stars() : Passes::Unlock3StarsPhase2();
}

void TowerPassView::SetStatusPremiumPass() {
    for (int i = 0; i < txtPrice.size(); ++i) {
        // The product depends on the phase as well as the level, so the same row shows other
        // prices and locks after a change of phase.
        const PassProduct& pass = PassProduct::Of(EventID::BATTLEPASS_EXTREME, kLevels[i], phase);
        txtPrice[i]->setText(pass.Price());
        groupLock[i]->setActive(!IsUnlocked(pass));
        groupUnlock[i]->setActive(IsUnlocked(pass));
    }
}

void TowerPassView::Buy(PassPremiumType level) {
    SoundManager::PlayAudio2D(EffectID::ClickNormal);
    const PassProduct& pass = PassProduct::Of(EventID::BATTLEPASS_EXTREME, level, phase);
    // A pass that is already owned is not bought again, though the click still sounds.
    if (IsUnlocked(pass)) return;
    // The answer may come after the view is gone, hence the handle and its check. RefreshData then
    // opens the floors' rewards as well as the pass itself.
    PaymentController::Buy(std::string(pass.sku), [view = Handle<TowerPassView>(this)] {
        if (view) view->RefreshData();
    });
}

void TowerPassView::OnButtonBuyTowerPass2Stars() {
    Buy(PassPremiumType::Premium);
}
void TowerPassView::OnButtonBuyTowerPass3Stars() {
    Buy(PassPremiumType::Premium_Plus);
}

void TowerPassView::OnButtonQuestion() {
    SoundManager::PlayAudio2D(EffectID::ClickNormal);
    GUIManager::ShowView("Popup_ExtremePassRuleView");
}

DESCRIBE(TowerPassView, View) {
    FIELDS(towerPassPanel, imgButtonSwitchPass, txtSwitchPass, redNoti, groupLock, groupUnlock, txtPrice);
    OPERATIONS(OnButtonClickPass1, OnButtonClickPass2, OnButtonBuyTowerPass2Stars, OnButtonBuyTowerPass3Stars,
               OnButtonQuestion);
}

}  // namespace QProject
