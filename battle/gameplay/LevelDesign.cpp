/*
 * Turns the texts of the level design tables into scene objects for a Normal mission.
 * InitSpawnPointV3 drives it: it clears the old fly routes, lets a LevelDesign read the extras of
 * the level and then one row after another, and calls Finish. Rows become spawn points, flying
 * routes or raven paths, depending on which texts they fill. Areas and raven paths are collected
 * on the way and handed over together at the end, so nothing may be added after Finish. Missing
 * numbers read as 0 and broken entries are mostly skipped, so a thin row still gives what it can.
 */
#include "battle/Gameplay.h"
#include "battle/scene/markers/BatAreaManager.h"
#include "battle/scene/markers/HoleGeneratedManager.h"
#include "battle/scene/markers/JumperManager.h"
#include "battle/scene/markers/NavMeshLinkManager.h"
#include "battle/scene/markers/RovivuPlacement.h"
#include "battle/scene/props/ObjectFallDown.h"
#include "battle/scene/routes/FlyRouteManager.h"
#include "battle/scene/routes/QRoute.h"
#include "battle/scene/routes/RovivuWayPoint.h"
#include "config/ConfigManager.h"
#include "config/missions/ConfigMission.h"
#include "config/positions/ConfigMissionBeacon.h"
#include "core/definitions/GameState.h"
#include "core/system/QSystem.h"
#include "engine/assets/Assets.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/base/Text.h"
#include "engine/drawing/Drawing.h"
#include "engine/drawing/MeshRenderer.h"
#include "engine/drawing/Shader.h"
#include "engine/navigation/NavLink.h"
#include "engine/object/World.h"
#include "engine/path/Path.h"
#include "zombies/kinds/animals/RavenSplineManager.h"

namespace QProject {

namespace {

// --- Texts of the two tables ------------------------------------------------------------------------------

/// Numbers that aren't there are 0.
class Numbers {
public:
    // A piece that isn't a number still takes its place as 0, so those after it keep their index:
    // "1,x,3" gives 1, 0, 3.
    Numbers(std::string_view text, char separator) {
        for (const std::string& part : split(text, separator)) values.add(parseOr(part, 0.0f));
    }
    float operator[](int index) const { return index < values.size() ? values[index] : 0; }
    // Reads three numbers from `first` on. Of "1,2,3,90", vector() is (1, 2, 3) and vector(3) is
    // (90, 0, 0), as the last two aren't there.
    Vector3 vector(int first = 0) const { return {(*this)[first], (*this)[first + 1], (*this)[first + 2]}; }
    int size() const { return values.size(); }

private:
    List<float> values;
};

// Points are parted by '|', their numbers by the separator: with ';', "1;2;3|4;5" gives (1, 2, 3)
// and (4, 5, 0). An empty text gives no points.
List<Vector3> ReadPoints(std::string_view text, char separator) {
    List<Vector3> points;
    for (const std::string& point : split(text, '|', EmptyPieces::Drop)) {
        points.add(Numbers(point, separator).vector());
    }
    return points;
}

/// What stands behind "Name:" in a row of such parts; none when it isn't there.
std::optional<std::string> PartNamed(std::string_view name, std::string_view text, char separator) {
    for (const std::string& part : split(text, separator, EmptyPieces::Drop)) {
        const std::size_t colon = part.find(':');
        // The first colon ends the name, so the value may hold more of them. The name is trimmed
        // before it is compared, the value is returned as it stands, and the first part that
        // matches wins.
        if (colon != part.npos && trimmed(std::string_view(part).substr(0, colon)) == name) {
            return part.substr(colon + 1);
        }
    }
    return std::nullopt;
}

// --- Objects ----------------------------------------------------------------------------------------------

template <class Manager>
Handle<Manager> TheOnly(const char* name) {
    // A manager that the scene already has is used again; the name matters only when a new object
    // has to be made for it.
    const Handle<Manager> present = world().first<Manager>();
    return present ? present : create(name)->add<Manager>();
}

Handle<SceneObject> PlaceAt(std::string name, const Vector3& position, const Vector3& angles,
                            const Handle<SceneObject>& parent) {
    const Handle<SceneObject> place = create(std::move(name), parent);
    place->place(position, Quaternion::euler(angles));
    return place;
}

/// A path through the points, on the object.
Handle<Path> AddPath(const Handle<SceneObject>& way, const List<Vector3>& points, int firstNumber) {
    const Handle<Path> path = way->add<Path>();
    // The points become children of the way, in their order. The first number changes only their
    // names: three points from 1 are Point_1 to Point_3, from 0 they are Point_0 to Point_2.
    for (int i = 0; i < points.size(); ++i) PlaceAt(format("Point_{0}", firstNumber + i), points[i], {}, way);
    return path;
}

}  // namespace

/// Makes the places of a battle from its level design, in the order of its rows.
class Gameplay::LevelDesign {
public:
    explicit LevelDesign(Gameplay& battle) : battle(battle), root(create("LevelDesign", &battle.object())) {
        spawnPoints = create("SpawnPointV3", root);
        targetPoints = create("TargetPointV3", root);
    }

