/*
 * Turns the JSON description of a mesh into bones, vertices and triangles. readMesh reads the
 * bones at once but leaves the shapes to a function that Mesh calls later. That function,
 * buildMesh, walks the shapes through addAll, add and addOne, where groups and used files lead
 * back to addAll; Style and Frame are handed down by value, so a shape can't change its
 * neighbours. Each shape becomes a Solid, and addSolid turns it into painted corners in parts_,
 * one list for each material. finish has to come last, as it joins these lists into one mesh.
 */
#include "engine/drawing/MeshBuilder.h"

#include <algorithm>
#include <cmath>
#include <unordered_map>

#include "engine/assets/AssetLoader.h"
#include "engine/assets/Assets.h"
#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/drawing/Clay.h"
#include "engine/drawing/Openness.h"
#include "engine/drawing/SoftNoise.h"
#include "engine/drawing/Solid.h"
#include "engine/math/Matrix4.h"

namespace engine {

namespace {

// --- What things are made of ------------------------------------------------------------------------------

struct Stuff {
    std::string_view name;
    float smoothness;
    float grain[4];  ///< weave, scratches, stone, wood
    float cloth = 0;
    float glow = 0;
};
// The first entry is what a Style starts with, so a shape that names no stuff anywhere above it is
// plaster.
constexpr Stuff kStuffs[] = {
    {"plaster", 0.1f, {0, 0, 0.25f, 0}},         {"skin", 0.42f, {0, 0.1f, 0.35f, 0}},
    {"flesh", 0.8f, {0, 0.2f, 0.6f, 0}},         {"cloth", 0.08f, {0.7f, 0, 0.1f, 0}, 1},
    {"leather", 0.45f, {0.1f, 0.15f, 0.35f, 0}}, {"hair", 0.3f, {0, 0.9f, 0, 0}},
    {"bone", 0.45f, {0, 0.1f, 0.3f, 0.1f}},      {"metal", 0.78f, {0, 0.45f, 0.08f, 0}},
    {"rust", 0.25f, {0, 0.15f, 0.9f, 0}},        {"paint", 0.6f, {0, 0.35f, 0.15f, 0}},
    {"plastic", 0.5f, {0, 0.08f, 0.1f, 0}},      {"rubber", 0.2f, {0.15f, 0, 0.15f, 0}},
    {"wood", 0.2f, {0, 0, 0.1f, 0.85f}},         {"stone", 0.15f, {0, 0, 0.9f, 0}},
    {"concrete", 0.12f, {0, 0.1f, 0.55f, 0}},    {"earth", 0.05f, {0.2f, 0, 1, 0}},
    {"leaves", 0.2f, {0.4f, 0, 0.2f, 0}},        {"glass", 0.95f, {0, 0.05f, 0, 0}},
    {"light", 0.5f, {0, 0, 0, 0}, 0, 1},
};

// The result lies in the constant table, so a Style can keep its address for as long as it likes.
const Stuff& stuffNamed(const std::string& name) {
    const auto found = std::ranges::find(kStuffs, name, &Stuff::name);
    if (found == std::end(kStuffs)) throw FormatError("there is no stuff called " + name);
    return *found;
}

// --- Small values of the file -----------------------------------------------------------------------------

float number(const Json& json, float usual) {
    // Anything but a number, a missing member included, gives the usual value without an error.
    return json.isNumber() ? float(json.asNumber()) : usual;
}

/// Three numbers, or one for all axes.
Vector3 vector(const Json& json, const Vector3& usual) {
    if (json.isNumber()) return Vector3::one() * number(json, 0);
    if (!json.isArray()) return usual;
    // Each axis falls back by itself: [2] with a usual value of (1, 1, 1) gives (2, 1, 1), while a
    // bare 2 gives (2, 2, 2).
    return {number(json[0], usual.x), number(json[1], usual.y), number(json[2], usual.z)};
}

// Unlike number, this is strict about text: a colour that can't be read throws instead of falling
// back.
Color color(const Json& json, const Color& usual) {
    if (!json.isText()) return usual;
    Color color;
    if (!tryParseColor(json.asText(), color)) throw FormatError(json.asJson() + " is no colour");
    return color;
}

std::vector<Vector2> outline(const Json& json) {
    std::vector<Vector2> points;
    for (const Json& point : json.elements()) points.push_back({number(point[0], 0), number(point[1], 0)});
    return points;
}

/// The same thing on the other side of the body: "LeftHand" and "RightHand", "Bip001 L Hand" and
/// "Bip001 R Hand".
std::string otherSide(const std::string& name) {
    for (const auto& [left, right] : {std::pair{"Left", "Right"}, std::pair{" L ", " R "}}) {
        if (contains(name, left)) return replaceFirst(name, left, right);
        if (contains(name, right)) return replaceFirst(name, right, left);
    }
    // A name without a side, such as that of a spine, is its own twin.
    return name;
}

/// Everything about a shape's look that groups hand down to what they hold.
struct Style {
    Color color = Color::gray();
    const Stuff* stuff = &kStuffs[0];
    float smoothness = -1;  ///< the stuff's own
    float glow = -1;
    Color dirtColor = {0.09f, 0.075f, 0.06f};
    float dirt = 0.25f;      ///< share that is stained
    float dirtSize = 0.25f;  ///< of the stains, in units
    float dents = 0;         ///< how deep the surface is uneven
    float dentSize = 0.1f;
    float crease = 40;  ///< edges sharper than this, in degrees, are seen as edges
    int part = 0;       ///< which of the renderer's materials
    int bone = 0;       ///< 0: none

