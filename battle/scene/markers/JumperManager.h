#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace QProject {

class RovivuJumperNew;

/// A place that jumpers leap to.
class JumperPos : public Component {};

/// Shares the places out among the jumpers. Their numbers count from 1.
class JumperManager : public Component {
public:
    static Handle<JumperManager> Instance();

    List<Handle<JumperPos>> jumperPos;
    // Side by side: who has taken which place.
    List<Handle<RovivuJumperNew>> ListRovivuJumper;
    List<int> ListIndexJumperPosUsed;

    void InitJumperPos(const List<Handle<JumperPos>>& places) { jumperPos = places; }
    Handle<JumperPos> GetJumperPosWithIndex(const Handle<RovivuJumperNew>& jumper,
                                            int index);  ///< and takes it
    void RegistJumperPos(const Handle<RovivuJumperNew>& jumper, int index);
    void RemoveJumperPos(const Handle<RovivuJumperNew>& jumper);
    /// One that nobody has taken; the first of them when there is none.
    int GetRandomJumperPos(const List<int>& places) const;

    void created() override;
};

}  // namespace QProject
