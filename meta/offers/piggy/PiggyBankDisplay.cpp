/*
 * Turns the player's piggy bank progress into plain numbers for the panels, and holds what they
 * share: the milestones, the half-full rule and the daily mute of the popup.
 */
#include "meta/offers/piggy/PiggyBankDisplay.h"

#include "config/offers/ConfigPiggyBankInfo.h"
#include "core/Game.h"
#include "core/util/QUtil.h"
#include "data/Player.h"
#include "data/PlayerPrefs.h"
#include "data/UserData.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Label.h"
#include "meta/offers/PromotionSystem.h"

namespace QProject {

// At 12 steps of 100 gold, PreGoldNum is 1,200 even if GoldMax is 1,000.
PiggyBankDisplay::PiggyBankDisplay(const ConfigPiggyBankRecord& level)
    : PreGoldNum(User().piggyBank_CurStep * level.GoldPerStep),
      CurGoldNum(User().piggyBank_CurGoldAmount()),
      GoldPerStep(level.GoldPerStep),
      GoldMax(level.GoldMax) {}

void PiggyBankDisplay::ShowMilestones(Label& first, Label& second) const {
    // Whole-number division rounds down, so 2,501 gives 1,250.
    const int half = GoldMax / 2;
    first.setText(QUtil::FormatNumberWithComma(half));
    second.setText(QUtil::FormatNumberWithComma(GoldMax));
}

bool PiggyBankDisplay::IsBuyAble() {
    const Shared<ConfigPiggyBankRecord> level = PromotionSystem::CurrentPiggyBank();
    // Reads the player's progress afresh on each call, so the answer is current.
    return PiggyBankDisplay(*level).IsHalfFull();
}

bool PiggyBankDisplay::CanAutoShowPiggyPopupToday() {
    // The default of -1 stands for no day noted yet.
    return QUtil::CanShowAdsToday(PlayerPrefs::GetInt(PiggyNotShowAdsKey, -1));
}

void PiggyBankDisplay::NoteNotToday() {
    // Uses the same key that CanAutoShowPiggyPopupToday reads.
    PlayerPrefs::SetInt(PiggyNotShowAdsKey, QUtil::GetToday());
}

void PiggyBankDisplay::ShowFullOrNot(bool isFull, const List<Handle<SceneObject>>& hideWhenFull,
                                     const List<Handle<SceneObject>>& showWhenFull) {
    for (const Handle<SceneObject>& part : hideWhenFull) part->setActive(!isFull);
    for (const Handle<SceneObject>& part : showWhenFull) part->setActive(isFull);
}

}  // namespace QProject