    // Starts from a copy of the outer style, so each member that the JSON leaves out is inherited.
    // The bone is not read here; add sets it for each copy.
    Style under(const Json& json) const {
        Style style = *this;
        style.color = engine::color(json["color"], color);
        if (json["stuff"].isText()) {
            style.stuff = &stuffNamed(json["stuff"].asText());
            // A newly named stuff brings its own shine and glow, so inherited ones are dropped:
            // "rust" inside a group of smoothness 0.9 gets 0.25. A smoothness given beside the
            // stuff still wins, because it is read afterwards.
            style.smoothness = style.glow = -1;
        }
        style.smoothness = number(json["smoothness"], style.smoothness);
        style.glow = number(json["glow"], style.glow);
        style.dirtColor = engine::color(json["dirtColor"], dirtColor);
        style.dirt = number(json["dirt"], dirt);
        // Noise positions are divided by this size, so it must not reach 0.
        style.dirtSize = std::max(0.001f, number(json["dirtSize"], dirtSize));
        style.dents = number(json["dents"], dents);
        style.dentSize = std::max(0.001f, number(json["dentSize"], dentSize));
        style.crease = number(json["crease"], crease);
        // The part is an index into parts_, so the limits keep it from being negative and keep the
        // list at 16 entries or fewer.
        style.part = std::clamp(int(number(json["part"], float(part))), 0, 15);
        return style;
    }
};

Matrix4 placeOf(const Json& json) {
    return Matrix4::placement(vector(json["at"], Vector3::zero()),
                              Quaternion::euler(vector(json["turn"], Vector3::zero())),
                              vector(json["scale"], Vector3::one()));
}

// --- Shapes that need nothing but their own members -------------------------------------------------------

int segmentsOf(const Json& shape) {
    return std::clamp(int(number(shape["segments"], 12)), 3, 128);
}

Solid boxOf(const Json& shape, const Json& size) {
    return makeBox(vector(size, Vector3::one()), number(shape["bevel"], 0));
}

/// Radius, height, and the radius at the top.
Solid cylinderOf(const Json& shape, const Json& size) {
    const float low = number(size[0], 0.5f), half = number(size[1], 1) * 0.5f, high = number(size[2], low);
    // The bevel may take at most nine tenths of the radius and of half the height, so the profile
    // never folds over itself: radius 0.5 and height 1 with a bevel of 2 give a cut of 0.45.
    const float cut = std::min({number(shape["bevel"], 0), low * 0.9f, half * 0.9f});
    // The top has a radius of its own and may need a smaller cut; a pointed cone, with 0 there,
    // gets none.
    const float topCut = std::min(cut, high * 0.9f);
    // The outline runs from the axis below to the axis above. Without a bevel some neighbours
    // coincide, and weld later removes the faces that collapse between them.
    return makeLathe({{0, -half},
                      {low - cut, -half},
                      {low, -half + cut},
                      {high, half - topCut},
                      {high - topCut, half},
                      {0, half}},
                     segmentsOf(shape));
}

/// Half a circle from below to above, drawn apart in its middle.
std::vector<Vector2> roundProfile(int rings, float radius, float straight) {
    std::vector<Vector2> profile;
    for (int i = 0; i <= rings; ++i) {
        // The angle runs from -90 to 90 degrees, so the first and last points lie on the axis.
        const float angle = kPi * (float(i) / float(rings) - 0.5f);
        const Vector2 point = Vector2{std::cos(angle), std::sin(angle)} * radius;
        // With an even number of rings the middle point passes both tests and is added twice, once
        // moved down and once up; the gap between the two is the straight wall. 8 rings give 10
        // points.
        if (i * 2 <= rings) profile.push_back(point - Vector2::up() * straight);
        if (i * 2 >= rings) profile.push_back(point + Vector2::up() * straight);
    }
    return profile;
}

Solid sphereOf(const Json& shape, const Json& size) {
    const int segments = segmentsOf(shape);
    // The ring count is always even, 8 for the usual 12 segments, so the doubled middle point
    // falls on the equator, where weld joins it again.
    Solid sphere = makeLathe(roundProfile(std::max(segments / 3 * 2, 4), 1, 0), segments);
    const Vector3 radius = vector(size, Vector3::one() * 0.5f);
    // Scaling a sphere of radius 1 allows a radius for each axis, so the same code makes
    // ellipsoids.
    for (Vector3& point : sphere.points) point = scaled(point, radius);
    return sphere;
}

Solid capsuleOf(const Json& shape, const Json& size) {
    const float radius = number(size[0], 0.5f), height = number(size[1], 2);
    // The height includes both caps: radius 0.5 and height 2 leave 0.5 of wall above and below the
    // middle. A height below twice the radius gives a plain sphere.
    return makeLathe(roundProfile(8, radius, std::max(height * 0.5f - radius, 0.0f)), segmentsOf(shape));
}

Solid latheOf(const Json& shape, const Json& profile) {
    return makeLathe(outline(profile), segmentsOf(shape));
}
Solid extrusionOf(const Json& shape, const Json& points) {
    return makeExtrusion(outline(points), number(shape["depth"], 0.1f), number(shape["bevel"], 0));
}
Solid sheetOf(const Json&, const Json& points) {
    return makeSheet(outline(points));
}
Solid fieldOf(const Json& shape, const Json& size) {
    return makeField({number(size[0], 1), number(size[1], 1)}, number(shape["cell"], 1));
}

// The second argument of make is the value of the member that names the kind: a size for a box, a
// list of points for a lathe.
struct SolidKind {
    std::string_view name;
    Solid (*make)(const Json& shape, const Json& size);
};
constexpr SolidKind kSolidKinds[] = {
    {"box", boxOf},     {"cylinder", cylinderOf}, {"sphere", sphereOf}, {"capsule", capsuleOf},
    {"lathe", latheOf}, {"extrude", extrusionOf}, {"sheet", sheetOf},   {"field", fieldOf},
};

/// What else a shape can say; a slip of the pen would be hard to see in the picture.
constexpr std::string_view kMembers[] = {
    "group", "use",   "tube",  "clay",  "at",       "turn",     "scale",   "mirror",    "repeat", "scatter",
    "bone",  "color", "stuff", "glow",  "dirt",     "dirtSize", "dents",   "dirtColor", "crease", "dentSize",
    "part",  "bevel", "depth", "cell",  "segments", "steps",    "square",  "flatEnds",  "open",   "torn",
    "ball",  "limb",  "thick", "block", "soft",     "carve",    "picture", "smoothness"};

bool isMember(std::string_view name) {
    return std::ranges::count(kMembers, name) > 0 ||
           std::ranges::count(kSolidKinds, name, &SolidKind::name) > 0;
}

// --- The builder ------------------------------------------------------------------------------------------

/// Where a shape stands: its own space, and whether that lies on the mirrored side.
struct Frame {
    Matrix4 place;
    bool isMirrored = false;
};

// Turns x around and leaves y and z, so left and right change places.
constexpr Matrix4 kMirror = {{{-1, 0, 0, 0}, {0, 1, 0, 0}, {0, 0, 1, 0}, {0, 0, 0, 1}}};

// Collects corners over any number of addAll calls, then finish joins them. It holds the bones by
// reference, so the caller's list must outlive it.
class MeshBuilder {
public:
    MeshBuilder(const std::vector<MeshBone>& bones, std::string file)
        : bones_(bones), file_(std::move(file)) {}

