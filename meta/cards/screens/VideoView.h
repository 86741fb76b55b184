#pragma once

#include "ui/navigation/View.h"

namespace engine {
class Bundle;
class Image;
class Label;
class SoundSource;
class VideoPlayer;
}  // namespace engine

namespace QProject {

class CardUI;
class Download;

/// Tells of a thing and plays its film, which it fetches first where that is needed.
class VideoPanel : public Component {
public:
    // Set in the template.
    Handle<engine::CanvasGroup> canvasGroup;
    Handle<Picture> rawImage;
    Handle<VideoPlayer> videoPlayer;
    Handle<SoundSource> audioSource;
    Handle<Download> download;

    Handle<Bundle> BundleVideo;  ///< of the last film

    void OnCloseClick();

protected:
    void Play(const std::string& film);  ///< by the name of its bundle; empty: there is none

private:
    Routine PlayVideo(std::string film);
    Routine Fetch(std::string file);
};

/// That of a card.
class CardVideoPanel : public VideoPanel {
public:
    // Set in the template.
    Handle<Label> cardName, cardDes;
    Handle<CardUI> cardUI;

    void ShowVideo(int cardID);
};

/// That of a gun's skin.
class GunSkinVideoPanel : public VideoPanel {
public:
    // Set in the template.
    Handle<Label> Name, Des;
    Handle<Image> Icon;

    void ShowVideo(const std::string& skinId);  ///< "<picName>_<index>"
};

/// The preview of a card or skin. Who shows "Screen_PreviewVideoView" then calls `Instance()->SetUpVideo`.
class VideoView : public View {
public:
    enum class MyType : std::int32_t { Card, GunSkin };

    static Handle<VideoView> Instance();

    // Set in the template.
    Handle<CardVideoPanel> cardVideoPanel;
    Handle<GunSkinVideoPanel> gunSkinVideoPanel;
    Handle<Label> titleText;

    MyType myType = MyType::Card;
    std::string data;  ///< the card's number, or the skin's id
    std::string title;

    void SetUpVideo(MyType kind, std::string newData, std::string newTitle);
    void Close();
    void PreRender() override;
};

}  // namespace QProject
