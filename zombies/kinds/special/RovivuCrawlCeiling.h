#pragma once

#include "zombies/RovivuBase.h"

namespace QProject {

/// Crawls along the ceiling.
class RovivuCrawlCeiling : public RovivuBase {
public:
    void SetRoute(int /*route*/) { UNBUILT("RovivuCrawlCeiling.SetRoute"); }
};

}  // namespace QProject
