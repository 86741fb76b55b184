/*
 * Keeps a consumable's button hidden until its lesson is due, then makes a gift of some, freezes
 * the battle around that button and waits until it is used. started() decides whether there is
 * anything to teach, Run() sets the scene and waits for a moment when the button can be pressed,
 * and Teach() holds the battle and lets it go again. The unlocked ids in the user data keep a
 * lesson from coming twice.
 */
#include "tutorial/TutorialConsumable.h"

#include <array>

#include "battle/hud/MainUIEvent.h"
#include "battle/items/BattleItemManager.h"
#include "battle/player/PlayerController.h"
#include "config/ConfigManager.h"
#include "config/battleitems/ConfigBattleItems.h"
#include "core/definitions/TradeFeature.h"
#include "core/loading/TransitionManager.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Control.h"
#include "engine/ui/Image.h"
#include "engine/ui/UiTweens.h"
#include "tutorial/HintVeil.h"
#include "tutorial/QuickTutorial.h"
#include "tutorial/Tutorials.h"
#include "ui/widgets/layout/MirrorUIGeneral.h"

namespace QProject {

namespace {

// The button is a pointer to a member, so the table can be constant while the button itself is
// taken from the HUD of the current battle. A row's index must equal the number of its
// ConsumableType.
struct TaughtConsumable {
    const char *name, *location;  ///< for the statistics
    Handle<Button> MainUIEvent::*button;
};

// By type.
constexpr std::array<TaughtConsumable, 3> kTaught = {{
    {"FragGrenade", "FRAG GRENADE", &MainUIEvent::consumableGrenade_Btn},
    {"CryoCapsule", "CRYO CAPSULE", &MainUIEvent::consumableCapsule_Btn},
    {"Painkiller", "PAINKILLER", &MainUIEvent::consumablePainkiller_Btn},
}};

// A missing manager or texture counts as in sight; a fade that is only half gone does not.
bool IsBattleInSight() {
    const Handle<TransitionManager> transition = TransitionManager::Instance();
    return !transition || !transition->fadingTexture || transition->fadingTexture->alpha() <= 0;
}

}  // namespace

Shared<ConfigTutorialConsumableRecord> TutorialConsumable::GetConfigRecord(ConsumableType type) {
    return Tables().ConfigTutorialConsumable()->GetConfigByID(int(type));
}

// Asking can also write: a type that is owned or whose mission is won gets unlocked here. With
// missionUnlock 5 and none owned, a best battle of 4 gives false, and so does 5 while tutorials
// are still to come. A type without a row is always available, so Run() can use its row unchecked.
bool TutorialConsumable::IsAvailable(ConsumableType type) {
    const auto row = GetConfigRecord(type);
    if (!row || User().unlockedConsumableIDs.contains(int(type))) return true;
    const bool isWon = !Tutorials::AreToCome() && User().battleCompleted.Max() >= row->missionUnlock;
    if (!isWon && BattleItemManager::GetConsumableQuantity(type) <= 0) return false;
    Unlock(type);
    return true;
}

// One less than in IsAvailable(): with missionUnlock 5, having won battle 4 is enough, as the
// player now stands before the fifth.
bool TutorialConsumable::IsUnlock(ConsumableType type) {
    const auto row = GetConfigRecord(type);
    return !row || User().battleCompleted.Max() >= row->missionUnlock - 1;
}

void TutorialConsumable::Unlock(ConsumableType type) {
    if (!User().unlockedConsumableIDs.contains(int(type))) User().unlockedConsumableIDs.add(int(type));
    BattleItemManager::SaveData();
}

bool TutorialConsumable::IsRunning() {
    return Current() && Current()->object().component<TutorialConsumable>();
}

// The cast makes a negative id huge, so one comparison covers both ends of the table.
std::string TutorialConsumable::GetTutorialLocation() const {
    return std::size_t(consumableID) < kTaught.size() ? kTaught[std::size_t(consumableID)].location : "";
}

void TutorialConsumable::started() {
    if (!Tutorials::areOn() || IsAvailable(consumableID)) return;
    btnConsumable = (*Hud()).*kTaught.at(std::size_t(consumableID)).button;
    // Hidden even when the mission is still ahead; only the routine depends on IsUnlock().
    btnConsumable->object().setActive(false);
    if (IsUnlock(consumableID)) start(Run());
}

Routine TutorialConsumable::Run() {
    const auto row = GetConfigRecord(consumableID);
    Report(1, "Loading Battle");
    co_await WaitForBattle();
    Report(2, "Start Battle");
    const Handle<PlayerController> player = QSystem::instance()->state.player;
    // The row holds a share of the maximum: 0.5 of 200 leaves 100.
    player->SetCurHP(player->maxHP() * row->tutorialHP);
    co_await seconds(row->delayInSecond);
    // Some zombies take all controls away while they hold the player.
    while (!btnConsumable->interactable || !Hud()->controllUI->isActive() || !IsCalm() || !IsBattleInSight())
        co_await nextFrame();
    co_await Teach();
    Report(3, format("Use {0}", kTaught[std::size_t(consumableID)].name));
}

Routine TutorialConsumable::Teach() {
    constexpr int kGift = 3;
    constexpr float kDark = 0.6f, kFaint = 0.25f, kPulseSeconds = 0.5f;
    BattleItemManager::UpdateConsumableQuantity(consumableID, kGift, TradeFeature::Tutorial);
    // Noted before the player has used anything, so a lesson that is broken off doesn't come
    // again. The refresh follows the gift and the unlocking, so that it runs on the new state.
    Unlock(consumableID);
    Hud()->RefreshConsumableBtns();
    tutorConsumable->setActive(true);
    btnConsumable->object().setActive(true);
    btnConsumable->clicked.add(Handle<Object>(this), [this] { OnUseConsumable(consumableID); });
    imgFade->Show(btnConsumable->object(), kDark, true);
    if (mirrorUI) mirrorUI->Mirror(!User().isControlRightHand);
    const Handle<PlayerController> player = QSystem::instance()->state.player;
    Handle<CanvasGroup> hpBar;
    // hpBar stays empty when nothing pulses, which tells the end of the lesson whether there is a
    // tween to stop.
    if (pulsesHealth && player->curHP() < player->maxHP()) {
        hpBar = Hud()->playerBars->getOrAdd<CanvasGroup>();
        tweenAlpha(hpBar, kFaint, kPulseSeconds).loops(-1, Loop::BackAndForth).realTime();
    }
    Freeze(btnConsumable->object());
    while (!usedConsumable) co_await nextFrame();

    tutorConsumable->setActive(false);
    imgFade->Hide();
    if (hpBar) {
        // The tween has no end of its own and would overwrite the alpha set next.
        tweensOf(hpBar).stop();
        hpBar->alpha = 1;
    }
    Thaw();
}

void TutorialConsumable::Report(int step, std::string description) const {
    QuickTutorial::TrackData(step, GetTutorialLocation(), std::move(description)).play();
}

DESCRIBE(TutorialConsumable, BattleHint) {
    FIELDS(consumableID, tutorConsumable, mirrorUI, pulsesHealth);
}

}  // namespace QProject
