/*
 * Shows the gold chest of the season pass: its amount, how full it is, and newly added gold flying
 * in. UpdateInfo takes the pending amount; with none it shows the present state, otherwise it
 * starts two delayed calls, one for the text at the top bar and one for the flight with its
 * counting. The tween kept in _goldTween covers both the wait and the counting, and so tells
 * whether the display is busy.
 */
#include "meta/passes/screens/SeasonPassLastReward.h"

#include "engine/base/Format.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Bar.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "meta/gifts/RewardReceivedManager.h"
#include "meta/passes/PassSystem.h"
#include "ui/navigation/GUIManager.h"
#include "ui/widgets/effects/TextChangeEff.h"
#include "ui/widgets/topbar/TopPersistentHUD.h"

namespace QProject {

namespace {

constexpr const char* strInfoInComplete =
    "Save {0} gold in the Gold Chest for every {1} Pass Points! Activate the <color=#E3B55D><b>Premium "
    "Pass</b></color> and claim the gold when the event ends!";
constexpr const char* strInfoComplete =
    "Congratulations! The Gold Chest is full. Activate the <color=#E3B55D><b>Premium Pass</b></color> and "
    "claim the gold.";

int CoinsFor(std::int64_t gold) {
    // Few coins stand for much gold: 5 gold flies as 5 coins, 300 as 7 and 1000 as 12.
    if (gold <= 7) return int(gold);
    return gold <= 999 ? 7 : 12;
}

}  // namespace

void SeasonPassLastReward::ShowGold(float gold) {
    const int most = PassSystem::MaxSeasonPassGoldChestAmount();
    _txtGold->setText(format("{0}/{1}", toText(gold), most));
    // A chest with no maximum shows an empty bar instead of dividing by 0.
    _slider->setValue(most > 0 ? gold / float(most) : 0);
}

void SeasonPassLastReward::ShowWhatIsInside() {
    const UserSeasonPassData& pass = PassSystem::SeasonPassData();
    ShowGold(float(pass.CurrentGoldChestAmount()));
    // Reads the value that ShowGold has just set, so the order of the two matters.
    _txtInfo->setText(_slider->value() >= 1 ? strInfoComplete
                                            : format(strInfoInComplete, pass.GoldChestGoldPerMilestone(),
                                                     pass.GoldChestEXPPerMilestone()));
}

void SeasonPassLastReward::UpdateInfo(bool isAtTop) {
    constexpr float kUntilFlight = 0.5f, kUntilText = 1.3f;
    _icon_lock->setActive(!isAtTop);
    // Taken and reset in one step, so another refresh does not play the same gold again.
    const int added = std::exchange(PassSystem::goldChestAmountAdd(), 0);
    if (added < 1) {
        // A refresh during the flight must not jump ahead to the final amount; the end of the
        // counting shows it.
        if (!_goldTween.isActive()) ShowWhatIsInside();
        return;
    }
    const Handle<SeasonPassLastReward> chest = this;
    // At 1.3 seconds, just before the coins arrive at 0.5 + 0.9 = 1.4.
    callAfter(chest, kUntilText, [chest, added] {
        const Handle<TopPersistentHUD> bar = TopPersistentHUD::Instance();
        TextChangeEff::PendingChanges& change = TextChangeEff::Pending();
        change.isShowAtPos = true;
        change.posShow = bar ? bar->object().toLocal(chest->_txtGold->object().position()) : Vector3();
        change.paymoney = added;
        RewardReceivedManager::Instance()->PaymoneyChange.raise();
    });
    _goldTween = callAfter(chest, kUntilFlight, [chest, added] {
        // The amount is read when the flight starts, not when it was planned.
        chest->ShowGoldEffectSeasonPassGoldChest(PassSystem::SeasonPassData().CurrentGoldChestAmount(), added,
                                                 GUIManager::GetSpriteBase("Icon_Gold0"));
    });
}

void SeasonPassLastReward::ShowGoldEffectSeasonPassGoldChest(std::int64_t current, std::int64_t increase,
                                                             const Handle<Sprite>& sprite) {
    constexpr float kUntilArrival = 0.9f, kCounting = 1, kPunch = 0.15f;
    constexpr int kPunches = 6;
    const Vector3 from = sourceGoldPos->position(), to = _iconGold->object().position();
    if (const auto bar = TopPersistentHUD::Instance())
        bar->ShowEffect(from.x, from.y, to.x, to.y, CoinsFor(increase), sprite, 1);

    const Handle<SeasonPassLastReward> chest = this;
    // The current amount already includes the increase: 500 after adding 120 counts up from 380.
    const float start = float(current - increase);
    ShowGold(start);
    // Replaces the wait that led here, or a counting still under way.
    _goldTween.stop();
    _goldTween =
        tweenBetween(chest, start, float(current), kCounting, [chest](float gold) { chest->ShowGold(gold); })
            .delay(kUntilArrival)
            .onEnd([chest] { chest->ShowWhatIsInside(); });
    _goldIconTween.stop();
    // Six kicks of 0.15 seconds take 0.9, within the one second of counting. At the end the scale
    // is set to exactly one, so no remainder of a kick stays.
    _goldIconTween = kickScale(_iconGold->object(), Vector3::one() * 0.5f, kPunch)
                         .loops(kPunches)
                         .delay(kUntilArrival)
                         .onEnd([chest] { chest->_iconGold->object().setLocalScale(Vector3::one()); });
}

DESCRIBE(SeasonPassLastReward, Component) {
    FIELDS(_icon_lock, _slider, _txtGold, _txtInfo, _iconGold, sourceGoldPos);
}

}  // namespace QProject
