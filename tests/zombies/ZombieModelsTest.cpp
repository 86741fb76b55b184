/*
 * Holds the zombies' content against what the game expects of it. ZombieAnimator drives the
 * controller by its parameters alone, with no zombie behind it. The ZombieModels tests load the
 * model of each row and compare bones, skins and equipment without bringing it to life.
 * LivingModels puts the ordinary zombies on a floor one at a time, lets them walk and fall, and
 * removes each before the next. Most checks print the row's path or name, since one test goes
 * through many rows.
 */
#include <gtest/gtest.h>

#include <map>
#include <set>
#include <tuple>
#include <typeinfo>
#include <vector>

#include "config/ConfigManager.h"
#include "config/zombies/ConfigRovivu.h"
#include "engine/animation/Animator.h"
#include "engine/animation/ControllerFile.h"
#include "engine/assets/Assets.h"
#include "engine/base/Files.h"
#include "engine/base/Json.h"
#include "engine/drawing/MeshRenderer.h"
#include "engine/object/World.h"
#include "engine/session/Session.h"
#include "tests/core/GameSystem.h"
#include "tests/navigation/Arena.h"
#include "zombies/body/RagdollEffect.h"
#include "zombies/equipment/RovivuEquipment.h"
#include "zombies/normal/RovivuNormalNew.h"
#include "zombies/pool/RovivuPoolManager.h"

namespace {

using namespace QProject;

/// The same file without the code that its states call.
Json withoutHandlers(const Json& json) {
    // Goes down through arrays and objects and builds new ones, so the argument stays as it was.
    // {"a": [{"b": 1, "handlers": []}]} becomes {"a": [{"b": 1}]}.
    if (json.isArray()) {
        Json copy = Json::array();
        for (const Json& element : json.elements()) copy.add(withoutHandlers(element));
        return copy;
    }
    if (!json.isObject()) return json;
    Json copy = Json::object();
    for (const auto& member : json.members()) {
        // Dropped at any depth, together with all that lies below the key.
        if (member.key != "handlers") copy.set(std::string(member.key), withoutHandlers(member.value));
    }
    return copy;
}

// The object carries an Animator and no zombie, which is why the controller is read without its
// handlers. Each test starts from Walk.
class ZombieAnimator : public testing::Test {
protected:
    Session session;
    const std::unique_ptr<AnimatorController> controller = readController(
        withoutHandlers(Json::parse(readText("content/Animations/Zombies/Normal.animator.json"))), "Normal");
    const Handle<Animator> animator = create("Zombie")->add<Animator>();

    void SetUp() override {
        animator->setController(*controller);
        animator->setTrigger("Appear");
        // Three seconds let the appearance play out. If Walk isn't reached, the fatal check ends
        // SetUp and the test body doesn't run.
        run(3);
        ASSERT_EQ(animator->stateName(), "Walk");
    }

