/*
 * Fills the skin tables with records made on the spot and compares what GunSkinManager reads out
 * of them: the numbers of a skill put into a text, the coloured detail lines in two markups, and
 * the skin offered for sale.
 */
#include <gtest/gtest.h>

#include "battle/weapons/GunSkinManager.h"
#include "config/skins/ConfigWeaponSkinExtend.h"
#include "core/util/QUtil.h"
#include "engine/base/Format.h"
#include "tests/data/PlayerTest.h"

namespace QProject {
namespace {

class SkinLookUps : public PlayerTest {};

TEST_F(SkinLookUps, aDetailTellsTheNumbersOfItsSkill) {
    const struct {
        const char* extend;
        int line;
        // Fractions are told as percents: 0.07 and 1.5 give "7 150". One skill may fill several
        // lines, as Bus does for 0 and 2. Where a line has no numbers to give, the text keeps its
        // {0}.
        const char *text, *told;
    } cases[] = {{"pawdamage:0.07:1.5", 0, "{0} {1}", "7 150"},
                 {"toxic:1:2|spear:12:0.35:4", 1, "{0} {1}", "12% 35%"},
                 {"Bus:30:2:0.5:9", 0, "{0} {1}", "200 9"},
                 {"Bus:30:2:0.5:9", 2, "{0} {1}", "70 50"},
                 {"MeteorRain:5:0.2:8", 0, "{0} {1} {2}", "20 180 8"},
                 {"toxic:1:2", 0, "{0}", "{0}"},
                 {"pawdamage:0.07:1.5", 1, "{0}", "{0}"}};
    for (const auto& [extend, line, text, told] : cases) {
        WeaponSkinExtendRecord skills;
        skills.picName = "AK47";
        skills.index = 3;
        skills.extend = extend;
        skills.ParseData();
        Fill(Tables().configItemSkinExtend(), {skills});
        EXPECT_EQ(GunSkinManager::GetSkinDetailContent(text, "AK47", 3, line), told) << extend;
    }
}

TEST_F(SkinLookUps, detailsAreColouredLinesWithoutTheMalformedOnes) {
    WeaponSkinRecord skin = Skin("AK47", 3, 5);
    // Semicolons part the entries and a colon parts the colour from the string's number.
    // "nonsense" has no colon and the entry after it is empty, so two lines remain.
    skin.detailID = "ff0000:7001;nonsense;;00ff00:7002";
    Fill(Tables().configItemSkin(), {skin});
    const std::string first = QUtil::GetString(7001), second = QUtil::GetString(7002);
    EXPECT_EQ(GunSkinManager::GetSkinDetail("AK47", 3),
              format("[ff0000]{0}[-]\n[00ff00]{1}[-]", first, second));
    EXPECT_EQ(GunSkinManager::GetSkinDetailUGUI("AK47", 3),
              format("<color=#ff0000>{0}</color>\n<color=#00ff00>{1}</color>", first, second));
    EXPECT_EQ(GunSkinManager::GetSkinDetail("AK47", 4), "");
}

TEST_F(SkinLookUps, theSkinForSaleIsOneOfThoseThatDoMost) {
    OrderedMap<int, Shared<WeaponSkinRecord>> skins;
    for (const int lines : {2, 5, 6}) {
        const auto skin = skins.set(lines, Shared<WeaponSkinRecord>::make(Skin("AK47", lines, 1)));
        for (int i = 0; i < lines; ++i) skin->detailID += "ffffff:1;";
    }
    OrderedMap<int, int> drawn;
    // The choice varies, so it is drawn often: were 5 and 6 equally likely, forty draws would miss
    // one of them about once in 2^39 runs.
    for (int i = 0; i < 40; ++i) drawn.set(GunSkinManager::GetBestSkinForSale(skins)->index, 1);
    EXPECT_TRUE(drawn.contains(5) && drawn.contains(6));
    EXPECT_FALSE(drawn.contains(2));
}

}  // namespace
}  // namespace QProject