    // Three levels of separators: '|' between the named parts, ';' between the entries of one, ','
    // between numbers. "GroundHole:1,0,5;3,0,7" makes two holes, at (1, 0, 5) and (3, 0, 7). A
    // part that isn't there is passed over.
    void AddSceneExtras(std::string_view text) {
        if (const auto grounds = PartNamed("ChangeShader", text, '|')) LetHolesThrough(*grounds);
        if (const auto places = PartNamed("JumperPos", text, '|')) AddJumperPlaces(*places);
        if (const auto links = PartNamed("NavMeshLink", text, '|')) AddLinks(*links);
        if (const auto holes = PartNamed("GroundHole", text, '|')) {
            for (const std::string& hole : split(*holes, ';', EmptyPieces::Drop)) {
                AddHole("GroundHole", Numbers(hole, ',').vector(), 0);
            }
        }
    }

    void Add(const ConfigLevelDesignPositionRecord& row) {
        // Asked first, because such rows fill FlyingPath as well and would otherwise become a
        // plain flying route.
        if (const auto circle = PartNamed("RavenPath", row.ExtentData, ';')) {
            AddRavenPath(row, *circle);
        } else if (row.FlyingPath.empty()) {
            AddSpawnPoint(row);
        } else {
            AddFlyingRoute(row);
        }
    }

    /// The battle uses them from now on.
    void Finish() {
        // The managers get their whole lists in one call, so this has to wait for the last row.
        // Empty lists are not handed over, and no manager is made for them.
        if (!ravenPaths.empty()) TheOnly<RavenSplineManager>("RavenSplineManager")->InitRavenPath(ravenPaths);
        if (!batAreas.empty()) TheOnly<BatAreaManager>("BatAreaManager")->Init(batAreas.values());
        battle.rovivuSpawnPoints = spawnPoints->children();
        battle.rovivuWayPoints = targetPoints->children();
    }

    const Handle<SceneObject>& Root() const { return root; }

private:
    /// "Name,material": grounds in which a hole shall be seen. They are drawn after all other solid things.
    void LetHolesThrough(std::string_view text) {
        constexpr int kAfterSolids = 2050;
        const Shaders& shaders = drawing().shaders();
        const Handle<Shader> withHoles = shaders.find("Legacy Shaders/Diffuse - Hole");
        const List<Handle<MeshRenderer>> all = world().all<MeshRenderer>();
        for (const std::string& each : split(text, ';', EmptyPieces::Drop)) {
            const List<std::string> fields = split(each, ',');
            // "Floor,2" means the third material of the mesh called Floor, a bare "Floor" the
            // first. A mesh with too few materials isn't taken, even if its name fits.
            const int slot = fields.size() > 1 ? parseOr(fields[1], 0) : 0;
            const auto* ground = all.find([&](const Handle<MeshRenderer>& mesh) {
                return mesh->object().name() == fields[0] && mesh->mesh &&
                       slot < mesh->sharedMaterials().size();
            });
            const Handle<Material> material = ground ? (*ground)->ownMaterial(slot) : nullptr;
            if (!material || !withHoles) continue;
            // Only ground with the plain diffuse shader gets the one with holes. Ground with
            // another shader keeps it and is merely drawn later.
            if (material->shader() == shaders.find("Legacy Shaders/Diffuse")) material->setShader(withHoles);
            material->setQueue(kAfterSolids);
        }
    }

