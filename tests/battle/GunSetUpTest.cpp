/*
 * Sets guns up from tables and from content written to a temporary folder, and checks what comes
 * of it: numbers, models, clips, damage, gloves and crosshair. The fixture fills the tables and
 * the user's equipment first and wakes the gun last, since the gun reads them when it loads. A
 * test then calls Init with a slot of equipedItems, and from there GunLoader brings the model and
 * the hand clips while GunController works out its numbers. The user's equipment is shared, so
 * putting a gun away shows there as well.
 */
#include "battle/hud/MainUIEvent.h"
#include "battle/weapons/GunController.h"
#include "battle/weapons/GunLoader.h"
#include "battle/weapons/HandAnimEvent.h"
#include "config/skins/ConfigHandSkin.h"
#include "config/skins/ConfigWeaponSkinExtend.h"
#include "config/weapons/ConfigUpgradeDPS.h"
#include "config/weapons/ConfigUpgradeWeapon.h"
#include "config/weapons/ConfigWeaponAnim.h"
#include "engine/animation/AnimationClip.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/assets/Assets.h"
#include "engine/assets/Bundles.h"
#include "engine/assets/FileStore.h"
#include "engine/drawing/MeshRenderer.h"
#include "tests/battle/BattleTest.h"

namespace QProject {

namespace {

constexpr int kRifle = 12, kPistol = 15, kSpare = 16;

// Writes the smallest content a gun needs, a model with only a name and a clip of one second, and
// returns a profile that reads from there.
RunProfile WithGuns(const std::string& folder) {
    createFolder(folder + "/Guns/Rifle");
    writeFile(folder + "/Guns/Rifle/Rifle.template.json", R"({"name": "Rifle"})");
    writeFile(folder + "/Guns/Rifle/Clip.clip.json",
              R"({"length": 1, "curves": {"": {"position": [[0, [0, 0, 0]], [1, [0, 1, 0]]]}}})");
    RunProfile profile;
    profile.contentFolder = folder;
    return profile;
}

/// A player with a rifle and a pistol, and a third gun besides. All do the same damage.
class GunSetUpTest : public PlayerTest {
protected:
    // The files must exist before the base class starts with the profile. Bases are built before
    // members, so WithGuns gets the parameter here and not the member of the same name, which
    // isn't built yet.
    explicit GunSetUpTest(const std::string& folder = createTemporaryFolder())
        : PlayerTest(WithGuns(folder)), folder(folder) {
        ConfigManager& tables = ConfigManager::instance();
        ItemConfig rifle = Gun(kRifle, "AK47", true), pistol = Gun(kPistol, "Colt", false),
                   spare = Gun(kSpare, "P90", false);
        for (ItemConfig* gun : {&rifle, &pistol, &spare}) gun->timeReload = 1000;
        Fill(tables.configItem(), {rifle, pistol, spare});
        UpgradeWeaponRecord first = Level(kRifle, 0), second = Level(kRifle, 1);
        second.fireRate = 100;  // twice as fast as the plain gun
        Fill(tables.configUpgradeItem(),
             {first, second, Level(kPistol, 0), Level(kPistol, 1), Level(kSpare, 0), Level(kSpare, 1)});
        Fill(tables.configWeaponAnim(), {Clips(kRifle), Clips(kPistol), Clips(kSpare)});
        Fill(tables.configUpgradeDPS(), {Power()});
        User().gunLevel = 1;
        for (const int id : {kRifle, kPistol, kSpare}) User().Inventory().set(id, 1);
        User().equipedItems = {{0, kRifle}, {1, kPistol}};

        system->state.player = player;
        const Handle<SceneObject> object = create("Gun", player->object());
        // Inactive until the holder, the hand and the muzzle hang below it. The five frames at the
        // end give the gun time to load.
        object->setActive(false);
        gun = object->add<GunController>();
        gun->playerController = player;
        gun->gunModel = create("Holder", object);
        gun->handModel = create("Hand", object);
        gun->obFire = create("Muzzle", object);
        player->gun = gun;
        object->setActive(true);
        session.frames(5);
    }
    ~GunSetUpTest() override { removePath(folder); }

