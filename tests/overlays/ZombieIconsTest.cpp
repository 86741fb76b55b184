/*
 * Puts icons on a live zombie and follows them through the pool that lends the items, then looks
 * at the combo's resting state. Intoxicated icons take a new item for each call, while telepathy
 * icons and badges share one item per zombie, found in dicIcon under its uuid. Counting the pool's
 * copies tells the two kinds apart. Time passes only through frames, so each wait also lets the
 * icons fade and end.
 */
#include <gtest/gtest.h>

#include <limits>

#include "battle/hud/IngameNotification.h"
#include "battle/hud/IngameNotificationItem.h"
#include "battle/hud/feedback/Combo.h"
#include "core/TimeScaleManager.h"
#include "engine/drawing/Sprite.h"
#include "engine/object/World.h"
#include "engine/pool/Pool.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "tests/battle/LiveBattle.h"
#include "zombies/RovivuBase.h"

namespace QProject {

class ZombieIcons : public testing::Test, public LiveBattle {
protected:
    ZombieIcons() : LiveBattle(1) {}

    static constexpr TechEffectType kTech = TechEffectType::BOOST_DAMAGE;

    void wait(float seconds) {
        for (const float end = TimeScaleManager::ScaledTime() + seconds;
             TimeScaleManager::ScaledTime() < end;)
            session.frame();
    }
    // The badge is fetched by the zombie's uuid after the call, so showing it again returns the
    // same item. A duration of 0 gives a badge that stays until its effect is hidden or its zombie
    // dies.
    Handle<IngameNotificationItem> showBadge(float duration) {
        const Handle<Sprite> sprite = icons->atlas->sprite("telepathy");
        IngameNotification::ShowIconTech(kTech, zombie, sprite, sprite, Color::red(), true, duration);
        return icons->dicIcon.at(zombie->uuid);
    }
    int itemsOut() const { return int(icons->pool->copiesOut().size()); }

    Handle<RovivuBase> zombie = world().first<RovivuBase>();
    Handle<IngameNotification> icons = IngameNotification::ingameNofication();
};

TEST_F(ZombieIcons, PlainOnesAddUpTheOwnOneIsUsedAgainAndTheEndTakesAllBack) {
    // No zombie means no icon: three calls, but only two items.
    IngameNotification::ShowIntoxicatedIcon(nullptr);
    IngameNotification::ShowIntoxicatedIcon(zombie);
    IngameNotification::ShowIntoxicatedIcon(zombie);
    EXPECT_EQ(itemsOut(), 2);
    IngameNotification::ShowTelepathyIcon(zombie);
    // The second call uses the zombie's own item again, so the count goes from 2 to 3 and not to
    // 4.
    IngameNotification::ShowTelepathyIcon(zombie);
    EXPECT_EQ(itemsOut(), 3);

    const Handle<IngameNotificationItem> own = icons->dicIcon.at(zombie->uuid);
    EXPECT_TRUE(own->icon->sprite());
    // Looks 0.1 seconds before the end and then 0.1 seconds after it.
    wait(own->Duration - 0.1f);
    EXPECT_TRUE(own->icon->object().isActiveSelf());
    wait(0.2f);
    EXPECT_FALSE(own->icon->object().isActiveSelf());

    // The end of the battle is noticed in the next frame, which returns all three items and clears
    // dicIcon, so no entry is left pointing to an item that is back in the pool.
    QSystem::instance()->state.endBattle = true;
    session.frame();
    EXPECT_EQ(itemsOut(), 0);
    EXPECT_TRUE(icons->dicIcon.empty());
}

TEST_F(ZombieIcons, ABadgeEndsByItsTimeByItsEffectOrWithItsZombie) {
    const Handle<IngameNotificationItem> badge = showBadge(3);
    wait(2);
    // Showing it again restarts the time: begun at 2 with 3 seconds, it ends at 5. At 4.9 it is
    // still opaque, and at 5.6 the fade-out is over too.
    showBadge(3);
    // Hiding a different effect must leave this badge alone.
    IngameNotification::HideIconTech(TechEffectType::BOOST_DAMAGE_ON_HAT, zombie);
    wait(2.9f);
    EXPECT_EQ(badge->icon->alpha(), 1);
    wait(0.7f);
    EXPECT_FALSE(badge->object().isActiveSelf());

    showBadge(0);
    IngameNotification::HideIconTech(kTech, zombie);
    wait(0.6f);
    EXPECT_FALSE(badge->object().isActiveSelf());

    showBadge(0);
    IngameNotification::HideIconTech(kTech, zombie);
    showBadge(0);  // outlives the fade-out of the last one
    wait(1);
    EXPECT_TRUE(badge->object().isActiveSelf());
    // This badge has no end of its own, so only the zombie's death can take it away.
    zombie->SetCurTotalHP(0);
    wait(0.6f);
    EXPECT_FALSE(badge->object().isActiveSelf());
}

TEST_F(ZombieIcons, TheComboStaysHiddenAndIsEnded) {
    const Handle<Combo> combo = Combo::Instance();
    ASSERT_TRUE(combo);
    for (const Handle<Label>& text : {combo->kills, combo->killsSub, combo->plusGold})
        EXPECT_EQ(text->alpha(), 0);
    // lowest() is the most negative float, whereas min() would be the smallest positive one. It
    // stands here until a combo is ended, which sets the time to timeCombo.
    EXPECT_EQ(combo->currentTimeCombo, std::numeric_limits<float>::lowest());
    Combo::EndCombo();
    EXPECT_EQ(combo->currentTimeCombo, combo->timeCombo);
}

}  // namespace QProject
