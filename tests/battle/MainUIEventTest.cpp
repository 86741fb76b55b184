/*
 * Drives the battle HUD through its handlers and reads the result from widgets, the gun, the
 * player and the user's stock. The fixture puts a player with a loaded gun into a running battle,
 * equips two guns, and only then copies the HUD prefab, so the HUD starts with that state in
 * place. Tests call a handler, let frames pass where the effect takes time, and compare. Time is
 * counted in frames, sixty to the second. System state, equipped items and consumables are shared
 * with the HUD, so a test changes them directly to set up its case.
 */
#include "battle/hud/MainUIEvent.h"

#include "battle/hud/aim/AutoTargetCrosshair.h"
#include "battle/hud/gauges/BossHP.h"
#include "battle/items/BattleItemManager.h"
#include "battle/player/AutoAimManager.h"
#include "battle/shots/FastCollider.h"
#include "battle/weapons/GunController.h"
#include "battle/weapons/GunLoader.h"
#include "config/weapons/UpgradeWeaponRecord.h"
#include "core/definitions/TradeFeature.h"
#include "engine/assets/Assets.h"
#include "engine/ui/Box.h"
#include "engine/ui/Control.h"
#include "engine/ui/Label.h"
#include "tests/battle/BattleTest.h"

namespace QProject {

namespace {

constexpr int kHeldGun = 12;

/// The battle's screen as it is laid out, with a player who holds a gun without a model.
class MainUIEventTest : public PlayerTest {
protected:
    // The gun's object stays inactive while its fields are filled and is switched on only when the
    // record, loader, owner and bullets are in place. Keep this order, so that the controller
    // never becomes active half built. The gun's ID must match the item in slot 0.
    MainUIEventTest() {
        system->state.player = player;
        system->state.isGameStarted = true;
        system->SetGameCurState(GameState::GAME_STATE_ACTION_PHRASE);
        const Handle<SceneObject> object = create("Gun", player->object());
        object->setActive(false);
        gun = object->add<GunController>();
        gun->playerController = player;
        gun->obFire = create("Muzzle", object);
        gun->gunID = kHeldGun;
        gun->clipSize = 100;
        gun->gunConfig = Shared<UpgradeWeaponRecord>::make();
        gun->gunLoader = Shared<GunLoader>::make();
        gun->canHoldFire = true;
        gun->fireRate = 90;
        gun->SetCurBullet(100);
        player->gun = gun;
        object->setActive(true);
        User().EquipedItems().set(0, kHeldGun);
        User().EquipedItems().set(1, 15);
        hud = world().copy(load<SceneObject>("Prefab/UI/MainUI"))->component<MainUIEvent>();
        // Lets the copied HUD get through its first frames before a test touches its widgets.
        session.frames(2);
    }

