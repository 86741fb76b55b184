#include <gtest/gtest.h>

#include "battle/hud/MainUIEvent.h"
#include "core/loading/LoadingManager.h"
#include "flow/battle/ControlResult.h"
#include "flow/battle/Popup_ReviveView.h"
#include "tests/battle/LiveBattle.h"
#include "ui/framework/ViewManager.h"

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

}  // namespace
}  // namespace QProject
