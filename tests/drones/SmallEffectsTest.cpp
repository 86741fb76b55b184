/*
 * Plays small effects step by step and checks what they draw, sound or announce. BareEffects gives
 * its tests an engine session without a battle, while EffectsInGame builds on KindBattle and so
 * starts with a running game. Time moves by hand, counted in frames by session.frames and in
 * seconds by Run, so an expectation holds just for the moment that the steps before it have
 * reached. Lines of a test can't be reordered freely, since later checks build on the sounds,
 * queues and states that earlier ones left.
 */
#include <gtest/gtest.h>

#include "battle/effects/SoundPalette.h"
#include "battle/effects/ambient/MapDressing.h"
#include "battle/effects/ambient/ParticleShowingController.h"
#include "battle/effects/helpers/ParNumControler.h"
#include "battle/effects/vines/MeshManager.h"
#include "battle/effects/vines/MyBranch2.h"
#include "battle/hud/feedback/ePopup.h"
#include "battle/items/BattleItemManager.h"
#include "battle/player/CameraAnim.h"
#include "battle/scene/AutoEnableUIPanel.h"
#include "config/rewards/RewardTypes.h"
#include "core/TimeScaleManager.h"
#include "core/definitions/TradeFeature.h"
#include "core/sound/SoundState.h"
#include "core/system/ChangeEvents.h"
#include "core/system/FeatureState.h"
#include "engine/assets/Assets.h"
#include "engine/drawing/Drawing.h"
#include "engine/drawing/MeshRenderer.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/object/World.h"
#include "engine/path/Path.h"
#include "engine/sound/SoundSource.h"
#include "engine/sound/Sounds.h"
#include "engine/ui/AtlasImage.h"
#include "engine/ui/Label.h"
#include "engine/ui/Panel.h"
#include "tests/drones/DroneBattle.h"
#include "ui/widgets/effects/TextChangeEff.h"
#include "zombies/equipment/EquipmentType.h"

namespace QProject {
namespace {

Handle<SceneObject> Dress(const std::string& name) {
    return world().copy(load<SceneObject>("Effects/Dressing/" + name));
}

/// For those that need no game around them.
class BareEffects : public testing::Test {
protected:
    // Declared before the session, so it is constructed first and destroyed last, and spans the
    // session's teardown too.
    ErrorWatch errors;
    Session session;

