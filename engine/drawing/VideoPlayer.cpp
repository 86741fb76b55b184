/*
 * Goes through the steps of preparing a film without decoding one: prepare() raises a flag, and
 * the next frame() lowers it, reports the film as prepared and makes the dark picture if there is
 * none yet.
 */
#include "engine/drawing/VideoPlayer.h"

#include "engine/assets/Assets.h"
#include "engine/drawing/Texture.h"
#include "engine/object/Describe.h"

namespace engine {

void VideoPlayer::prepare() {
    isPrepared_ = false;
    isPreparing_ = true;
}

void VideoPlayer::frame() {
    // A stop() before this frame also lowers the flag, so the preparation is then dropped.
    if (!std::exchange(isPreparing_, false)) return;
    isPrepared_ = true;
    if (texture_) return;
    constexpr int kWidth = 1280, kHeight = 720;
    std::vector<Color32> dark(kWidth * kHeight, Color32{12, 13, 16, 255});
    texture_ = static_cast<Texture*>(
        &assets().keep(std::make_unique<Texture>(kWidth, kHeight, std::move(dark)), "Film"));
}

void VideoPlayer::destroyed() {
    assets().unload(texture_);
}

DESCRIBE(VideoPlayer, Component) {
    FIELDS(clip);
}

}  // namespace engine
