#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"
#include "engine/routine/Routine.h"

namespace QProject {

/// Tries the download manager on some bundles of the content server, and logs how each check went. For
/// developers: it belongs into a scene for tests, since it closes and forgets those bundles.
class TestDownloadManager : public Component {
public:
    List<std::string> bundles;  ///< authored: names that the server lists

    int Failures() const { return failures; }
    bool IsOver() const { return isOver; }

    void started() override;

private:
    Routine Run();
    Routine Try(std::string bundle);
    void Check(std::string_view subject, std::string_view what, bool holds);

    int checks = 0, failures = 0;
    bool isOver = false;
};

}  // namespace QProject