    void AddJumperPlaces(std::string_view text) {
        const auto manager = TheOnly<JumperManager>("JumperManager");
        List<Handle<JumperPos>> places;
        for (const std::string& place : split(text, ';', EmptyPieces::Drop)) {
            const std::string name = format("JumperPosGenerated_{0}", places.size() + 1);
            places.add(PlaceAt(name, Numbers(place, ',').vector(), {}, root)->add<JumperPos>());
        }
        manager->InitJumperPos(places);
    }

    /// From "x,y,z,angles" to "_x,y,z,angles".
    void AddLinks(std::string_view text) {
        constexpr int kAgentOfLinks = 5;
        const auto manager = TheOnly<NavMeshLinkManager>("NavMeshLinkManager");
        List<Handle<NavLink>> links;
        for (const std::string& each : split(text, ';', EmptyPieces::Drop)) {
            const List<std::string> ends = split(each, '_');
            // "1,0,2,0,90,0_4,0,2,0,270,0" links (1, 0, 2), turned by (0, 90, 0), to (4, 0, 2),
            // turned by (0, 270, 0). An entry without '_' has no second end and is left out.
            if (ends.size() < 2) continue;
            const Numbers from(ends[0], ','), to(ends[1], ',');
            const Handle<SceneObject> object = create("GeneratedLink", &manager->object());
            // Switched off before the link is added, so that the link isn't active while its ends
            // are still missing. Nothing here switches it on again; the manager gets the links as
            // they are.
            object->setActive(false);
            const Handle<NavLink> link = object->add<NavLink>();
            link->agentType = kAgentOfLinks;
            link->start = PlaceAt("StartTrans", from.vector(), from.vector(3), object);
            link->end = PlaceAt("EndTrans", to.vector(), to.vector(3), object);
            links.add(link);
        }
        manager->Init(links);
    }

    void AddHole(std::string_view kind, const Vector3& position, float yaw, float debrisFalls = 0) {
        const Handle<SceneObject> hole =
            world().copy(load<SceneObject>(format("Prefab/EffectEnviroment/{0}", kind)), root);
        if (!hole) return;
        // The search takes in switched-off children, since the debris may not be active yet in a
        // fresh copy. A prefab without debris is fine and just ignores the distance.
        if (const auto debris = hole->componentBelow<ObjectFallDown>(Include::Inactive))
            debris->Distance = debrisFalls;
        hole->place(position, Quaternion::euler({0, yaw, 0}));
        TheOnly<HoleGeneratedManager>("HoleGeneratedManager")->Add(hole);
    }

