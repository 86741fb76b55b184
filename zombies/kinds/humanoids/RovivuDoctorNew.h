#pragma once

#include "zombies/normal/RovivuNormalNew.h"

namespace QProject {

/// The doctor, who drinks himself into a stronger shape unless the flask is shot out of his hand.
class RovivuDoctorNew : public RovivuNormalNew {
public:
    static constexpr std::string_view Eff_Transform = "Effects/Eff_Transform";
    static constexpr int kChangedRow = 36;  ///< in the table of zombies

    List<Handle<SkinnedRenderer>> Lv1Meshes, Lv2Meshes, Lv3Meshes;  ///< authored
    int modelLevel = 1;                                             ///< whose meshes are shown

    bool HasChangedShape() const override { return modelLevel == 3; }
    void created() override;
    bool StartAction(int zombieId, AppearanceType appType, const Vector3& pos, int spawnPoint,
                     float rovivuRotate) override;

    // For the state of his change.
    void TransformPlayEffect();
    void TransformDone();

private:
    void SetLevelState();
};

}  // namespace QProject