    /// Long enough for a blend, or for the seconds that are given.
    void run(float seconds = 0.4f) {
        // Fractions of a frame are cut off. The usual 0.4 seconds make 24 frames.
        for (int i = 0; i < int(seconds * 60); ++i) session.frame();
    }
};

TEST_F(ZombieAnimator, walksRunsStrikesAndWaitsForTheNextStrike) {
    animator->setFloat("MoveSuperType", 2);
    run();
    EXPECT_EQ(animator->stateName(), "Run");
    // Reaching the target only stops the zombie. It takes IsCanAttack as well to make it strike.
    animator->setBool("IsTargetReached", true);
    run();
    EXPECT_EQ(animator->stateName(), "Idle");
    animator->setBool("IsCanAttack", true);
    run();
    EXPECT_EQ(animator->stateName(), "Attack");
    // Cleared while the strike is playing: it ends by itself, and Idle follows because the target
    // is still reached.
    animator->setBool("IsCanAttack", false);
    run(1.5f);
    EXPECT_EQ(animator->stateName(), "Idle");
    // MoveSuperType is still 2, so it runs on instead of walking.
    animator->setBool("IsTargetReached", false);
    run();
    EXPECT_EQ(animator->stateName(), "Run");
}

TEST_F(ZombieAnimator, isNotHitWhileItAppearsAndGoesOnAfterAHit) {
    animator->setBool("IsBehit", true);
    // Both flags are set together, and the block has to win. IsBehit stays set, so the hit comes
    // as soon as the block is lifted.
    animator->setBool("InBlockStep", true);
    run();
    EXPECT_EQ(animator->stateName(), "Walk");
    animator->setBool("InBlockStep", false);
    run();
    EXPECT_EQ(animator->stateName(), "Hit");
    // A bool doesn't reset itself as a trigger does. Left set, it could call for another hit after
    // this one.
    animator->setBool("IsBehit", false);
    run(1.2f);
    EXPECT_EQ(animator->stateName(), "Walk");
}

TEST_F(ZombieAnimator, crawlsOnWithoutALegUntilItDies) {
    animator->setBool("LostLeg", true);
    run();
    EXPECT_EQ(animator->stateName(), "LoseLeg");
    // Set while LoseLeg still plays, so that the state after it is Crawl and not Walk.
    animator->setFloat("BodyState", 1);
    animator->setBool("LostLeg", false);
    run(1.6f);
    EXPECT_EQ(animator->stateName(), "Crawl");
    // The same two flags that lead to Attack on two legs lead to CrawlAttack here, because
    // BodyState is 1.
    animator->setBool("IsTargetReached", true);
    animator->setBool("IsCanAttack", true);
    run(0.8f);
    EXPECT_EQ(animator->stateName(), "CrawlAttack");
    animator->setBool("IsBehit", true);
    run();
    EXPECT_EQ(animator->stateName(), "CrawlHit");
    // Death has to win over the flags for hit, target and attack, which are all still set.
    animator->setBool("IsDead", true);
    run();
    EXPECT_EQ(animator->stateName(), "Dead");
}

/// Those without rules of their own, which share the human skeleton. `EveryKind` looks after the others.
List<Shared<RovivuRecord>> OrdinaryZombies() {
    List<Shared<RovivuRecord>> rows;
    for (const auto& row : Tables().configRovivu()->records) {
        const Handle<SceneObject> model = load<SceneObject>(row->resourcesPath);
        // Each row must name a model that carries a RovivuBase, since both are dereferenced
        // unchecked.
        const RovivuBase& zombie = *model->component<RovivuBase>();
        // Needs a reference to the object, as typeid then gives its real class. The match is
        // exact: kinds derived from RovivuNormalNew are left out, which a cast would let in.
        if (typeid(zombie) == typeid(RovivuNormalNew)) rows.add(row);
    }
    return rows;
}

/// Ragdolls, severed limbs and equipment find their bones by these ways.
TEST(ZombieModels, haveTheBonesThatTheGameLooksFor) {
    Session session;
    const std::string spine = "Bip001/Bip001 Pelvis/Bip001 Spine";
    const std::string neck = spine + "/Bip001 Spine1/Bip001 Spine2/Bip001 Neck";
    // Without this an empty list would pass, as the loop below would have nothing to check.
    ASSERT_FALSE(OrdinaryZombies().empty());
    for (const auto& row : OrdinaryZombies()) {
        const Handle<SceneObject> model = load<SceneObject>(row->resourcesPath);
        // Each way runs from the root to the end of a limb, so it also proves the bones between
        // and their order. One arm and one leg stand for both sides.
        for (const std::string& way :
             {std::string("Bip001/Bip001 Footsteps"), neck + "/Bip001 Head/Bip001 HeadNub",
              neck + "/Bip001 L Clavicle/Bip001 L UpperArm/Bip001 L Forearm/Bip001 L Hand",
              spine + "/Bip001 R Thigh/Bip001 R Calf/Bip001 R Foot"}) {
            EXPECT_TRUE(model->find(way)) << row->resourcesPath << " has no " << way;
        }
    }
    // From here on all kinds count, not just the ordinary ones: whatever bones a mesh names, its
    // model must have.
    for (const auto& row : Tables().configRovivu()->records) {
        if (RovivuModel(row->rovivuType) == RovivuModel::Humvee_1) continue;  // it has no skin
        const Handle<SceneObject> model = load<SceneObject>(row->resourcesPath);
        const auto skin = model->componentBelow<SkinnedRenderer>(Include::Inactive);
        ASSERT_TRUE(skin && skin->mesh) << row->resourcesPath;
        // Searched by name at any depth, since these skeletons need not share the human order.
        for (const MeshBone& bone : skin->mesh->bones()) EXPECT_TRUE(model->findDeep(bone.name)) << bone.name;
    }
}

using Corner = std::tuple<float, float, float, std::uint8_t, std::uint8_t, std::uint8_t>;  ///< place, colour
using Skin = std::vector<Corner>;

/// All that its template can show of its body.
std::set<Skin> SkinsOf(const SceneObject& model) {
    // A set, so neither the order of the renderers nor a skin that occurs twice makes a
    // difference. Within a skin the order of the corners does count.
    std::set<Skin> skins;
    for (const auto& renderer : model.componentsBelow<SkinnedRenderer>(Include::Inactive)) {
        Skin skin;
        for (const MeshVertex& corner : renderer->mesh->shape().vertices) {
            const auto& [x, y, z] = corner.position;
            // Places and colours are compared exactly, without a tolerance. Alpha is left out, so
            // two bodies that differ in nothing else count as the same.
            skin.emplace_back(x, y, z, corner.color.r, corner.color.g, corner.color.b);
        }
        skins.insert(std::move(skin));
    }
    return skins;
}

/// What a row adds to the template: its level, and the pieces of both tables of equipment.
std::vector<int> MarksOf(const RovivuRecord& row, const SceneObject& model) {
    std::vector<int> marks(row.EquipmentIDs.begin(), row.EquipmentIDs.end());
    // Negated, the level sets the row's own pieces apart from the worn ones behind it: pieces 7
    // and 9 at level 2 give 7, 9, -2.
    marks.push_back(-row.level);
    // The five ids keep a fixed order, so the same number as a hat and as a shield makes two
    // different marks. A model without equipment adds nothing.
    if (const auto worn = model.component<RovivuEquipment>()) {
        marks.insert(marks.end(), {worn->HatId, worn->ShieldId, worn->EnergyShieldId, worn->HandWeaponId,
                                   worn->EventEquiptID});
    }
    return marks;
}

/// The screens announce each by its name, and the player learns to know it by its looks.
TEST(ZombieModels, lookDifferent) {
    const Session session;
    // Both halves of the key must agree for a clash: the same skins are allowed if level or
    // equipment differ.
    std::map<std::pair<std::set<Skin>, std::vector<int>>, std::string> names;
    for (const auto& row : Tables().configRovivu()->records) {
        if (RovivuModel(row->rovivuType) == RovivuModel::Humvee_1) continue;  // it has no skin
        const Handle<SceneObject> model = load<SceneObject>(row->resourcesPath);
        // try_emplace leaves an existing entry alone. On a clash known is therefore the earlier
        // row, and the message can name both.
        const auto& [known, isNew] = names.try_emplace({SkinsOf(*model), MarksOf(*row, *model)}, row->name);
        EXPECT_TRUE(isNew) << row->name << " looks exactly like " << known->second
                           << ": give it other colours and a thing of its own, as everyday_bodies.py does";
    }
}

/// Zombies live one after the other on a floor.
class LivingModels : public testing::Test {
protected:
    static Handle<RovivuNormalNew> Spawn(const RovivuRecord& row) {
        // Copied switched off, so that the body begins to act only when it is activated below,
        // just before Init.
        const Handle<SceneObject> body = world().copyInactive(load<SceneObject>(row.resourcesPath));
        const auto zombie = body->component<RovivuNormalNew>();
        body->setActive(true);
        zombie->Init(row.rovivuId, 1, nullptr, 0);
        // One speed for all rows, so the distances that the tests expect don't depend on the
        // table.
        zombie->originalSpeed = 1;
        StartAgain(zombie, row);
        return zombie;
    }
    static void StartAgain(const Handle<RovivuNormalNew>& zombie, const RovivuRecord& row) {
        // Serves the first life and later ones alike. The tests measure from this starting place,
        // 10 behind the origin.
        zombie->StartAction(row.rovivuId, AppearanceType::Normal, {0, 0, -10}, 0, 0);
    }

