/*
 * Exercises the controls and readouts of the battle HUD: buttons under keys and fingers, hit
 * marks, damage numbers, the gun panel and the frame rate panel. Input is injected into the engine
 * and takes effect while frames run, so the tests step a few frames before they look. Other tests
 * call the static entry points of a feature and then examine the objects found in the world or the
 * pool.
 */
#include <gtest/gtest.h>
#include <algorithm>

#include "battle/hud/KeyedButton.h"
#include "battle/hud/developer/FPSInfoDetail.h"
#include "battle/hud/developer/GunHUD.h"
#include "battle/hud/feedback/PlayerBehit.h"
#include "battle/hud/feedback/ShowDamage.h"
#include "battle/hud/feedback/ShowDamageController.h"
#include "battle/player/PlayerController.h"
#include "battle/weapons/GunController.h"
#include "battle/weapons/GunSkinManager.h"
#include "battle/weapons/ammunition/HandleKey.h"
#include "config/ConfigManager.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/definitions/DamageType.h"
#include "core/system/SystemState.h"
#include "engine/input/Input.h"
#include "engine/input/Key.h"
#include "engine/object/SceneObject.h"
#include "engine/object/World.h"
#include "engine/pool/Pool.h"
#include "engine/routine/Routine.h"
#include "engine/ui/Box.h"
#include "engine/ui/Control.h"
#include "engine/ui/Label.h"
#include "tests/hud/HudBattle.h"
#include "zombies/RovivuTypes.h"

