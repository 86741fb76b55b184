/*
 * Checks the zombie's body from injury to death: limbs cut out of the mesh, ragdoll and
 * dissolving, timed tints, abilities, freezing and fire. The fixture builds a skeleton of named
 * bones and a small skinned mesh, then calls Spawn(); several tests spawn again to see that
 * nothing carries over into the next life. Pass() lets seconds go by, and the expectations compare
 * that time with the durations given to the effects.
 */
#include <gtest/gtest.h>

#include "config/effects/ConfigSkillSpAb.h"
#include "core/definitions/GameState.h"
#include "engine/drawing/MeshRenderer.h"
#include "engine/drawing/Texture.h"
#include "engine/object/Layers.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Joint.h"
#include "tests/zombies/RovivuTest.h"
#include "zombies/base/Harm.h"
#include "zombies/body/Materials.h"
#include "zombies/body/RagdollEffect.h"
#include "zombies/body/RovivuModelData.h"
#include "zombies/body/RovivuRagdoll.h"
#include "zombies/effects/RovivuSbApEffControl.h"

namespace QProject {
namespace {

/// The plain zombie on the skeleton of a man, with a triangle of skin on three of its bones.
class RovivuBodyTest : public RovivuTest {
protected:
    RovivuBodyTest() {
        game->state.gameState = game->state.gameNextState = GameState::GAME_STATE_ACTION_PHRASE;
        const auto root = Bone(zombie->object(), "Bip001", {0, 1, 0});
        const auto chest = Bone(root, "Bip001 Spine2", {0, 0.4f, 0});
        Bone(chest, "Bip001 Head", {0, 0.3f, 0});
        // The side mirrors the limbs, and each bone is placed relative to its parent: -1 puts the
        // left thigh at x = -0.1 and the left hand 0.2 + 0.3 + 0.3 = 0.8 to the side of the chest.
        // The ragdoll test relies on the 0.45 from calf to foot.
        for (const float side : {-1.0f, 1.0f}) {
            const std::string mark = side < 0 ? "Bip001 L " : "Bip001 R ";
            const auto thigh = Bone(root, mark + "Thigh", {0.1f * side, 0, 0});
            const auto calf = Bone(thigh, mark + "Calf", {0, -0.45f, 0});
            Bone(calf, mark + "Foot", {0, -0.45f, 0});
            const auto arm = Bone(chest, mark + "UpperArm", {0.2f * side, 0.2f, 0});
            const auto foreArm = Bone(arm, mark + "Forearm", {0.3f * side, 0, 0});
            Bone(foreArm, mark + "Hand", {0.3f * side, 0, 0});
        }
        const Handle<SceneObject> body = create("Body", zombie->object());
        zombie->mainMesh = body->add<SkinnedRenderer>();
        zombie->mainMesh->mesh = skin;
        zombie->mainMesh->bindTo(zombie->object());
        zombie->mainMesh->setMaterial(material);
        // Comes last, when bones, mesh and material are in place.
        Spawn();
    }
    static Handle<SceneObject> Bone(const Handle<SceneObject>& parent, const std::string& name,
                                    const Vector3& place) {
        const Handle<SceneObject> bone = create(name, parent);
        bone->setLocalPosition(place);
        return bone;
    }
    /// Triangles that follow the chest, the left hand and the head.
    static std::unique_ptr<Mesh> MakeSkin() {
        const std::vector<MeshBone> bones = {{"Bip001", -1, {}, {}},
                                             {"Bip001 Spine2", 0, {}, {}},
                                             {"Bip001 L UpperArm", 1, {}, {}},
                                             {"Bip001 L Hand", 2, {}, {}},
                                             {"Bip001 Head", 1, {}, {}}};
        MeshShape shape;
        // A vertex counts bones from one, while the parents above count from zero: 2 is the chest
        // at index 1, 4 the left hand at index 3 and 5 the head at index 4.
        for (const std::uint8_t bone : {2, 4, 5}) {
            for (const Vector3& corner : {Vector3{}, Vector3{1, 0, 0}, Vector3{0, 1, 0}}) {
                MeshVertex vertex;
                vertex.position = corner;
                vertex.bones[0] = bone;
                // Taken before the vertex is added, so it is that vertex's own index. The three
                // triangles share no corners, which makes nine indices.
                shape.indices.push_back(std::uint32_t(shape.vertices.size()));
                shape.vertices.push_back(vertex);
            }
        }
        shape.parts = {{0, 9}};
        // The shape is captured by copy because the mesh keeps no claim on this function's locals,
        // which are gone once it returns.
        return std::make_unique<Mesh>([shape] { return shape; }, bones);
    }
    static std::size_t Triangles(const Handle<Mesh>& mesh) { return mesh->shape().indices.size() / 3; }

