/*
 * Covers the small building blocks that other code rests on: action texts, two kinds of state
 * machine, a priority heap, a component that exists once, and path finding. The state machines
 * write a letter for each phase into a string, so one comparison checks both the calls and their
 * order. The path tests build a map from text, link neighbouring fields and let the search report
 * through callbacks.
 */
#include <gtest/gtest.h>

#include "core/PersistentSingleton.h"
#include "core/Query.h"
#include "core/StateMachine.h"
#include "core/pathfinding/Node3D.h"
#include "core/util/QHeap.h"
#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "engine/object/Describe.h"

namespace {

using namespace QProject;

// The gap before 4 shows that the text "4" is read as the value and not as a position in the list.
enum class Deed { Init, Loading = 4 };
DESCRIBE_ENUM(Deed, Init, Loading);

TEST(Query, buildsAndReadsActionTexts) {
    const std::string query =
        Query::Create("Loading", {"x=1", "x=2", "url=a||b", "k=v=w", "on=TRUE", "f=2.5", "e="});
    EXPECT_EQ(query, "Loading?x=1&x=2&url=a||b&k=v=w&on=TRUE&f=2.5&e=");
    EXPECT_EQ(Query::Create("Init"), "Init?");
    EXPECT_EQ(Query::GetQueryTypeEnum<Deed>(query), Deed::Loading);
    // When a name occurs twice the first value counts.
    EXPECT_EQ(Query::GetInt("x", query), 1);
    EXPECT_EQ(Query::GetString("url", query), "a||b");
    // An equals sign inside a value would split it, as k shows with "v=w" cut to "v". Two bars
    // stand in for it and are turned back only by this call.
    EXPECT_EQ(Query::GetStringWithEqualSign("url", query), "a=b");
    EXPECT_EQ(Query::GetString("k", query), "v");
    EXPECT_EQ(Query::GetString("e", query), "");
    EXPECT_TRUE(Query::GetBool("on", query));
    EXPECT_EQ(Query::GetFloat("f", query), 2.5f);
    EXPECT_EQ(Query::ToEnum<Deed>("4"), Deed::Loading);
    // Names are matched by case: there is an x but no X.
    EXPECT_THROW(Query::GetString("X", query), Error);
    EXPECT_THROW(Query::GetInt("url", query), Error);
    EXPECT_THROW(Query::ToEnum<Deed>("Nothing"), Error);
}

TEST(StateMachine, entersAndLeavesStates) {
    StateMachine machine(nullptr);
    std::string seen;
    int changes = 0;
    machine.OnStateChanged.add([&](StateMachine&) { ++changes; });
    for (int key : {0, 1, 2}) {
        machine.RegisterState(
            key, [&, key](StateMachine&, Phase phase) { seen += std::to_string(key) + "EUX"[int(phase)]; });
    }
    machine.SwitchState(0);
    machine.SwitchState(0);
    machine.SwitchState(1);
    machine.Update(0.5f);
    // -1 leaves the state without entering another, so the next update reaches nobody. This still
    // counts as the third change.
    machine.SwitchState(-1);
    machine.Update(0.5f);
    EXPECT_EQ(seen, "0E0X1E1U1X");
    EXPECT_EQ(changes, 3);
    EXPECT_EQ(machine.prev_state, 1);

    seen.clear();
    machine.SwitchState(2);
    // Leaves the current state and forgets it; without that, switching to 2 again would do
    // nothing.
    machine.Reset();
    machine.SwitchState(2);
    EXPECT_EQ(seen, "2E2X2E");

    seen.clear();
    // A key that is taken keeps its old handler and only a line is logged, unless the last
    // argument asks to replace it as below.
    machine.RegisterState(1, [&](StateMachine&, Phase) { seen += "new"; });
    machine.SwitchState(1);
    EXPECT_EQ(seen, "2X1E");
    EXPECT_TRUE(log::theLog().contains("State 1 was registed!!!!"));

    seen.clear();
    machine.RegisterState(
        1, [&](StateMachine&, Phase) { seen += "new"; }, true);
    // State 1 was entered with the old handler, so that one also hears the leaving; the new one is
    // first used on the next entry.
    machine.SwitchState(2);  // what was entered is also left
    machine.SwitchState(1);
    EXPECT_EQ(seen, "1X2E2Xnew");
}

TEST(GenericStateMachine, tellsEveryPhaseToTheWholeMachine) {
    GenericStateMachine<Deed> machine(nullptr);
    std::string seen;
    int changes = 0;
    machine.OnStateChanged.add([&](GenericStateMachine<Deed>&) { ++changes; });
    machine.SetOnUpdate([&](Phase phase) { seen += "EUX"[int(phase)]; });
    machine.SwitchState(Deed::Init);  // it stands there already
    EXPECT_EQ(seen, "");
    // Loading has no handler registered: the machine reports leaving Init but no entering, and no
    // change is counted.
    machine.SwitchState(Deed::Loading);
    EXPECT_EQ(seen, "X");
    EXPECT_EQ(changes, 0);
    machine.RegisterState(Deed::Init, [&](Phase) { seen += "i"; });
    machine.SwitchState(Deed::Init);
    machine.Update(1);
    // After the second X, the state's own handler speaks before the common one, both on entering
    // (iE) and on updating (iU).
    EXPECT_EQ(seen, "XXiEiU");
    EXPECT_EQ(changes, 1);
}

TEST(QHeap, popsTheHighestFirst) {
    QHeap<std::string> heap;
    for (int priority : {246, 255, 249, 3}) heap.Add(std::to_string(priority), priority);
    std::string order;
    while (heap.Count() > 0) order += heap.Pop() + " ";
    EXPECT_EQ(order, "255 249 246 3 ");
    // An empty heap throws instead of returning a default value.
    EXPECT_THROW(heap.Pop(), IndexError);
}

class Director : public PersistentSingleton<Director> {};
DESCRIBE(Director, Component) {}

TEST(PersistentSingleton, keepsTheFirst) {
    Session session;
    const Handle<Director> first = create("first")->add<Director>();
    const Handle<SceneObject> second = create("second");
    second->add<Director>();
    EXPECT_FALSE(second);
    // The instance has to outlive the scene that was active when it was made.
    world().removeScene(world().activeScene());
    EXPECT_EQ(Director::Instance(), first);
}

/// A field of a small map: '#' blocks the way.
struct Field : AlgorithmFindPath::NodeBase {
    int x = 0, y = 0;
    bool empty = true;
    float DistanceToNode(const NodeBase*, const NodeBase*) const override { return 1; }
    // Every step costs 1, so the steps across and down never exceed the true cost. An estimate
    // that ran too high could make the search miss the shortest way.
    float HeuristicToNode(const NodeBase*, const NodeBase* end) const override {
        const auto& goal = static_cast<const Field&>(*end);
        return float(std::abs(goal.x - x) + std::abs(goal.y - y));
    }
    bool IsEmpty() const override { return empty; }
    // Empty because the test links the children itself.
    void InitChildren() override {}
};

TEST(Node3D, stepsUpwardsAndTurnsCostExtra) {
    const auto at = [](float x, float y, float z) {
        Node3D node;
        node.Point = {x, y, z};
        node.BonusDistance = 0.5f;
        return node;
    };
    const Node3D before = at(0, 0, 0), here = at(1, 0, 0);
    const Node3D ahead = at(3, 0, 0), aside = at(1, 0, 2), above = at(1, 2, 0), below = at(1, -2, 0);
    // The length of 2 plus the bonus of 0.5. A turn adds 1 more, climbing by 2 adds 2 more, and
    // the estimate at the end is the bare length without the bonus.
    EXPECT_EQ(here.DistanceToNode(&before, &ahead), 2.5f);
    EXPECT_EQ(here.DistanceToNode(nullptr, &aside), 2.5f) << "the first step turns nowhere";
    EXPECT_EQ(here.DistanceToNode(&before, &aside), 3.5f);
    EXPECT_EQ(here.DistanceToNode(nullptr, &above), 4.5f);
    EXPECT_EQ(here.DistanceToNode(&before, &below), 2.5f) << "to drop is no turn";
    EXPECT_EQ(here.HeuristicToNode(nullptr, &ahead), 2);
}

TEST(AStarSystem, findsTheShortestWayOrTheNearestPlace) {
    const std::string map =
        "S.#."
        ".##."
        "...E";
    const auto search = [](const std::string& map) {
        // Sized once before pointers into it are taken; growing later would leave them dangling.
        std::vector<Field> fields(map.size());
        List<Field*> all;
        for (int i = 0; i < int(map.size()); ++i) {
            Field& field = fields[std::size_t(i)];
            field.x = i % 4;
            field.y = i / 4;
            field.empty = map[std::size_t(i)] != '#';
            all.add(&field);
        }
        for (Field& a : fields) {
            for (Field& b : fields) {
                // Links the four direct neighbours and no diagonals. Blocked fields are linked
                // too, so it is left to IsEmpty() to keep the way out of them.
                if (std::abs(a.x - b.x) + std::abs(a.y - b.y) == 1) a.Children.add(&b);
            }
        }
        AlgorithmFindPath::AStarSystem system;
        system.Init(all);
        AlgorithmFindPath::PathResult<Field> result;
        // The result is returned right after this call, so the callbacks have to run before
        // FindPath ends.
        system.FindPath<Field>(
            all[int(map.find('S'))], all[int(map.find('E'))], [&](const auto& found) { result = found; },
            [](const std::string& error) { ADD_FAILURE() << error; });
        return result;
    };
    const auto way = search(map);
    EXPECT_TRUE(way.Result);
    // Three steps across and two down make 5, and the path lists 6 fields because it includes both
    // ends.
    EXPECT_EQ(way.Distance, 5);
    EXPECT_EQ(way.Path.size(), 6);
    // The wall cuts off E, so the search reports failure but still gives the way to the nearest
    // field it can reach: S and the one beside it.
    const auto partial = search("S.#E");
    EXPECT_FALSE(partial.Result);
    EXPECT_EQ(partial.Path.size(), 2);

    std::string error;
    // Without Init() there are no fields, and the error comes before the null start and goal are
    // used.
    AlgorithmFindPath::AStarSystem().FindPath<Field>(nullptr, nullptr, nullptr,
                                                     [&](const std::string& text) { error = text; });
    EXPECT_EQ(error, "Have no Maps");
}

}  // namespace
