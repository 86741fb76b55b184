/*
 * Checks the byte layout shared by ByteWriter and ByteReader, and that a read past the end throws
 * without consuming anything.
 */
#include "engine/base/ByteBuffer.h"

#include <gtest/gtest.h>

#include "engine/base/Error.h"

namespace engine {
namespace {

TEST(ByteBuffer, NumbersAreLittleEndian) {
    ByteWriter writer;
    writer.write(std::int32_t(0x01020304));
    // 1.5f is 0x3FC00000, so it is stored as 0, 0, C0, 3F.
    writer.write(1.5f);
    writer.writeBytes("é");
    EXPECT_EQ(writer.bytes(), (std::vector<std::uint8_t>{4, 3, 2, 1, 0, 0, 0xC0, 0x3F, 0xC3, 0xA9}));

    ByteReader reader(writer.bytes());
    EXPECT_EQ(reader.read<std::int32_t>(), 0x01020304);
    EXPECT_EQ(reader.read<float>(), 1.5f);
    EXPECT_EQ(reader.readText(2), "é");
    EXPECT_TRUE(reader.atEnd());
}

TEST(ByteBuffer, EndInsideAValueIsAnError) {
    const std::vector<std::uint8_t> bytes = {1, 2, 3};
    ByteReader reader(bytes);
    EXPECT_THROW(reader.read<std::int32_t>(), FormatError);
    // The largest size_t would wrap round if added to the read position, so the length has to be
    // compared with what remains.
    EXPECT_THROW(reader.readBytes(~std::size_t(0)), FormatError);
    EXPECT_EQ(reader.read<std::uint8_t>(), 1);
    EXPECT_EQ(reader.remaining(), 2u);
}

}  // namespace
}  // namespace engine
