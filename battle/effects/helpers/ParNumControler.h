#pragma once

#include "core/Game.h"
#include "engine/math/Color.h"
#include "engine/object/Component.h"

namespace engine {
class ParticleSystem;
}

namespace QProject {

enum class EquipmentType : std::int32_t;
enum class ePopup : std::int32_t;

/// Lets a number of four digits rise in the scene, with a label: one particle for each, from a system that
/// shows just that picture.
class ParNumControler : public Component {
public:
    // All authored.
    Handle<ParticleSystem> megaKill, multiKill, subMoney, subGold, addMoney, addGold;
    Handle<ParticleSystem> shotoffhat, shotoffhat_metal, shotoffhat_immortal, shotoffhat_parasite;
    Handle<ParticleSystem> shotoffshield, shotoffshield_metal, shotoffshield_immortal;
    List<Handle<ParticleSystem>> numParticles;  ///< of the digits 0 to 9
    float Duration = 1;                         ///< seconds
    float Space = 1;                            ///< from digit to digit
    float ParSize = 1;
    Color ParColor = Color::white();  ///< of the digits
    Vector3 Velocity = {0, 5, 0};
    Vector3 TextOffset;                              ///< of the digits beside the title of a kill
    Vector3 charPos1, charPos2, charPos3, charPos4;  ///< from the left; the label stands at the first

    /// Shows the last four digits, without the sign.
    void Play(ePopup type, int value, EquipmentType equipmentType);

    void started() override;

private:
    Handle<ParticleSystem> TitleOf(ePopup type, EquipmentType equipmentType) const;
    Handle<ParticleSystem> CoinOf(ePopup type) const;
    void Emit(const Handle<ParticleSystem>& system, const Vector3& place, float size,
              const Color& color) const;
};

}  // namespace QProject