    /// What is wrong in a shape costs an error line, and the others are built.
    void addAll(const Json& shapes, const Frame& frame, const Style& style);
    MeshShape finish(bool standsOnGround);

private:
    void add(const Json& json, const Frame& frame, const Style& style);
    void addOne(const Json& json, const Frame& frame, const Style& style);
    void addFromFile(const std::string& path, const Frame& frame, const Style& style);
    void addClay(const Json& json, const Frame& frame, const Style& style);
    void addLump(const Json& json, const Frame& frame, const Style& style, std::vector<ClayLump>& lumps,
                 std::vector<Style>& styles);
    Solid tube(const Json& json, const Frame& frame, const Style& style);
    /// `clay` brings colours and stuffs of its own for each point.
    void addSolid(Solid solid, const Matrix4& place, const Style& style, bool fitsPicture,
                  const ClayFigure* clay = nullptr, const std::vector<Style>* clayStyles = nullptr);

    int boneNamed(std::string name, bool isMirrored) const;
    Frame boneFrame(int bone, bool isMirrored) const;

    const std::vector<MeshBone>& bones_;
    std::string file_;  ///< as error lines name it
    // The index is the part number of the style. Indices inside an entry count from that entry's
    // own first vertex until finish shifts them.
    std::vector<MeshShape> parts_;
    int depth_ = 0;
};

// Also called for groups and used files, so an error deep inside is caught at the innermost list
// and costs that one shape, not the whole group. What the shape had already added, such as its
// earlier copies, stays.
void MeshBuilder::addAll(const Json& shapes, const Frame& frame, const Style& style) {
    for (const Json& shape : shapes.elements()) {
        const auto report = [&](const std::string& problem) {
            constexpr std::size_t kShown = 80;
            log::error(file_ + ": " + problem + ": " + shape.asJson().substr(0, kShown));
        };
        for (const auto& [name, value] : shape.members()) {
            // An unknown member is only reported; the shape is built all the same.
            if (!isMember(name)) report("a shape has no \"" + name + "\"");
        }
        try {
            add(shape, frame, style);
        } catch (const FormatError& error) {
            report(error.what());
        }
    }
}

// --- Placing ----------------------------------------------------------------------------------------------

/// Bones count from 1; 0 is the renderer's own object.
int MeshBuilder::boneNamed(std::string name, bool isMirrored) const {
    if (isMirrored) name = otherSide(name);
    const auto found = std::ranges::find(bones_, name, &MeshBone::name);
    if (found == bones_.end()) throw FormatError("there is no bone called " + name);
    return int(found - bones_.begin()) + 1;
}

// Expects a bone counted from 1, as boneNamed gives it; 0 has no entry in bones_.
Frame MeshBuilder::boneFrame(int bone, bool isMirrored) const {
    const MeshBone& at = bones_[std::size_t(bone - 1)];
    const Matrix4 place = Matrix4::placement(at.position, at.rotation, Vector3::one());
    // With the mirror on the right, points are first mirrored in the bone's own space and then
    // carried to the bone.
    return {isMirrored ? place * kMirror : place, isMirrored};
}

/// A random number from -1 to 1, the same for the same copy and purpose.
float chance(int copy, int purpose) {
    return softNoise({float(copy) + 0.5f, float(purpose) + 0.5f, 0.5f}) * 2 - 1;
}

/// Copies of one shape, in a row or strewn over an area, none quite like the other.
class Copies {
public:
    explicit Copies(const Json& shape) : isStrewn_(!shape["scatter"].isAbsent()) {
        // "scatter" wins if both are there. With neither, the count is 1 and nothing varies, so a
        // single shape takes the same path as a row.
        const Json& json = isStrewn_ ? shape["scatter"] : shape["repeat"];
        constexpr int kMost = 5000;
        count = std::clamp(int(number(json["count"], 1)), 1, kMost);
        step_ = placeOf(json);
        area_ = vector(json["area"], Vector3::one());
        varyPlace_ = vector(json["varyPlace"], Vector3::zero());
        varyTurn_ = vector(json["varyTurn"], Vector3::zero());
        varyScale_ = number(json["varyScale"], 0);
        varyColor_ = number(json["varyColor"], 0);
    }

