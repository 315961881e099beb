/*
 * Makes a film by running the app without a window, on a clock that moves one frame at a time, and
 * handing its pictures and sound to a writer. Beside each film lies a recipe: a fingerprint, then
 * the list of things the film used. To find out whether a film is still good, the listed things
 * are looked up again in the content and the recipe is built anew; if both are equal, the film
 * stays. The recipe is written last, so a film without one counts as not made.
 */
#include "tools/film/filming.h"

#include <malloc.h>

#include <filesystem>
#include <map>
#include <stdexcept>

#include "engine/app/app.h"
#include "engine/base/log.h"
#include "engine/data/content.h"
#include "engine/data/json.h"
#include "engine/data/workers.h"
#include "engine/draw/picture.h"
#include "engine/draw/pixels.h"
#include "engine/draw/render_texture.h"
#include "engine/draw/renderer.h"
#include "engine/draw/text/font.h"
#include "engine/figure/clips/clip_book.h"
#include "engine/figure/rig.h"
#include "engine/scene/scenes.h"
#include "engine/scene/template.h"
#include "engine/sound/sound_clip.h"
#include "engine/sound/sound_mixer.h"
#include "engine/time/clock.h"
#include "hub/video/stage/screenplay.h"
#include "tools/bake/files.h"
#include "tools/bake/fingerprint.h"
#include "tools/film/film_writer.h"

namespace fs = std::filesystem;
using namespace Engine;

namespace FilmMaker {
namespace {

constexpr int Version = 3;  // count up when the same text gives another film than before
constexpr Vec2 Size{960, 540};
const std::string Draft = "draft of ";  // begins the recipe of one

// Time stands still until Make counts a frame up: after 50 frames it is 2 seconds, however long
// they took to draw. Waiting returns at once and the date is fixed, so neither the machine's speed
// nor the day gets into the film.
struct FrameClock : ClockSource {
    long frames = 0;

    double Seconds() override { return double(frames) / FilmWriter::FramesPerSecond; }
    DateTime Utc() override { return DateTime::At(2026, 6, 1, 12); }
    double UtcOffset(DateTime) override { return 0; }
    void WaitUntil(double) override {}
};

// Tells what things of the content are made of.
class Ingredients {
public:
    explicit Ingredients(const std::string& content)
        : _content(content),
          _index(Json::Read(content + "/index.json")),
          _drawings(Json::Read(content + "/drawings.json")) {
        List("pictures", _drawings);
        List("sounds", _index["sounds"]);
        List("fonts", _index["fonts"]);
    }

    const Json& Texts() const { return _index["texts"]; }
    // Pictures, sounds and fonts answer with their entry in the lists, anything else with its own
    // file: "films/hello_song" is read from films/hello_song.json. What is gone gives an empty
    // text instead of an exception.
    std::string Of(const std::string& thing) const {
        const auto found = _entries.find(thing);
        if (found != _entries.end()) return found->second->Write(false);
        const std::string file = _content + "/" + thing + ".json";
        return fs::exists(file) ? Bake::ReadFile(file) : "";
    }

private:
    void List(const std::string& folder, const Json& list) {
        for (const Json& entry : list.items) _entries[folder + "/" + entry.items[0].text] = &entry;
    }

