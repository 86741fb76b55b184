/*
 * Damages a copy of the content in known ways and checks that checkContent reports each damage by
 * name. The Links constructor copies the content folder, deletes the files in kLostFiles and
 * rewrites texts as kLosses says. The test then opens a session on that copy and looks for every
 * complaint in the log.
 */
#include <gtest/gtest.h>

#include <filesystem>

#include "engine/assets/ContentCheck.h"
#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/session/Session.h"

namespace {

using namespace engine;

// In the file, each occurrence of lost becomes instead, and the log must then contain complaint.
// Some complaints name what is lost, others the wrong name put in its place.
struct Loss {
    const char *file, *lost, *instead, *complaint;
};

/// What the code asks for, taken out of the content.
constexpr Loss kLosses[] = {
    {"Shipped/ResourceString.qvobj/ConfigResourceString_EN.txt", "\n102353\t", "\n102354\t",
     "there is no text 102353"},
    {"Config/Effect/ConfigEff.txt", "\n5\t", "\n6\t", "row 5 of the effect table is missing or no effect"},
    {"Config/Effect/ConfigEff.txt", "Sounds/HeadShot\t", "Effects/BodyBurst\t",
     "row 72 of the effect table is missing or no sound"},
    {"Prefab/UI/MainUI.template.json", "ReloadBtnOnClick", "SwitchBtnOnClick",
     "no template has a button \"ReloadBtnOnClick\""},
    {"Config/ConfigLoadScene.txt", "EVR_Prison_001", "EVR_Prison_002",
     "there is no scene \"EVR_Prison_002\""},
    {"Prefab/UI/Battle/KeyCap.template.json", "Label", "Lable", "there is no such component"},
    {"Cards/Stage/Fall.clip.json", "OnHitGround", "OnHitGroand",
     "Cards/Stage/Fall: no component has the operation OnHitGroand"},
};

struct LostFile {
    const char *path, *complaint;
};

constexpr LostFile kLostFiles[] = {
    {"Sounds/GunEmpty.wav", "There is no sound or effect Sounds/GunEmpty"},
    {"Effects/BombCarpet/FX_BombFloor.template.json",
     "there is no asset \"Effects/BombCarpet/FX_BombFloor\""},
    {"Skills/MeteorRain.template.json", "The skill MeteorRain has no template"},
};

class Links : public testing::Test {
protected:
    // The folder already exists here, since members are initialised before the constructor's body
    // runs.
    Links() {
        std::filesystem::copy("content", folder, std::filesystem::copy_options::recursive);
        for (const LostFile& lost : kLostFiles) {
            // Fails if the content no longer has the file, as the entry would then test nothing.
            EXPECT_TRUE(fileExists(folder + "/" + lost.path)) << lost.path;
            removePath(folder + "/" + lost.path);
        }
        for (const Loss& loss : kLosses) {
            // The text is read anew for each entry, so the two changes to ConfigEff.txt add up
            // instead of the second undoing the first.
            const std::string path = folder + "/" + loss.file, text = readText(path);
            EXPECT_NE(text.find(loss.lost), text.npos) << loss.lost;
            writeFile(path, replaceAll(text, loss.lost, loss.instead));
        }
    }
    // The session is local to the test's body, so it has ended before its content folder is
    // removed.
    ~Links() override { removePath(folder); }

    const std::string folder = createTemporaryFolder();
};

TEST_F(Links, whatTheCodeAsksForAndTheContentLacksIsNamed) {
    RunProfile profile;
    profile.contentFolder = folder;
    Session session(profile);
    // Drops what starting the session has logged, so that the complaints can only come from the
    // check.
    log::theLog().clear();
    EXPECT_GT(checkContent(), 0);
    for (const Loss& loss : kLosses) EXPECT_TRUE(log::theLog().contains(loss.complaint)) << loss.complaint;
    for (const LostFile& lost : kLostFiles)
        EXPECT_TRUE(log::theLog().contains(lost.complaint)) << lost.complaint;
}

}  // namespace