    void AddSpawnPoint(const ConfigLevelDesignPositionRecord& row) {
        const Numbers place(row.SpawnPoint, ';');
        // Taken before the new point is added, so the first is 0. The jump target gets the same
        // number in its name, which keeps the two recognisable as a pair.
        const int number = spawnPoints->childCount();
        const Handle<SceneObject> point =
            PlaceAt(format("RovivuSpawnPoint_{0}_{1}", number, row.ID), place.vector(), {}, spawnPoints);
        const Handle<RovivuPlacement> placement = point->add<RovivuPlacement>();
        placement->appearanceType = AppearanceType(row.AppearType);
        if (const auto jump = PartNamed("JumpAnyHeight", row.ExtentData, ';')) {
            const Numbers values(*jump, ',');
            placement->AppearHeight = values[0];
            placement->AppearJumpDistance = values[1];
            placement->AppearJumpRunHeight = values[2];
        }
        float yaw = place[3];
        const bool breaksCeiling = placement->appearanceType == AppearanceType::Broken_Ceiling;
        if (const auto ceiling = PartNamed("BrokenCeiling", row.ExtentData, ';')) {
            const Numbers values(*ceiling, ',');
            // The numbers are: hole or not, the hole's x, y and z, and whether to skip step 0. The
            // height is that of the hole above the spawn point: with "1,4,7,6,1" and a point at y
            // = 1 it is 7 - 1 = 6, and the debris falls 6 - 4.6 = 1.4.
            placement->AppearHeight = values[2] - place[1];
            // With fewer than five numbers the component keeps its own setting.
            if (values.size() > 4) placement->SkipFalldownStep0 = values[4] > 0;
            if (values[0] > 0 && breaksCeiling) {
                constexpr float kDebrisBelowHole = 4.6f;
                // Needs the yaw of the row, so it comes before the yaw is drawn anew below. The
                // hole faces the other way, give or take 60 degrees: a yaw of 90 gives 210 to 330.
                AddHole("Hole", values.vector(1), yaw + 180 + float(sharedRandom().range(-60, 60)),
                        placement->AppearHeight - kDebrisBelowHole);
            }
        }
        // Whoever comes through the ceiling may face anywhere; for him the row's yaw only turns
        // the hole.
        if (breaksCeiling) yaw = float(sharedRandom().range(0, 360));
        placement->rovivuRotate = yaw;
        point->setEulerAngles({0, yaw, 0});
        AddTarget(row, number, *placement);
    }

    /// Where those from a spawn point leave the ground on their way.
    void AddTarget(const ConfigLevelDesignPositionRecord& row, int number, RovivuPlacement& placement) {
        const Numbers jump(row.JumpPoint, ';');
        // All four at 0, as from an empty text, means that there is no jump. A jump point at the
        // origin therefore needs an angle other than 0 to count.
        if (jump.vector() == Vector3() && jump[3] == 0) return;
        const Handle<SceneObject> target =
            PlaceAt(format("JumpPos_{0}_{1}", number, row.ID), jump.vector(), {0, jump[3], 0}, targetPoints);
        placement.Target = {target};
        target->add<RovivuWayPoint>()->ActionType = row.WayPointActionType;
        const Handle<WayPointPath> path = target->add<WayPointPath>();
        path->myType = WayPointPath::MyType(row.WayPointPathType);
        path->AutoGenerateNode(jump.vector(), Numbers(row.WayPoint, ';').vector(),
                               Numbers(row.TopWallPoint1, ';').vector(),
                               Numbers(row.TopWallPoint2, ';').vector());
    }

    void AddFlyingRoute(const ConfigLevelDesignPositionRecord& row) {
        const List<Vector3> points = ReadPoints(row.FlyingPath, ';');
        const auto registry = world().first<FlyRouteManager>();
        // Below the scene's FlyRouteManager if there is one, whose older children are gone by now,
        // otherwise below the root of the design.
        const Handle<SceneObject> way = create(format("FlyingPath_{0}_{1}", flyingRoutes++, row.ID),
                                               registry ? Handle<SceneObject>(&registry->object()) : root);
        const Handle<Path> path = AddPath(way, points, 1);
        const Handle<QRoute> route = way->add<QRoute>();
        route->spline = path;
        route->numSegments = points.size();

        const auto box = PartNamed("BoxArea", row.ExtentData, ';');
        const List<std::string> parts = split(box.value_or(""), '*');  // key, size, centre
        // "A*4,2,6*0,3,0" is an area with key A, size (4, 2, 6) and centre (0, 3, 0). The first
        // row with a key makes its area; later ones with that key, like rows without a BoxArea,
        // add just their route.
        if (parts.size() < 3 || batAreas.contains(parts[0])) return;
        const Handle<SceneObject> area = PlaceAt(format("GeneratedBatAttackArea_{0}", batAreas.size() + 1),
                                                 Numbers(parts[2], ',').vector(), {},
                                                 &TheOnly<BatAreaManager>("BatAreaManager")->object());
        const Handle<BatAttackArea> attackArea = area->add<BatAttackArea>();
        attackArea->Size = Numbers(parts[1], ',').vector();
        batAreas.add(parts[0], attackArea);
    }

