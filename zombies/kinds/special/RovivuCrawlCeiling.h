#pragma once

#include "zombies/kinds/special/RovivuOnRoute.h"

namespace QProject {

/// Crawls along the ceiling, and strikes from the end of its route.
class RovivuCrawlCeiling : public RovivuRouteRaider {
public:
    RovivuModel ROVIVU_TYPE() const override { return RovivuModel::CrawlCeiling; }
    std::optional<Vector3> FireOffsetOnBody() const override { return Vector3(0, -1, 0); }
    void CacheStateManager() override;
    void SetRoute(int number) override;
    void ObstacleDown() override;

protected:
    void SetOff() override { PickTarget(); }
    void Act(RovivuState state) override;
    Handle<SceneObject> Onlooker() const override;

private:
    void Crawl();
    void Wait();
};

}  // namespace QProject
