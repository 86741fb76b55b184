/*
 * Places a milestone for each bonus rule along a bar of the day's spins, shows which can be
 * claimed and pays them out. The milestones are set up once in created; from then on
 * UpdateSpinProgressInfo refreshes them with the bars and labels when the component is enabled,
 * after a spin event and after a claim. Counts and claims live in TimingGiftDay, so the status in
 * a milestone is just a copy that has to be refreshed when that record changes.
 */
#include "meta/older/spins/casino/TimingGiftBonus.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "config/rewards/ConfigTimingGift.h"
#include "core/GameDirector.h"
#include "core/definitions/TradeFeature.h"
#include "core/system/QSystem.h"
#include "core/util/QUtil.h"
#include "data/OneSave.h"
#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Bar.h"
#include "engine/ui/Box.h"
#include "engine/ui/Control.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "meta/liveops/panels/LiveReward.h"
#include "meta/older/spins/casino/SupplyDepotEvents.h"
#include "meta/older/spins/casino/TimingGiftDay.h"
#include "ui/navigation/GUIManager.h"
#include "ui/widgets/ShowCopies.h"

namespace QProject {

namespace {
const List<Shared<ConfigTGBonusRuleData>>& Rules() {
    return Tables().configTGBonusRule()->GetAllConfig();
}
}  // namespace

// --- One bonus --------------------------------------------------------------------------------------------

void ControlTimingMilestone::Init(Shared<ConfigTGBonusRuleData> record, float position) {
    _record = std::move(record);
    object().box()->setAnchoredY(position);
    _milestoneIcon->setSprite(GUIManager::GetSpriteBase(_record->icon));
    _numSpinLabel->setText(toText(_record->numSpin));
    _rewardLabel->setText(QUtil::GetStringFormatNum(_record->rewardvalue));
    UpdateStatus();
}

void ControlTimingMilestone::UpdateStatus() {
    using enum TimingMilestoneStatus;
    const TimingGiftDay& today = TimingGiftDay::Today();
    // With 12 spins today, a rule for 10 is CanClaim until 10 stands in claimed, and a rule for 20
    // is Disable.
    _currentStatus = today.claimed.contains(_record->numSpin) ? Claimed
                     : today.CanClaim(*_record)               ? CanClaim
                                                              : Disable;
    _btnClaim->interactable = _currentStatus == CanClaim;
    _milestoneEffect->setActive(_currentStatus == CanClaim);
    _bgClaimed->setActive(_currentStatus == Claimed);
}

void ControlTimingMilestone::Claim() {
    TimingGiftDay& today = TimingGiftDay::Today();
    // Asks the record again instead of relying on _currentStatus: the day may have changed since
    // the last refresh, and Today then returns an emptied count.
    if (today.CanClaim(*_record)) {
        const OneSave oneSave;
        // Entered before the reward is granted, so CanClaim already refuses this rule while Grant
        // runs.
        today.claimed.add(_record->numSpin);
        TimingGiftDay::Save();
        // A rewardtype of 0 pays cash, any other value gold.
        const ItemType money = _record->rewardtype == 0 ? ItemType::CASH : ItemType::GOLD;
        LiveReward{.Type = money, .Amount = _record->rewardvalue, .Source = TradeFeature::CasinoMilestone}
            .Grant(_milestoneIcon->object().position());
        QSystem::instance()->SaveGameLocal();
    }
    // The refresh goes through the parent because a claim also changes the dot and its number. It
    // happens even if nothing could be claimed, which brings an outdated button up to date.
    object().componentUpwards<TimingGiftBonus>()->UpdateSpinProgressInfo();
}

// --- All of them ------------------------------------------------------------------------------------------

int TimingGiftBonus::MaxNumSpinBonusRule(const List<Shared<ConfigTGBonusRuleData>>& rules) {
    // An empty list gives 0, so callers that divide by the result raise it to at least 1.
    int most = 0;
    for (const auto& rule : rules) most = std::max(most, rule->numSpin);
    return most;
}

List<float> TimingGiftBonus::CalculateMilestonePosition(const List<Shared<ConfigTGBonusRuleData>>& rules) {
    const float most = float(std::max(MaxNumSpinBonusRule(rules), 1));
    List<float> places;
    // Places are in proportion to the spins: if the highest rule asks for 50, the one for 10
    // stands at 10 / 50 * 380 - 270 = -194 and the one for 50 at 110, the end of the bar.
    for (const auto& rule : rules)
        places.add(float(rule->numSpin) / most * spinProgressBarW + spinProgressBarStartX);
    return places;
}

void TimingGiftBonus::created() {
    const List<float> places = CalculateMilestonePosition(Rules());
    // Has to come before the loop, which needs a milestone for every rule while the template
    // brings just the first.
    ShowCopies(milestones, places.size());
    for (int i = 0; i < places.size(); ++i) milestones[i]->Init(Rules()[i], places[i]);
}

void TimingGiftBonus::enabled() {
    GameDirector::Events().AddEventHandler<&TimingGiftBonus::OnSpinCountChange>(this);
    OnHideSpinInfo();
    // Spins counted while this was disabled sent their events unheard, so the figures are read
    // anew here.
    UpdateSpinProgressInfo();
}

void TimingGiftBonus::disabled() {
    GameDirector::Events().RemoveEventHandler<&TimingGiftBonus::OnSpinCountChange>(this);
}

void TimingGiftBonus::OnSpinCountChange(const SupplyDepotSpinCountEvent&) {
    UpdateSpinProgressInfo();
}

void TimingGiftBonus::UpdateSpinProgressInfo() {
    const TimingGiftDay& today = TimingGiftDay::Today();
    const int spins = today.SpinCount();
    const float share = float(spins) / float(std::max(MaxNumSpinBonusRule(Rules()), 1));
    progress->setValue(share);
    progressSpin->setValue(share);
    currentSpinCount->setText(toText(spins));
    for (const Handle<ControlTimingMilestone>& milestone : milestones) milestone->UpdateStatus();

    const auto claimable =
        std::ranges::count_if(Rules(), [&](const auto& rule) { return today.CanClaim(*rule); });
    notifyDot->setActive(claimable > 0);
    notifyNumber->setText(toText(claimable));

    // Takes the first match in table order, so the rules have to be sorted by numSpin for it to be
    // the nearest. With 12 spins and rules for 10, 20 and 50 it finds the one for 20, and the
    // caption asks for 8 more.
    const auto* next = Rules().find([&](const auto& rule) { return rule->numSpin > spins; });
    rewardTitle->setText(next ? format("{0} of {1} spins", spins, (*next)->numSpin) : "ALL BONUSES REACHED");
    rewardCaption->setText(next ? format("Spin {0} more times today for the next bonus. Every reel counts.",
                                         (*next)->numSpin - spins)
                                : "The count begins anew tomorrow.");
}

void TimingGiftBonus::OnShowSpinInfo() {
    popupProgressBonusSpin->moveToBack();  // last, so over the bonuses that were copied
    popupProgressBonusSpin->setActive(true);
}
void TimingGiftBonus::OnHideSpinInfo() {
    popupProgressBonusSpin->setActive(false);
}

DESCRIBE(ControlTimingMilestone, Component) {
    FIELDS(_milestoneIcon, _numSpinLabel, _rewardLabel, _btnClaim, _milestoneEffect, _bgClaimed);
    OPERATIONS(Claim);
}
DESCRIBE(TimingGiftBonus, Component) {
    FIELDS(milestones, progress, currentSpinCount, notifyDot, notifyNumber, popupProgressBonusSpin,
           rewardTitle, rewardCaption, progressSpin);
    OPERATIONS(OnShowSpinInfo, OnHideSpinInfo);
}

}  // namespace QProject
