/*
 * Holds where the player stands in a scene, how the player moves during a mission, and the limits
 * for turning. Positions are found by scene together with either their index within it or their
 * own ID; these two numbers are not interchangeable.
 */
#include "config/positions/ConfigPlayerPosition.h"

#include "config/TableClass.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"

namespace QProject {

DESCRIBE(ConfigPlayerPositionRecord) {
    FIELDS(PlayerPosId, SceneId, PosIndex, PosX, PosY, PosZ, RotateMinX, RotateMaxX, RotateMinY, RotateMaxY,
           PlayerY, SwitchL, SwitchM, SwitchR, LightRot);
}
DESCRIBE(PlayerMovingRecord) {
    FIELDS(missionId, Wave, Group, time, PlayerPos, Speed, rotateSpeed, isMoveForward);
}
DESCRIBE(SwitchDirectionConfig) {
    FIELDS(IDMap, L, M, R);
}
DESCRIBE(ConfigSceneRotateRecord) {
    FIELDS(IDScene, minX, maxX, minY, maxY, PlayerY);
}
static const RegisterTable<ConfigPlayerPosition> kConfigPlayerPosition("ConfigPlayerPosition");
static const RegisterTable<ConfigPlayerMoving> kConfigPlayerMoving("ConfigPlayerMoving");
static const RegisterTable<ConfigSwitchDirection> kConfigSwitchDirection("ConfigSwitchDirection");
static const RegisterTable<ConfigSceneRotate> kConfigSceneRotate("ConfigSceneRotate");

// Expects three parts: "10;20;30" gives that vector, and "10;x;30" gives 10, 0, 30, as an
// unreadable part becomes 0. Any other number of parts, as in an empty cell, gives nothing, which
// differs from a rotation of zero.
std::optional<Vector3> ConfigPlayerPositionRecord::GetModifiedLightRot() const {
    const List<std::string> parts = split(LightRot, ';');
    if (parts.size() != 3) return std::nullopt;
    return Vector3{parseOr(parts[0], 0.0f), parseOr(parts[1], 0.0f), parseOr(parts[2], 0.0f)};
}

Shared<ConfigPlayerPositionRecord> ConfigPlayerPosition::GetConfigBySceneId(int sceneid, int pos) const {
    return FirstWhere([&](const Row& row) { return row.SceneId == sceneid && row.PosIndex == pos; });
}

// The result follows the order of the table, not that of the scenes. A scene listed twice brings
// its rows twice.
auto ConfigPlayerPosition::GetConfigBySceneIds(const List<std::uint16_t>& sceneIds) const -> RowList {
    RowList rows;
    for (const Shared<Row>& row : records) {
        for (const std::uint16_t scene : sceneIds) {
            if (scene == row->SceneId) rows.add(row);
        }
    }
    return rows;
}

// Unlike the overload above, this picks a single row: the ID has to match, and its scene has to be
// among those given. With an empty list of scenes nothing matches.
Shared<ConfigPlayerPositionRecord> ConfigPlayerPosition::GetConfigBySceneIds(
    const List<std::uint16_t>& sceneIds, std::uint16_t id) const {
    return FirstWhere(
        [&](const Row& row) { return row.PlayerPosId == id && sceneIds.contains(row.SceneId); });
}

}  // namespace QProject
