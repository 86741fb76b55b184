#include <gtest/gtest.h>

#include "battle/hud/MainUIEvent.h"
#include "battle/weapons/GunController.h"
#include "config/settings/ConfigParam.h"
#include "core/device/OptimizeController.h"
#include "core/loading/LoadingManager.h"
#include "data/UserData.h"
#include "engine/drawing/Drawing.h"
#include "engine/object/World.h"
#include "flow/battle/ControlResult.h"
#include "flow/battle/Popup_ReviveView.h"
#include "tests/battle/LiveBattle.h"
#include "ui/framework/ViewManager.h"
#include "zombies/RovivuBase.h"
#include "zombies/pool/RovivuPoolManager.h"

namespace QProject {
namespace {

/// With all screens, as a player goes it who doesn't want another life.
TEST(LostBattle, leadsOverItsResultBackToTheMap) {
    LiveBattle battle(1);
    Session& session = battle.session;
    const Handle<QSystem> system = QSystem::instance();
    system->state.player->PlayerDead();
    session.frames(10);
    EXPECT_EQ(system->gameCurState(), GameState::GAME_STATE_IGM);
    using namespace Wrenkit::UI;
    const auto offer = ViewManager::GetInstance()->GetCurrentViewAs<Popup_ReviveView>(ViewLayerType::Topmost);
    ASSERT_TRUE(offer);
    offer->OnClick_GiveUp();
    session.frames(10);

    ASSERT_TRUE(ControlResult::Instance());
    MainUIEvent::instance()->IGMBtnOnClick();
    session.frames(10);
    EXPECT_EQ(system->gameCurState(), GameState::GAME_STATE_ACTION_PHRASE) << "it can't be paused any more";

    session.frames(600);
    const Handle<ControlResult> result = ControlResult::Instance();
    ASSERT_TRUE(result && result->goBtnQuit->isActive());
    result->OnCloseClick();
    for (int i = 0; i < 3000 && system->gameCurState() != GameState::GAME_STATE_MAP; ++i) {
        const Handle<LoadingManager> loading = LoadingManager::instance();
        if (loading->touchToPlay && loading->touchToPlay->isActive()) loading->OnTouchToPlay();
        session.frame();
    }
    EXPECT_EQ(system->gameCurState(), GameState::GAME_STATE_MAP);
    EXPECT_FALSE(ControlResult::Instance());
}

TEST(LostBattle, aRevivalMakesRoomAndKeepsTheGraphics) {
    LiveBattle battle(3);
    Session& session = battle.session;
    const Handle<QSystem> system = QSystem::instance();
    PlayerController& player = *system->state.player;
    OptimizeController::Instance()->SetCurIndexResoulution(int(PerformanceType::LOW));
    const List<Handle<RovivuBase>> crowd = system->RovivuPool()->GetLivingRovivu();
    ASSERT_EQ(crowd.size(), 3);
    for (const Handle<RovivuBase>& zombie : crowd)
        zombie->object().setPosition(player.object().toWorld({0, 0, 2}).withY(0));
    player.gun->SetCurBullet(0);
    player.SetCurHP(0);
    player.PlayerDead();
    session.frames(30);
    EXPECT_TRUE(drawing().isSimple()) << "the screen is drawn as the battle";

    system->userData.payMoney = 100;
    world().first<Popup_ReviveView>()->OnClick_ReviveByGold();
    session.frames(60);
    EXPECT_TRUE(drawing().isSimple());
    EXPECT_EQ(player.gun->curBullet(), player.gun->clipSize);
    for (const Handle<RovivuBase>& zombie : crowd) EXPECT_TRUE(!zombie || zombie->isDead());
    session.frames(6 * 60);
    EXPECT_EQ(player.GetCurrentState(), PlayerController::ePlayerState::Immortal);
}

}  // namespace
}  // namespace QProject
