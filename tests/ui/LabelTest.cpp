/*
 * Checks how marked text is split into runs, how labels measure themselves, and where their
 * letters are drawn. Markup is tested without a session, through a table of short descriptions.
 * Measuring is asked for right after each write, with no frame between, and drawing is judged by
 * the area that the vertices cover.
 */
#include "engine/ui/Label.h"

#include <gtest/gtest.h>

#include <cmath>

#include "engine/base/Text.h"
#include "engine/drawing/DrawList.h"
#include "tests/ui/Widgets.h"

namespace {

using namespace engine;

/// Runs as `text{colour,size,style}`, so that a table can hold them.
std::string described(std::string_view text) {
    std::vector<TextRun> runs;
    readMarkup(text, FontStyle::Normal, runs);
    std::string all;
    for (const TextRun& run : runs) {
        all += run.picture >= 0 ? "#" + std::to_string(run.picture) : fromCharacters(run.text);
        std::string look;
        const Color32 color(run.color);
        if (run.hasColor) look += "c" + std::to_string(color.r) + "." + std::to_string(color.g);
        if (run.size > 0) look += "s" + std::to_string(int(run.size));
        if (run.style != FontStyle::Normal) look += "f" + std::to_string(int(run.style));
        if (run.rise != 0) look += "r" + std::to_string(int(run.rise));
        if (!look.empty()) all += "{" + look + "}";
    }
    return all;
}

TEST(Markup, readsBothKindsOfMarksAndLeavesTheRest) {
    // Colours are given in hexadecimal and expected in decimal: 7ACCE6 becomes 122.204. Marks
    // nest, so a close returns to the colour or size before it, and bold with italic is style 3.
    // Neighbours that look the same form one run, as in "abc".
    const struct {
        const char* text;
        const char* runs;
    } cases[] = {
        {"plain", "plain"},
        {"p/<color=#7ACCE6>t</color>1", "p/t{c122.204}1"},
        {"<COLOR=red><b>x</B></Color>y", "x{c255.0f1}y"},
        {"<color= FFEA80 >x</color>", "x{c255.234}"},
        {"[DCB43A]a[-]b[-]", "a{c220.180}b"},
        {"[FF0000]a[00FF00]b[-]c", "a{c255.0}b{c0.255}c{c255.0}"},
        {"<size=60>a<size=20>b</size>c</size>d", "a{s60}b{s20}c{s60}d"},
        {"<b><i>x</i>y", "x{f3}y{f1}"},
        {"a<sprite=4>b", "a#4b"},
        {"x<voffset=5>y<voffset=0>z", "xy{r5}z"},
        // Broken ones have no effect, and their closes take no other colour away.
        {"<color=#>x</color>y", "xy"},
        {"<color=red>a<color=#>b</color>c", "abc{c255.0}"},
        {"[9F9F9F]Difficulty []Hard", "Difficulty Hard{c159.159}"},
        {"</color></b>[-]x", "x"},
        {"<size=huge>x", "x"},
        // Shown as written.
        {"a < b, [x] <unknown> <b", "a < b, [x] <unknown> <b"},
    };
    for (const auto& [text, runs] : cases) EXPECT_EQ(described(text), runs) << text;
    const std::string name = "<b>[FF0000]nobody";
    // Escaped, the name's own marks are shown as letters and cannot change the colour around it.
    EXPECT_EQ(described("<color=red>" + escapedMarkup(name) + "</color>!"), name + "{c255.0}!");
}

TEST(Label, isMeasuredInTheStatementAfterItsTextWasSet) {
    Session session;
    const Handle<Label> label = makeWidget<Label>("Text", *makeScreen(), {200, 50});
    // Without text there is no width.
    EXPECT_EQ(label->preferredWidth(), 0);
    label->setText("some words");
    const float width = label->preferredWidth(), line = label->preferredHeight();
    EXPECT_GT(width, 100);
    label->setText("<color=#112233>some</color> words");
    EXPECT_NEAR(label->preferredWidth(), width, 1);  // marks do not count
    // The two characters \r\n make one new line: the width stays, the height doubles.
    label->setText("some words\r\nsome words");
    EXPECT_NEAR(label->preferredWidth(), width, 1);
    EXPECT_FLOAT_EQ(label->preferredHeight(), 2 * line);

    label->setText("some words some words some words");
    // Three times a width over 100 cannot fit into 200, so the text has to wrap.
    EXPECT_GT(label->preferredHeight(), 2 * line - 1);
    // A box without width does not wrap at all; otherwise each word or letter would take a line of
    // its own.
    label->box().setWidth(0);
    EXPECT_FLOAT_EQ(label->preferredHeight(), line);
    label->setFontSize(60);
    // Twice the font size gives twice the line height, still in one line.
    EXPECT_FLOAT_EQ(label->preferredHeight(), 2 * line);

    label->setOverflow(TextOverflow::Grow);
    label->setText("icon beside me");
    // Growing writes the width of the box itself, rounded up so that the text still fits.
    EXPECT_EQ(label->box().width(), std::ceil(label->preferredWidth()));
}

TEST(Label, aTextByKeyIsReadAgainAfterAChangeOfLanguage) {
    Session session;
    const Handle<Canvas> screen = makeScreen();
    canvases().textOfKey = [](const std::string& key) { return "old " + key; };
    const Handle<Label> label = makeWidget<Label>("Text", *screen, {200, 50});
    label->setTextKey("title");
    EXPECT_EQ(label->text(), "old title");
    canvases().textOfKey = [](const std::string& key) { return "new " + key; };
    // The label has kept its key, so everything below the screen can ask textOfKey again.
    refreshTexts(screen->object());
    EXPECT_EQ(label->text(), "new title");
}

/// Height of what is drawn, and where it ends.
Rect drawnArea() {
    DrawList list;
    canvases().draw(list);
    // The limits start inside out so that the first vertex sets both. With no vertices they would
    // stay so, hence the empty Rect.
    Vector2 min{1e9f, 1e9f}, max{-1e9f, -1e9f};
    for (const DrawVertex& vertex : list.vertices()) {
        min = {std::min(min.x, vertex.position.x), std::min(min.y, vertex.position.y)};
        max = {std::max(max.x, vertex.position.x), std::max(max.y, vertex.position.y)};
    }
    return list.vertices().empty() ? Rect() : Rect::fromCorners(min, max);
}

TEST(Label, drawsWhereItsAlignmentSaysAndShrinksToItsBox) {
    Session session;
    const Handle<Label> label = makeWidget<Label>("Text", *makeScreen(), {400, 200});
    const Vector2 middle = pixels(0, 0);
    label->setText("Hit");
    label->alignment = TextAlignment::UpperLeft;
    // The box reaches 200 to each side of the middle and 100 up and down. The 5 leaves room for
    // the space around letters.
    EXPECT_NEAR(drawnArea().x, middle.x - 200, 5);
    // y grows upwards, so this is the lower edge of the text: all of it is in the top quarter of
    // the box.
    EXPECT_GT(drawnArea().y, middle.y + 50);
    label->alignment = TextAlignment::LowerRight;
    EXPECT_NEAR(drawnArea().max().x, middle.x + 200, 5);
    EXPECT_LT(drawnArea().max().y, middle.y - 50);

    label->setOverflow(TextOverflow::Shrink);
    label->setFontSize(90);
    label->setText("much too long for such a small box at this size, even in many lines of text");
    const Rect area = drawnArea();
    // The text may pass the edges of the box, at 200 and 100 from the middle, by less than 3.
    EXPECT_GT(area.x, middle.x - 203);
    EXPECT_GT(area.y, middle.y - 103);
    // Shrinking must stop once the text fits: it has to fill more than 120 of the 200.
    EXPECT_GT(area.height, 120);  // and no smaller than needed
}

}  // namespace
