#pragma once

#include "core/Game.h"
#include "engine/base/Date.h"
#include "engine/object/Component.h"

namespace engine {
class Image;
class Label;
class SceneObject;
}  // namespace engine

namespace QProject {

struct ConfigPromotionPacksRecord;

/// One offer on the world map, with the time that is left of it.
class PromotionIconUI : public Component {
public:
    // Set in the template.
    Handle<Image> imgIcon;
    Handle<SceneObject> objTime;
    Handle<Label> txtTime;

    Shared<ConfigPromotionPacksRecord> packsRecord;  ///< none for the golden fortune

    void Init(const Shared<ConfigPromotionPacksRecord>& configPromotionPacksRecord);
    void InitForGoldenFortune();
    void OnClick();

    void frame() override;

private:
    void CountDown(const Date& end, int minutesInAll, bool byServer);
    static void OpenGoldenFortune();

    Date endTime;
    int durationInMins = 0;      ///< of the whole offer; the time's colour goes by it
    bool useServertime = false;  ///< else the device's
    bool isSeasonPassExclusivePack = false;
};

}  // namespace QProject