    Handle<TestPlayer> player = create("Player")->add<TestPlayer>();
    Handle<GunController> gun;
    Handle<MainUIEvent> hud;
};

TEST_F(MainUIEventTest, theHeldTriggerFiresAsFastAsTheGun) {
    hud->OnFireBtnPressEvent(true, player);
    session.frame();
    EXPECT_EQ(gun->curBullet(), 99);  // at once
    // Shots fall on whole frames: 90 ms are 5.4 frames of 1/60 s, so one shot leaves every sixth
    // frame. Sixty frames give ten more shots, 99 - 10 = 89.
    session.frames(60);
    EXPECT_EQ(gun->curBullet(), 89);  // 90 ms are six frames
    hud->OnFireBtnPressEvent(false, player);
    // Thirty frames would be five more shots if the release did not stop the firing.
    session.frames(30);
    EXPECT_EQ(gun->curBullet(), 89);
}

TEST_F(MainUIEventTest, theTurnButtonGoesRoundTheRailRoad) {
    system->state.curSceneID = SceneID::RailRoad;
    // The order matters, because each press starts from the direction the last one reached: 0 to
    // 235, 180, 106 and back to 0.
    for (const float yaw : {235, 180, 106, 0}) {
        hud->SwitchBtnOnClick();
        const Vector3 facing = player->destinationRot * Vector3::forward();
        // Compares direction vectors instead of angles, so that 0 and 360 count as the same yaw.
        EXPECT_NEAR((facing - Quaternion::euler(0, yaw, 0) * Vector3::forward()).length(), 0, 0.001f) << yaw;
        // The button only sets destinationRot. The test completes the turn itself, since the next
        // press depends on where the player faces.
        player->object().setRotation(player->destinationRot);
    }
}

TEST_F(MainUIEventTest, theTurnButtonGoesFromSideToSideInEveryScene) {
    system->SetMissiontype(
        MissionType::Endless);  // fought from each scene's first place, which looks along z
    for (const int scene : {2, 3, 4, 5, 6}) {
        system->state.curSceneID = SceneID(scene);
        player->object().setEulerAngles({});
        // From 0 the view goes to 60, back to 0.5, on to 300, which is 60 to the other side, and
        // back to 0.5.
        for (const float yaw : {60.0f, 0.5f, 300.0f, 0.5f}) {
            hud->SwitchBtnOnClick();
            player->object().setRotation(player->destinationRot);
            EXPECT_NEAR(player->object().eulerAngles().y, yaw, 0.01f) << scene;
        }
    }
}

TEST_F(MainUIEventTest, otherScenesTurnBetweenTheirDirections) {
    // Places the player at a yaw, runs one turn and returns the yaw it aims for. Rounding removes
    // the small error of converting angles to a quaternion and back.
    const auto yawAfter = [&](float yaw, auto turn) {
        player->object().setEulerAngles({0, yaw, 0});
        turn();
        return std::round(player->destinationRot.eulerAngles().y);
    };
    const MainUIEvent::TurnDirections directions = {20, 90, 160};
    const auto two = [&] { hud->SwitchBtnFor2Dir(directions); };
    // With two directions the middle value decides: from 100, beyond 90, the view goes to 20, and
    // from 80 it goes to 160.
    EXPECT_EQ(yawAfter(100, two), 20);
    EXPECT_EQ(yawAfter(80, two), 160);
    const auto three = [&] { hud->SwitchBtnFor3Dir(directions); };
    // The pairs must run in this order. Yaw 90 leads to 160 the first time and to 20 after coming
    // back from 160, so the result depends on earlier turns as well as on the yaw.
    for (const auto& [from, to] : {std::pair{90, 160}, {160, 90}, {90, 20}, {20, 90}, {100, 160}, {80, 20}})
        EXPECT_EQ(yawAfter(float(from), three), to) << from;
    const auto back = [&] { hud->SwitchBtnFor360Map(); };
    // The view turns away from the nearer of 0 and 180: 300 is 60 from a full circle, so it goes
    // to 180, while 200 is 20 from 180 and goes to 0.
    EXPECT_EQ(yawAfter(300, back), 180);
    EXPECT_EQ(yawAfter(200, back), 0);
    EXPECT_EQ(MainUIEvent::GetIndexForRightRotate(110), 2);
    EXPECT_EQ(MainUIEvent::GetIndexForRightRotate(300), 0);
}

TEST_F(MainUIEventTest, theRageChargesBurnsOutAndChargesAgain) {
    gun->skin.hasHowlDamage = true;
    gun->skin.howlReduceRate = 0.25f;  // of 40 seconds
    hud->GunUp(player);
    // A reduction of 0.25 takes 10 of the 40 seconds, so charging lasts 30. After 29 seconds the
    // button is still locked, and 70 more frames pass the mark.
    session.frames(29 * 60);
    EXPECT_FALSE(hud->HowlButton->interactable);
    session.frames(70);
    EXPECT_TRUE(hud->HowlButton->interactable);
    hud->BtnHowlOnClick();
    EXPECT_EQ(hud->txt_HowlTime->text(), "10:00");
    EXPECT_TRUE(gun->IsHowl());
    EXPECT_FALSE(hud->btnChangeGun->component<Button>()->interactable);
    // The rage lasts the ten seconds its label showed, with two frames to spare. Guns can't be
    // changed meanwhile, and charging starts anew afterwards.
    session.frames(10 * 60 + 2);
    EXPECT_FALSE(gun->IsHowl());
    EXPECT_TRUE(hud->btnChangeGun->component<Button>()->interactable);
    EXPECT_FALSE(hud->HowlButton->interactable);
    // Fifteen of the 30 seconds are half the charge.
    session.frames(15 * 60);
    EXPECT_NEAR(hud->HowlCooldownPercentage(), 0.5f, 0.01f);
    gun->skin.howlReduceRate = 0.5f;
    // At a rate of 0.5 a full charge takes 20 seconds. The half already gained is kept as a share
    // and not as seconds, so ten more seconds complete it.
    hud->ChangeGun(player);  // keeps the share
    EXPECT_NEAR(hud->HowlCooldownPercentage(), 0.5f, 0.01f);
    session.frames(10 * 60 + 10);
    EXPECT_TRUE(hud->HowlButton->interactable);
}

TEST_F(MainUIEventTest, theOtherHandGetsTheControls) {
    const Handle<SceneObject> fire = hud->anchorsRightControl[0];
    const Vector3 right = fire->position();
    hud->CheckChangeControl(false);
    EXPECT_EQ(fire->position(), Vector3(-right.x, right.y, right.z));
    // The second identical call must change nothing. If each call mirrored the controls, two would
    // cancel out and the last one would leave them on the wrong side.
    hud->CheckChangeControl(false);
    hud->CheckChangeControl(true);
    EXPECT_EQ(fire->position(), right);
}

TEST_F(MainUIEventTest, hiddenControlsComeBackAsTheyWere) {
    hud->howlGroup->setActive(false);
    hud->btnReload->setActive(true);
    hud->SetControlEnable(false);
    // Hiding twice must not store the hidden state as the one to restore, or the reload button
    // would stay away for good.
    hud->SetControlEnable(false);
    EXPECT_FALSE(hud->btnReload->isActive());
    hud->SetControlEnable(true);
    EXPECT_TRUE(hud->btnReload->isActive());
    EXPECT_FALSE(hud->howlGroup->isActive());  // this player has no rage
}

TEST_F(MainUIEventTest, whatChangesWhileTheControlsAreHiddenShowsWithThem) {
    hud->howlGroup->setActive(true);
    hud->btnReload->setActive(false);
    hud->SetControlEnable(false);
    // Both requests arrive while the controls are hidden. They must not show at once, but they
    // replace the remembered states, so the button appears and the rage group stays away when the
    // controls return.
    hud->ToggleReloadBtn(true);
    hud->ActiveHowlSkillGroup(false);
    EXPECT_FALSE(hud->btnReload->isActive());
    hud->SetControlEnable(true);
    EXPECT_TRUE(hud->btnReload->isActive());
    EXPECT_FALSE(hud->howlGroup->isActive());
}

TEST_F(MainUIEventTest, anotherGunLeavesTheTargetsOfTheLastOne) {
    const Handle<AutoTargetCrosshair> mark = hud->TargetAutoAim.first();
    const Handle<FastCollider> target = create("Target")->add<FastCollider>();
    AutoAimManager aim(player, hud->TargetAutoAim);
    aim.listTarget.add(target);
    mark->SetTarget(target, 0);
    EXPECT_TRUE(mark->crosshair->isActiveSelf());
    // Changing the gun's test length has to release marks that still follow targets found before.
    // The manager was given the HUD's own marks, so the effect is visible on the first of them.
    aim.UpdateTestLength(gun->gunConfig);
    EXPECT_TRUE(mark->isFree());
    EXPECT_FALSE(mark->crosshair->isActiveSelf());
}

TEST_F(MainUIEventTest, onlyMissionsWithTwoGunsOfferTheChange) {
    EXPECT_TRUE(hud->btnChangeGun->isActive());
    system->SetMissiontype(MissionType::TrialSkin);
    EXPECT_FALSE(MainUIEvent::CanChangeGun());
    // Back to a mission that allows the change, so that the next answer rests on the empty second
    // slot alone.
    system->SetMissiontype(MissionType::Normal);
    User().EquipedItems().remove(1);
    EXPECT_FALSE(MainUIEvent::CanChangeGun());
}

TEST_F(MainUIEventTest, aGrenadeIsSpentOnlyWhenItIsThrown) {
    BattleItemManager::UpdateConsumableQuantity(ConsumableType::FragGrenade, 2, TradeFeature::InBattle);
    hud->RefreshConsumableBtns();
    EXPECT_EQ(hud->consumableGrenade_Quantity->text(), "2");
    EXPECT_EQ(hud->consumableCapsule_Quantity->text(), "+");
    // Hands that are reloading can't throw, so the click must leave the stock at 2.
    gun->handStatus = TwoHandStatus::Reloading;
    hud->OnClick_Grenade();
    EXPECT_EQ(BattleItemManager::GetConsumableQuantity(ConsumableType::FragGrenade), 2);
}

TEST_F(MainUIEventTest, aThrownGrenadeLocksOnlyItsOwnButtonWhenTheHandsHaveNoClips) {
    BattleItemManager::UpdateConsumableQuantity(ConsumableType::FragGrenade, 2, TradeFeature::InBattle);
    gun->handStatus = TwoHandStatus::Idle;
    hud->OnClick_Grenade();
    session.frames(2);
    EXPECT_EQ(BattleItemManager::GetConsumableQuantity(ConsumableType::FragGrenade), 1);
    EXPECT_FALSE(hud->consumableGrenade_Btn->interactable);
    EXPECT_TRUE(hud->consumableCapsule_Btn->interactable);
    // Four seconds are enough for the lock to end.
    session.frames(240);
    EXPECT_TRUE(hud->consumableGrenade_Btn->interactable);
}

TEST_F(MainUIEventTest, aTeamMatesGunLeavesTheCrosshairAlone) {
    gun->clipSize = 12;
    hud->HideTargetPanel(0, gun, 2);
    // A clip of 12 bullets has 11 gaps.
    EXPECT_EQ(hud->reloadMarks.size(), 11);  // between its bullets
    const Handle<GunController> other = create("Other")->add<GunController>();
    other->playerController = create("Team-mate")->add<TestPlayer>();
    // The panel opened for the player's own gun must survive a call for a gun whose
    // playerController is someone else.
    hud->ShowTargetPanel(0, other);
    EXPECT_TRUE(hud->reloadPanel->isActive());
    hud->ShowTargetPanel(0, gun);
    EXPECT_FALSE(hud->reloadPanel->isActive());
}

TEST_F(MainUIEventTest, eachBossHasABar) {
    std::vector<Handle<Dummy>> bosses;
    for (int i = 0; i < 3; ++i) {
        bosses.push_back(create("Boss")->add<Dummy>());
        bosses[i]->totalHP = 1000;
        hud->UpdateBossHeathBar(bosses[i], true);
    }
    ASSERT_EQ(hud->bossHps.size(), 3);
    // The height of the first bar is kept, because the second bar must move up to exactly there
    // once the first is removed.
    const float top = hud->FindBossHP(bosses[0])->object().localPosition().y;
    hud->RemoveBossHp(bosses[0]);
    EXPECT_EQ(hud->FindBossHP(bosses[1])->object().localPosition().y, top);
    EXPECT_LT(hud->FindBossHP(bosses[2])->object().localPosition().y, top);
    hud->RemoveBossHp(bosses[1]);
    hud->RemoveBossHp(bosses[2]);
    hud->UpdateBossHeathBar(bosses[0], true);  // another one comes
    EXPECT_EQ(hud->bossHps.size(), 1);

    float now = 0, before = 0;
    int parts = 0;
    // The boss has 1000 health, shown in parts of 100. At 550 five parts are full and the sixth is
    // at 0.5; the earlier 570 gives 0.7 of the same part.
    hud->bossHps[0]->HandleBossRate(550, 570, now, before, parts);
    EXPECT_FLOAT_EQ(now, 0.5f);
    EXPECT_FLOAT_EQ(before, 0.7f);
    EXPECT_EQ(parts, 5);
}

}  // namespace

}  // namespace QProject