    std::string _content;
    Json _index, _drawings;
    // Points into _index and _drawings, so these must not change once the constructor has filled
    // it, and a copy of this object would still point into the first one.
    std::map<std::string, const Json*> _entries;
};

// The list of all that a film has used, and what it was like then.
std::string Recipe(const Ingredients& ingredients, const std::vector<std::string>& things) {
    // The version is part of the fingerprint, so counting it up makes every recipe stale. The
    // order of things counts too, which is why IsUpToDate keeps the order it reads.
    Bake::Fingerprint madeOf(Version);
    std::string list;
    for (const std::string& thing : things) {
        madeOf.Add(ingredients.Of(thing));
        list += thing + "\n";
    }
    return madeOf.Text() + "\n" + list;
}

template <class T>
void AddMade(std::vector<std::string>& things) {
    for (const T* made : Content::FindMade<T>()) things.push_back(std::string(T::Folder) + "/" + made->Key());
}

// All that the content was asked for since the app began.
std::vector<std::string> ThingsUsed(const std::string& film) {
    std::vector<std::string> things{"films/" + film};
    AddMade<Picture>(things);
    AddMade<SoundClip>(things);
    AddMade<Font>(things);
    AddMade<Template>(things);
    AddMade<Rig>(things);
    AddMade<ClipBook>(things);
    return things;
}

// The app gives large memory back at once. Here each frame needs as much again, and fresh memory takes longer than all
// the rest of a frame.
void KeepLargeMemory() {
#ifdef M_MMAP_THRESHOLD
    mallopt(M_MMAP_THRESHOLD, 32 * 1024 * 1024);
    mallopt(M_TRIM_THRESHOLD, 256 * 1024 * 1024);
#endif
}

// What goes wrong on the stage would be seen in every film that is made of it.
class Listener : public Referable {
public:
    Listener() { Log::Event_Written().Add(this, &Listener::Hear); }
    void Check() const {
        if (!_first.empty()) throw std::runtime_error(_first);
    }

private:
    void Hear(const Log::Line& line) {
        // What is only odd about the machine spoils no film.
        const bool isAboutStage = line.level == Log::Level::Warning && line.context;
        // Keeps only the first problem, as later ones often follow from it. It is thrown by Check,
        // not here in the middle of logging.
        if ((isAboutStage || line.level == Log::Level::Error) && _first.empty()) _first = line.text;
    }
    std::string _first;
};

bool IsUpToDate(const Filming& film, const Ingredients& ingredients) {
    if (!fs::exists(film.File(".mp4")) || !fs::exists(film.File(".made"))) return false;
    const std::string recipe = Bake::ReadFile(film.File(".made"));
    std::vector<std::string> things;
    // Skips the first line, the fingerprint, and takes each line after it as a thing. Without any
    // line break, npos + 1 wraps to 0 and the list stays empty.
    for (std::size_t at = recipe.find('\n') + 1, end; (end = recipe.find('\n', at)) != recipe.npos; at = end + 1) {
        things.push_back(recipe.substr(at, end - at));
    }
    const std::string now = Recipe(ingredients, things);
    // A draft is content with a whole film or a draft, but a whole film never accepts a draft's
    // recipe, so it replaces the draft.
    return recipe == now || (film.isDraft && recipe == Draft + now);
}

}  // namespace

std::vector<Filming> FilmsToMake(const std::string& content, bool areDrafts) {
    const Ingredients ingredients(content);
    std::vector<Filming> films;
    for (const Json& text : ingredients.Texts().items) {
        if (!text.text.starts_with("films/")) continue;
        const std::string name = fs::path(text.text).stem();
        films.push_back({content, name, true, areDrafts});
        // Searches the plain characters without parsing, so it relies on the colon following the
        // name directly.
        const bool isSong = Bake::ReadFile(content + "/" + text.text).find("\"words\":") != std::string::npos;
        if (isSong) films.push_back({content, name, false, areDrafts});  // a second time, without its words
    }
    std::erase_if(films, [&](const Filming& film) { return IsUpToDate(film, ingredients); });
    return films;
}

void Filming::Make() const {
    // Stands before the app, so that problems while it starts and loads count as well.
    const Listener listener;
    const auto clock = std::make_shared<FrameClock>();
    Clock::Use(clock);
    App app({.title = film,
             .content = content,
             .data = fs::temp_directory_path() / "films",
             .firstScene = {},
             .size = Size,
             .hasWindow = false});
    KeepLargeMemory();
    const Json* text = Content::Text("films", film);
    if (!text) throw std::runtime_error("there is no text of it");
    Content::Put("scenes", "film", *text);
    Scenes::Load("film");
    while (!Scenes::Active()) app.Frame();
    auto screenplay = Scenes::Active()->Root().GetInChildren<Hub::Screenplay>();
    if (!screenplay) throw std::runtime_error("it has no screenplay");
    if (!hasWords) screenplay->LeaveOutWords();

    const std::string unfinished = File(".new.mp4");
    FilmWriter writer(unfinished, int(Size.x), int(Size.y));
    SoundMixer::Record([&](std::span<const float> sound) { writer.Add(sound); });
    // A draft draws frames 0, 25, 50 and so on, each shown for 25 frames. The frames between still
    // run, undrawn, so that stage and sound go on as in a whole film.
    const int each = isDraft ? FilmWriter::FramesPerSecond : 1;
    for (int frame = 0; frame < int(screenplay->Seconds() * FilmWriter::FramesPerSecond); ++frame) {
        // Work in the background ends before each frame, so what a frame shows doesn't depend on
        // how fast the workers are.
        Workers::WaitForAll();
        ++clock->frames;
        const bool isSeen = frame % each == 0;
        app.Frame(isSeen);
        if (isSeen) writer.Add(Pixels::Of(Renderer::Surface().GetPicture()), each);
    }
    SoundMixer::Record({});
    // Throws before the old film is touched; only the unfinished file is left behind.
    listener.Check();
    writer.Finish();
    fs::remove(File(".made"));  // it tells of the old one
    fs::rename(unfinished, File(".mp4"));
    Bake::WriteFile(File(".made"), (isDraft ? Draft : "") + Recipe(Ingredients(content), ThingsUsed(film)));
}

}  // namespace FilmMaker
