/*
 * Checks how readTable turns text with tabs between the cells into rows, guided by the DESCRIBE
 * block of the row type. One type covers many kinds of cells, one is a bare word, and one has two
 * header lines, comments and an optional column. The tests go through accepted spellings, the
 * exact text of errors, and lines or cells that may be absent.
 */
#include "engine/table/TableText.h"

#include <gtest/gtest.h>

#include "engine/base/Error.h"
#include "engine/object/Describe.h"

namespace {

using namespace engine;

enum class Side { Left, Right = 3 };
DESCRIBE_ENUM(Side, Left, Right);

struct GunRow {
    int id = 0;
    std::string name;
    float speed = 0;
    bool free = false;
    Side side = Side::Left;
    std::uint8_t slot = 0;
    std::string note;
    int derived = -1;
};
DESCRIBE(GunRow) {
    FIELDS(id, name, speed, free, side, slot, note);
    // Stays out of the text: a full line has 7 cells, and the value remains -1.
    field("derived", &Self::derived).noColumn();
    whenEmpty("1", {"speed"});
    whenEmpty("False", {"free"});
}

struct WordRow {
    std::string word;
};
DESCRIBE(WordRow) {
    FIELDS(word);
}

struct NoteRow {
    int id = 0;
    int gift = 7;
};
DESCRIBE(NoteRow) {
    headerLines(2);
    hasComments();
    FIELDS(id);
    field("gift", &Self::gift).optionalColumn();
}

TEST(TableText, readsRowsAsTheirDescriptionSays) {
    // The text starts with a byte order mark and ends its lines in three ways. The second row
    // shows that a cell of blanks counts as empty, so speed becomes 1, and that the last column
    // keeps further tabs. A minus sign may also follow the number: "5-" is -5.
    const auto rows = readTable<GunRow>(
        "\xEF\xBB\xBFid\tname\n"
        "1\t Axe \t2.5\tTRUE\tright\t7\t\r"
        " 1,234 \t\t \t\t3\t 0 \tlast\tcell\r\n"
        "5-\tx\t-.5\t0\t0\t255\t\"q\"\n");
    ASSERT_EQ(rows.size(), 3);
    EXPECT_EQ(rows[0]->name, " Axe ");
    EXPECT_TRUE(rows[0]->free);
    EXPECT_EQ(rows[0]->side, Side::Right);
    EXPECT_EQ(rows[1]->id, 1234);
    EXPECT_EQ(rows[1]->speed, 1);
    EXPECT_EQ(rows[1]->note, "last\tcell");
    EXPECT_EQ(rows[2]->id, -5);
    EXPECT_EQ(rows[2]->speed, -0.5f);
    EXPECT_EQ(rows[2]->note, "\"q\"");
    EXPECT_EQ(rows[2]->derived, -1);
}

TEST(TableText, refusesBrokenTextWhole) {
    const struct {
        const char* lines;
        const char* error;
    } cases[] = {
        {"1\tx\t1\t0\t0\t0\t\nx\tx\t1\t0\t0\t0\t\n", "line 3, column id: \"x\" is no number"},
        {"1\tx\t1e3\t0\t0\t0\t", "line 2, column speed: \"1e3\" is no number"},
        {"1\tx\tinf\t0\t0\t0\t", "line 2, column speed: \"inf\" is no number"},
        {"1\tx\t1\tyes\t0\t0\t", "line 2, column free: \"yes\" is no flag"},
        {"1\tx\t1\t0\t0\t256\t", "line 2, column slot: \"256\" is no number"},
        {"\tx\t1\t0\t0\t0\t", "line 2, column id: \"\" is no number"},
        {"1\tx\t1", "line 2: has 3 of 7 cells"},
        {"1\tx\t1\t0\t0\t0\t\n\n1\tx\t1\t0\t0\t0\t", "line 3, column id: \"\" is no number"},
    };
    for (const auto& one : cases) {
        try {
            readTable<GunRow>(std::string("header\n") + one.lines);
            ADD_FAILURE() << one.lines;
        } catch (const FormatError& error) {
            EXPECT_STREQ(error.what(), one.error);
        }
    }
}

TEST(TableText, knowsHeadersCommentsAndMissingColumns) {
    // The second line looks like a comment but is the second header line. The row "3" has no cell
    // for gift and keeps the default of 7.
    const auto notes = readTable<NoteRow>("a\n//\n1\t2\n \t// 5\n3\n");
    ASSERT_EQ(notes.size(), 2);
    EXPECT_EQ(notes[0]->gift, 2);
    EXPECT_EQ(notes[1]->gift, 7);
    // Without hasComments the empty line and "//b" are rows like "a", which makes three.
    EXPECT_EQ(readTable<WordRow>("word\na\n\n//b\n").size(), 3);
    EXPECT_EQ(readTable<GunRow>("only a header\n").size(), 0);
    EXPECT_EQ(readTable<GunRow>("").size(), 0);
}

}  // namespace
