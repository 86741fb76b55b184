/*
 * Plays a pull as a chain of states that frame() steps through, from the paid pull to the board
 * shown anew. The deriving class starts it through Begin with a prize that is already drawn, so
 * the random hops are only for show and the frame is put on that prize at the end. `counter` times
 * each step and is set back where a new one starts. While a pull runs, the buttons and the way
 * back are blocked, and they have to be released again.
 */
#include "meta/events/board/PrizeBoard.h"

#include <algorithm>

#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "core/util/QUtil.h"
#include "engine/base/Random.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/time/Clock.h"
#include "engine/ui/Box.h"
#include "engine/ui/Control.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "net/RealTimeController.h"
#include "ui/dialogs/QMessageBox.h"
#include "ui/navigation/GUIManager.h"
#include "ui/widgets/topbar/TopPersistentHUD.h"

namespace QProject {

void PrizeBoard::PreRender() {
    Refresh();
    frame();
}

void PrizeBoard::destroyed() {
    // The block on going back and the top bar's buttons lie outside this view, so they would stay
    // locked if it went away during a pull.
    if (myState != MyState::None && myState != MyState::End) SetResting(false);
}

void PrizeBoard::frame() {
    const std::int64_t second = RealTimeController::Instance()->RealTimestampSec();
    // Shows the time on the first frame of each new second, not on every frame.
    if (std::exchange(CacheTimeSec, second) != second) ShowTimeLeft();
    counter += clock().deltaTime();
    switch (myState) {
        case MyState::None:
            rates.Frame(*this, Shell(), txtRate);
            // Asked only between pulls, so a pull that has begun is still played to its end and
            // handed over.
            if (IsOver()) SayThatItIsOver();
            return;
        case MyState::StartSpin:
            SetResting(true);
            counter = 0;
            myState = MyState::Spin;
            return;
        case MyState::Spin:
            return Hop();
        case MyState::FinishSpin:
            return Blink();
        case MyState::EndSpin:
            SetResting(false);
            GiveReward();
            myState = MyState::Collect;
            return;
        case MyState::Collect:
            Refresh();
            myState = MyState::None;
            return;
        case MyState::End:
            return;
    }
}

void PrizeBoard::SayThatItIsOver() {
    constexpr int kTextNotice = 5178, kTextOver = 10696, kUpperCentre = 1;
    const auto leave = [] { GUIManager::BackHandle(ViewLayerType::Topmost); };
    // Set before the box is shown, or the next frame would show another.
    myState = MyState::End;
    QMessageBox::Show(
        QMessageType::OKBtnOnly, QUtil::GetString(kTextNotice), QUtil::GetString(kTextOver),
        [leave] {
            QMessageBox::Hide();
            leave();
        },
        {}, {}, kUpperCentre);
    QMessageBox::instance()->CloseAction = leave;
}

// --- A pull -----------------------------------------------------------------------------------------------

void PrizeBoard::Begin(int prize) {
    IDReward = prize;
    // The labels get the chances as they are when the pull starts, to count from them later.
    rates.Remember(rewardRate);
    randomTime = 0;
    // No place yet, so the first hop may pick any prize.
    cacheIndex = -1;
    myState = MyState::StartSpin;
}

void PrizeBoard::SetResting(bool isResting) {
    for (const Handle<SceneObject>& light : {imgGlow, fxFire}) {
        if (light) light->setActive(!isResting);
    }
    BtnSpin->interactable = !isResting;
    for (const Handle<Button>& button : RestingButtons()) button->interactable = !isResting;
    GUIManager::BlockBack() = isResting;
    if (const auto bar = TopPersistentHUD::Instance()) bar->SetButtonsInteractable(!isResting);
}

void PrizeBoard::Hop() {
    if (counter > TimeCur.evaluate(float(randomTime))) {
        const int count = AvailableRewards.size();
        counter = 0;
        SoundManager::PlayAudio2D(EffectID::Spinning);
        if (count > 1) {
            // Never the same twice in a row.
            const int other = sharedRandom().below(cacheIndex < 0 ? count : count - 1);
            cacheIndex = other + (cacheIndex >= 0 && other >= cacheIndex ? 1 : 0);
            MoveFrameTo(AvailableRewards[cacheIndex].place);
            ++randomTime;
        } else {
            // A single prize leaves nowhere to hop, so the spin ends at once.
            randomTime = MaxRandomTime + 1;
        }
    }
    if (randomTime <= MaxRandomTime) return;
    // Overrides the last random hop within the same call. If the prize is no longer in the list,
    // the frame stays where it is.
    if (const Prize* won = AvailableRewards.find([this](const Prize& prize) { return prize.ID == IDReward; }))
        MoveFrameTo(won->place);
    counter = 0;
    myState = MyState::FinishSpin;
}

void PrizeBoard::Blink() {
    constexpr float kSeconds = 1;
    Border->setAlpha(FinishSpinAlphaCur.evaluate(counter));
    if (counter < kSeconds) return;
    SoundManager::PlayAudio2D(EffectID::SpinEnd);
    myState = MyState::EndSpin;
}

void PrizeBoard::MoveFrameTo(const Handle<Box>& place) {
    Border->object().setPosition(place->object().position());
    Border->box().setSize(place->rect().size());
}

// --- Chances ----------------------------------------------------------------------------------------------

void PrizeBoard::UpdateRewardRate() {
    constexpr float kPercent = 100;
    float sum = 0;
    for (const Rarity rarity : kShownRarities) {
        const auto count = std::ranges::count(AvailableRewards, rarity, &Prize::Rarity);
        // One mythical prize of weight 5 and three common ones of weight 15 give 5 and 45, shown
        // as 10 and 90 per cent.
        const float weight = count > 0 ? InitRate(rarity) * float(count) : 0;
        rewardRate.set(rarity, weight);
        sum += weight;
    }
    // With no prize left the sum is 0, and the rates are set to 0 instead of dividing by it.
    for (auto& [rarity, rate] : rewardRate) rate = sum > 0 ? rate * kPercent / sum : 0;
    rates.Show(txtRate, rewardRate);
}

DESCRIBE(PrizeBoard, View) {
    FIELDS(BtnSpin, Border, imgGlow, fxFire, groupRate, txtRate, MaxRandomTime, TimeCur, FinishSpinAlphaCur);
}

}  // namespace QProject
