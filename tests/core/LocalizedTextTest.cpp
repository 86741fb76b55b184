/*
 * Checks how a label gets its text by number from the table of the current language. The fixture
 * writes small English and German tables before the game starts, and a language set through the
 * system decides which of them is read. A new table takes frames to arrive, so the test lets some
 * pass before it looks at the label.
 */
#include "core/texts/LocalizedText_Component.h"

#include "core/texts/ResourceStringController.h"
#include "engine/ui/Label.h"
#include "tests/assets/ContentFolder.h"
#include "tests/data/PlayerTest.h"

namespace {

using namespace QProject;

struct WithTexts {
    WithTexts() {
        const std::string table = "Shipped/ResourceString.qvobj/ConfigResourceString_";
        // The doubled backslash puts a backslash and an n into the file, which the label later
        // shows as a line break.
        content.write(table + "EN.txt", "id\tVal\n5\tgUN  shop\\nopen\n6\t\n")
            .write(table + "DE.txt", "id\tVal\n5\twAFFEN\n");
    }
    ContentFolder content;
};

class LocalizedText : protected WithTexts, public PlayerTest {
protected:
    // WithTexts is the first base and so is built first, which makes content usable here.
    LocalizedText() : PlayerTest(content.profile()) {}

    Handle<ResourceStringController> texts = create("Texts")->add<ResourceStringController>();
};

TEST_F(LocalizedText, fillsLabelsAsSoonAsALanguageIsThere) {
    const Handle<SceneObject> object = create("Title");
    const Handle<Label> label = object->add<Label>();
    label->setText("as authored");
    const Handle<LocalizedText_Component> title = object->add<LocalizedText_Component>();
    title->idText = 5;
    title->UpperCase_FirstLetter = true;
    session.frames(3);
    EXPECT_EQ(label->text(), "as authored");

    system->SetLanguage(Language::English);
    session.frames(3);
    // Each word is lowered behind its capital and both spaces stay, but the word behind the line
    // break gets no capital.
    EXPECT_EQ(label->text(), "Gun  Shop\nopen");
    title->SetText(6);  // an empty text is none
    EXPECT_EQ(label->text(), "Gun  Shop\nopen");
    EXPECT_EQ(texts->GetLocalizedString(7, "none"), "none");
    EXPECT_EQ(texts->GetLocalizedString("seven", "none"), "seven");

    texts->SetLanguage(Language::German);
    title->LoadText();
    EXPECT_EQ(label->text(), "Gun  Shop\nopen");  // the table is still the old one
    system->SetLanguage(Language::None);          // as stored
    title->LoadText();
    session.frames(3);
    EXPECT_EQ(label->text(), "Waffen");

    system->SetLanguage(Language::Italian);  // has no table
    session.frames(3);
    title->LoadText();
    EXPECT_EQ(label->text(), "Gun  Shop\nopen");
}

}  // namespace
