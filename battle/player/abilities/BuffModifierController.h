#pragma once

#include <cstdint>

#include "core/Game.h"
#include "engine/object/Component.h"

namespace QProject {

struct BuffRecord;

/// The player's bonuses, by kind and by who has granted them. Stands on the game system for the whole run; a
/// bonus lasts until it is removed.
class BuffModifierController : public Component {
public:
    enum class BuffType : std::int32_t { Bounty = 0, Damage = 1 };
    enum class BuffSource : std::int32_t { KillTrak = 0 };

    static Handle<BuffModifierController> instance();  ///< added to the game system when first asked for
    // The tags that colour a kind's text, on the older screens and on the newer.
    static std::string_view BuffColorMap(BuffType type) {
        return type == BuffType::Bounty ? "[ea2626]" : "[da37cd]";
    }
    static std::string_view BuffColorMapUGUI(BuffType type) {
        return type == BuffType::Bounty ? "<color=#ea2626>" : "<color=#da37cdff>";
    }

    int BuffCount() const { return _curBuffRecords.size(); }
    void AddBuffs(const List<Shared<BuffRecord>>& records);
    void AddBuff(const Shared<BuffRecord>& record);  ///< a source's second grant of a kind replaces its first
    void RemoveBuff(const BuffRecord& record);       ///< only one of the same value
    float GetModifyValueByType(BuffType type) const;  ///< the sum
    double ApplyBuff(BuffType type, double value) const { return GetModifyValueByType(type) * value + value; }

private:
    List<Shared<BuffRecord>> _curBuffRecords;
};

/// One bonus.
struct BuffRecord {
    BuffRecord(BuffModifierController::BuffSource source, BuffModifierController::BuffType type, float value)
        : Source(source), Type(type), Value(value) {}

    BuffModifierController::BuffSource Source;
    BuffModifierController::BuffType Type;
    float Value;  ///< 0.1 is ten percent more

    bool operator==(const BuffRecord&) const = default;
    int GetHashCode() const { return int(Source) + int(Type); }
    std::string ToString() const;
    // For the player, in the kind's colour.
    std::string ToBuffString() const;
    std::string ToBuffStringUGUI() const;
};

}  // namespace QProject
