/*
 * Fills tables of colours, text looks, spaces and shapes from a JSON file, answers lookups by
 * name, and draws shapes out of plain boxes, outlines and soft boxes. The constructor reads the
 * file once, and the tables don't change afterwards. Colours are read first because texts and
 * shapes may name them. An unknown name gives a plain value, or null for a shape, so callers must
 * test only the shape.
 */
#include "engine/ui/Style.h"

#include "engine/base/Error.h"
#include "engine/base/Files.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/drawing/DrawList.h"
#include "engine/session/Session.h"

namespace engine {

// Without a file the tables stay empty. An Error from parsing or reading is logged with the path,
// and the entries stored before it stay in use.
Style::Style() {
    const std::string path = Session::current().profile().contentFolder + "/UI/style.json";
    try {
        if (const std::optional<std::string> text = tryReadText(path)) read(Json::parse(*text));
    } catch (const Error& error) {
        log::error(path + ": " + error.what());
    }
}

void Style::read(const Json& file) {
    // Each colour is stored before the next one is read, so an entry may name a colour that was
    // read earlier, but not a later one.
    for (const auto& entry : file["colors"].members()) colors_.set(entry.key, readColor(entry.value));
    for (const auto& entry : file["texts"].members()) {
        StyleText text;
        if (entry.value["size"].isNumber()) text.size = int(entry.value["size"].asInteger());
        if (entry.value["color"].isText()) text.color = readColor(entry.value["color"]);
        texts_.set(entry.key, text);
    }
    for (const auto& entry : file["spaces"].members()) spaces_.set(entry.key, float(entry.value.asNumber()));
    for (const auto& entry : file["shapes"].members()) {
        const Json& json = entry.value;
        StyleShape shape;
        const auto color = [&](std::string_view name, Color& target) {
            if (!json[name].isAbsent()) target = readColor(json[name]);
        };
        color("top", shape.top);
        // The bottom follows the top until it gets a colour of its own: an entry with only "top"
        // makes an even plate.
        shape.bottom = shape.top;
        color("bottom", shape.bottom);
        color("edge", shape.edge);
        color("shine", shape.shine);
        color("glow", shape.glow);
        color("accent", shape.accent);
        color("rivets", shape.rivets);
        shape.radius = float(json["radius"].asNumber());
        shape.edgeWidth = float(json["edgeWidth"].asNumber());
        shape.glowWidth = float(json["glowWidth"].asNumber());
        shape.accentWidth = float(json["accentWidth"].asNumber());
        shapes_.set(entry.key, shape);
    }
}

/// `#RRGGBB`, `#RRGGBBAA`, or one of the named colours above, also with its own alpha: `steel 0.5`.
Color Style::readColor(const Json& json) const {
    const std::string text = json.asText();
    const std::size_t blank = text.find(' ');
    Color color = Color::white();
    // In `steel 0.5` the blank is at 5, so `steel` is looked up and the rest is left for the
    // alpha. Without a blank, find gives npos and substr takes the whole text.
    if (const Color* named = colors_.find(text.substr(0, blank))) {
        color = *named;
    } else if (!tryParseColor(text.substr(0, blank), color)) {
        log::error("the style has no colour \"" + text + "\"");
    }
    if (blank != text.npos) color.a = parseOr(text.substr(blank), color.a);
    return color;
}

Color Style::color(std::string_view name) const {
    return colors_.get(name, Color::white());
}

StyleText Style::text(std::string_view name) const {
    return texts_.get(name, {});
}

float Style::space(std::string_view name) const {
    constexpr float kUsual = 16;
    return spaces_.get(name, kUsual);
}

const StyleShape* Style::shape(std::string_view name) const {
    return shapes_.find(name);
}

// Works from back to front: glow, plate, accent, shine, edge, rivets. Whether a part is drawn
// depends on its own alpha or width, not on the tint.
void Style::draw(DrawList& list, const Rect& box, const StyleShape& shape, const Color& tint) const {
    const auto tinted = [&](const Color& color) { return color * tint; };
    if (shape.glow.a > 0) list.softBox(box, tinted(shape.glow), shape.radius, shape.glowWidth);
    if (shape.top.a > 0 || shape.bottom.a > 0) {
        list.box(box, {tinted(shape.top), tinted(shape.bottom)}, shape.radius);
    }
    // Bar and shine have square ends, so they keep clear of rounded corners. With radius 10 and
    // edge width 2, a box 100 wide gets a shine 80 wide that begins at x + 10.
    const float inset = std::max(shape.edgeWidth, shape.radius);
    const Rect inner = {box.x + inset, box.y + inset, box.width - 2 * inset, box.height - 2 * inset};
    if (shape.accentWidth > 0) {
        list.box({box.x + shape.edgeWidth, inner.y, shape.accentWidth, inner.height}, tinted(shape.accent));
    }
    if (shape.shine.a > 0) {
        constexpr float kShineHeight = 2;
        // y grows upwards: with the box's top at 50 and an edge of 2, the shine fills 46 to 48.
        const float top = box.max().y - shape.edgeWidth - kShineHeight;
        list.box({inner.x, top, inner.width, kShineHeight}, tinted(shape.shine));
    }
    if (shape.edge.a > 0) {
        // Light comes from above.
        constexpr float kShade = 0.6f;
        const Color edge = tinted(shape.edge);
        list.outline(box, {edge, {edge.r * kShade, edge.g * kShade, edge.b * kShade, edge.a}},
                     shape.edgeWidth, shape.radius);
    }
    if (shape.rivets.a > 0) {
        constexpr float kSize = 6, kInset = 12;
        // A square of 6 with a corner radius of 3 is a disc. In a box from 0 to 100 the centres
        // are at 12 and 88.
        for (const float x : {box.x + kInset, box.max().x - kInset}) {
            for (const float y : {box.y + kInset, box.max().y - kInset}) {
                list.box({x - kSize / 2, y - kSize / 2, kSize, kSize}, tinted(shape.rivets), kSize / 2);
            }
        }
    }
}

Style& style() {
    return sessionState<Style>();
}

}  // namespace engine