    int count;

    /// Called for each copy in its turn.
    Matrix4 place(int copy) {
        // The steps add up in row_, so copies must be asked for in order, each once. A step of [1,
        // 0, 0] with scale 0.5 puts them at x = 0, 1 and 1.5, each half the size of the one
        // before.
        if (!isStrewn_ && copy > 0) row_ = row_ * step_;
        // Each use has purpose numbers of its own: 1 to 3 shift, 4 to 6 turn, 7 colour, 8 size, 20
        // to 22 area. Sharing one would tie two variations together.
        const auto any = [&](int purpose) {
            return Vector3{chance(copy, purpose), chance(copy, purpose + 1), chance(copy, purpose + 2)};
        };
        Vector3 shift = scaled(any(1), varyPlace_);
        // The second number of the area is the depth along z, and the middle stays at the origin:
        // [10, 4] reaches from -5 to 5 in x and from -2 to 2 in z.
        if (isStrewn_) shift += scaled(any(20), Vector3{area_.x, 0, area_.y} * 0.5f);
        const Quaternion turn = Quaternion::euler(scaled(any(4), varyTurn_));
        return row_ * Matrix4::placement(shift, turn, Vector3::one() * (1 + varyScale_ * chance(copy, 8)));
    }
    Color tint(const Color& color, int copy) const {
        // Multiplying the colour changes its alpha too, so the old one is put back.
        return (color * (1 + varyColor_ * chance(copy, 7))).withAlpha(color.a);
    }

private:
    bool isStrewn_;
    Matrix4 step_, row_;
    Vector3 area_, varyPlace_, varyTurn_;
    float varyScale_, varyColor_;
};

/// Handles what holds for every kind: the bone, the copies, and their twins on the other side.
void MeshBuilder::add(const Json& json, const Frame& frame, const Style& outer) {
    const Style style = outer.under(json);
    const bool hasBone = json["bone"].isText();
    Copies copies(json);
    for (int i = 0; i < copies.count; ++i) {
        const Matrix4 own = copies.place(i);
        for (const bool isTwin : {false, true}) {
            if (isTwin && !json["mirror"].asFlag()) continue;
            // Mirroring twice cancels out: the twin of a shape inside a mirrored group is back on
            // the first side, and must use that side's bones.
            const bool isMirrored = frame.isMirrored != isTwin;
            Frame base{isTwin ? frame.place * kMirror : frame.place, isMirrored};
            Style look = style;
            look.color = copies.tint(style.color, i);
            if (hasBone) {
                look.bone = boneNamed(json["bone"].asText(), isMirrored);
                // A bone replaces the frame of the group around it, so the shape is measured from
                // the bone alone. Shapes further inside inherit this bone through the style.
                base = boneFrame(look.bone, isMirrored);
            }
            // The copy's place stands to the left of the shape's own "at" and "turn", which addOne
            // adds, so a row runs along the axes of the surrounding space even if the shape is
            // turned. Both twins share one copy's place and are true mirror images.
            addOne(json, {base.place * own, isMirrored}, look);
        }
    }
}

void MeshBuilder::addOne(const Json& json, const Frame& frame, const Style& style) {
    const Frame here{frame.place * placeOf(json), frame.isMirrored};
    // The first kind in the table that the shape mentions is built, and further kinds in the same
    // shape are passed over.
    for (const SolidKind& kind : kSolidKinds) {
        const Json& size = json[kind.name];
        if (!size.isAbsent())
            return addSolid(kind.make(json, size), here.place, style, json["picture"].asFlag());
    }
    if (!json["group"].isAbsent()) return addAll(json["group"], here, style);
    if (!json["use"].isAbsent()) return addFromFile(json["use"].asText(), here, style);
    // The tube's points are already in the space of the whole mesh, as each may follow another
    // bone, so no place is applied again.
    if (!json["tube"].isAbsent()) return addSolid(tube(json, here, style), Matrix4::identity(), style, false);
    if (!json["clay"].isAbsent()) return addClay(json, here, style);
    throw FormatError("this shape is of no known kind");
}

void MeshBuilder::addFromFile(const std::string& path, const Frame& frame, const Style& style) {
    constexpr int kDeepest = 8;
    const std::optional<AssetFile> file = assets().file(typeid(Mesh), path);
    if (!file) throw FormatError("there is no mesh " + path);
    // Without a limit, a file that uses itself would never come to an end.
    if (depth_ == kDeepest) throw FormatError("mesh files use each other too deeply at " + path);
    ++depth_;
    const Json json = file->json();
    // The file's own top members lie between the using shape and the file's shapes: a colour there
    // wins over the user's, and a missing one lets the user's through.
    addAll(json["shapes"], frame, style.under(json));
    --depth_;
}

// --- Tubes and clay ---------------------------------------------------------------------------------------

/// Points are [x, y, z, width] or [x, y, z, width, depth] in the shape's space, or begin with the name of the
/// bone that they follow and are measured from.
Solid MeshBuilder::tube(const Json& json, const Frame& frame, const Style& style) {
    std::vector<TubePoint> way;
    for (const Json& point : json["tube"].elements()) {
        // A leading bone name moves the numbers up by one: in ["LeftHand", 0, 0.1, 0, 0.05] the
        // position starts at index 1 and the width is at index 4.
        const int first = point[0].isText() ? 1 : 0;
        const int bone = first ? boneNamed(point[0].asText(), frame.isMirrored) : style.bone;
        const Matrix4 place = first ? boneFrame(bone, frame.isMirrored).place : frame.place;
        const Vector3 at{number(point[first], 0), number(point[first + 1], 0), number(point[first + 2], 0)};
        const float width = number(point[first + 3], 0.1f);
        // Only the position goes through the place; width and depth are taken as written, whatever
        // the scale of the frame. A missing depth equals the width.
        way.push_back({place.point(at), {width, number(point[first + 4], width)}, bone});
    }
    TubeStyle form;
    form.segments = std::clamp(int(number(json["segments"], 10)), 3, 64);
    form.steps = std::clamp(int(number(json["steps"], 3)), 1, 16);
    form.squareness = number(json["square"], 0);
    form.roundEnds = !json["flatEnds"].asFlag();
    form.isClosed = !json["open"].asFlag();
    form.torn = number(json["torn"], 0);
    return makeTube(way, form);
}

void MeshBuilder::addLump(const Json& json, const Frame& frame, const Style& outer,
                          std::vector<ClayLump>& lumps, std::vector<Style>& styles) {
    const Style style = outer.under(json);
    ClayLump lump;
    int bone = style.bone;
    Matrix4 place = frame.place;
    if (json["bone"].isText()) {
        bone = boneNamed(json["bone"].asText(), frame.isMirrored);
        // As in add, a named bone replaces the frame that the lump came with.
        place = boneFrame(bone, frame.isMirrored).place;
    }
    const auto at = [&](const Json& point) { return place.point(vector(point, Vector3::zero())); };
    Vector3 turn = vector(json["turn"], Vector3::zero());
    // Position takes the mirroring from the place, but a rotation can't hold one. Mirrored along
    // x, turns about y and z change direction and a turn about x doesn't.
    if (frame.isMirrored) turn = {turn.x, -turn.y, -turn.z};
    lump.position = at(json["at"]);
    lump.rotation = Quaternion::euler(turn);
    lump.size = Vector3::one() * 0.1f;
    if (!json["ball"].isAbsent()) {
        lump.size = vector(json["ball"], lump.size);
    } else if (!json["block"].isAbsent()) {
        lump.kind = ClayLump::Kind::Block;
        // A block is written with its full size but kept as half of it: [0.2, 0.4, 0.2] becomes
        // (0.1, 0.2, 0.1).
        lump.size = vector(json["block"], lump.size) * 0.5f;
    } else if (!json["limb"].isAbsent()) {
        lump.kind = ClayLump::Kind::Limb;
        lump.position = at(json["limb"][0]);
        lump.end = at(json["limb"][1]);
        // One number is the thickness of the whole limb and a pair gives both ends: 0.04 means
        // 0.04 twice, [0.06, 0.03] tapers, and with nothing it is 0.05.
        const float thick = number(json["thick"][0], number(json["thick"], 0.05f));
        lump.size = {thick, number(json["thick"][1], thick), 0};
    } else {
        throw FormatError("a lump of no known kind: " + json.asJson().substr(0, 60));
    }
    lump.softness = number(json["soft"], 0.03f);
    lump.carves = json["carve"].asFlag();
    lump.bone = {bone, bone, 0};
    lump.color = style.color;
    // Taken before the push below, so it is the index of this lump's own style. Lumps and styles
    // must grow together.
    lump.style = int(styles.size());
    lumps.push_back(lump);
    styles.push_back(style);
}

void MeshBuilder::addClay(const Json& json, const Frame& frame, const Style& style) {
    std::vector<ClayLump> lumps;
    std::vector<Style> styles;
    for (const Json& lump : json["clay"].elements()) {
        addLump(lump, frame, style, lumps, styles);
        if (lump["mirror"].asFlag()) {
            // The twin gets both the mirrored place and the turned flag; the place moves it, the
            // flag picks the bones and corrects its turn.
            addLump(lump, {frame.place * kMirror, !frame.isMirrored}, style, lumps, styles);
        }
    }
    // The lower limit keeps a tiny or zero cell from asking for an endless grid.
    const ClayFigure figure = knead(lumps, std::max(number(json["cell"], 0.03f), 0.002f));
    Style smooth = style;
    // Clay is smooth all over unless it sets a crease itself; an inherited one is not used.
    smooth.crease = number(json["crease"], 180);
    addSolid(figure.solid, Matrix4::identity(), smooth, false, &figure, &styles);
}

// --- From points to corners -------------------------------------------------------------------------------

/// Points at one place become one, so that the light runs smoothly over seams and poles.
void weld(Solid& solid) {
    // Coordinates are rounded to this grid: 0.10001 and 0.10002 both become 2000 and meet, while
    // points on two sides of a rounding border stay apart.
    constexpr float kSame = 2e4f;  // twentieths of a millimetre
    std::unordered_map<std::uint64_t, int> places;
    std::vector<int> newIndex(solid.points.size());
    Solid welded;
    for (std::size_t i = 0; i < solid.points.size(); ++i) {
        const Vector3& point = solid.points[i];
        std::uint64_t key = 0;
        for (const float value :
             {point.x, point.y, point.z}) {  // mixed so well that no two places share a key
            key = (key ^ std::uint64_t(std::llround(value * kSame))) * 0x9e3779b97f4a7c15u;
            key ^= key >> 29;
        }
        const auto [found, isNew] = places.try_emplace(key, int(welded.points.size()));
        if (isNew) {
            welded.points.push_back(point);
            // Where points meet, the first one's bone share is kept.
            if (!solid.bones.empty()) welded.bones.push_back(solid.bones[i]);
        }
        newIndex[i] = found->second;
    }
    for (const auto& [a, b, c] : solid.faces) {
        const int x = newIndex[std::size_t(a)], y = newIndex[std::size_t(b)], z = newIndex[std::size_t(c)];
        // Welding can put two corners of a triangle at one point, as at the pole of a sphere; such
        // a triangle has no area and is left out.
        if (x != y && y != z && z != x) welded.face(x, y, z);
    }
    solid = std::move(welded);
}

/// Twice the area long, outwards.
Vector3 normalOf(const Solid& solid, const std::array<int, 3>& face) {
    const Vector3& first = solid.points[std::size_t(face[0])];
    return cross(solid.points[std::size_t(face[1])] - first, solid.points[std::size_t(face[2])] - first);
}

void dent(Solid& solid, const Style& style) {
    std::vector<Vector3> normals(solid.points.size());
    for (const auto& face : solid.faces) {
        // The longer normals of large faces count for more. All are summed before the first point
        // moves, so the order of the points doesn't matter.
        for (const int point : face) normals[std::size_t(point)] += normalOf(solid, face);
    }
    for (std::size_t i = 0; i < solid.points.size(); ++i) {
        const float height = cloudNoise(solid.points[i] / style.dentSize, 3) * 2 - 1;
        solid.points[i] += normals[i].normalized() * (height * style.dents);
    }
}

/// How a shape is laid under textures: flat from the side that each face looks to, its longest side upwards,
/// so that grain and scratches run along it.
class PictureMap {
public:
    PictureMap(const std::vector<Vector3>& points, bool fits) : fits_(fits) {
        bounds_ = Bounds::empty();
        for (const Vector3& point : points) bounds_.include(point);
        const Vector3 size = bounds_.size();
        // Equal lengths favour y. A shape of 3 by 1 by 1 runs along x; a picture that is fitted
        // keeps y upwards whatever the sizes.
        if (!fits && size.x > size.y && size.x >= size.z) along_ = 0;
        if (!fits && size.z > size.y && size.z > size.x) along_ = 2;
    }

