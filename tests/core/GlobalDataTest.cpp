/*
 * Checks that of several objects with the same name only the first survives, and that byte helpers
 * write and read short texts correctly. The objects are told apart by whether their handles still
 * hold.
 */
#include "core/components/GlobalData.h"

#include <gtest/gtest.h>

#include "core/util/EncodingExtensions.h"
#include "engine/object/World.h"
#include "engine/session/Session.h"

namespace {

using namespace QProject;

TEST(GlobalData, keepsTheFirstObjectOfAName) {
    Session session;
    const Handle<SceneObject> first = create("Sounds");
    first->add<GlobalData>();
    const Handle<SceneObject> second = create("Sounds");
    second->add<GlobalData>();
    EXPECT_TRUE(first);
    EXPECT_FALSE(second);

    // Forgets the names seen so far, so a third object may stay although the first still exists.
    GlobalData::Clear();
    const Handle<SceneObject> third = create("Sounds");
    third->add<GlobalData>();
    EXPECT_TRUE(third);
}

TEST(EncodingExtensions, writeBytesShortly) {
    using Bytes = std::vector<std::uint8_t>;
    // With an odd number of digits the last one makes a byte by itself, and upper and lower case
    // may be mixed.
    EXPECT_EQ(EncodingExtensions::HexaStringToByteArray("abC"), (Bytes{0xAB, 0x0C}));
    EXPECT_THROW(EncodingExtensions::HexaStringToByteArray("1g"), FormatError);
    // The flag turns the byte order round: both calls mean 256, which is 7 * 36 + 4. Zero yields
    // no digits at all.
    EXPECT_EQ(EncodingExtensions::ToBase36({1, 0}, false), "74");
    EXPECT_EQ(EncodingExtensions::ToBase36({0, 1}, true), "74");
    EXPECT_EQ(EncodingExtensions::ToBase36({0, 0}, false), "");
}

}  // namespace
