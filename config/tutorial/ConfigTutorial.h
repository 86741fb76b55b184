#pragma once

#include "config/GConfigDataTable.h"

namespace QProject {

/// One step of a tutorial.
struct TutorialRecord {
    int step = 0;
};

class ConfigTutorial : public GConfigDataTable<TutorialRecord> {
public:
    ConfigTutorial() : GConfigDataTable("ConfigTutorial") {}

    int GetEndTuto() const { return count() + 1; }  ///< the step at which the tutorial is over
};

}  // namespace QProject
