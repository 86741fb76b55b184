#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace QProject {

/// The holes that the level design has made in floors and ceilings.
class HoleGeneratedManager : public Component {
public:
    static Handle<HoleGeneratedManager> Instance();  ///< none when there are no holes

    List<Handle<SceneObject>> Holes;

    void Add(const Handle<SceneObject>& hole);
    void Clear();  ///< destroys them
};

}  // namespace QProject
