/*
 * Opens the HUD's warning screens and checks what they show for given zombies, hits and scores.
 * Most tests load a screen with Open, trigger it through its static entry point, let frames pass
 * and read the labels, bars or markers. The radar tests share ZombieAt, which registers a zombie
 * for a marker, and Shown, which reads the marker's angle. Because effects run on frame time, the
 * waits are chosen to fall just before or after a change.
 */
#include "battle/hud/MainUIEvent.h"
#include "battle/hud/aim/Rada.h"
#include "battle/hud/feedback/PlayerBehit.h"
#include "battle/hud/feedback/ShotPopup.h"
#include "battle/hud/feedback/ShowTokenDropController.h"
#include "battle/hud/gauges/BeaconHpBar.h"
#include "battle/hud/gauges/BossHP.h"
#include "engine/assets/Assets.h"
#include "engine/drawing/Camera.h"
#include "engine/physics/Collider.h"
#include "engine/ui/AtlasImage.h"
#include "engine/ui/Bar.h"
#include "engine/ui/Label.h"
#include "tests/battle/BattleTest.h"
#include "zombies/RovivuTypes.h"

namespace QProject {

namespace {

/// What warns the player, with a player who looks ahead from the height of a man.
class ThreatsTest : public PlayerTest {
protected:
    // The player already exists here, since member initializers run before this body. The camera
    // is a child of the player and so moves and turns with it.
    ThreatsTest() {
        system->state.player = player;
        player->object().setPosition({0, 1.7f, 0});
        player->mainCamera = create("Eyes", player->object())->add<Camera>();
    }
    void Seconds(float time) { session.frames(int(time * 60)); }
    void Open(const char* screen) {
        world().copy(load<SceneObject>(screen));
        // Lets the copied screen start before a test uses it.
        session.frames(2);
    }
    Handle<Dummy> ZombieAt(const Vector3& place) {
        const Handle<Dummy> zombie = create("Zombie")->add<Dummy>();
        zombie->totalHP = zombie->curHeadHP = zombie->curBodyHP = 100;
        zombie->isbehindwall = false;
        zombie->SetCurTotalHP(100);
        zombie->livingState = RovivuLivingState::ROVIVU_LIVING;
        zombie->object().setPosition(place);
        // The marker is requested only once the zombie has its health and place, and the tests may
        // read it at once, without a frame in between.
        Rada::CreateRada(&zombie->object());
        return zombie;
    }
    /// Degrees of the marker that is shown; below 0: none.
    float Shown() {
        // Hidden markers stay in the world with an alpha of 0, so colour and not existence
        // decides. If several are visible, the first one found is returned.
        for (const Handle<RadaObjectController>& marker : world().all<RadaObjectController>()) {
            if (marker->image->color.a > 0) return marker->object().localEulerAngles().z;
        }
        return -1;
    }

