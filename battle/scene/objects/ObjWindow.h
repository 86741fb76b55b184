#pragma once

#include "battle/scene/objects/Glass.h"

namespace QProject {

/// A window that shots and zombies break.
class ObjWindow : public Glass {
public:
    bool checkDir = false;  ///< only what comes straight at it breaks it

    void started() override;
    void Broken(const Handle<SceneObject>& zombie);
    void BrokenFrom(const Handle<SceneObject>& source);  ///< by a shot
    bool CheckDirForBroken(const SceneObject& thing) const;

private:
    struct Common {
        int curEffectIndex = 0;
    };
    void Break(const SceneObject& by, const Vector3& position, const Quaternion& rotation);
};

}  // namespace QProject
