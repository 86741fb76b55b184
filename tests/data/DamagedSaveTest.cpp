/*
 * Alters one bit of a stored text in both the save and its good copy, starts the game again, and
 * checks that this value alone is dropped while the progress up to mission 40 is still there.
 */
#include "data/PlayerPrefs.h"
#include "tests/tutorials/NewPlayer.h"

namespace {

using namespace QProject;

/// The whole game, on a disk that alters a bit.
class DamagedSave : public NewPlayer {};

TEST_F(DamagedSave, losesOneNewValueAndNoProgress) {
    constexpr const char* kKey = "what an older copy doesn't know";
    constexpr std::string_view kText = "an unmistakable text";
    ComeBackAfter(40);  // the day's copy is that of the first run
    PlayerPrefs::SetString(kKey, kText);
    // The session has to end before the files are altered, so that it can't write over the
    // changes.
    session.reset();
    ASSERT_TRUE(fileExists(profile.saveFolder + "/settings.db.good-day"));
    // If one of the two stayed whole, the text could come back from it.
    for (const char* name : {"/settings.db", "/settings.db.good"}) {
        std::vector<std::uint8_t> bytes = readBytes(profile.saveFolder + name);
        const auto place = std::search(bytes.begin(), bytes.end(), kText.begin(), kText.end());
        ASSERT_NE(place, bytes.end()) << name;
        *place ^= 1;
        writeFile(profile.saveFolder + name, bytes);
    }
    errors.expect("1 values are damaged");
    Restart();
    Until([] { return IsOnMap(); });
    EXPECT_EQ(User().HighestMissionWonId(), 40);
    EXPECT_EQ(User().BattleCompletedVal().Max(), 40);
    EXPECT_FALSE(PlayerPrefs::HasKey(kKey));
}

}  // namespace