    Session session;
    Handle<QSystem> game = MakeGameSystem();
    Arena arena;
    Handle<RovivuPoolManager> pool = create("RovivuPoolManager", create("System"))->add<RovivuPoolManager>();
};

TEST_F(LivingModels, walk) {
    for (const auto& row : OrdinaryZombies()) {
        const Handle<RovivuNormalNew> zombie = Spawn(*row);
        EXPECT_EQ(int(zombie->ROVIVU_TYPE()), row->rovivuType) << row->resourcesPath;
        const Handle<SceneObject> body = zombie->object();
        // Eight to the side at the same depth. After six seconds more than 1 is enough: the test
        // asks whether it walks, not how fast.
        zombie->DesPosition = {8, 0, -10};
        session.frames(60 * 6);
        EXPECT_GT(body->position().x, 1) << row->resourcesPath;
        EXPECT_TRUE(zombie->headPart && zombie->bodyPart && zombie->pelvis) << row->resourcesPath;

        const Handle<SceneObject> hand = body->findDeep("Bip001 L Hand");
        const Vector3 place = hand->localPosition();
        hand->setLocalPosition({1, 2, 3});  // as a fall leaves it
        // No frame passes between this call and the check, so StartAction itself has to put the
        // bone back, not the animation.
        StartAgain(zombie, *row);
        EXPECT_EQ(hand->localPosition(), place) << row->resourcesPath;
        destroy(body);
        // The frame lets the removal take effect before the next zombie starts from the same
        // place.
        session.frame();
    }
}

/// A body that is thrown lies on the ground after a while, with every limb where it belongs.
TEST_F(LivingModels, fallInOnePiece) {
    for (const auto& row : OrdinaryZombies()) {
        const Handle<RovivuNormalNew> zombie = Spawn(*row);
        const Handle<SceneObject> body = zombie->object();
        session.frames(30);
        const Handle<SceneObject> head = body->findDeep("Bip001 Head"),
                                  pelvis = body->findDeep("Bip001 Pelvis");
        // Taken while it still stands. After the fall the same distance shows whether the joints
        // held.
        const float back = distance(head->position(), pelvis->position());
        const float height = head->position().y;
        zombie->myRagdollEff = Shared<RagdollEffect>::make();
        // The force is set before Dead, which starts the fall. It points along -z and acts at the
        // head.
        zombie->myRagdollEff->SetForceEffect({0, 0, -3000}, head->position());
        zombie->Dead(RovivuPart::BodyUpper, AnimSkill::None, AnimStrength::Normal, Skill_Type::None);
        session.frames(60 * 3);
        EXPECT_LT(head->position().y, height / 2) << row->resourcesPath;
        EXPECT_GT(head->position().y, 0) << row->resourcesPath;
        EXPECT_GT(pelvis->position().y, 0) << row->resourcesPath;
        // It started at z = -10, so the push has to carry the pelvis at least 0.3 along.
        EXPECT_LT(pelvis->position().z, -10.3f) << row->resourcesPath;
        // A fifth either way: for a back of 0.5 the body may end between 0.4 and 0.6.
        EXPECT_NEAR(distance(head->position(), pelvis->position()), back, back / 5) << row->resourcesPath;
        destroy(body);
        session.frame();
    }
}

}  // namespace
