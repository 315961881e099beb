#pragma once
#include <memory>
#include <string>

#include "engine/draw/picture.h"
#include "engine/draw/render/texture.h"
#include "engine/scene/component.h"

namespace Engine {

class FilmStream;
class LiveSound;

// Shows a film on the image of its object, and lets its sound be heard: one of the content ("films/hello"), or one from
// the net (MP4, WebM, HLS). It is read and decoded away from the main thread. The sound leads and the picture follows,
// so they stay together however long a frame takes.
//
// One film is open at a time. What a closed or replaced one still had to show, say or tell is gone for good.
class Film : public Component {
public:
    enum class News {
        Ready,     // it can begin
        Resized,   // the size of its picture is known, or another one
        Started,   // the first picture is seen
        Finished,  // it was played to its end
        Failed,    // it can't be shown, or not any further; the log says why
    };

    Film();
    ~Film() override;

    void Describe(Fields& field) override;
    void OnUpdate() override;
    void OnDisabled() override { Close(); }

    void Open(const std::string& address);  // it waits at its beginning
    void Play();                            // as soon as it is ready; goes on after a pause
    void Pause();
    void Close();

    bool IsPlaying() const { return _isPlaying; }  // also while it waits for the net
    double Position() const { return _position; }  // seconds
    Vec2 Size() const { return _picture.size; }    // of the picture, in its pixels; 0 until it is known

    Event<News> onNews;
    float volume = 1;

private:
    bool Tell(News news);  // whether the same film is still open afterwards
    void ConnectSound();
    void Advance();
    bool Show();
    void Fail();

    std::string _address;
    std::shared_ptr<FilmStream> _stream;  // none: closed
    std::unique_ptr<LiveSound> _sound;
    Texture _texture;
    Picture _picture;
    double _position = 0;
    bool _isReady = false;
    bool _hasStarted = false;
    bool _isPlaying = false;
};

}  // namespace Engine
