#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Path;
}

namespace QProject {

/// The way on which a raven joins the circle that it flies.
class RavenAppearPath : public Component {
public:
    Handle<Path> appearSpline, moveSpline;
    int numEndNodes = 4;  ///< of the first, which lie on the second
    float val = 0;        ///< the fraction of the circle where they begin
    float alpha = 0;      ///< metres between them
    bool RUN = false;     ///< it puts them there when it starts

    void Calculate();
    float GetStartNormalizedMoveOnEnd() const { return FractionOfEndNode(numEndNodes - 1); }

    void started() override;

private:
    float FractionOfEndNode(int node) const;
};

/// The ways of a battle's ravens: those that lead in anywhere below it, the circles below its second child.
class RavenSplineManager : public Component {
public:
    static Handle<RavenSplineManager> Instance();

    List<Handle<RavenAppearPath>> ravenAppearPaths;
    List<Handle<Path>> ravenMovePaths;

    void InitRavenPath(const List<Handle<RavenAppearPath>>& paths) { ravenAppearPaths = paths; }
    // Beyond the last one the first; none without any.
    Handle<RavenAppearPath> GetRavenAppearPathByIndex(int index) const;
    Handle<Path> GetRavenMovePathByIndex(int index) const;

    void created() override;
};

}  // namespace QProject