namespace QProject {

using HudControls = HudBattle;

TEST_F(HudControls, buttonsAreSmallForTheMouseAndLargeForFingers) {
    const Handle<SceneObject> reload = hud->btnReload;
    // Where the button sits and whether its key cap shows; together they tell which of the two
    // layouts is in use.
    const auto look = [&] {
        return std::pair(reload->box()->anchoredPosition().x, reload->find("KeyCap(Clone)")->isActive());
    };
    EXPECT_EQ(look(), std::pair(-410.0f, true));
    // The size on screen is scale times width, so the mouse layout is checked by the product and
    // not by either factor.
    EXPECT_FLOAT_EQ(reload->localScale().x * reload->box()->width(), 72);
    EXPECT_TRUE(input().isCursorLocked());

    // One touch is enough to change over to the layout for fingers, which also frees the cursor.
    input().injectTouch({300, 300});
    input().injectLift(0, 1);
    session.frames(3);
    EXPECT_EQ(look(), std::pair(-414.0f, false));
    EXPECT_EQ(reload->localScale().x, 1);
    EXPECT_FALSE(input().isCursorLocked());

    // The false argument mirrors the button to the other side, from -410 to 410, and the key
    // pressed next brings back the layout for the mouse.
    hud->CheckChangeControl(false);
    input().injectKey(Key::K, true);
    session.frames(2);
    EXPECT_EQ(look(), std::pair(410.0f, true));
}

TEST_F(HudControls, everyButtonIsPressedByTheKeyThatItShows) {
    int buttons = 0;
    // Hidden buttons are included, as some show up only in certain moments of a battle.
    for (const Handle<Button>& button : hud->mainUI->componentsBelow<Button>(Include::Inactive)) {
        const Handle<KeyedButton> keyed = button->object().componentUpwards<KeyedButton>();
        ASSERT_TRUE(keyed) << button->object().name();
        // ESC and SPACE are matched by hand; the other captions go through keyNamed.
        const Key key = keyed->key == "ESC"     ? Key::Escape
                        : keyed->key == "SPACE" ? Key::Space
                                                : keyNamed(keyed->key);
        if (key == Key::Escape) continue;  // it would halt the others
        if (key == Key::Z) continue;       // only a gun with a scope has that button
        // Button and holder are forced to be usable, so the state of the battle can't keep a press
        // from arriving.
        keyed->object().setActive(true);
        button->object().setActive(true);
        button->interactable = true;
        // The handler stays on the button after this pass is over, so it shares the counter
        // instead of pointing to a local one.
        const auto clicks = std::make_shared<int>(0);
        // The real actions are removed, so that pressing one button doesn't change the battle for
        // the next.
        button->clicked = {};
        button->clicked.add(button, [clicks] { ++*clicks; });
        input().injectKey(key, true);
        input().injectKey(key, false, 1);
        session.frames(2);
        EXPECT_EQ(*clicks, 1) << keyed->object().name();
        ++buttons;
    }
    // Guards against a search that finds hardly any buttons and so checks nothing.
    EXPECT_GE(buttons, 9);
}

TEST_F(HudControls, aSideShowsItsLatestMarkOnly) {
    const Handle<Pool> marks = world().first<PlayerBehit>()->pool;
    // Marks left from before would spoil the count below.
    PlayerBehit::StopAll();
    PlayerBehit::CreateBehitEffect(ePlayerBehit::Left, AnimAttackType::LeftHandDown);
    PlayerBehit::CreateBehitEffect(ePlayerBehit::Left, AnimAttackType::LeftHandUp);
    PlayerBehit::CreateBehitEffect(ePlayerBehit::Right, AnimAttackType::RightHandUp);
    // Two marks were made on the left and one on the right; the later left one replaces the
    // earlier, which leaves 2.
    EXPECT_EQ(marks->copiesOut().size(), 2);
    EXPECT_EQ(world().first<PlayerBehit>()->GetBehitDuration(), 1);
}

TEST_F(HudControls, numbersOfOnePointDoNotCoverEachOther) {
    const Vector3 point = player->object().position() + player->object().forward() * 6;
    int most = 0;
    for (int frame = 0; frame < 90; ++frame) {
        // A new number every fourth frame, at the same point, gives 23 of them in 90 frames.
        if (frame % 4 == 0)
            ShowDamageController::ShowDamage(1234, DamageType::Critical, point, false, false, nullptr, true);
        session.frame();
        const List<Handle<ShowDamage>> numbers = world().all<ShowDamage>();
        most = std::max(most, numbers.size());
        for (int a = 0; a < numbers.size(); ++a) {
            // Starting below a compares each pair once and no number with itself.
            for (int b = 0; b < a; ++b)
                ASSERT_FALSE(numbers[a]->Bounds().overlaps(numbers[b]->Bounds())) << frame;
        }
    }
    // Without several numbers at the same time the overlap check would have had nothing to
    // compare.
    EXPECT_GE(most, 4);
}

TEST_F(HudControls, theGunPanelGoesRoundAllGuns) {
    hud->LoadSelectGunPanel();
    const auto& guns = Tables().configItem()->records;
    const int first = player->gun->gunID;
    const int row = guns.findIndex([&](const auto& gun) { return gun->idItem == first; });
    hud->gunHUD->BackGun();
    Wait(3);
    // Adding the size before taking the remainder keeps the index from turning negative: of ten
    // guns, the one before row 0 is row 9.
    const Shared<ItemConfig> before = guns[(row + guns.size() - 1) % guns.size()];
    EXPECT_EQ(hud->gunHUD->_gunName->text(), before->picName);
    EXPECT_EQ(player->gun->gunID, before->idItem);
    EXPECT_FALSE(input().isCursorLocked());
    // The three calls follow one another without a frame between them. Together they must lead
    // back to the first gun with its skin at 0, and the loading sign must be gone.
    hud->gunHUD->NextGun();
    hud->gunHUD->NextSkin();
    hud->gunHUD->BackSkin();
    Wait(3);
    EXPECT_EQ(player->gun->gunID, first);
    EXPECT_EQ(GunSkinManager::GetCurSkinIndex(first), 0);
    EXPECT_FALSE(hud->gunHUD->_loading->isActive());
}

TEST_F(HudControls, secondsAreCountedByTheirFrameRate) {
    system->showFps = true;
    const Handle<FPSInfoDetail> panel = world().first<FPSInfoDetail>();
    for (int frame = 0; frame < 250; ++frame) {
        // At sixty calls to a second, 250 calls hold four whole seconds. Those ending at calls 60,
        // 120 and 180 see a rate of 25 and the one at 240 sees 75, hence 75% and 25%; counting
        // calls would give 80% and 20%.
        system->state.AverageFPS = frame < 200 ? 25 : 75;
        panel->frame();
    }
    const auto& texts = panel->lst_TextFPS;
    EXPECT_EQ(texts[0]->text(), "0->9: 0%");
    EXPECT_EQ(texts[1]->text(), "20->29: 75%");
    EXPECT_EQ(texts.last()->text(), "60: 25%");
}

}  // namespace QProject
