/*
 * Lays out the rewards of a mystery draw on the board and plays the spin that lands on one chosen
 * beforehand. CreateReward fills the slots and collects those still open; Spin stores the reward
 * and its callback, and frame then moves a light between open slots until Land settles it on the
 * prize. A non-null won marks a running spin. A row's slotId indexes both showPos and effs, while
 * dicUIItems is keyed by the row's id.
 */
#include "meta/older/spins/mystery/MysteryBoard.h"

#include <algorithm>

#include "core/TimeScaleManager.h"
#include "core/definitions/EffectID.h"
#include "core/definitions/QDefine.h"
#include "core/sound/SoundManager.h"
#include "core/util/QUtil.h"
#include "engine/base/Format.h"
#include "engine/base/Random.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/object/World.h"
#include "engine/routine/Timers.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Label.h"
#include "meta/offers/OlderServerOffers.h"
#include "meta/offers/ServerConfigManager.h"
#include "meta/older/EventTimeLeft.h"
#include "meta/older/spins/mystery/MysteryDraw.h"
#include "meta/wheels/SpinRewardFxItem.h"
#include "meta/wheels/SpinRewardItem.h"

namespace QProject {

// --- The rewards ------------------------------------------------------------------------------------------

void MysteryBoard::CreateReward(const MysteryDraw& draw) {
    dicUIItems.clear();
    for (const Handle<SceneObject>& place : showPos) place->setActive(false);
    for (const Shared<Row>& row : draw.configs) {
        const Handle<SceneObject>& place = showPos[row->slotId];
        // Looks among inactive children too, so that filling the board again reuses a slot's item
        // instead of stacking another copy on it.
        auto item = place->componentBelow<SpinRewardItem>(Include::Inactive);
        if (!item) item = world().copy(cell, place)->component<SpinRewardItem>();
        place->setActive(true);
        item->SetData({.Record = row, .Parent = place},
                      [this](const Shared<Row>& row) { SelectReward(row); });
        item->SetReceived(draw.IsReceived(*row));
        BlurReceivedObj(row->slotId, draw.IsReceived(*row));
        dicUIItems.set(row->id, item);
    }
    openSlots.clear();
    for (const Shared<Row>& row : draw.configs) {
        if (!draw.IsReceived(*row)) openSlots.add(row->slotId);
    }
    for (const Handle<SpinRewardFxItem>& light : effs) light->FakeSelectEff(false);
    // The items were rebuilt above, so the former selection is forgotten before the last row is
    // selected by default.
    oldSelectId = -1;
    if (!draw.configs.empty()) SelectReward(draw.configs.last());
}

void MysteryBoard::BlurReceivedObj(int slot, bool isReceived) {
    constexpr float kDim = 0.5f;
    showPos[slot]->getOrAdd<CanvasGroup>()->alpha = isReceived ? kDim : 1;
}

void MysteryBoard::SelectReward(const Shared<Row>& row) {
    if (!row || IsSpinning()) return;
    if (const auto* old = dicUIItems.find(oldSelectId)) effs[(*old)->Record->slotId]->FakeSelectEff(false);
    effs[row->slotId]->FakeSelectEff(true);
    oldSelectId = row->id;
    rewardName->setText(row->num > 1 ? format("{0} {1}", QUtil::GetStringFormatNum(row->num), row->name)
                                     : row->name);
}

// --- A spin -----------------------------------------------------------------------------------------------

void MysteryBoard::Spin(const Shared<Row>& reward, std::function<void()> whenLanded) {
    for (const Handle<SpinRewardFxItem>& light : effs) light->FakeSelectEff(false);
    won = reward;
    landed = std::move(whenLanded);
    countTime = 0;
    // With a single open slot there is nowhere for the light to wander, so the time starts at its
    // end and the next frame lands.
    isShowReward = openSlots.size() <= 1;
    countTotalTime = isShowReward ? totalSpinTime : 0;
}

void MysteryBoard::frame() {
    if (!won) return;
    const float time = TimeScaleManager::ScaleDeltaTime();
    countTime += time;
    countTotalTime += time;
    // The curve scales the pause between hops by how much of the spin has passed: a value of 2
    // doubles splitPerRewardTime.
    const float step = animSpinCurve.evaluate(countTotalTime / totalSpinTime) * splitPerRewardTime;
    if (!isShowReward && countTime >= step) Step();
    if (countTotalTime >= totalSpinTime) Land();
}

void MysteryBoard::Step() {
    // Near the end one last hop is made, and it avoids the winning slot so that landing is still a
    // visible move. With a total of 5 seconds and an offset of 0.5, that is the first hop after
    // 4.5. Earlier hops avoid the current slot, so the light changes place each time.
    isShowReward = countTotalTime > totalSpinTime - timeOffsetShowReward;
    countTime = 0;
    const int avoided = isShowReward ? won->slotId : spinIndex;
    List<int> others = openSlots;
    others.remove(avoided);
    if (others.empty()) return;
    Light(spinIndex, false);
    spinIndex = sharedRandom().pick(others);
    Light(spinIndex, true);
}

void MysteryBoard::Light(int slot, bool isOn) {
    effs[slot]->FakeSelectEff(isOn);
    SoundManager::PlayAudio2D(EffectID::Spin);
}

void MysteryBoard::Land() {
    Light(spinIndex, false);
    spinIndex = won->slotId;
    Light(spinIndex, true);
    // Taking the reward out of won ends the spin for frame; the local copy serves the steps below
    // and the delayed highlight.
    const Shared<Row> reward = std::exchange(won, nullptr);
    openSlots.remove(reward->slotId);
    // Lets the next SelectReward switch this slot's light off.
    oldSelectId = reward->id;
    dicUIItems.at(reward->id)->SetReceived(true);
    after(this, seconds(delayShowResult), [this, reward] { SetRewardFocus(*reward); });
    // The callback is cleared before it runs, so it can start another spin whose own callback
    // isn't lost. It doesn't wait for the delayed highlight.
    if (const auto done = std::exchange(landed, {})) done();
}

void MysteryBoard::SetRewardFocus(const Row& row) {
    effs[row.slotId]->ActiveHighlightEff(true);
    BlurReceivedObj(row.slotId, true);
    SoundManager::PlayAudio2D(row.rarity == QDefine::MYSTERY_SSR_RARITY ? EffectID::Mystery_Win_Bigest
                              : row.rarity == "sr"                      ? EffectID::Mystery_Win_Big
                                                                        : EffectID::Mystery_Win);
}

// --- The event's time -------------------------------------------------------------------------------------

void MysteryBoard::ShowTimeLeft(const Handle<Label>& label, const std::string& text) {
    // The span turns negative once the event's end has passed.
    const Span left = ServerConfigManager::Offers().mysteryEvent.end - ServerConfigManager::Now();
    ShowEventTimeLeft(*label, left, "Ended", text);
}

DESCRIBE(MysteryBoard, Component) {
    FIELDS(showPos, effs, cell, rewardName, animSpinCurve, splitPerRewardTime, totalSpinTime,
           timeOffsetShowReward, delayShowResult);
}

}  // namespace QProject
