/*
 * Fills a note about one part of a model and ties the two together with a line. Init chooses
 * texts, side and mark, then UpdatePosition follows the part in each frame, since the model can
 * turn. Two countdowns run on scaled time: one takes the mark away, the other brings the line back
 * after a drag.
 */
#include "battle/hud/gauges/PreviewNote.h"

#include "core/TimeScaleManager.h"
#include "core/definitions/CountryUseLanguages.h"
#include "core/system/QSystem.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"
#include "engine/ui/Box.h"
#include "engine/ui/Label.h"
#include "ui/widgets/preview/ModelPicture.h"

namespace QProject {

void PreviewNote::Init(const RovivuPreviewRecord& mainRecord, NoteType type, const std::string& text,
                       PreviewSide side, const Handle<SceneObject>& followed) {
    constexpr int kThaiSize = 20;
    if (QSystem::instance()->langUseByCountry() == CountryUseLanguages::TH) content->setFontSize(kThaiSize);
    // For the beacon one text holds both title and content, divided by a semicolon. Unless there
    // are exactly two pieces, both labels stay as they are.
    if (mainRecord.name != "BEACON") {
        title->setText(type == NoteType::WEAK ? "WEAK POINT" : "VERY DANGER");
        content->setText(text);
    } else if (const List<std::string> pieces = split(text, ';'); pieces.size() == 2) {
        title->setText(pieces[0]);
        content->setText(pieces[1]);
    }
    part = followed;
    begin = side == PreviewSide::left ? leftBeginPoint : rightBeginPoint;
    mark = type == NoteType::WEAK ? weapoint : dangerPoint;
    // Without a part to point at, the edges, marks and line are all hidden.
    leftPoint->setActive(part && side == PreviewSide::left);
    RightPoint->setActive(part && side == PreviewSide::right);
    for (const Handle<SceneObject>& one : {dangerPoint, weapoint}) one->setActive(part && one == mark);
    line->object().setActive(bool(part));
    countDelayLine = 0;
    countTime = SHOW_TIME;
    UpdatePosition();
}

void PreviewNote::UpdatePosition() {
    if (!part || !picture) return;
    // Only the mark goes when the time is up; the line keeps following.
    if ((countTime -= TimeScaleManager::ScaleDeltaTime()) < 0) mark->setActive(false);
    const Vector3 end = picture->PlaceIn(object(), part->position());
    ModelPicture::PlaceLine(*line, object().toLocal(begin->position()), end);
    mark->setLocalPosition(end);
}

void PreviewNote::frame() {
    UpdatePosition();
    // The first test stops the countdown after it has run out, so the line is switched on once per
    // drag.
    if (countDelayLine > 0 && (countDelayLine -= TimeScaleManager::ScaleDeltaTime()) <= 0)
        line->object().setActive(bool(part));
}

void PreviewNote::OnDrag() {
    // Each further drag starts the delay again, which keeps the line hidden until the dragging
    // ends.
    countDelayLine = DELAY_SHOW_LINE;
    line->object().setActive(false);
}

DESCRIBE(PreviewNote, Component) {
    FIELDS(SHOW_TIME, DELAY_SHOW_LINE, title, content, leftPoint, RightPoint, leftBeginPoint,
           rightBeginPoint);
    FIELDS(dangerPoint, weapoint, line);
}

}  // namespace QProject
