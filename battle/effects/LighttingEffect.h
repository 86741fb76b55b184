#pragma once

#include "battle/effects/beams/Bolt.h"

namespace engine {
class Material;
}  // namespace engine

namespace QProject {

/// The bolt of lightning guns, techs and bosses: a thin and very jagged one, or a thick core.
class LighttingEffect : public Bolt {
public:
    Handle<Material> _smallMat, _coreMat;  ///< authored; none: the line keeps its own
    bool HaveCore = false;

    /// Starts the bolt that a pooled effect carries.
    static void StartAction(const SceneObject& effect, const Vector3& begin, const Vector3& end,
                            bool haveCore);
    void StartAction(const Vector3& begin, const Vector3& end, bool haveCore);
    void Play();  ///< another shape between the same ends

private:
    void RenewColors() override;
    float ChooseLook(float length);
    void StraightenStart();
};

}  // namespace QProject
