/*
 * Runs one label through four pairs of language and font size and checks that bold gives way to
 * normal for small Korean and Chinese text but stays for French and for larger Japanese text.
 */
#include "ui/widgets/QLabel.h"

#include "core/definitions/CountryUseLanguages.h"
#include "core/system/SystemState.h"
#include "data/UserData.h"
#include "tests/screens/GameScreens.h"

namespace {

using namespace QProject;

TEST_F(GameScreens, smallAsianSignsAreNeverBold) {
    game->state.isClickPlay = true;
    const Handle<QLabel> label = create("Label", canvas)->add<QLabel>();
    const auto styleIn = [&](CountryUseLanguages language, int size) {
        // Bold is asked for again on each call, since the label may have replaced it with Normal
        // the last time.
        label->setFontStyle(FontStyle::Bold);
        label->setFontSize(size);
        game->userData.langUse = int(language);
        label->object().setActive(false);  // as when the player comes back to the screen
        label->object().setActive(true);
        return label->fontStyle();
    };
    label->setText("Reload");
    EXPECT_EQ(styleIn(CountryUseLanguages::FR, 30), FontStyle::Bold);
    EXPECT_EQ(styleIn(CountryUseLanguages::KR, 30), FontStyle::Normal);
    EXPECT_EQ(styleIn(CountryUseLanguages::JP, 31), FontStyle::Bold);
    EXPECT_EQ(styleIn(CountryUseLanguages::CNS, 12), FontStyle::Normal);
    EXPECT_EQ(label->text(), "Reload");
}

}  // namespace
