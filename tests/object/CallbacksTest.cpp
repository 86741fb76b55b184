/*
 * Tries the order of component callbacks by chance: for 300 seeds, components create, move,
 * switch, copy and destroy objects from inside their own callbacks. Each component steps through
 * its stages and notes a callback that comes at the wrong one. Object list, random numbers and
 * counts lie in one state for the session, so nested actions meet on the same objects. After
 * quitting, the counts of made and ended must agree and no note may remain.
 */
#include <gtest/gtest.h>

#include "engine/base/Random.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/session/Session.h"

namespace {

using namespace engine;

/// Anything may happen inside any callback. Each of these does something by chance in many of its own, and
/// looks after the order in which it is called.
class Unruly : public Component {
public:
    struct Shared {
        Random random{1};
        std::vector<Handle<SceneObject>> objects;
        int depth = 0;
        int made = 0;
        int ended = 0;
        std::string wrong;
    };

    // The stage moves on before act(), which can enable or end this very component; callbacks
    // nested in it must already find the new stage.
    void created() override {
        expect(stage_ == Stage::New, "created");
        stage_ = Stage::Off;
        act();
        if (isAlive()) ++shared().made;  // one that ends in here is told no more
    }
    void enabled() override {
        expect(stage_ == Stage::Off && isActiveAndEnabled(), "enabled");
        stage_ = Stage::On;
        act();
    }
    void started() override {
        expect(stage_ == Stage::On && !isStarted_, "started");
        isStarted_ = true;
        act();
    }
    void frame() override {
        expect(stage_ == Stage::On && isStarted_, "frame");
        act();
    }
    void late() override { expect(stage_ == Stage::On && isStarted_, "late"); }
    void disabled() override {
        expect(stage_ == Stage::On, "disabled");
        stage_ = Stage::Off;
        act();
    }
    void destroyed() override {
        expect(stage_ == Stage::Off, "destroyed");
        stage_ = Stage::Ended;
        ++shared().ended;
        act();
    }

    static Shared& shared() { return sessionState<Shared>(); }
    static void actOnce();

private:
    enum class Stage { New, Off, On, Ended };

    // Collects complaints as text, to be checked once the session has quit. A second enabled()
    // while On adds "enabled in stage 2; ".
    void expect(bool holds, const char* callback) {
        if (!holds)
            shared().wrong += std::string(callback) + " in stage " + std::to_string(int(stage_)) + "; ";
    }
    static void act() {
        Shared& all = shared();
        constexpr int kDeepest = 4;
        // Depth is tested first, so at depth 4 no number is drawn. Otherwise one draw in three
        // acts, and its callbacks may act one level deeper.
        if (all.depth >= kDeepest || all.random.below(3) != 0) return;
        ++all.depth;
        actOnce();
        --all.depth;
    }

    Stage stage_ = Stage::New;
    bool isStarted_ = false;
};
DESCRIBE(Unruly, Component) {}

void Unruly::actOnce() {
    Shared& all = shared();
    const auto any = [&]() -> Handle<SceneObject> {
        return all.objects.empty() ? nullptr
                                   : all.objects[std::size_t(all.random.below(int(all.objects.size())))];
    };
    // Both are copies, so they stay usable when nested actions grow or prune the list.
    const Handle<SceneObject> one = any();
    const Handle<SceneObject> other = any();
    constexpr int kMost = 60;
    const int choice = all.random.below(10);
    // An empty list and a pick that has ended both lead here, so a session's first call creates an
    // object.
    if (!one || choice == 0) {
        std::erase_if(all.objects, [](const auto& object) { return !object; });
        if (all.objects.size() >= kMost) return;
        const Handle<SceneObject> made = create("new", other);
        // Listed before the component is added, so that actions nested in its created() can
        // already pick the object.
        all.objects.push_back(made);
        made->add<Unruly>();
        return;
    }
    switch (choice) {
        case 1:
        case 2:
            return one->setActive(!one->isActiveSelf());
        case 3:
            return destroy(one);
        case 4:
            if (!other || !other->isChildOf(*one)) one->setParent(other);
            return;
        case 5:
            if (const Handle<Unruly> unruly = one->component<Unruly>())
                unruly->setEnabled(!unruly->isEnabled());
            return;
        case 6:
            return destroy(Handle<Component>(one->component<Unruly>()));
        case 7:
            if (one->components<Unruly>().size() < 3) one->add<Unruly>();
            return;
        case 8:
            if (all.objects.size() < kMost && (!other || !other->isChildOf(*one))) {
                all.objects.push_back(world().copy(one, other));
            }
            return;
        default:
            one->setActive(false);
            // Callbacks of switching off may have ended the object, hence the second look.
            if (one) one->setActive(true);
    }
}

TEST(Callbacks, keepTheirOrderWhateverTheyDo) {
    for (unsigned seed = 1; seed <= 300; ++seed) {
        Session session;
        Unruly::Shared& all = Unruly::shared();
        all.random = Random(seed);
        for (int frame = 0; frame < 30; ++frame) {
            for (int i = 0; i < 5; ++i) Unruly::actOnce();
            session.frame();
        }
        session.quit();
        EXPECT_EQ(all.made, all.ended) << "seed " << seed;
        ASSERT_EQ(all.wrong, "") << "seed " << seed;
        EXPECT_EQ(world().all<Component>(Include::Inactive).size(), 0) << "seed " << seed;
    }
}

}  // namespace
