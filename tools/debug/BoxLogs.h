#pragma once

#include "core/Game.h"
#include "engine/base/Log.h"
#include "engine/object/Component.h"

namespace engine {
class Label;
}

namespace QProject {

/// A board over the screen with the newest lines of the log, for devices without a terminal.
class BoxLogs : public Component {
public:
    static void Toggle();  ///< shows or hides it; made on first use

    // Set in the template.
    Handle<SceneObject> board;
    Handle<Label> caption, text;

    void SwitchBoard();  ///< its button
    void Save();         ///< into the save folder

    void HandleLog(std::string_view line, std::string_view stackTrace, engine::Log::Level type);
    void ManualPushLog(std::string_view line);
    static void SaveLogs(const std::string& logs, const std::string& fileName);

    void enabled() override { Show(); }
    void frame() override;

private:
    void Show();

    bool isShowLogBoard = false;
    std::string strConsoleLogs;  ///< the newest entry first
    int seen = 0;                ///< lines of the run's log that were taken over
};

}  // namespace QProject