    // These members are initialised before the constructor's body, which already uses them, and in
    // this order: each handle is taken from the owner declared above it.
    const std::unique_ptr<Mesh> ownedSkin = MakeSkin();
    const Handle<Mesh> skin = *ownedSkin;
    const std::unique_ptr<Material> ownedMaterial = std::make_unique<Material>();
    const Handle<Material> material = *ownedMaterial;
};

TEST_F(RovivuBodyTest, aBodyCanBeCutAndIsWholeInTheNextLife) {
    RovivuModelData::ActivateModel(ModelStatus::LeftHand, zombie);
    EXPECT_EQ(zombie->mainMesh->mesh, skin) << "this body hides its limbs itself";
    // The same LeftHand call changes nothing before Full has been activated and cuts afterwards.
    // Of the three triangles the hand's goes first, then the head's.
    RovivuModelData::ActivateModel(ModelStatus::Full, zombie);
    RovivuModelData::ActivateModel(ModelStatus::LeftHand, zombie);
    EXPECT_EQ(Triangles(zombie->mainMesh->mesh), 2u);
    RovivuModelData::ActivateModel(ModelStatus::LeftHand_Head, zombie);
    EXPECT_EQ(Triangles(zombie->mainMesh->mesh), 1u);
    RovivuModelData::ActivateModel(ModelStatus::Full, zombie);
    // The very same mesh is back, so the cut versions are separate meshes.
    EXPECT_EQ(zombie->mainMesh->mesh, skin);
    EXPECT_EQ(RovivuModelData::CutOut(*zombie->mainMesh, RovivuPart::LeftArmBelow).vertices.size(), 3u);
}

TEST_F(RovivuBodyTest, theDeadFallDissolveAndAreGone) {
    zombie->SetCurTotalHP(0);
    zombie->Dead(RovivuPart::None, AnimSkill::None, AnimStrength::Normal);
    zombie->MakeRagdoll({0, 0, 3000}, zombie->object().position());
    // One joint fewer than the fifteen bones of the skeleton.
    EXPECT_EQ(zombie->object().componentsBelow<Joint>().size(), 14);
    float mass = 0;
    for (const Handle<Body>& body : zombie->object().componentsBelow<Body>()) mass += body->mass;
    EXPECT_FLOAT_EQ(mass, 20);
    const Handle<SceneObject> shin = zombie->GetBoneTransform("Bip001 L Calf");
    // Calf to foot is 0.45, and the capsule is 1.3 times that, 0.585, so it reaches past the foot
    // bone.
    EXPECT_FLOAT_EQ(shin->component<CapsuleCollider>()->height(), 0.45f * 1.3f) << "down to the sole";
    EXPECT_EQ(shin->layer(), kLayerRagdoll);
    zombie->myRagdoll->DisableRagdoll();
    EXPECT_FALSE(shin->component<Collider>()->isEnabled());
    zombie->myRagdoll->EnableRagdoll();
    EXPECT_TRUE(shin->component<Collider>()->isEnabled());
    Pass(0.2f);
    EXPECT_GT(zombie->GetBoneTransform("Bip001")->position().z, 0.05f) << "it flies";

    zombie->materials.DissolveMesh();
    Pass(0.2f);
    const float threshold = zombie->mainMesh->values.vector("_DissolveThreshold").x;
    // Partway through, the threshold must lie well between its ends; after 0.4 s in all the body
    // is gone.
    EXPECT_TRUE(threshold > 0.2f && threshold < 0.8f) << threshold;
    Pass(0.2f);
    EXPECT_TRUE(zombie->isDespawned);
    // Inactive objects are searched too, or a despawned body could hide joints that are still
    // there.
    EXPECT_EQ(zombie->object().componentsBelow<Joint>(Include::Inactive).size(), 0);
    Spawn();
    EXPECT_EQ(zombie->mainMesh->values.vector("_DissolveThreshold").x, 0);
}

TEST_F(RovivuBodyTest, whoCannotDissolveIsGoneAtOnce) {
    // With the renderer's object inactive the despawn must not wait for a fade, so no Pass()
    // follows.
    zombie->mainMesh->object().setActive(false);
    zombie->materials.DissolveMesh();
    EXPECT_TRUE(zombie->isDespawned);
}

TEST_F(RovivuBodyTest, timedTintsAndTexturesEnd) {
    Texture ice;
    int told = 0;
    zombie->materials.backToNormalTexHandler = [&](const Handle<RovivuBase>&) { ++told; };
    zombie->materials.SetColor({1, 0, 0, 1}, 0.2f);
    zombie->materials.SetTexture(ice, 1, 0.2f);
    EXPECT_EQ(zombie->mainMesh->values.color("_Color"), (Color{1, 0, 0, 1}));
    EXPECT_EQ(zombie->mainMesh->values.texture("_MainTex"), Handle<Texture>(ice));
    Pass(0.3f);
    // Both 0.2 s effects are over after 0.3 s: the colour is white again, the texture override is
    // empty, and the handler has been called once.
    EXPECT_EQ(zombie->mainMesh->values.color("_Color"), Color::white());
    EXPECT_FALSE(zombie->mainMesh->values.texture("_MainTex"));
    EXPECT_EQ(told, 1);
}

TEST_F(RovivuBodyTest, anAbilityHurtsEachSecondUntilItsTimeOrTheLifeEnds) {
    AbilityStart flames;
    flames.config = Shared<SkillSpAbConfig>::make();
    // The 100 is taken at the start, then 10 in each of 2 seconds: 1000 - 100 - 2 * 10 = 880.
    // Passing 4 seconds shows that it stops.
    flames.config->totalDam = 100;
    flames.config->damPerSecond = 10;
    flames.config->timeAlive = 2;
    flames.skillType = Skill_Type::FireEnvir;
    zombie->rovivuSbApEffControl->InitializeSpAb(flames);
    EXPECT_EQ(zombie->CurTotalHP(), 900);
    Pass(4);
    EXPECT_EQ(zombie->CurTotalHP(), 880);

    // The despawn cuts a minute of fire short, and the new life keeps its full 1000.
    flames.config->timeAlive = 60;
    zombie->rovivuSbApEffControl->InitializeSpAb(flames);
    zombie->DoDespawn();
    Spawn();
    Pass(3);
    EXPECT_EQ(zombie->CurTotalHP(), 1000) << "nothing of the last life burns on";
}

TEST_F(RovivuBodyTest, whatLightningHoldsMovesOnWhenAnotherAbilityTakesItsPlace) {
    AbilityStart ability;
    ability.config = Shared<SkillSpAbConfig>::make();
    ability.config->timeAlive = 4;
    // A known speed to come back to: moveSpeed must be 2 again at the end.
    zombie->originalSpeed = 2;
    ability.skillType = Skill_Type::Lightning;
    zombie->rovivuSbApEffControl->InitializeSpAb(ability);
    EXPECT_EQ(zombie->animSpeed, 0);
    ability.skillType = Skill_Type::FireEnvir;
    // Takes the place of the lightning that held the animation at 0. The six seconds below outlast
    // the ability's 4, so the hold must have been lifted by then.
    zombie->rovivuSbApEffControl->InitializeSpAb(ability);
    Pass(6);
    EXPECT_EQ(zombie->animSpeed, 1);
    EXPECT_EQ(zombie->moveSpeed, 2);
}

TEST_F(RovivuBodyTest, onlyWhatFrozeItCanThawIt) {
    zombie->originalSpeed = 2;
    zombie->FreezeRovivu("ice", nullptr);
    // The second freeze does not take over the reason, so unfreezing for "stun" changes nothing
    // and the zombie stays frozen until "ice" is lifted.
    zombie->FreezeRovivu("stun", nullptr);
    EXPECT_EQ(zombie->freezeReason, "ice");
    EXPECT_LT(zombie->animSpeed, 0.1f);
    zombie->UnfreezeRovivu("stun");
    EXPECT_TRUE(zombie->beingFrozen);
    zombie->UnfreezeRovivu("ice");
    EXPECT_EQ(zombie->animSpeed, 1);

    int told = 0;
    zombie->LockRovivuInDuration(
        0.2f, [&](const Handle<RovivuBase>&) { ++told; }, false, nullptr);
    zombie->SlowRovivu(0.5f, 0.2f);
    // At 0.1 s both 0.2 s effects hold; at 0.3 s both are over and the lock's callback has come
    // once.
    Pass(0.1f);
    EXPECT_TRUE(zombie->beLocked && zombie->beingSlow);
    Pass(0.2f);
    EXPECT_FALSE(zombie->beLocked || zombie->beingSlow);
    EXPECT_EQ(told, 1);
}

TEST_F(RovivuBodyTest, firesGrowUntilTheyEndOrKill) {
    // The first burn takes 100 and the second 110, a tenth more: 1000, 900, 790. If they go on
    // growing like that, seven burns add up to about 949 and the eighth kills.
    zombie->harm.SetRovivuOnFire(nullptr, 2000, RovivuPart::None);
    Pass(0.3f);
    EXPECT_EQ(zombie->CurTotalHP(), 900);
    Pass(0.22f);
    EXPECT_NEAR(zombie->CurTotalHP(), 790, 0.01);
    Pass(2);
    EXPECT_EQ(deaths, 1);

    Spawn();
    EXPECT_FALSE(zombie->harm.beingFire && zombie->harm.onFireTime > 0) << "the next life does not burn";
    // With a hundredth of the first strength, the fire goes out before it kills, and the death
    // count stays at 1.
    zombie->harm.SetRovivuOnFire(nullptr, 20, RovivuPart::None);
    Pass(5.2f);
    EXPECT_FALSE(zombie->harm.beingFire);
    EXPECT_EQ(deaths, 1);
}

}  // namespace
}  // namespace QProject
