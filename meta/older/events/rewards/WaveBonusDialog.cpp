/*
 * Shows the bonus for a wave and records it with the running battle. On a first clear the fixed
 * gold and cash items are filled in and noted; otherwise ShowWaveBonus only uncovers the reel, and
 * RandomReward has to be called to fill it, draw a reward and start the spin. The spin is a small
 * state machine stepped by frame: it winds back a little, runs upwards in a loop, then settles on
 * the drawn item. CurTime, moveDistance and drawnPlace carry the spin from one state to the next,
 * so each transition zeroes CurTime.
 */
#include "meta/older/events/rewards/WaveBonusDialog.h"

#include "battle/Gameplay.h"
#include "config/rewards/ConfigGiftReward.h"
#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "engine/object/Describe.h"
#include "engine/time/Clock.h"
#include "engine/tween/TweenComponent.h"
#include "engine/ui/Label.h"

namespace QProject {

namespace {

void WriteAmount(const Handle<SceneObject>& item, int amount) {
    item->find("lbNumber")->component<Label>()->setText(std::to_string(amount));
}

// Outside a battle there is nothing to note to, so the reward is dropped here. The total and the
// wave each get a record of their own. The value is stored in eight bits, so it has to lie between
// 0 and 255.
void NoteForBattle(eTypeLuckyGift kind, int value, int number) {
    const Handle<Gameplay> battle = Gameplay::instance();
    if (!battle) return;
    ConfigLuckyMissionGiftRecord gift;
    gift.typeGift = kind;
    gift.value = std::uint8_t(value);
    gift.number = number;
    battle->AddTotalReward(Shared<ConfigLuckyMissionGiftRecord>::make(gift));
    battle->AddWaveReward(Shared<ConfigLuckyMissionGiftRecord>::make(gift));
}

}  // namespace

// The two arrays run in the order of RewardFirstItems, gold before cash, so the template may hold
// at most two such items. An amount of zero hides its item and notes nothing: gold 50 and cash 0
// show one item and note 50 of kind 1.
void WaveBonusDialog::ShowWaveBonus(int /*wave*/, bool firsttime, int gold, int cash) {
    constexpr int kCash = 0, kGold = 1;
    constexpr float kSoonSeen = 3.5f;
    object().setLocalScale(Vector3::one());
    const int amounts[] = {gold, cash}, kinds[] = {kGold, kCash};
    for (int i = 0; i < RewardFirstItems.size(); ++i) {
        const bool isWon = firsttime && amounts[i] > 0;
        RewardFirstItems[i]->setActive(isWon);
        if (!isWon) continue;
        WriteAmount(RewardFirstItems[i], amounts[i]);
        AddToResultReward(kinds[i], amounts[i]);
    }
    goRewardRandom->setActive(!firsttime);
    // With a target of 3.5 the tween passes 1 after 1 / 3.5 of its way, about 29% if it runs
    // evenly, so the reel is visible sooner than the fixed items.
    AlphaPopup(0, firsttime ? 1 : kSoonSeen);
}

void WaveBonusDialog::AlphaPopup(float from, float to) {
    tweenalpha->from.x = from;
    tweenalpha->to.x = to;
    tweenalpha->playForward();
    tweenalpha->reset();
}

// Only fades the dialog out after the wait; the object itself stays active.
Routine WaveBonusDialog::Hide(float wait) {
    co_await seconds(wait);
    HideWaveBonus();
}

// --- What was won -----------------------------------------------------------------------------------------

void WaveBonusDialog::AddToResultReward(int type, int number) {
    constexpr struct {
        int type;
        eTypeLuckyGift kind;
        int value;
    } kKinds[] = {{0, eTypeLuckyGift::GameMoney, 0},
                  {1, eTypeLuckyGift::PayMoney, 0},
                  {7, eTypeLuckyGift::Boost, 0},   // damage
                  {8, eTypeLuckyGift::Boost, 1},   // critical hits
                  {9, eTypeLuckyGift::Boost, 2}};  // rate of fire
    // A type that isn't in the table is passed over without a note. Amounts up to 65535 pass the
    // cast unchanged.
    for (const auto& known : kKinds) {
        if (known.type == type) NoteForBattle(known.kind, known.value, std::uint16_t(number));
    }
}

void WaveBonusDialog::AddFragmentReward(int gunid, int amount) {
    NoteForBattle(eTypeLuckyGift::GunModule, gunid, amount);
}

// The place in the list is also the place on the reel, because InitSlot fills the items in list
// order. The list must therefore not be longer than RewardRandomItems, or the drawn reward would
// have no item to stop on.
void WaveBonusDialog::RandomReward(const List<Reward>& rewards) {
    if (rewards.empty()) return;
    InitSlot(rewards);
    curReward = ConfigEndlessRewardRandom::GetRandomRewardInList(rewards);
    drawnPlace = rewards.indexOf(curReward);
    AddToResultReward(curReward->IdItem, curReward->Number);
    start(StartSlot());
}

// --- The reel ---------------------------------------------------------------------------------------------

void WaveBonusDialog::InitSlot(const List<Reward>& rewards) {
    // Items hang below one another, 110 apart: the first at 0, the second at -110, the third at
    // -220. Spare items are hidden, and they are always the last ones, so indexes of shown items
    // match those of the rewards.
    for (int i = 0; i < RewardRandomItems.size(); ++i) {
        RewardRandomItems[i]->setActive(i < rewards.size());
        if (i >= rewards.size()) continue;
        WriteAmount(RewardRandomItems[i], rewards[i]->Number);
        RewardRandomItems[i]->setLocalPosition({0, -kItemHeight * float(i), 0});
    }
}

Routine WaveBonusDialog::StartSlot() {
    constexpr float kPause = 0.5f;
    co_await seconds(kPause);
    // frame adds to CurTime even while the reel stands still, so it has to be zeroed before the
    // curves are read from it.
    CurTime = moveDistance = 0;
    CurState = SlotState::Start;
    SoundManager::PlayAudio2D(EffectID::Spin);
}

void WaveBonusDialog::frame() {
    const float time = clock().deltaTime();
    CurTime += time;
    switch (CurState) {
        case SlotState::Stop:
            break;
        case SlotState::Start:
            WindBack(time);
            break;
        case SlotState::Running:
            Run(time);
            break;
        case SlotState::End:
            Settle(time);
            break;
    }
}

void WaveBonusDialog::MoveItems(float way) {
    for (const Handle<SceneObject>& item : RewardRandomItems)
        item->setLocalPosition(item->localPosition() + Vector3{0, way, 0});
}

float WaveBonusDialog::HeightOfDrawn() const {
    return RewardRandomItems[drawnPlace]->localPosition().y;
}

void WaveBonusDialog::WindBack(float time) {
    constexpr float kWay = 30;
    const float way = curveStart.evaluate(CurTime) * StartSpeed * time;
    moveDistance += way;
    MoveItems(-way);
    if (moveDistance < kWay) return;
    CurTime = 0;
    CurState = SlotState::Running;
}

void WaveBonusDialog::Run(float time) {
    constexpr float kTick = 0.05f, kLeast = 1;  // seconds
    constexpr float kPastMiddle = 30;
    // Plays the sound at most once every 0.05 seconds, which is every 60 units at running speed,
    // however high the frame rate.
    if (clock().time() > timeplaysound) {
        SoundManager::PlayAudio2D(EffectID::Spin);
        timeplaysound = clock().time() + kTick;
    }
    MoveItems(RunningSpeed * time);
    List<Handle<SceneObject>> shown = RewardRandomItems;
    shown.removeWhere([](const Handle<SceneObject>& item) { return !item->isActiveSelf(); });
    // An item that rises above 110 goes back under the one before it, and the first goes under the
    // last, which closes the loop. With three items at 115, 5 and -105, the first moves to -105 -
    // 110 = -215.
    for (int i = 0; i < shown.size(); ++i) {
        if (shown[i]->localPosition().y <= kItemHeight) continue;
        const Handle<SceneObject>& before = i == 0 ? shown.last() : shown[i - 1];
        shown[i]->setLocalPosition(before->localPosition() - Vector3{0, kItemHeight, 0});
    }
    // Stops only after a full second, and only when the drawn item is more than 30 above its
    // resting place, so that Settle can bring it down. The window from 30 to 110 is 80 units high;
    // a frame longer than 80 / 1200, about 0.07 seconds, can jump it, and the reel then goes round
    // again.
    if (CurTime <= kLeast || HeightOfDrawn() <= kPastMiddle) return;
    CurTime = 0;
    CurState = SlotState::End;
}

void WaveBonusDialog::Settle(float time) {
    MoveItems(-curveEnd.evaluate(CurTime) * EndSpeed * time);
    // The reel rests on the first frame that takes the drawn item below 0; it isn't snapped to 0
    // exactly.
    if (HeightOfDrawn() >= 0) return;
    CurState = SlotState::Stop;
    SoundManager::PlayAudio2D(EffectID::Spin);
}

DESCRIBE(WaveBonusDialog, Component) {
    FIELDS(RewardFirstItems, goRewardRandom, RewardRandomItems, curveStart, curveEnd, tweenalpha);
}

}  // namespace QProject
