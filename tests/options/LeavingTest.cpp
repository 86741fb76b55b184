/*
 * Checks what the question before leaving the game says about progress, as the disk fills and
 * empties and as the first missions are still unwon. The fixture saves into a temporary folder
 * under a disk watch that can refuse writes, and reads the question's caption through the message
 * box, which it hides again so that the next question starts afresh.
 */
#include <cerrno>

#include "engine/base/Files.h"
#include "engine/disk/DiskWatch.h"
#include "engine/settings/Settings.h"
#include "tests/outside/Outside.h"
#include "ui/dialogs/QMessageBox.h"

namespace {

using namespace QProject;

class FillingDisk : public engine::DiskWatch {
public:
    using DiskWatch::DiskWatch;
    // Only writes fail; other steps pass even on a full disk.
    int before(const engine::DiskStep& step) override {
        return isFull && step.kind == engine::DiskStep::Kind::Write ? ENOSPC : 0;
    }
    bool isFull = false;
};

class LeavingTheGame : public Outside {
protected:
    std::string folder = createTemporaryFolder();
    FillingDisk disk{folder};
    void SetUp() override {
        profile.saveFolder = folder;
        profile.keepsSettings = true;
        Start();
        Wait(4);  // the intro leaves
    }
    // The base class would end the session only after this body, with the folder already gone.
    ~LeavingTheGame() override {
        session.reset();
        removePath(folder);
    }
    std::string Question() {
        Game().AskToExitGame();
        const std::string text = QMessageBox::instance()->txtCaption->text();
        QMessageBox::Hide();
        return text;
    }
};

TEST_F(LeavingTheGame, saysWhetherProgressIsSaved) {
    EXPECT_TRUE(contains(Question(), "Your progress is saved")) << Question();
    errors.expect("disk is full");
    disk.isFull = true;
    // A changed setting gives the full disk a write to refuse.
    settings().setInteger("anything", 1);
    EXPECT_TRUE(contains(Question(), "can't be saved")) << Question();
    disk.isFull = false;
    EXPECT_TRUE(contains(Question(), "Your progress is saved")) << Question();

    Game().isShowFirstPlay = true;  // as for every player, who has begun the first battle
    User().tutorialStep = 1000;
    EXPECT_TRUE(contains(Question(), "isn't saved before you win mission 2")) << Question();
    User().battleCompleted.Init({1, 2});
    EXPECT_TRUE(contains(Question(), "Your progress is saved")) << Question();
}

}  // namespace
