#pragma once

#include <string>

#include "engine/object/Component.h"

namespace engine {

class Texture;

/// Stands in for a player of films: every film is a plain dark picture of 1280 by 720, without sound.
class VideoPlayer : public Component {
public:
    std::string clip;  ///< name of the film

    void prepare();  ///< it is prepared in the next frame
    bool isPrepared() const { return isPrepared_; }
    void play() { isPlaying_ = true; }
    void stop() { isPlaying_ = isPreparing_ = isPrepared_ = false; }
    bool isPlaying() const { return isPlaying_; }
    Handle<Texture> texture() const { return texture_; }  ///< none before it was prepared

    void frame() override;
    void destroyed() override;

private:
    Handle<Texture> texture_;
    bool isPreparing_ = false, isPrepared_ = false, isPlaying_ = false;
};

}  // namespace engine
