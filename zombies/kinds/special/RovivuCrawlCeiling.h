#pragma once

#include "zombies/RovivuBase.h"

namespace QProject {

/// Crawls along the ceiling.
class RovivuCrawlCeiling : public RovivuBase {
public:
    std::optional<Vector3> FireOffsetOnBody() const override { return Vector3(0, -1, 0); }
    bool FollowsRoute() const override { return true; }
    void SetRoute(int /*route*/) override { UNBUILT("RovivuCrawlCeiling.SetRoute"); }
};

}  // namespace QProject
