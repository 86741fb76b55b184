/*
 * Checks the pool of reusable objects through one life cycle: prefabs are registered and
 * preloaded, items are taken by name, released by hand or by a timer, and taken again. The steps
 * build on each other, so their order matters.
 */
#include "core/assets/AssetManager.h"

#include <gtest/gtest.h>

#include "core/GameDirector.h"
#include "core/assets/ObjectToPool.h"
#include "engine/base/Error.h"
#include "engine/object/World.h"
#include "engine/session/Session.h"
#include "ui/navigation/GUIManager.h"

namespace {

using namespace QProject;

TEST(AssetManager, handsOutWhatWasReleasedLast) {
    Session session;
    const Handle<GameDirector> director = GameDirector::Instance();
    AssetManager& pools = *director->object().add<AssetManager>();
    director->_assetManager = pools;
    director->_guiManager = director->object().add<GUIManager>();
    for (const char* name : {"MedalItem", "TierItem"}) {
        const Handle<SceneObject> pref = create(name);
        pref->add<ObjectToPool>();
        pref->setActive(false);
        // Prefabs must be in this list before PreloadPoolObjs is called.
        pools._poolPrefs.add(pref);
    }
    pools.PreloadPoolObjs();

    const Handle<SceneObject> screen = create("Screen");
    const auto a = pools.GetPoolObject("TierItem", screen);
    const auto b = pools.GetPoolObject("TierItem", screen);
    EXPECT_TRUE(a->object().isActive());
    EXPECT_EQ(a->object().name(), "TierItem");
    // A name without a prefab still yields an object of that name.
    EXPECT_EQ(pools.GetPoolObject("NoSuchItem")->object().name(), "NoSuchItem");

    a->StartSelfDespawnAfter(0.1f);
    b->StartSelfDespawnAfter(0.5f);
    session.frames(20);
    EXPECT_FALSE(a->object().isActive());
    pools.ReleasePoolObject(a);  // again: once is enough
    // a went back first and b last, so b comes out first.
    pools.ReleasePoolObject(b);
    // Spoils the scale while a is in the pool; it must be one again when a is handed out.
    a->object().setLocalScale({3, 3, 3});
    EXPECT_EQ(pools.GetPoolObject("TierItem", screen), b);
    EXPECT_EQ(pools.GetPoolObject("TierItem", screen), a);
    EXPECT_EQ(a->object().localScale(), Vector3::one());
    // Had the second release stored a twice, it would come out again here.
    EXPECT_NE(pools.GetPoolObject("TierItem", screen), a);
    // Long enough for b's old 0.5 seconds to pass while it is in use again.
    session.frames(60);
    EXPECT_TRUE(b->object().isActive());  // its release has ended the old wait

    EXPECT_THROW(pools.ReleasePoolObject(create("Stranger")->add<ObjectToPool>()), Error);
}

}  // namespace
