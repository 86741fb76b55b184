/*
 * Copies the run's log into a label on the screen. Toggle makes the object once and afterwards
 * shows or hides it, while SwitchBoard opens and closes the board inside it. On each frame with an
 * open board, the log's total is compared with the number already seen, and new lines pass through
 * HandleLog and ManualPushLog into one text, which Save writes to a file. Lines logged behind a
 * closed board are caught up on when it opens, as far as the log still holds them.
 */
#include "tools/debug/BoxLogs.h"

#include <algorithm>

#include "engine/assets/Assets.h"
#include "engine/base/Files.h"
#include "engine/base/Format.h"
#include "engine/device/Device.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/ui/Label.h"

namespace QProject {

namespace {

// Adds up the counts of all levels, which relies on their being numbered from 0 without gaps, with
// Error as the highest.
int CountLines() {
    int lines = 0;
    for (int level = 0; level <= int(engine::Log::Level::Error); ++level)
        lines += log::theLog().count(engine::Log::Level(level));
    return lines;
}

}  // namespace

void BoxLogs::Toggle() {
    // Hidden ones must be found too, or every second use would make another copy instead of
    // showing the first.
    const Handle<BoxLogs> present = world().first<BoxLogs>(Include::Inactive);
    if (present) return present->object().setActive(!present->object().isActiveSelf());
    world().keepAcrossScenes(*world().copy(load<SceneObject>("Tools/BoxLogs")));
}

void BoxLogs::SwitchBoard() {
    isShowLogBoard = !isShowLogBoard;
    Show();
}

void BoxLogs::Show() {
    board->setActive(isShowLogBoard);
    caption->setText(isShowLogBoard ? "Disable logs " : "Enable logs ");
}

/// Takes over what was logged since the last frame.
void BoxLogs::frame() {
    if (!isShowLogBoard) return;
    const int total = CountLines();
    if (total == seen) return;
    const auto lines = log::theLog().lines();
    const int news = total > seen ? total - seen : total;  // somebody has cleared the log
    // The log may hold fewer lines than were counted, and without the limit the unsigned start
    // would wrap around. With 500 lines held, 3 new ones start at 497, and 800 new ones start at
    // 0.
    for (std::size_t i = lines.size() - std::min(std::size_t(news), lines.size()); i < lines.size(); ++i)
        HandleLog(lines[i].text, "", lines[i].level);
    seen = total;
    text->setText(strConsoleLogs);
}

void BoxLogs::HandleLog(std::string_view line, std::string_view stackTrace, engine::Log::Level type) {
    // Warnings are left out of the text but still count as seen.
    if (type != engine::Log::Level::Warning) ManualPushLog(format("--> {0}( {1} )", line, stackTrace));
}

void BoxLogs::ManualPushLog(std::string_view line) {
    constexpr std::size_t kMost = 6000;  // a longer text takes too long to lay out
    strConsoleLogs = std::string(line) + "\n" + strConsoleLogs;
    // Cuts behind the last line break at or before position 6000, so that the oldest entries go as
    // whole lines. A break at 5990 leaves 5991 characters.
    if (strConsoleLogs.size() > kMost) strConsoleLogs.resize(strConsoleLogs.rfind('\n', kMost) + 1);
}

void BoxLogs::Save() {
    SaveLogs(strConsoleLogs, "logs.txt");
}

void BoxLogs::SaveLogs(const std::string& logs, const std::string& fileName) {
    writeFile(device().saveFolder() + "/" + fileName, logs);
}

DESCRIBE(BoxLogs, Component) {
    FIELDS(board, caption, text);
    OPERATIONS(SwitchBoard, Save);
}

}  // namespace QProject
