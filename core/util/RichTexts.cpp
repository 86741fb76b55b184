/*
 * Turns hex codes into colours and strings into the tag markup that labels receive. Damage text
 * goes glyph by glyph through a lookup: the character gives a position, the damage type gives a
 * sprite font, and the two together give one sprite number. Characters or types outside that
 * lookup stay as plain text, so the result may mix both.
 */
#include <charconv>

#include "core/definitions/DamageType.h"
#include "core/util/QUtil.h"
#include "engine/base/Error.h"
#include "engine/base/Format.h"
#include "engine/base/Text.h"
#include "engine/math/Color.h"
#include "engine/ui/Label.h"

namespace QProject {

// The prefixes must go first because from_chars reads bare hex digits. The end check refuses input
// that is only partly a number, such as "12G4", and empty input fails as well. "#FF8000" becomes
// 0xFF8000 and so the bytes 255, 128, 0.
Color QUtil::HexToColor(std::string_view hex) {
    const std::string digits = replaceAll(replaceAll(hex, "0x", ""), "#", "");
    std::uint32_t value = 0;
    const auto [end, problem] = std::from_chars(digits.data(), digits.data() + digits.size(), value, 16);
    if (problem != std::errc() || end != digits.data() + digits.size()) throwUnreadable(hex, "colour");
    return Color::fromBytes((value >> 16) & 255, (value >> 8) & 255, value & 255);
}

std::string QUtil::GetColorText(std::string_view content, std::string_view color) {
    return format("<color=#{0}>{1}</color>", color, content);
}

// Text without a closing "[-]" comes back unchanged, even if it holds an opening code. The six
// characters between brackets are not checked for being hex digits.
std::string QUtil::GetColorTextFromUGUI(std::string_view content) {
    if (!contains(content, "[-]")) return std::string(content);
    const std::string closed = replaceAll(content, "[-]", "</color>");
    constexpr std::size_t kDigits = 6;
    std::string text;
    for (std::size_t i = 0; i < closed.size(); ++i) {
        // A bracket without a whole code behind it stands for itself.
        if (closed[i] == '[' && i + kDigits + 1 < closed.size() && closed[i + kDigits + 1] == ']') {
            text += "<color=#" + closed.substr(i + 1, kDigits) + ">";
            // Skips the code and leaves the loop's own step to pass the closing bracket: for
            // "[FF0000]Hi[-]" i goes from 0 to 7, and copying resumes at "H".
            i += kDigits + 1;
        } else {
            text += closed[i];
        }
    }
    return text;
}

namespace {

/// The glyphs of each sprite font, in order.
constexpr std::string_view kMapChars = "0123456789()$%#*+-x/.,ABCDEFGHIJKLMNOPQRSTUVWXYZ";

/// The sprite font of a damage; -1 when it has none.
int MapFont(DamageType type) {
    switch (type) {
        case DamageType::Normal:
        case DamageType::ShoutBonus:
            return 0;
        case DamageType::Critical:
        case DamageType::AmmoElectricDebuff:
            return 1;
        case DamageType::Skill:
        case DamageType::AmmoCryoDebuff:
            return 2;
        case DamageType::Headshot:
        case DamageType::CritHeadshot:
        case DamageType::Fire:
        case DamageType::Lava:
        case DamageType::AmmoIncendiaryDebuff:
            return 3;
        case DamageType::Heal:
        case DamageType::AmmoCorrosiveDebuff:
            return 4;
        default:
            return -1;
    }
}

std::string Mapped(std::string_view text, DamageType type) {
    std::string mapped;
    for (const char c : text) mapped += QUtil::ReplaceWithText(c, type);
    return mapped;
}

}  // namespace

// Each font takes one run of 48 sprite numbers, the length of kMapChars, so the sprite sheet must
// follow that order. "A" stands at 22; for Skill, font 2, it becomes sprite 22 + 2 * 48 = 118. Of
// the small letters only "x" has a glyph.
std::string QUtil::ReplaceWithText(char c, DamageType dmgType) {
    const std::size_t position = kMapChars.find(c);
    const int font = MapFont(dmgType);
    if (position == kMapChars.npos || font < 0) return std::string(1, c);
    return format("<sprite={0}>", int(position) + font * int(kMapChars.size()));
}

void QUtil::MapText(Handle<Label> label, std::string_view text, DamageType dmgType) {
    if (label && !text.empty()) label->setText(Mapped(text, dmgType));
}

// Only the prefix is shifted; the offset is set back to 0 before the text. Unlike MapText, an
// empty text still rewrites the label, leaving the prefix alone.
void QUtil::MapTextWithPrefix(Handle<Label> label, std::string_view text, char prefix, float prefixOffset,
                              DamageType dmgType) {
    if (!label) return;
    label->setText(format("<voffset={0}>{1}<voffset=0>{2}", prefixOffset, ReplaceWithText(prefix, dmgType),
                          Mapped(text, dmgType)));
}

}  // namespace QProject