    Handle<TestPlayer> player = create("Player")->add<TestPlayer>();
};

TEST_F(ThreatsTest, markersPointToZombiesThatAreNotSeen) {
    Open("Prefab/UI/Battle/Radar");
    // Angles run counterclockwise from the top: right is 270, left 90 and behind 180. A zombie
    // ahead needs no marker, and one 600 behind is too far away for one.
    const struct {
        Vector3 place;
        float degrees;
    } cases[] = {
        {{5, 1.7f, 0}, 270}, {{-5, 1.7f, 0}, 90}, {{0, 0, -5}, 180}, {{0, 0, 8}, -1}, {{0, 0, -600}, -1}};
    for (const auto& one : cases) {
        const Handle<Dummy> zombie = ZombieAt(one.place);
        EXPECT_NEAR(Shown(), one.degrees, 0.1f) << one.place.x << " " << one.place.z;
        zombie->object().setActive(false);
        session.frame();
        // The marker of a switched-off zombie is removed, not just hidden, so the next case starts
        // with none.
        EXPECT_FALSE(world().first<RadaObjectController>());
    }
}

TEST_F(ThreatsTest, oneWhoCrawlsToThePlayersFeetIsMarked) {
    Open("Prefab/UI/Battle/Radar");
    const Handle<Dummy> zombie = ZombieAt({0, 0, 1});
    const Handle<BoxCollider> body = zombie->object().add<BoxCollider>();
    body->setSize({1, 2, 1});
    session.frame();
    EXPECT_EQ(Shown(), -1) << "its head is in the picture";
    body->setSize({1, 1, 3});  // without legs
    session.frame();
    // The lower, longer body is out of the picture, and the marker points down at 180, as for
    // someone behind, although the zombie is ahead at z 1.
    EXPECT_NEAR(Shown(), 180, 0.1f);
}

TEST_F(ThreatsTest, aRevivedPlayerGetsTheMarkersOfTheLiving) {
    Open("Prefab/UI/Battle/Radar");
    const Handle<Dummy> fallen = ZombieAt({5, 1.7f, 0});
    ZombieAt({-5, 1.7f, 0});
    player->currentPlayerState = PlayerController::ePlayerState::Dead;
    session.frame();
    EXPECT_EQ(Shown(), -1);
    // It dies while the player is down, and its marker must not come back with the others. Only
    // the zombie on the left remains, at 90, with a single marker in the world.
    fallen->SetCurTotalHP(0);
    player->currentPlayerState = PlayerController::ePlayerState::Nomal;
    session.frame();
    EXPECT_NEAR(Shown(), 90, 0.1f);
    EXPECT_EQ(world().all<RadaObjectController>().size(), 1);
}

TEST_F(ThreatsTest, hitsMarkTheSideTheyCameFrom) {
    Open("Prefab/UI/Battle/PlayerBehit");
    PlayerBehit::CreateBehitEffect(ePlayerBehit::Left, AnimAttackType::Knife1);  // shown by another effect
    const Handle<Pool> marks = world().first<PlayerBehit>()->pool;
    // A knife has no mark here, so nothing leaves the pool.
    EXPECT_TRUE(marks->copiesOut().empty());
    PlayerBehit::CreateBehitEffect(ePlayerBehit::Left, AnimAttackType::Drill);
    ASSERT_EQ(marks->copiesOut().size(), 1);
    const Handle<SceneObject> mark = marks->copiesOut()[0];
    EXPECT_EQ(mark->position(), world().first<PlayerBehit>()->transLeft->position());
    EXPECT_EQ(mark->component<AtlasImage>()->spriteName, "hit_hole");
    // Long enough for the mark to fade and go back to its pool.
    Seconds(1.2f);
    EXPECT_TRUE(marks->copiesOut().empty());
}

TEST_F(ThreatsTest, wordsOfOneKindComeOneAfterTheOther) {
    Open("Prefab/UI/Battle/ShotPopups");
    const Handle<ShotPopup> popups = world().first<ShotPopup>();
    const auto words = [&] { return popups->rootParticle->children().size(); };
    session.frames(6);
    ShotPopup::CreateShotEffect(ePopup::ShotPVP, {}, 0);  // it has no word
    session.frames(2);
    EXPECT_EQ(words(), 0);
    // Ten calls of the same kind must share one label instead of stacking ten.
    for (int i = 0; i < 10; ++i) ShotPopup::CreateShotEffect(ePopup::Zeus, {}, 0);
    session.frames(2);
    ASSERT_EQ(words(), 1);
    const Handle<SceneObject> word = popups->rootParticle->children()[0];
    EXPECT_EQ(word->component<Label>()->text(), "ZEUS");
    // The repeats prolong the word: it still shows after 1.2 seconds and is gone half a second
    // later.
    Seconds(1.2f);  // the last one came after 0.4 seconds
    EXPECT_TRUE(word->isActive());
    Seconds(0.5f);
    EXPECT_FALSE(word->isActive());
}

TEST_F(ThreatsTest, aSkillCountsItsSecondsDown) {
    Open("Prefab/UI/Battle/ShotPopups");
    const Handle<ShotPopup> popups = world().first<ShotPopup>();
    ShotPopup::CreateEffectTimer(5);
    // The number is the whole seconds left plus one: 5 gives 6, and 3.9 after 1.1 seconds gives 4.
    // Once the time is up the bar is hidden.
    EXPECT_EQ(popups->txtCooldown->text(), "6");
    Seconds(1.1f);
    EXPECT_EQ(popups->txtCooldown->text(), "4");
    Seconds(4);
    EXPECT_FALSE(popups->progressBar->object().isActive());
}

TEST_F(ThreatsTest, tokensRiseAndAreGone) {
    ShowTokenDropController::ShowTokenDrop(12, nullptr, {0, 0, 5});
    const Handle<ShowTokenDrop> token = world().first<ShowTokenDrop>();
    ASSERT_TRUE(token);
    EXPECT_EQ(token->_text->text(), "x12");
    const float start = token->object().position().y;
    Seconds(0.5f);
    EXPECT_GT(token->object().position().y, start);
    // After 1.5 seconds in all the token has removed itself.
    Seconds(1);
    EXPECT_FALSE(world().first<ShowTokenDrop>());
}

TEST_F(ThreatsTest, aBossLosesOnePartAfterTheOther) {
    const Handle<MainUIEvent> hud =
        world().copy(load<SceneObject>("Prefab/UI/MainUI"))->component<MainUIEvent>();
    const Handle<Dummy> boss = ZombieAt({0, 0, 8});
    boss->totalHP = 1000;
    const struct {
        double before, now;
        float share;
        const char* parts;
    } cases[] = {{1000, 1000, 1, "x10"}, {1000, 550, 0.5f, "x6"}, {550, 500, 1, "x6"}, {500, 0, 0, "x1"}};
    for (const auto& one : cases) {
        boss->SetCurTotalHP(one.now);
        // Set after SetCurTotalHP so that the row's old value is the one the bar sees. Only the
        // first row has equal values, and it alone passes true below.
        boss->oldCurTotalHp = one.before;
        hud->UpdateBossHeathBar(boss, one.before == one.now);
        const Handle<BossHP> bar = hud->FindBossHP(boss);
        EXPECT_NEAR(bar->bossHP->value(), one.share, 0.001f) << one.now;
        EXPECT_EQ(bar->RaidBossMulText->text(), one.parts);
    }
}

TEST_F(ThreatsTest, aBeaconWithoutAGoalShowsEmptyBars) {
    // Chosen before the HUD is copied, so the HUD starts with this kind of mission in place.
    system->state.SubMissionType = SubMissionType::Pylon;
    const Handle<SceneObject> hud = world().copy(load<SceneObject>("Prefab/UI/MainUI"));
    // Inactive objects are searched too, as the bar may not be switched on yet.
    const Handle<BeaconHpBar> beacon = hud->componentBelow<BeaconHpBar>(Include::Inactive);
    ASSERT_TRUE(beacon);
    beacon->UpdateBeaconProgress(30, 120, 0, false);
    EXPECT_EQ(beacon->progressLbl->text(), "25%");
    // A goal of 0 must give 0 percent rather than a division by zero; with a goal of 120, 30 is 25
    // percent.
    beacon->UpdateBeaconProgress(30, 0, 0, true);
    EXPECT_EQ(beacon->progressLbl->text(), "0%");
    EXPECT_EQ(beacon->progress->value(), 0);
}

}  // namespace

}  // namespace QProject
