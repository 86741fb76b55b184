#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace QProject {

/// Switches features off as a whole: events whose type is listed here are never handled. The lists are
/// authored in the first scene; without the manager nothing is switched off.
class CutoffManager : public Component {
public:
    List<std::string> _cutoffKey;
    List<std::string> forceFromResource;  ///< tables that are always read from the shipped files

    /// Compares without regard to letter case.
    static bool IsCutoff(std::string_view key);
    static bool ForceLoadFromResource(std::string_view assetName);

    void created() override;
};

}  // namespace QProject