    Vector2 at(const Vector3& point, const Vector3& normal) const {
        const float sides[3] = {std::abs(normal.x), std::abs(normal.y), std::abs(normal.z)};
        const int facing = int(std::max_element(sides, sides + 3) - sides);
        // The axes 0, 1 and 2 add up to 3, so this is the one left over: facing z with y upwards
        // gives x across.
        int across = 3 - facing - along_, up = along_;
        // A face at the end of the long axis can't show that axis, so the other two are used.
        if (facing == along_) {
            across = (facing + 1) % 3;
            up = (facing + 2) % 3;
        }
        const Vector3 from = fits_ ? point - bounds_.min : point;
        const Vector3 size = bounds_.size();
        const auto coordinate = [&](int axis) {
            const float value = axis == 0 ? from.x : axis == 1 ? from.y : from.z;
            const float length = axis == 0 ? size.x : axis == 1 ? size.y : size.z;
            // Fitted, the bounds become 0 to 1 and the picture covers the shape once; otherwise
            // coordinates stay in units. An axis without length is not divided by.
            return fits_ && length > 0 ? value / length : value;
        };
        return {coordinate(across), coordinate(up)};
    }

private:
    Bounds bounds_;
    bool fits_;
    int along_ = 1;
};

std::uint8_t byte(float share) {
    return std::uint8_t(std::lround(clamp01(share) * 255));
}

/// Colour and stuff of a corner: stains where the noise is high, and a little unevenness everywhere.
void paint(MeshVertex& vertex, const Style& style, const Color& color) {
    const float stain = cloudNoise(vertex.position / style.dirtSize, 4);
    // Dirt moves the threshold and limits the strength. At 0.25, stains begin where the noise is
    // 0.625, would be full at 0.875, and cover at most 0.75; at 0 the second factor removes them
    // all.
    const float covered = clamp01((stain - 0.75f + style.dirt * 0.5f) * 4) * clamp01(style.dirt * 3);
    const float uneven =
        0.88f + 0.24f * softNoise(vertex.position / (style.dirtSize * 0.6f) + Vector3::one() * 31);
    Color painted = mix(color * uneven, style.dirtColor, covered);
    painted.a = color.a;
    vertex.color = Color32(painted);
    const Stuff& stuff = *style.stuff;
    vertex.smoothness =
        byte((style.smoothness >= 0 ? style.smoothness : stuff.smoothness) * (1 - 0.6f * covered));
    vertex.glow = byte(style.glow >= 0 ? style.glow : stuff.glow);
    // Stains take away the cloth share, so the material's cloth colour doesn't tint the dirt.
    vertex.cloth = byte(stuff.cloth * (1 - covered));
    for (int i = 0; i < 4; ++i) vertex.grain[i] = byte(stuff.grain[i]);
}

// The order of the steps matters: weld, remember the points, place, dent, then normals and
// corners. Pictures are laid out in the shape's own space and so are not stretched by place or
// dents, while the noise in dent and paint uses the placed points.
void MeshBuilder::addSolid(Solid solid, const Matrix4& place, const Style& style, bool fitsPicture,
                           const ClayFigure* clay, const std::vector<Style>* clayStyles) {
    // Clay's colours and styles are listed by point index, which welding would change.
    if (!clay) weld(solid);
    const std::vector<Vector3> ownPoints = solid.points;
    const PictureMap picture(ownPoints, fitsPicture);
    for (Vector3& point : solid.points) point = place.point(point);
    // This product of the three axes is negative if the place mirrors, by kMirror or by a negative
    // scale. The triangles would then face inwards, so two corners of each are exchanged.
    const bool isInsideOut = dot(cross(place.direction(Vector3::right()), place.direction(Vector3::up())),
                                 place.direction(Vector3::forward())) < 0;
    if (isInsideOut) {
        for (auto& [a, b, c] : solid.faces) std::swap(b, c);
    }
    if (style.dents > 0) dent(solid, style);

    std::vector<Vector3> faceNormals;
    std::vector<std::vector<int>> facesAt(solid.points.size());
    for (std::size_t i = 0; i < solid.faces.size(); ++i) {
        faceNormals.push_back(normalOf(solid, solid.faces[i]));
        for (const int point : solid.faces[i]) facesAt[std::size_t(point)].push_back(int(i));
    }

    // Part numbers that were skipped get empty entries. This has to happen before the reference
    // below is taken, since growing the list would move its entries.
    if (parts_.size() <= std::size_t(style.part)) parts_.resize(std::size_t(style.part) + 1);
    MeshShape& shape = parts_[std::size_t(style.part)];
    // Angles are compared by their cosine, which falls as they grow: 40 degrees gives about 0.77,
    // and 180 gives -1, which joins every face. Beyond 180 it would rise again, hence the limit.
    const float smoothest = std::cos(std::min(style.crease, 180.0f) * kRadiansPerDegree);
    std::vector<std::vector<std::uint32_t>> cornersAt(
        solid.points.size());  // those made so far at each point
    for (std::size_t i = 0; i < solid.faces.size(); ++i) {
        const Vector3 facing = faceNormals[i].normalized();
        // A triangle without area has no direction and can't be seen.
        if (facing == Vector3::zero()) continue;
        for (const int index : solid.faces[i]) {
            const auto point = std::size_t(index);
            Vector3 normal;
            for (const int neighbour : facesAt[point]) {
                const Vector3& other = faceNormals[std::size_t(neighbour)];
                // Only neighbours within the crease angle of this very face add to its normal. At
                // the corner of a box the others stand at 90 degrees, a cosine of 0, so each side
                // keeps a flat normal. The small allowance keeps faces of one plane together
                // despite rounding.
                if (dot(other.normalized(), facing) >= smoothest - 1e-4f) normal += other;
            }
            MeshVertex corner;
            corner.position = solid.points[point];
            corner.normal = normal.normalized();
            corner.picture = picture.at(ownPoints[point], facing);

            std::vector<std::uint32_t>& present = cornersAt[point];
            // A vertex is reused only if normal and picture agree as well as the place. A plain
            // cube of 12 triangles thus has 36 indices but 24 vertices, three at each of its 8
            // points.
            const auto same = std::ranges::find_if(present, [&](std::uint32_t one) {
                const MeshVertex& vertex = shape.vertices[one];
                return squaredDistance(vertex.normal, corner.normal) < 1e-4f &&
                       squaredDistance(vertex.picture, corner.picture) < 1e-6f;
            });
            if (same != present.end()) {
                shape.indices.push_back(*same);
                continue;
            }
            const Style& own = clay ? (*clayStyles)[std::size_t(clay->styles[point])] : style;
            paint(corner, own, clay ? clay->colors[point] : style.color);
            const BoneShare bone =
                solid.bones.empty() ? BoneShare{style.bone, style.bone, 0} : solid.bones[point];
            corner.bones[0] = std::uint8_t(bone.first);
            corner.bones[1] = std::uint8_t(bone.second);
            corner.weights[1] = byte(bone.toSecond);
            // Taken as the rest, so that the two always add up to 255: a share of 0.25 gives 64
            // and 191.
            corner.weights[0] = std::uint8_t(255 - corner.weights[1]);
            present.push_back(std::uint32_t(shape.vertices.size()));
            shape.indices.push_back(present.back());
            shape.vertices.push_back(corner);
        }
    }
}

MeshShape MeshBuilder::finish(bool standsOnGround) {
    MeshShape whole;
    for (const MeshShape& part : parts_) {
        const auto first = std::uint32_t(whole.vertices.size());
        // Empty parts are entered too, with a count of 0, so that the position in the list still
        // names the material.
        whole.parts.push_back({int(whole.indices.size()), int(part.indices.size())});
        whole.vertices.insert(whole.vertices.end(), part.vertices.begin(), part.vertices.end());
        // Each part counted its vertices from 0: after a part of 24 vertices, index 3 of the next
        // one becomes 27.
        for (const std::uint32_t index : part.indices) whole.indices.push_back(first + index);
    }
    whole.findBounds();
    // Works on the joined mesh, so it has to wait until the vertices of all parts are in.
    findOpenness(whole, standsOnGround);
    return whole;
}

}  // namespace

// Bones keep the order of the file, with a mirrored twin right after its original, and that order
// gives the numbers that the vertices store.
std::vector<MeshBone> readBones(const Json& file) {
    std::vector<MeshBone> bones;
    const auto add = [&](const Json& json, bool isMirrored) {
        MeshBone bone;
        bone.name = json["name"].asText();
        std::string parent = json["parent"].asText();
        Vector3 at = vector(json["at"], Vector3::zero());
        if (isMirrored) {
            bone.name = otherSide(bone.name);
            // The parent changes sides too: a left hand on a left arm becomes a right hand on a
            // right arm, while a parent without a side serves both.
            parent = otherSide(parent);
            at.x = -at.x;
        }
        const auto found = std::ranges::find(bones, parent, &MeshBone::name);
        // Requiring the parent first means its position is final when the child is added to it,
        // and that no circle can arise. An empty parent is allowed and makes a root.
        if (found == bones.end() && !parent.empty())
            throw FormatError("bone " + bone.name + " stands before its parent");
        if (found != bones.end()) {
            bone.parent = int(found - bones.begin());
            // The file measures from the parent, but the bone keeps its place in the whole mesh:
            // (0.2, 0.4, 0) on a parent at (0, 1, 0) becomes (0.2, 1.4, 0), and its twin (-0.2,
            // 1.4, 0).
            at = found->position + at;
        }
        bone.position = at;
        bones.push_back(bone);
    };
    for (const Json& json : file["bones"].elements()) {
        add(json, false);
        if (json["mirror"].asFlag()) add(json, true);
    }
    // Twins count as well. The limit also keeps every bone number within the single byte a vertex
    // has for it.
    if (bones.size() > kMostBones) {
        throw FormatError("a mesh has at most " + std::to_string(kMostBones) + " bones");
    }
    return bones;
}

MeshShape buildMesh(const Json& file, const std::vector<MeshBone>& bones, const std::string& name) {
    MeshBuilder builder(bones, name);
    // The file's top members, such as colour or stuff, are the outermost style for all its shapes.
    builder.addAll(file["shapes"], {}, Style().under(file));
    return builder.finish(file["ground"].asFlag());
}

namespace {

std::unique_ptr<Mesh> readMesh(const AssetFile& file) {
    const Json json = file.json();
    std::vector<MeshBone> bones = readBones(json);
    // The function runs later, when the file is gone, so it holds copies of the JSON and the
    // bones. The local bones can therefore still be moved into the mesh below.
    auto build = [json, bones, name = file.place()] { return buildMesh(json, bones, name); };
    return std::make_unique<Mesh>(std::move(build), std::move(bones));
}
const AssetLoader kMeshFiles({".mesh.json"}, readMesh);

}  // namespace

}  // namespace engine
