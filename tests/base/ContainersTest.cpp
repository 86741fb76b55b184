/*
 * Pins down the behaviour that callers of the engine's containers can lean on: the order of a
 * walk, which places are used again, and which error a wrong access throws. OrderedMap and
 * OrderedSet keep the order of insertion only until something is removed, since a new entry fills
 * a freed place first. Changing a container during a walk is tested separately for builds with and
 * without NDEBUG.
 */
#include <gtest/gtest.h>

#include <algorithm>

#include "engine/base/OrderedMap.h"
#include "engine/base/OrderedSet.h"
#include "engine/base/Queue.h"

namespace engine {
namespace {

std::string walk(const OrderedMap<std::string, int>& map) {
    std::string text;
    for (const auto& [key, value] : map) text += key + std::to_string(value) + " ";
    return text;
}

// Removing a and then c frees places 0 and 2. The one freed last is filled first, so x goes to 2,
// y to 0, and z, with no gap left, to the end. entryAt skips gaps, which makes d number 1 after
// the removals. clear forgets the gaps, so n and m follow in plain order.
TEST(OrderedMap, NewEntriesTakeThePlaceFreedLast) {
    OrderedMap<std::string, int> map = {{"a", 1}, {"b", 2}, {"c", 3}, {"d", 4}};
    map.set("b", 20);
    EXPECT_EQ(walk(map), "a1 b20 c3 d4 ");

    EXPECT_TRUE(map.remove("a"));
    EXPECT_TRUE(map.remove("c"));
    EXPECT_FALSE(map.remove("c"));
    EXPECT_EQ(map.entryAt(1).key, "d");
    map.add("x", 5);
    map.add("y", 6);
    map.add("z", 7);
    EXPECT_EQ(walk(map), "y6 b20 x5 d4 z7 ");

    map.clear();
    map.add("n", 8);
    map.add("m", 9);
    EXPECT_EQ(walk(map), "n8 m9 ");
}

TEST(OrderedMap, AccessIsChecked) {
    OrderedMap<int, std::string> map = {{7, "seven"}};
    EXPECT_THROW(map.add(7, "again"), ArgumentError);
    EXPECT_THROW(map.at(8), MissingKey);
    EXPECT_THROW(map.entryAt(1), IndexError);
    EXPECT_EQ(map.find(8), nullptr);
    EXPECT_EQ(map.get(8, "none"), "none");
    EXPECT_EQ(map.at(7), "seven");
}

TEST(OrderedMap, KeepsEntriesWhereTheyAreWhileGrowing) {
    OrderedMap<int, int> map;
    // This reference must survive 4999 further insertions, so growing may not move the entries.
    int& first = map.add(0, 100);
    for (int i = 1; i < 5000; ++i) map.add(i * 1024, i);
    first = 101;
    EXPECT_EQ(map.at(0), 101);
    for (int i = 1; i < 5000; ++i) ASSERT_EQ(map.at(i * 1024), i);

    // The copy shares nothing with the map: -1 takes the place of 1024 in the copy, while the
    // original still has 1024.
    OrderedMap<int, int> copy = map;
    copy.remove(1024);
    copy.add(-1, -1);
    EXPECT_EQ(copy.entryAt(1).key, -1);
    EXPECT_TRUE(map.contains(1024));
    EXPECT_FALSE(copy == map);
}

// The repeated c is dropped, and d later takes the first place, which c left free.
TEST(OrderedSet, KeepsOrderAndIgnoresRepeats) {
    OrderedSet<std::string> set = {"c", "a", "c", "b"};
    EXPECT_FALSE(set.add("a"));
    set.remove("c");
    set.add("d");
    EXPECT_EQ(set.values(), (List<std::string>{"d", "a", "b"}));
    EXPECT_EQ(set[2], "b");
}

TEST(List, WrongIndexesThrow) {
    List<int> list = {3, 1, 2};
    EXPECT_THROW(list[3], IndexError);
    EXPECT_THROW(list[-1], IndexError);
    // Index 3, the length, is still allowed for an insertion and appends, as the end of the test
    // shows; 4 is not.
    EXPECT_THROW(list.insert(4, 0), IndexError);
    EXPECT_THROW(list.removeRange(2, 2), IndexError);
    EXPECT_THROW(List<int>().last(), IndexError);
    list.insert(3, 9);
    EXPECT_EQ(list, (List<int>{3, 1, 2, 9}));
}

// The sort is stable: b stays before d, and a before c. A search that fails gives the place where
// the value would keep the order, which is 2 for 4, and the length for 6.
TEST(List, SearchesAndSorts) {
    List<std::pair<int, char>> pairs = {{2, 'a'}, {1, 'b'}, {2, 'c'}, {1, 'd'}};
    pairs.sort([](const auto& a, const auto& b) { return a.first < b.first; });
    std::string order;
    for (const auto& [number, letter] : pairs) order += letter;
    EXPECT_EQ(order, "bdac");

    const List<int> ascending = {1, 3, 5};
    int place = -1;
    EXPECT_TRUE(ascending.search(3, place));
    EXPECT_EQ(place, 1);
    EXPECT_FALSE(ascending.search(4, place));
    EXPECT_EQ(place, 2);
    EXPECT_FALSE(ascending.search(6, place));
    EXPECT_EQ(place, 3);
}

TEST(List, HoldsFlagsAndDoublesItself) {
    List<bool> flags = List<bool>::filled(2);
    for (bool& flag : flags) flag = true;
    flags[0] = false;
    // The list is its own source here, so the count to add must be fixed before it grows.
    flags.addRange(flags);
    EXPECT_EQ(flags, (List<bool>{false, true, false, true}));
}

#ifndef NDEBUG
// Without NDEBUG, a removal inside the loop makes the walk throw.
TEST(Containers, ChangesDuringAWalkAreErrors) {
    List<int> list = {1, 2, 3};
    EXPECT_THROW(for (int value : list) list.remove(value), Error);
    OrderedMap<int, int> map = {{1, 1}, {2, 2}};
    EXPECT_THROW(for (auto& [key, value] : map) map.remove(key), Error);
}
#else
// The list walk goes by index: removing 1 moves 2 to the front, the next step meets 3, and 2 is
// left over. Removal from the map shifts nothing, so both entries are visited.
TEST(Containers, ChangesDuringAWalkStayInBounds) {
    List<int> list = {1, 2, 3};
    for (int value : list) list.remove(value);
    EXPECT_EQ(list, (List<int>{2}));
    OrderedMap<int, int> map = {{1, 1}, {2, 2}};
    for (auto& [key, value] : map) map.remove(key);
    EXPECT_TRUE(map.empty());
}
#endif

// On an empty queue takeOr returns its argument, while take throws.
TEST(Queue, GivesTheOldestFirst) {
    Queue<std::string> queue;
    queue.add("a");
    queue.add("b");
    EXPECT_EQ(queue.take(), "a");
    EXPECT_EQ(queue.takeOr(""), "b");
    EXPECT_EQ(queue.takeOr(""), "");
    EXPECT_THROW(queue.take(), MissingElement);
}

}  // namespace
}  // namespace engine
