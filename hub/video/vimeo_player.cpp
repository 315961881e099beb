/*
 * Turns a link into a playing film. Films of the content and links to files are opened directly;
 * for other links the service is asked, and the stream that suits the resolution is opened.
 * PlayVideo stops the earlier film and search first, so an old answer can't replace a newer film.
 * A search that fails only logs a warning, and the caller notices it by the silence.
 */
#include "hub/video/vimeo_player.h"

#include <algorithm>

#include "core/services/user_settings.h"
#include "engine/base/log.h"
#include "engine/data/json.h"
#include "engine/net/address.h"
#include "engine/net/http.h"

namespace Hub {

using namespace Engine;

static const Registered<FilmService, VimeoPlayer> registered;

static bool IsFile(std::string_view link) {
    // Leaves out the query, so "a.mp4?x=1" is a file. The endings are compared with case, so
    // "a.MP4" is not.
    const std::string_view path = link.substr(0, link.find('?'));
    return std::ranges::any_of(std::initializer_list<std::string_view>{".mp4", ".webm", ".m3u8"},
                               [path](std::string_view end) { return path.ends_with(end); });
}

// { "streams": [{ "height": 360, "url": "https://..." }] }: the largest that isn't larger than wanted, or the smallest.
static std::string StreamIn(const Json& answer, int wanted) {
    std::string found;
    int best = 0;
    for (const Json& stream : answer["streams"].items) {
        const int height = int(stream["height"].real);
        // With 360 wanted and heights of 720, 240, 360 and 540, it takes 720, then 240 because 720
        // was too large, then 360, and passes over 540.
        const bool isBetter = height <= wanted ? best > wanted || height > best : height < best;
        if (!found.empty() && !isBetter) continue;
        best = height;
        found = stream["url"].text;
    }
    return found;
}

void FilmService::Describe(Fields& field) { FIELDS(field, address, token, testToken); }

void VimeoPlayer::Describe(Fields& field) { FIELDS(field, _service, _film, resolution, autoPlay); }

void VimeoPlayer::OnCreated() { Services::TakeUserSettings(*_service); }

void VimeoPlayer::PlayVideo(const std::string& link) {
    Stop();
    const bool isOfContent = link.find("://") == link.npos && link.starts_with("films/");
    if (isOfContent || IsFile(link)) Open(link);
    else _search = Start(FindStream(link));
}

void VimeoPlayer::Stop() {
    _search.End();
    _film->Close();
}

Task<> VimeoPlayer::FindStream(std::string link) {
    if (link.empty() || _service->address.empty()) {
        Log::Warning(this, "There is no film service to ask for \"{0}\"", link);
        co_return;
    }
    const HttpRequest question{.url = _service->address + "/" + Escaped(link),
                               .headers = {{"Authorization", "bearer " + _token}},
                               .mostBytes = 64 << 10};
    const HttpResponse answer = co_await Http::Send(question);
    if (!answer.IsSuccess()) {
        Log::Warning(this, "The film service says nothing about \"{0}\": {1}", link, answer.Failure());
        co_return;
    }
    std::string stream;
    // An answer that can't be read leaves the stream empty, so the check below warns as well and
    // opens nothing.
    try {
        stream = StreamIn(Json::Parse(answer.body, "the film service's answer"), resolution);
    } catch (const JsonError& error) {
        Log::Warning(this, "{0}", error.what());
    }
    if (stream.find("://") == stream.npos) Log::Warning(this, "The film service has no stream of \"{0}\"", link);
    else Open(stream);
}

void VimeoPlayer::Open(const std::string& address) {
    _film->Open(address);
    if (autoPlay) _film->Play();
}

}  // namespace Hub
