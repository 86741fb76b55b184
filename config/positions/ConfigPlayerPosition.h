#pragma once

#include <optional>

#include "config/GConfigDataTable.h"
#include "engine/math/Vector3.h"

namespace QProject {

/// A place where the player stands in a battle scene, and how far the view turns there. Angles in degrees.
struct ConfigPlayerPositionRecord {
    std::uint16_t PlayerPosId = 0;
    std::uint16_t SceneId = 0;
    std::uint16_t PosIndex = 0;  ///< number of the place within its scene
    float PosX = 0, PosY = 0, PosZ = 0;
    float RotateMinX = 0, RotateMaxX = 0;
    float RotateMinY = 0, RotateMaxY = 0;
    float PlayerY = 0;                            ///< where the player faces
    float SwitchL = 0, SwitchM = 0, SwitchR = 0;  ///< where the player can switch between directions
    std::string LightRot;                         ///< empty, or 10;20;30

    std::optional<Vector3> GetModifiedLightRot() const;  ///< the light's own rotation here, if it has one
};

class ConfigPlayerPosition : public KeyedTable<ConfigPlayerPositionRecord, std::uint16_t> {
public:
    ConfigPlayerPosition() : KeyedTable("ConfigPlayerPosition", "PlayerPosId") {}

    Shared<Row> GetConfigBySceneId(int sceneid, int pos) const;
    RowList GetConfigBySceneId(int sceneid) const { return AllWith(&Row::SceneId, sceneid); }
    Shared<Row> GetConfigPlayerPosRecordById(std::uint16_t id) const { return FindByKey(id); }
    Shared<Row> GetConfigPosRecordById(std::uint16_t id) const { return FindByKey(id); }
    /// A scene that is listed twice gives its rows twice.
    RowList GetConfigBySceneIds(const List<std::uint16_t>& sceneIds) const;
    Shared<Row> GetConfigBySceneIds(const List<std::uint16_t>& sceneIds, std::uint16_t id) const;
};

/// A move of the player during a mission.
struct PlayerMovingRecord {
    std::uint16_t missionId = 0;
    std::uint16_t Wave = 0;   ///< from 1
    std::uint16_t Group = 0;  ///< moves of one group make one step
    float time = 0;
    std::uint16_t PlayerPos = 0;  ///< where to: a PosIndex of the scene
    float Speed = 0;
    float rotateSpeed = 0;
    bool isMoveForward = false;
};

class ConfigPlayerMoving : public GConfigDataTable<PlayerMovingRecord> {
public:
    ConfigPlayerMoving() : GConfigDataTable("ConfigPlayerMoving") {}
    RowList GetConfigsById(int missionid) const { return AllWith(&Row::missionId, missionid); }
};

/// Where the left, the middle and the right direction of a map face.
struct SwitchDirectionConfig {
    int IDMap = 0;
    float L = 0, M = 0, R = 0;
};

class ConfigSwitchDirection : public KeyedTable<SwitchDirectionConfig, int> {
public:
    ConfigSwitchDirection() : KeyedTable("ConfigSwitchDirection", "IDMap") {}
    Shared<Row> GetConfigByMapID(int IDMap) const { return FindByKey(IDMap); }
};

/// How far the view turns in a scene.
struct ConfigSceneRotateRecord {
    std::uint16_t IDScene = 0;
    float minX = 0, maxX = 0;
    float minY = 0, maxY = 0;
    float PlayerY = 0;  ///< height of the player
};

class ConfigSceneRotate : public KeyedTable<ConfigSceneRotateRecord, std::uint16_t> {
public:
    ConfigSceneRotate() : KeyedTable("ConfigSceneRotate", "IDScene") {}
    Shared<Row> GetConfigSceneRotateRecordByIDScene(std::uint16_t IDScene) const {
        return FindByKey(IDScene);
    }
};

}  // namespace QProject
