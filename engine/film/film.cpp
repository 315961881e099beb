/*
 * Plays a film in step with the app's updates: the stream decodes ahead on its own thread, and
 * OnUpdate takes from it what is due. Once the stream is ready, Ready is raised a single time;
 * then Advance sets the position from the sound or the clock, and Show puts the picture due at
 * that position on the image. Whoever hears the news may close or replace the film at once, so the
 * work goes on after Tell only when it gives true.
 */
#include "engine/film/film.h"

#include "engine/base/app_settings.h"
#include "engine/base/log.h"
#include "engine/data/content.h"
#include "engine/film/film_stream.h"
#include "engine/sound/live_sound.h"
#include "engine/time/clock.h"
#include "engine/ui/image.h"

namespace Engine {
namespace {

const Registered<Film> registered;

bool IsFromNet(const std::string& address) { return address.find("://") != address.npos; }

}  // namespace

Film::Film() = default;
Film::~Film() = default;

void Film::Describe(Fields& field) { FIELDS(field, volume); }

void Film::Open(const std::string& address) {
    Close();
    const std::string file = IsFromNet(address) ? address : Content::Folder() + "/" + address + ".mp4";
    _stream = std::make_shared<FilmStream>(file);
    _address = address;
}

void Film::Play() { _isPlaying = bool(_stream); }
void Film::Pause() { _isPlaying = false; }

void Film::Close() {
    _sound.reset();
    _stream.reset();
    if (auto image = Get<Image>(); image && image->picture == &_picture) image->picture = nullptr;
    // A size of zero makes the next film's first picture count as resized, so the texture is made
    // anew for it.
    _picture.size = {};
    _position = 0;
    _isReady = _hasStarted = _isPlaying = false;
}

void Film::OnUpdate() {
    if (!_stream) return;
    const bool isStepped = !AppSettings::Current().hasWindow;
    if (isStepped && !IsFromNet(_address)) _stream->WaitForDecoder();
    if (!_stream->IsReady()) return;
    // The stream may be empty while its last samples are still being heard. A film that breaks off
    // therefore plays what was read before it fails.
    const bool isAtEnd = _stream->IsAtEnd() && !(_sound && _sound->IsHeard());
    if (isAtEnd && !_stream->Problem().empty()) return Fail();
    if (!std::exchange(_isReady, true)) {
        ConnectSound();
        if (!Tell(News::Ready)) return;
    }
    Advance();
    // isAtEnd dates from before Show, so the last picture stays for at least one update before
    // Finished is raised.
    if (!Show() || !_isPlaying || !isAtEnd || _position < _stream->Length()) return;
    _isPlaying = false;
    onNews.Raise(News::Finished);
}

void Film::Fail() {
    Log::Error(this, "The film {0} can't be shown: {1}", _address, _stream->Problem());
    Close();
    onNews.Raise(News::Failed);
}

void Film::ConnectSound() {
    if (!_stream->HasSound()) return;
    // The function has its own share of the stream, which thus lives as long as samples may be
    // asked of it.
    const auto make = [stream = _stream](int frames) { return stream->TakeSound(frames); };
    _sound = std::make_unique<LiveSound>(_address, FilmStream::SoundRate, make);
}

// The sound says how far the film is, as long as there is any.
void Film::Advance() {
    if (_sound) {
        _sound->isPlaying = _isPlaying;
        _sound->volume = volume;
    }
    if (_sound && _sound->IsHeard()) _position = _sound->Position();
    else if (_isPlaying && _stream->HasPictures() && (!_sound || _stream->LacksSound()))
        _position += Clock::UnscaledDelta();
}

// Gives false when somebody who heard of it has closed the film.
bool Film::Show() {
    const auto frame = _isPlaying ? _stream->TakeFrame(_position) : std::nullopt;
    if (!frame) return true;
    const Vec2 size{float(frame->width), float(frame->height)};
    const bool isResized = size != _picture.size;
    if (isResized) {
        _texture.Make(frame->width, frame->height);
        _picture.texture = &_texture;
        _picture.size = size;
        _picture.drawn = {{0, 0}, size};
        _picture.uv = {{0, 0}, {1, 1}};
    }
    _texture.Write(0, 0, 0, frame->width, frame->height, frame->pixels.data());
    if (auto image = Get<Image>()) image->picture = &_picture;
    if (isResized && !Tell(News::Resized)) return false;
    return std::exchange(_hasStarted, true) || Tell(News::Started);
}

bool Film::Tell(News news) {
    const std::weak_ptr<FilmStream> told = _stream;
    onNews.Raise(news);
    // After Close both pointers can be null and would compare as equal, so expired has to be
    // tested first.
    return !told.expired() && told.lock() == _stream;
}

}  // namespace Engine
