/*
 * Checks file reading, writing and listing against a real temporary folder, then the decoding of
 * text and the joining of paths.
 */
#include "engine/base/Files.h"

#include <gtest/gtest.h>
#include <unistd.h>

namespace engine {
namespace {

// Gives each test a folder of its own and removes it afterwards. folder_ must stay declared before
// file_, whose initial value is built from it.
class Files : public testing::Test {
protected:
    std::string folder_ = createTemporaryFolder();
    std::string file_ = folder_ + "/a.txt";
    ~Files() override { removePath(folder_); }
};

TEST_F(Files, ReplacesWholeFiles) {
    writeFile(file_, std::string(200'000, 'x'));
    EXPECT_EQ(readText(file_).size(), 200'000u);
    // The shorter text shows that the old content is replaced, not written over in place.
    writeFile(file_, "new");
    EXPECT_EQ(readText(file_), "new");
    EXPECT_EQ(readBytes(file_), (std::vector<std::uint8_t>{'n', 'e', 'w'}));
    EXPECT_EQ(listFiles(folder_), (List<std::string>{"a.txt"}));
}

TEST_F(Files, FaultsReachTheCaller) {
    // Only a missing file gives an empty result; other faults throw even here.
    EXPECT_EQ(tryReadText(file_), std::nullopt);
    EXPECT_THROW(readText(file_), FileError);
    EXPECT_THROW(tryReadText(folder_), FileError);  // there, but unreadable
    EXPECT_THROW(readText("/dev/zero"), FileError) << "has no end";
    EXPECT_THROW(writeFile(folder_ + "/none/a.txt", "x"), FileError);
    writeFile(file_, "x");
    EXPECT_THROW(createFolder(file_), FileError);

    // A write that fails leaves the old file and nothing else.
    createFolder(folder_ + "/full");
    writeFile(folder_ + "/full/b", "b");
    EXPECT_THROW(writeFile(folder_ + "/full", "x"), FileError);
    EXPECT_EQ(listFiles(folder_, true), (List<std::string>{"a.txt", "full/b"}));
}

TEST_F(Files, ByteOrderMarksSelectTheEncoding) {
    using namespace std::string_view_literals;
    // Without a mark the bytes are taken as UTF-8. The sv suffix keeps the zero bytes, and the
    // split literals stop a hex escape from swallowing the letter a.
    const struct {
        std::string_view bytes;
        const char* text;
    } cases[] = {
        {"\xEF\xBB\xBF"
         "a\xC3\xA9"sv,
         "aé"},
        {"\xFF\xFE"
         "a\0\x3C\xD8\xC3\xDF"sv,
         "a🏃"},
        {"\xFE\xFF\0a\0"sv, "a\uFFFD"},
        {"a\xE9"sv, "a\uFFFD"},
        {""sv, ""},
    };
    for (const auto& [bytes, text] : cases) {
        writeFile(file_, bytes);
        EXPECT_EQ(readText(file_), text);
    }
}

TEST_F(Files, PathsStayInsideTheirRoot) {
    EXPECT_EQ(pathInside("root", "a/b..c/d"), "root/a/b..c/d");
    EXPECT_EQ(pathInside("root/", "a"), "root/a");
    // A part that is exactly ".." is refused even where the path would stay inside, as in "a/..".
    for (const std::string path : {"/etc", "..", "../a", "a/..", "a/../../b", "a//../b"}) {
        EXPECT_THROW(pathInside("root", path), FileError) << path;
    }
    // C file functions would stop at the zero byte and open another path.
    EXPECT_THROW(pathInside("root", std::string_view("a\0b", 3)), FileError);
}

}  // namespace
}  // namespace engine
