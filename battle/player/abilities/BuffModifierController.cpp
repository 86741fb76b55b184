/*
 * Keeps the player's active bonuses in one list and puts them into words for the screen. A source
 * holds at most one bonus of a kind as long as records come in through AddBuff, and
 * GetModifyValueByType adds up those of a kind for ApplyBuff.
 */
#include "battle/player/abilities/BuffModifierController.h"

#include "core/system/QSystem.h"
#include "core/util/QUtil.h"
#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"

namespace QProject {

Handle<BuffModifierController> BuffModifierController::instance() {
    const Handle<BuffModifierController> present = world().first<BuffModifierController>();
    return present ? present : QSystem::instance()->object().add<BuffModifierController>();
}

void BuffModifierController::AddBuffs(const List<Shared<BuffRecord>>& records) {
    for (const Shared<BuffRecord>& record : records) AddBuff(record);
}

void BuffModifierController::AddBuff(const Shared<BuffRecord>& record) {
    for (const Shared<BuffRecord>& active : _curBuffRecords) {
        if (active->Source != record->Source || active->Type != record->Type) continue;
        // The list holds the record it was given, so a later grant also changes the value seen by
        // whoever still shares that record.
        active->Value = record->Value;
        return;
    }
    _curBuffRecords.add(record);
}

// The value must match as well. After a grant of 0.1 has been replaced by 0.2, a separate record
// with 0.1 removes nothing.
void BuffModifierController::RemoveBuff(const BuffRecord& record) {
    for (int i = 0; i < _curBuffRecords.size(); ++i) {
        if (*_curBuffRecords[i] == record) return _curBuffRecords.removeAt(i);
    }
}

// Bonuses are added, not multiplied: 0.1 and 0.2 turn 100 into 130 in ApplyBuff. Without a bonus
// the sum is 0 and the value stays as it is.
float BuffModifierController::GetModifyValueByType(BuffType type) const {
    float sum = 0;
    for (const Shared<BuffRecord>& active : _curBuffRecords) {
        if (active->Type == type) sum += active->Value;
    }
    return sum;
}

namespace {

// The name is also the key for the translated text. A further kind needs its own case, or it would
// pass for Damage.
std::string NameOfBuff(BuffModifierController::BuffType type) {
    return type == BuffModifierController::BuffType::Bounty ? "Bounty" : "Damage";
}

}  // namespace

std::string BuffRecord::ToString() const {
    return format("({0}, {1}, {2})", "KillTrak", NameOfBuff(Type), Value);  // the only source
}

std::string BuffRecord::ToBuffString() const {
    return format("{0}{1} +{2}%", BuffModifierController::BuffColorMap(Type),
                  QUtil::GetString(NameOfBuff(Type)), Value * 100);
}

std::string BuffRecord::ToBuffStringUGUI() const {
    // Closes the colour tag that BuffColorMapUGUI opens.
    return format("{0}{1} +{2}%</color>", BuffModifierController::BuffColorMapUGUI(Type),
                  QUtil::GetString(NameOfBuff(Type)), Value * 100);
}

DESCRIBE(BuffModifierController, Component) {}

}  // namespace QProject