    static UpgradeWeaponRecord Level(int gun, int level) {
        UpgradeWeaponRecord row;
        row.idItem = std::uint8_t(gun);
        row.level = level;
        row.gunType = std::uint8_t(GunType::Normal);
        row.maxClip = 10;
        row.fireRate = 200;
        row.bulletCount = 1;
        row.dps = 1;
        row.radius = 20;
        row.alphaUpRadius = 600;
        row.alphaDownRadius = 200;
        return row;
    }
    static GunConfigRecord Clips(int gun) {
        GunConfigRecord row;
        row.id = gun;
        row.modelName = "Guns/Rifle/Rifle";
        // Clips are named from the folder Guns on, so this one is Guns/Rifle/Clip in the content,
        // while modelName carries the whole path.
        row.handIdle = row.handReload = row.handChangeGunDown = row.gunIdle = "Rifle/Clip";
        return row;
    }
    static UpgradeDPSRecord Power() {
        UpgradeDPSRecord row;
        row.level = 1;
        row.dps = 100;
        return row;
    }

    std::string folder;
    Handle<TestPlayer> player = create("Player")->add<TestPlayer>();
    Handle<GunController> gun;
};

TEST_F(GunSetUpTest, settingUpAgainChangesNothing) {
    gun->Init(0, true);
    EXPECT_EQ(gun->gunID, kRifle);
    // The user's gunLevel is 1, so the rows of level 1 count: a full clip is 10, and the fire rate
    // of 100 against the plain 200 makes the animations run at 200 / 100 = 2.
    EXPECT_EQ(gun->curBullet(), 10);
    EXPECT_EQ(gun->gunAnimSpeed, 2);
    EXPECT_EQ(gun->sawChainWait, gun->sawChainDelayBullet / 2);
    const double damage = gun->damage;
    EXPECT_GT(damage, 0);

    gun->SetCurBullet(4);
    // The rate is 50 after this. Init has to start from the table again and come back to 100
    // rather than build on the changed number.
    gun->UpdateFireRate(0.5);
    gun->Init(0, true);
    EXPECT_EQ(gun->damage, damage);
    EXPECT_EQ(gun->fireRate, 100);
    EXPECT_EQ(gun->sawChainWait, gun->sawChainDelayBullet / 2);
    EXPECT_EQ(gun->curBullet(), 4);  // what is left in the clip stays there
    // The earlier model has to go when the new one comes, or two would hang in the holder.
    EXPECT_EQ(gun->gunModel->childCount(), 1);
}

TEST_F(GunSetUpTest, aGunThatIsPutAwayGoesBehindTheOthers) {
    User().equipedItems.set(2, kSpare);
    gun->Init(0, true);
    const Handle<SceneObject> rifle = gun->gunModelChild;
    gun->UnLoadGun(true);
    EXPECT_FALSE(rifle->isActive());
    EXPECT_FALSE(gun->handModel->isActive());
    session.frames(2);
    EXPECT_EQ(gun->gunID, kPistol);
    // The slots move up: the pistol comes to the front, the spare follows and the rifle goes to
    // the end. The new gun is only there after the frames, and until then the hands stay hidden.
    EXPECT_EQ(User().equipedItems.values(), (List<int>{kPistol, kSpare, kRifle}));
    EXPECT_TRUE(gun->handModel->isActive());
    EXPECT_NE(gun->gunModelChild, rifle);

    // With a single gun there is nothing to change to. The request still has to be cleared, and
    // the list must neither lose the gun nor get it twice.
    User().equipedItems = {{0, kPistol}};
    gun->needLoadGun = true;
    gun->LoadGunNow();
    EXPECT_FALSE(gun->needLoadGun);
    EXPECT_EQ(User().equipedItems.size(), 1);
}

TEST_F(GunSetUpTest, clipsOfTheHandsReportTheirEnd) {
    gun->Init(0, true);
    const GunAnimData& reload = gun->gunLoader->handAnim.at(GunAnimIdx::HandReload);
    // The event sits at 0.8 of a clip that lasts 1 second. It is put on the loader's own copy: the
    // clip in the content, checked below, has no events, so other users of it aren't affected.
    ASSERT_EQ(reload.clip->events().size(), 1u);
    EXPECT_FLOAT_EQ(reload.clip->events()[0]->time, 0.8f);
    EXPECT_EQ(gun->gunLoader->handAnim.at(GunAnimIdx::HandIdle).wrapMode, WrapMode::Loop);
    EXPECT_TRUE(load<AnimationClip>("Guns/Rifle/Clip")->events().empty());
    EXPECT_TRUE(gun->handAnimation->state("HandReload"));
    EXPECT_FALSE(gun->isShoot3Steps);
}

TEST_F(GunSetUpTest, aGunWithoutAModelFiresAllTheSame) {
    ConfigManager::instance().configWeaponAnim()->GetConfigGunByID(kSpare)->modelName = "Guns/Nothing";
    User().equipedItems = {{0, kSpare}};
    gun->Init(0, true);
    EXPECT_FALSE(gun->gunModelChild);
    EXPECT_EQ(gun->handStatus, TwoHandStatus::BringGunUp);
    // BringGunUp is a status in which a gun doesn't fire, so the hands are brought to rest first.
    gun->DoIdle();
    gun->Fire(true);
    EXPECT_EQ(gun->curBullet(), 9);
}

TEST_F(GunSetUpTest, loadersLeaveNothingBehind) {
    const auto models = [] {
        int count = 0;
        // Only objects at the top of the scene are counted, so the model that hangs in the gun's
        // holder isn't among them.
        for (const Handle<SceneObject>& root : world().activeScene().roots())
            count += root->name() == "Rifle(Clone)";
        return count;
    };
    const int before = models();
    GunLoader loader(kRifle, true);
    for (int i = 0; i < 5; ++i) EXPECT_TRUE(loader.LoadModel());
    // Five calls leave one model, so LoadModel doesn't pile them up.
    EXPECT_EQ(models(), before + 1);
    const Handle<AnimationClip> clip = loader.handAnim.at(GunAnimIdx::HandIdle).clip;
    loader.UnLoad();
    EXPECT_EQ(models(), before);
    // The handle turns empty because UnLoad destroys the loader's copy. The clip in the content
    // must survive it and load again.
    EXPECT_FALSE(clip);
    EXPECT_TRUE(load<AnimationClip>("Guns/Rifle/Clip"));
}

TEST_F(GunSetUpTest, theKindOfAHitDecidesItsDamage) {
    gun->Init(0, true);
    const double bullet = gun->damage;
    // The rates lie at the ends of their ranges, so chance has no say. A critical hit doubles the
    // damage, but fire takes its place and leaves it plain. An excellent one goes before both and
    // counts 2 * 3 = 6 times.
    const struct {
        float fatal, excellent, burning;
        DamageType kind;
        double factor;
    } cases[] = {{-1, 0, 0, DamageType::Normal, 1},
                 {100, 0, 0, DamageType::Critical, 2},
                 {100, 0, 1, DamageType::Fire, 1},
                 {100, 1, 1, DamageType::Excellent, 6}};
    for (const auto& one : cases) {
        gun->fatalPercent = one.fatal;
        gun->skin.excellentDamageRate = one.excellent;
        gun->skin.excellentDamageCriticalDamageRate = 3;
        gun->skin.burningDamageRate = one.burning;
        // Starts with a value that isn't expected in any case, so a kind that GetDamage failed to
        // set would show.
        DamageType kind = DamageType::Count;
        EXPECT_DOUBLE_EQ(gun->GetDamage(kind), bullet * one.factor);
        EXPECT_EQ(kind, one.kind);
    }
    gun->gunConfig->instantKillOnHeadRate = 1;
    EXPECT_TRUE(gun->IsForcedDead(RovivuPart::Head));
    EXPECT_FALSE(gun->IsForcedDead(RovivuPart::BodyUpper));
}

TEST_F(GunSetUpTest, aGunKnowsItsBareNumbers) {
    gun->Init(0, true);
    const double damage = gun->damage;
    gun->UpdateFireDamage(3);
    gun->UpdateFireRate(0.5);
    // Works the numbers out from the tables, so the changes of the two calls before are gone.
    gun->CalculateGunData();
    EXPECT_EQ(gun->damage, damage);
    EXPECT_EQ(gun->fireRate, 100);
    // Each row has a dps of 1 and two guns are equipped. The spare is owned but not equipped and
    // doesn't count.
    EXPECT_EQ(gun->GetTotalDPS(), 2) << "the rifle and the pistol";

    // Asking uses the change up: the second call finds nothing new.
    EXPECT_TRUE(gun->IsChangeHandStatus());
    EXPECT_FALSE(gun->IsChangeHandStatus());
}

TEST_F(GunSetUpTest, aGloveHangsItsPiecesOnTheHands) {
    HandSkinRecord glove;
    glove.handID = 3;
    glove.picName = "Wolf";
    Fill(ConfigManager::instance().configHandSkin(), {glove});
    createFolder(folder + "/Wolf");
    writeFile(folder + "/Wolf/equip_right_hand.template.json", R"({"name": "equip_right_hand"})");
    writeFile(folder + "/Wolf/picture.template.json", R"({"name": "right_hand"})");

    const Handle<HandAnimEvent> hands = create("Hands")->add<HandAnimEvent>();
    hands->handMesh = create("Mesh");
    hands->handMesh->add<MeshRenderer>();
    for (const char* part : {"Left arm", "Left hand", "Right arm", "Right hand"})
        hands->equipPos.add(create(part, hands->object()));
    hands->LoadHandSkin(3);  // the pieces are still on their way
    bundles().open("Wolf", packBundle(FolderFiles(folder + "/Wolf")));
    // Now that the bundle is open the right hand gets its piece, and only one, so the early call
    // left none waiting. The unknown skin 99 neither adds a piece nor takes this one away.
    hands->LoadHandSkin(3);
    hands->LoadHandSkin(99);
    List<int> pieces;
    for (const Handle<SceneObject>& part : hands->equipPos) pieces.add(part->childCount());
    EXPECT_EQ(pieces, (List<int>{0, 0, 0, 1}));
}

TEST_F(GunSetUpTest, threeShotsOpenTheCrosshairAndAPauseClosesIt) {
    gun->Init(0, true);
    // Each shot adds 34 and the sum stops at 100, where three times 34 would be 102. Five frames
    // are enough for the value to arrive at each step.
    for (const int spread : {34, 68, 100}) {
        gun->DescreaseAccuracy();
        session.frames(5);
        EXPECT_FLOAT_EQ(gun->curAccuracy, float(spread));
    }
    EXPECT_EQ(gun->curRadius, 20);
    session.frames(60);
    EXPECT_EQ(gun->curAccuracy, 0);
}

TEST_F(GunSetUpTest, killsOfTheBeastSpeedTheGunUpForFiveSeconds) {
    gun->Init(0, true);
    gun->originalFatalPercent = 40;
    for (int i = 0; i < 11; ++i) gun->UpdatetBrutalBeastKill();
    EXPECT_EQ(gun->fireRate, 50);
    // Eleven kills have taken 22 from the original 40, two for each. The fire rate has gone from
    // 100 to 50, which is twice as fast.
    EXPECT_FLOAT_EQ(gun->fatalPercent, 18);
    session.frames(290);
    // One more kill just before the 300 frames are over starts the five seconds again. After 580
    // frames the speed still holds, and 310 frames after this last kill both numbers are back.
    gun->UpdatetBrutalBeastKill();
    session.frames(290);
    EXPECT_EQ(gun->fireRate, 50);
    session.frames(20);
    EXPECT_EQ(gun->fireRate, 100);
    EXPECT_EQ(gun->fatalPercent, 40);
}

}  // namespace

}  // namespace QProject