    /// Ravens of one key circle on the same way.
    void AddRavenPath(const ConfigLevelDesignPositionRecord& row, const std::string& circle) {
        constexpr int kJoiningNodes = 3;
        const List<std::string> parts = split(circle, '*');  // key, points
        List<Vector3> points = ReadPoints(row.FlyingPath, ';');
        // Without a point there would be no last one to repeat below.
        if (parts.size() < 2 || points.empty()) return;
        const Handle<SceneObject> ravens = &TheOnly<RavenSplineManager>("RavenSplineManager")->object();
        // The last point is repeated three times, so five points make eight nodes, and numEndNodes
        // below must name the same three. Each is copied before it is added, as the list may move
        // its elements when it grows.
        for (int i = 0; i < kJoiningNodes; ++i) points.add(Vector3(points.last()));

        const Handle<SceneObject> way =
            create(format("Appear_{0}_{1}", ravenPaths.size(), row.ID), create("GeneratedAppear", ravens));
        const Handle<RavenAppearPath> path = way->add<RavenAppearPath>();
        path->appearSpline = AddPath(way, points, 0);
        const Handle<SceneObject> moves = create("GeneratedMove", ravens);
        // The first row of a key lays the circle. Later rows with that key share it, and the
        // points they give for it are not read.
        if (!ravenCircles.contains(parts[0])) {
            const Handle<Path> move =
                AddPath(create("Move_" + parts[0], moves), ReadPoints(parts[1], ','), 0);
            move->closed = true;
            ravenCircles.add(parts[0], move);
        }
        path->moveSpline = ravenCircles.at(parts[0]);
        path->numEndNodes = kJoiningNodes;
        path->val = 0.2f;
        path->alpha = 5;
        // After both splines and all numbers are set, because it works on them.
        path->Calculate();
        ravenPaths.add(path);
    }

    Gameplay& battle;
    Handle<SceneObject> root, spawnPoints, targetPoints;
    int flyingRoutes = 0;
    List<Handle<RavenAppearPath>> ravenPaths;
    // By the key in front of '*', which lets several rows share one circle.
    OrderedMap<std::string, Handle<Path>> ravenCircles;
    OrderedMap<std::string, Handle<BatAttackArea>> batAreas;
};

void Gameplay::InitSpawnPointV3() {
    const bool isDesigned = system->missiontype() == MissionType::Normal;
    // Before the return below, so that the links are set in every mode: the scene's default ones
    // are off for a designed mission and on for the others.
    if (const auto links = NavMeshLinkManager::Instance()) links->ActiveNavMeshLinksDefault(!isDesigned);
    if (!isDesigned) return;
    // Has to happen before the rows are read: their new routes hang below the same object and
    // would be destroyed with the old ones.
    if (const auto routes = world().first<FlyRouteManager>()) routes->object().destroyChildren();

    ConfigManager& tables = ConfigManager::instance();
    LevelDesign design(*this);
    const auto level =
        tables.ConfigLevelInfo()->FirstWith(&ConfigLevelInfoRecord::Mission, currBattle->missionID);
    // A level without such a record simply has no extras; its rows are still placed.
    if (level) design.AddSceneExtras(level->ExtentData);
    const Shared<ConfigLevelDesignPosition> places = tables.configLevelDesignPosition();
    for (const auto& row : places->AllWith(&ConfigLevelDesignPositionRecord::Mission, missionID))
        design.Add(*row);
    design.Finish();
    // LayEggs puts its eggs below this object, so the design has to be made before the eggs are
    // laid.
    levelDesign = design.Root();
}

}  // namespace QProject