    // The resolution has to be set before Init, which builds the nodes from it: a step of 0.05
    // gives 1 / 0.05 = 20 of them. The 7 is the index that FinishedMove later hands to the
    // listener, so arrivals collects sevens. One frame is run before the vine is returned.
    Handle<MyBranch2> Vine() {
        const Handle<MyBranch2> vine = Dress("Vine")->component<MyBranch2>();
        vine->resolution = 0.05f;
        vine->Init(7, 0, 1, vine->object().componentBelow<Path>(), {-2, 0, 0}, {2, 0, 0});
        vine->FinishedMove.add([this](int index) { arrivals.add(index); });
        session.frame();
        return vine;
    }
    List<int> arrivals;
};

TEST_F(BareEffects, aVineArrivesOnceAndThenHidesInAQuarterOfTheTime) {
    // Both random states are compared before and after, so building a vine must not draw from
    // either generator.
    const auto draws = [] { return std::pair(sharedRandom().state(), gameRandom().state()); };
    const auto before = draws();
    const Handle<MyBranch2> vine = Vine();
    EXPECT_EQ(draws(), before);
    EXPECT_EQ(vine->nodes.size(), 20);
    const Handle<MeshRenderer> tube = vine->branch->object().component<MeshRenderer>();
    // Twenty rings of eight corners have 19 gaps between them, each with eight sides of two
    // triangles: 19 * 6 * 8 = 912 indices.
    EXPECT_EQ(tube->mesh->shape().indices.size(), (6u * 20 - 6) * 8);

    // The move arrives between frames 88 and 92, so near 90, and a quarter of that is 22.5, which
    // the last 23 frames cover. The second round shows that the same vine can move again and
    // reports once more, not twice.
    for (int round = 1; round <= 2; ++round) {
        vine->BeginMove(1);
        session.frames(88);
        EXPECT_EQ(arrivals.size(), round - 1);
        session.frames(4);
        EXPECT_EQ(arrivals, List<int>::filled(round, 7));
        EXPECT_EQ(vine->SimulateMovingPoint, vine->nodes.last().position);
        session.frames(23);
        EXPECT_EQ(surfaceOf(*tube->sharedMaterial()).fill, 0);
    }
    const Handle<MeshGroupRenderer> group = MeshManager::Instance()->meshGroupRenderers.at("Vine");
    EXPECT_EQ(group->meshGroup->meshes.size(), 3) << "each branch once";
    // Combining puts the three branches into one mesh of 3 * 20 * 8 = 480 vertices. The vine's
    // handle to its own branch is empty afterwards, so it must not be followed from then on.
    MeshManager::Instance()->combineAll();
    EXPECT_EQ(group->meshRenderer->mesh->shape().vertices.size(), 3u * 20 * 8);
    EXPECT_FALSE(vine->branch);
}

TEST_F(BareEffects, aCancelledVineDrawsBackAndNeverArrives) {
    const Handle<MyBranch2> vine = Vine();
    vine->BeginMove(1);
    session.frames(45);
    vine->CancelMove();
    session.frames(15);
    EXPECT_NEAR(vine->branch->currentAmount(), -0.5f, 0.001f);
    // These frames run far past the ninetieth, near which an uncancelled move would have arrived.
    session.frames(100);
    EXPECT_TRUE(arrivals.empty());
}

TEST_F(BareEffects, snowBlowsForThreeSecondsAfterFive) {
    const Handle<Enviroment_Snow> snow = Dress("SnowGusts")->component<Enviroment_Snow>();
    snow->sleepTime = {5, 6};
    // The running totals are 290 calm, 310 and 475 blowing, 495 and 770 calm, 800 blowing. So a
    // gust lasts from about frame 300 to 480, which is three seconds after five at sixty frames
    // each. The particle rate has to change together with the flag.
    for (const auto& [frames, blows] :
         {std::pair(290, false), {20, true}, {165, true}, {20, false}, {275, false}, {30, true}}) {
        session.frames(frames);
        EXPECT_EQ(snow->IsRandom, blows);
        EXPECT_EQ(snow->SnowParticles->rate >= 30, blows);
    }
}

TEST_F(BareEffects, aNumberShowsItsLastFourDigitsAndItsSystemsGoOffAgain) {
    drawing().setMovesParticles(true);
    const Handle<ParNumControler> numbers = Dress("ParNum")->component<ParNumControler>();
    // The sign and the digits above the last four are dropped, so -123'405 must read 3405.
    numbers->Play(ePopup::SubGold, -123'405, EquipmentType::None);
    std::string shown = "????";
    for (int digit = 0; digit < 10; ++digit) {
        // Each digit has a particle system of its own, and the place of a digit is its particle's
        // x in units of Space. A place outside 0 to 3 makes at() throw, and a place that no
        // particle fills keeps its question mark.
        for (const Particle& particle : numbers->numParticles[digit]->particles())
            shown.at(std::size_t(std::lround(particle.position.x / numbers->Space))) = char('0' + digit);
    }
    EXPECT_EQ(shown, "3405");
    EXPECT_EQ(numbers->subGold->particles().at(0).size, 0.5f);
    numbers->Play(ePopup::ShotOffShield, 0, EquipmentType::EnergyShield);
    EXPECT_EQ(numbers->shotoffshield->particles().size(), 1u);
    session.frames(130);
    EXPECT_TRUE(numbers->object().componentsBelow<ParticleSystem>().empty());
}

TEST_F(BareEffects, everyPieceOfDressingRunsWithoutAnError) {
    // These copies are neither kept nor inspected; they just have to live through the 230 frames
    // below.
    for (const char* name :
         {"FlickeringLamp", "Border", "HitSplash", "Sparks", "GoldenGun", "TunedGun", "BlurredCamera"})
        Dress(name);
    const Handle<Label> text = Dress("Waiting")->componentBelow<Label>();
    session.frames(30);
    EXPECT_EQ(text->text(), "WAITING ...");
    // Yellow has next to no blue, so a low blue value is enough to tell it.
    EXPECT_LT(text->color.b, 0.3f) << "half way through its clip it is yellow";
    session.frames(200);
}

TEST_F(BareEffects, panelsThatWereSwitchedOffTwiceComeBack) {
    // The two names differ just in their ending, yet the panel with "(Clone)" has to stay enabled
    // while the other is switched off.
    const Handle<Panel> kept = create("ShotPopup(Clone)")->add<Panel>(),
                        first = create("ShotPopup")->add<Panel>();
    AutoEnableUIPanel::DisableAllUIPanel();
    const Handle<Panel> second = create("Later")->add<Panel>();
    // The second call finds the first panel already off and a new one still on. It must add the
    // new one without forgetting the old, because a single Undo has to bring back both.
    AutoEnableUIPanel::DisableAllUIPanel();
    EXPECT_TRUE(kept->isEnabled() && !first->isEnabled() && !second->isEnabled());
    AutoEnableUIPanel::Undo();
    EXPECT_TRUE(first->isEnabled() && second->isEnabled());
}

class EffectsInGame : public testing::Test, public KindBattle {
protected:
    using KindBattle::Run;
    // These members are initialised after the KindBattle base has been constructed, so the game
    // and its texts have to exist by then.
    QSystem& game = *QSystem::instance();
    const Handle<TextChangeEff> texts = world().first<TextChangeEff>();

    // Air holds the same clip twice, which makes Air/Wind1 a valid path but not Air/Wind2. Init is
    // called twice to show that a repeated call doesn't double the channels: five asked for remain
    // five children.
    Handle<SoundPalette> Palette(int channels, int playing) {
        const Handle<SoundPalette> palette = create("Voice")->add<SoundPalette>();
        const Handle<SoundClip> wind = load<SoundClip>("Sounds/Wind");
        palette->_categories = {{"Air", {wind, wind}}};
        for (int twice = 0; twice < 2; ++twice) palette->Init(channels, playing, {wind}, "Test");
        return palette;
    }
    List<std::string> FloatingTexts() const {
        List<std::string> shown;
        for (const Handle<Label>& label : texts->goCen->componentsBelow<Label>()) shown.add(label->text());
        return shown;
    }
};

TEST_F(EffectsInGame, aPaletteMindsItsChannelsAndLimits) {
    const Handle<SoundPalette> palette = Palette(5, 2);
    EXPECT_EQ(palette->object().childCount(), 5);
    const auto plays = [&](const char* path, SoundStyle style) {
        return bool(palette->PlaySoundHandler(path, {}, style));
    };
    // An empty path, an unknown clip and a number beyond the category are refused, and none of
    // them uses up a channel.
    EXPECT_FALSE(plays("", {}) || plays("Rain", {}) || plays("Air/Wind2", {}));
    EXPECT_TRUE(plays("Wind", {}) && plays("Air/Wind1", {}) && plays("Air/Random", {}));
    EXPECT_FALSE(plays("Wind", {}));
    EXPECT_TRUE(plays("Wind", {.loop = true}));
    EXPECT_FALSE(plays("Wind", {.loop = true}));
    // A second loop of the same sound is refused unless it is forced. With three single sounds and
    // one loop running, this one takes the fifth and last channel, so even force can't start
    // another.
    EXPECT_TRUE(plays("Wind", {.pitch = 2, .loop = true, .forcePlay = true}));
    EXPECT_FALSE(plays("Wind", {.loop = true, .forcePlay = true})) << "all are taken";

    // The handle is taken before the stop, because afterwards the same question is answered with
    // the other loop, the forced one.
    const Handle<SoundSource> first = palette->IsLoopSoundPlaying("Wind");
    palette->StopSoundHandler("Wind", 0.5f);
    Run(0.25f);
    // Halfway through a fade of half a second the volume is about half; at 0.55 seconds the source
    // has stopped.
    EXPECT_NEAR(first->volume(), 0.5f, 0.06f);
    Run(0.3f);
    EXPECT_FALSE(first->isPlaying());

    TimeScaleManager::SetTimeScale(0.5f);
    session.frames(2);
    // The loop that is left was started with pitch 2, and half the time scale makes that 2 * 0.5 =
    // 1.
    EXPECT_EQ(palette->IsLoopSoundPlaying("Wind")->pitch(), 1);
    EXPECT_EQ(sounds().groupVolume("Test"), 2);
}

TEST_F(EffectsInGame, aPalettesMuteLeavesThePlayersSettingAloneAndEndsWithIt) {
    const Handle<SoundPalette> gun = Palette(2, 2), other = Palette(2, 2);
    const Handle<SoundSource> silenced = other->PlaySoundHandler("Wind", {}, {.loop = true});
    gun->TurnOffGlobalSoundHandler(true);
    // Asking twice must not stack: the mute ends with the one palette that asked, however often it
    // did.
    gun->TurnOffGlobalSoundHandler(true);
    const Handle<SoundSource> own = gun->PlaySoundHandler("Wind", {}, {.loop = true});
    Run(0.4f);
    // The palette that mutes is still heard itself, while a loop that another one had already
    // started is stopped.
    EXPECT_TRUE(own->isPlaying() && !silenced->isPlaying());
    EXPECT_TRUE(!IsSoundEffectOn() && User()._isEnableSoundEffect);
    destroy(Handle<SceneObject>(gun->object()));
    EXPECT_TRUE(IsSoundEffectOn());

    User().SetIsEnableSoundEffect(false);
    // Being the muting palette exempts it from its own mute, but not from the player's setting.
    other->TurnOffGlobalSoundHandler(true);
    EXPECT_FALSE(other->PlaySoundHandler("Wind", {}, {})) << "the player wants silence";
}

TEST_F(EffectsInGame, changesFloatUpInTurnAndInABattleOnlyMoneyDoes) {
    TextChangeEff::PendingChanges& pending = TextChangeEff::Pending();
    // The first raise takes the pending amount, so the second finds none. The boost time is in
    // seconds: 1830 are 30.5 minutes, shown as 30.
    const auto change = [&] {
        pending.gamemoney = -70;
        game.changes.GamemoneyChange.raise();
        game.changes.GamemoneyChange.raise();  // nothing is left for it
        BattleItemManager::UpdateBoostTime(BoostType::Toxic, 1830, true);
    };
    change();
    Run(1);
    // In battle the money appears as particles, and the boost is dropped rather than queued for
    // later.
    EXPECT_TRUE(texts->parNumControler->subMoney->isAlive());
    EXPECT_TRUE(FloatingTexts().empty() && texts->listEff.empty());

    // Sets the next and the current state together, which takes the game out of the battle.
    game.SetGameCurState(game.state.gameNextState = GameState::GAME_STATE_IGM);
    change();
    session.frames(10);
    EXPECT_TRUE(FloatingTexts().empty()) << "an item holds the queue for ten frames";
    session.frames(15);
    EXPECT_EQ(FloatingTexts(), List<std::string>{"-70"});
    // At frame 25 the money stands alone; by frame 29 the boost has followed as the second child.
    session.frames(4);
    EXPECT_EQ(FloatingTexts(), (List<std::string>{"-70", "+30 minutes"}));
    EXPECT_EQ(texts->goCen->child(1)->componentBelow<Image>()->sprite()->name(), "Boost_Toxic");
    Run(2.1f);
    EXPECT_TRUE(FloatingTexts().empty());
}

TEST_F(EffectsInGame, whatALargePackBringsStandsOnOnePanel) {
    game.SetGameCurState(game.state.gameNextState = GameState::GAME_STATE_IGM);
    // Both items arrive in the same frame and share the panel. The combo is listed as three boosts
    // of two each, which explains the three equal rows before the grenades.
    BattleItemManager::Receive(ItemType::BOOST_COMBO, 2, TradeFeature::ShopIAP);
    BattleItemManager::Receive(ItemType::CONSUM_GRENADE, 5, TradeFeature::ShopIAP);
    session.frames(20);
    EXPECT_TRUE(FloatingTexts().empty());
    List<std::string> listed;
    for (const Handle<Label>& label : texts->received->componentsBelow<Label>()) listed.add(label->text());
    EXPECT_EQ(listed, (List<std::string>{"YOU RECEIVED", "+2", "+2", "+2", "+5"}));
    Run(6);
    EXPECT_FALSE(texts->received->isActive());
    // A single item after the panel has closed floats up as usual.
    BattleItemManager::Receive(ItemType::CONSUM_GRENADE, 1, TradeFeature::ShopIAP);
    session.frames(20);
    EXPECT_EQ(FloatingTexts(), List<std::string>{"+1"});
}

TEST_F(EffectsInGame, ofRequestsInOneFrameTheLastDepthCountsAndHidingComesLast) {
    const Handle<ParticleShowingController> controller = ParticleShowingController::Instance();
    const Handle<ParticleEffectItem> item = create("Glitter")->add<ParticleEffectItem>();
    const int depth = game.state.listBtnBack.size();
    // Adding the same item twice must leave one entry under the current depth.
    controller->AddEffect(item);
    controller->AddEffect(item);
    controller->DisableEfffect(depth);
    // This later request replaces the one for the item's own depth, so the item stays visible.
    controller->DisableEfffect(depth + 1);
    session.frames(3);
    EXPECT_EQ(controller->items.at(depth).size(), 1);
    EXPECT_TRUE(item->object().isActive());
    controller->DisableEfffect(depth);
    // Although showing is asked for last, the hiding of the same frame wins.
    controller->EnableEffects(depth);
    session.frames(3);
    EXPECT_FALSE(item->object().isActive());
}

TEST_F(EffectsInGame, threeCloudsComeOnlyWhenWantedAndTheLastLeavesFirst) {
    const Handle<SceneObject> clouds = Dress("CloudLayer")->findDeep("Container");
    session.frames(2);
    EXPECT_EQ(clouds->childCount(), 0);
    // The layer is already running when the flag changes, so it has to notice that by itself.
    game.features.useMapEffect_Cloud = true;
    Run(1);
    ASSERT_EQ(clouds->childCount(), 3);
    // The second cloud still waits at its exact start while the third has already drifted off.
    EXPECT_EQ(clouds->child(1)->localPosition().x, -1210);
    EXPECT_GT(clouds->child(2)->localPosition().x, -1180);
}

TEST_F(EffectsInGame, theViewSwaysWhileThePlayerWalksAndThenComesToRest) {
    const SceneObject& holder = player()->cameraAnim->object();
    player()->isMoving = true;
    player()->cameraAnim->PlayCamPlayerMove(3.6f);  // half a second from side to side
    Run(0.52f);
    EXPECT_NEAR(holder.localPosition().x, -0.025f, 0.001f);
    Run(0.5f);
    EXPECT_NEAR(holder.localPosition().x, 0.025f, 0.001f);
    player()->cameraAnim->StopCamPlayerMove();
    Run(2);
    // The position must return to exactly zero, whereas the rotation may keep a tiny remainder.
    EXPECT_EQ(holder.localPosition(), Vector3());
    EXPECT_NEAR(holder.localRotation().z, 0, 1e-5f);
}

}  // namespace
}  // namespace QProject
