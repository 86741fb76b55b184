/*
 * Plays the game from outside, by taps at the places of widgets and by the back key, while the
 * session is stepped frame by frame. StartAfter comes first, because it starts the game and fills
 * in the player's record. The waits poll a condition through WaitUntil, and both loadings go
 * through ThroughLoading, which also taps the screen. The methods that end a battle need one that
 * already runs, and CloseResult needs its result on the screen.
 */
#include "tests/modes/ModeGame.h"

#include "battle/Gameplay.h"
#include "battle/bot/PlayerAutoPlay.h"
#include "battle/player/PlayerController.h"
#include "config/ConfigManager.h"
#include "config/rewards/ConfigGiftReward.h"
#include "core/loading/LoadingManager.h"
#include "core/system/SystemState.h"
#include "core/util/QUtil.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "data/weapons/GunSystem.h"
#include "engine/object/World.h"
#include "engine/ui/Control.h"
#include "flow/battle/ControlResult.h"
#include "flow/battle/PauseGameUI.h"
#include "flow/battle/Popup_ReviveView.h"
#include "flow/map/ControlMapView.h"
#include "flow/map/ControlPointMap2DCtrl.h"
#include "meta/gifts/BoxGachaManager.h"
#include "meta/offers/ServerConfigManager.h"
#include "tests/ui/Widgets.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

void ModeGame::StartAfter(int missions) {
    Start();
    UserData& user = User();
    user.BattleCompletedVal().Init({1, missions});
    user.HighestMissionWonId() = missions;
    // Guns are one level ahead of the missions won: after 12 missions they stand at 13.
    user.GunLevel() = missions + 1;
    user.countLastDayGift = QUtil::GetNumberOfDayFromMilestoneFMaster(ServerConfigManager::Now());
    Tables().configLuckyMissionGift()->records.clear();  // nothing is paid by luck
    // Comes after the last change to the record, so that the map is refreshed from the finished
    // one.
    ControlMapView::instance()->Refresh();
    Wait(3);
}

bool ModeGame::WaitUntil(const std::function<bool()>& done, float seconds) {
    // The condition is tested before each frame and once more after the last, so one that already
    // holds costs no frame, and 0 seconds makes a plain check.
    for (int frame = 0; frame < int(seconds * kFramesPerSecond); ++frame) {
        if (done()) return true;
        session->frame();
    }
    return done();
}

void ModeGame::Touch(const Handle<SceneObject>& widget, float thenWait) {
    if (!widget || !widget->isActive())
        throw Error("it isn't there to be touched: " + (widget ? widget->name() : ""));
    const Vector2 middle = widget->box()->rect().center();
    const Vector3 place = widget->toWorld({middle.x, middle.y, 0});
    // The tap goes to a place and not to the widget, so whatever lies on top there receives it.
    tapAt(*session, canvases().toScreen({place.x, place.y}));
    Wait(thenWait);
}

void ModeGame::TouchPoint(std::string_view function) {
    for (const Handle<ControlPointMap2DCtrl>& point : ControlMapView::instance()->MapPoints()) {
        if (point && point->funcName == function) return Touch(point->object(), 2.5f);
    }
    throw Error("the map has no such point");
}

void ModeGame::PressBackKey() {
    input().injectKey(Key::Escape, true);
    input().injectKey(Key::Escape, false, 1);
    Wait(1.5f);
}

void ModeGame::WaitForBattle() {
    const auto runs = [] {
        return Game().gameCurState() == GameState::GAME_STATE_ACTION_PHRASE && Game().state.isGameStarted;
    };
    ThroughLoading(runs);
}

void ModeGame::WaitForMap() {
    ThroughLoading([] { return Game().gameCurState() == GameState::GAME_STATE_MAP; });
    Wait(3);
}

/// It waits for a touch.
void ModeGame::ThroughLoading(const std::function<bool()>& isOver) {
    // Looks for a second, then taps the middle of the screen. After 61 taps and a 62nd second in
    // vain it throws, so a stuck loading can't hang the run.
    for (int second = 0; !WaitUntil(isOver, 1); ++second) {
        if (second > 60) throw Error("the loading never ends");
        tapAt(*session, input().screenSize() * 0.5f);
    }
}

void ModeGame::LetBotWin(float seconds) {
    PlayerAutoPlay::ofMainPlayer()->isAutoPlayBattle = true;
    // The healing sits in the condition, so it happens before each frame. Running out of time
    // isn't reported: the caller has to look for the result itself.
    WaitUntil(
        [] {
            Game().state.player->SetCurHP(Game().state.player->maxHP());
            return bool(ControlResult::Instance());
        },
        seconds);
    PlayerAutoPlay::ofMainPlayer()->isAutoPlayBattle = false;
}

void ModeGame::Die() {
    Wait(5);
    Game().state.player->SetCurHP(0);
    Game().state.player->PlayerDead();
    Wait(1.5f);
    // Giving up takes two touches of the same label, one for each page of the offer. Nothing is
    // touched once the result is there.
    for (int page = 0; page < 2; ++page) {
        if (const auto offer = world().first<Popup_ReviveView>(); offer && !ControlResult::Instance())
            Touch(offer->btnGiveUp_Label->object());
    }
}

void ModeGame::LeaveBattle() {
    Wait(8);
    // Looks for the pause before each press, since one more press would close it again.
    for (int tries = 0; tries < 10 && !world().first<PauseGameUI>(); ++tries)
        PressBackKey();  // or ends an intro
    Touch(world().first<PauseGameUI>()->objBtnExit);
    Touch(QMessageBox::instance()->GroupYesNo->findDeep("BtnYes"), 0);
}

void ModeGame::CloseResult() {
    const Handle<ControlResult> result = ControlResult::Instance();
    ASSERT_TRUE(WaitUntil([&] { return result->goBtnQuit->isActive(); }, 30));
    const auto hasBox = [] { return GUIManager::IsLastestView(BoxGachaManager::kScreen); };
    Touch(result->goBtnQuit, 0.5f);
    // The box screen lies over the result, so touches at the same place turn its cards. At half a
    // second each, 60 touches allow about 30 seconds.
    for (int touches = 0; touches < 60 && hasBox(); ++touches) Touch(result->goBtnQuit, 0.5f);  // its cards
    const auto isLeaving = [] { return Game().state.gameNextState == GameState::GAME_STATE_LOADING_MAP; };
    // The button isn't touched again here: with the boxes closed, the map must already be on its
    // way.
    EXPECT_TRUE(WaitUntil(isLeaving, 1)) << "the result comes once";
}

}  // namespace QProject
