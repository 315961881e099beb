#include <map>
#include <sstream>

#include "tools/bake/bakery.h"
#include "tools/bake/sounds/samples.h"
#include "tools/bake/sounds/sound.h"

using Engine::Json;

namespace Bake {
namespace {

// All that the studio has to know: how the speaker speaks, what all lines of the text share, and the line's own.
Json WholeLine(const Json& cast, const Json& text, const Json& line) {
    const std::string& name = (line.Find("speaker") ? line : text)["speaker"].text;
    const Json* speaker = cast.Find(name);
    if (!speaker) throw std::runtime_error("there is nobody called \"" + name + "\" in cast.json");
    Json whole = Json::Object();
    for (const Json* part : {speaker, &text, &line}) {
        for (const Json& field : part->items) {
            if (field.name != "speaker" && field.name != "lines") whole.Set(field.name, field);
        }
    }
    if (line.kind == Json::Kind::Text) whole.Set("say", line.text);
    if (whole["say"].text.empty()) throw std::runtime_error("\"" + line.name + "\" says nothing");
    return whole;
}

// Lasts about as long as the line will, and marks its words, so that its scene can be played before it is recorded.
Recording Silence(const std::string& line) {
    double seconds = 0.2;
    Json marks = Json::List();
    std::istringstream words(line);
    for (std::string word; words >> word;) {
        Json mark = Json::List();
        mark.Add(seconds);
        seconds += 0.1 + 0.05 * double(word.size());
        mark.Add(seconds);
        mark.Add("=" + word.substr(0, word.find_last_not_of(".,:!?") + 1));
        marks.Add(std::move(mark));
    }
    const Samples silence{8000, 1, std::vector<float>(std::size_t(8000 * seconds))};
    return {EncodeOgg(silence), seconds, "", marks.Write(false)};
}

// Brings each line together with its recording, and leaves a list for the studio of what there is to do.
class Recordings {
public:
    explicit Recordings(Bakery& bakery) : _bakery(bakery) {
        if (const Source* source = bakery.sources.Find("cast.json")) _cast = Json::Parse(source->text, source->file);
        for (const Source* recording : bakery.sources.In("recordings")) _unused[recording->Key()] = recording;
    }

    void Take(const Source& source, const std::string& key, const Json& text, const Json& line) {
        const auto found = _unused.extract(key);
        Json whole;
        try {
            whole = WholeLine(_cast, text, line);
        } catch (const std::exception& mistake) {
            return _bakery.mistakes.Add(source.file, line.line, mistake.what());
        }
        const std::string madeOf = Fingerprint(whole.Write(false)).Text();
        const Recording recording = found ? ReadRecording(found.mapped()->file) : Silence(whole["say"].text);
        if (recording.madeOf != madeOf) {
            const std::string meanwhile = found ? "\" sounds as before" : "\" is silent";
            const std::string reminder = "\"" + whole["say"].text + meanwhile + " until tools/studio/record has run";
            _bakery.mistakes.AddForLater(source.file, line.line, reminder);
            whole.Set("madeOf", madeOf);
            whole.Set("from", source.file + ":" + std::to_string(line.line));
            _waiting.Set("recordings/" + key + ".ogg", std::move(whole));
        }
        // No two files of silence have the same bytes: a film with one would be made anew at each start.
        Sound sound{"voice/" + key, &source, Fingerprint(key, found ? recording.ogg : madeOf), {}};
        sound.Keep(_bakery.output, recording.ogg, recording.seconds, false, Json::Parse(recording.marks, key));
        _sounds.push_back(std::move(sound));
    }

    std::vector<Sound> Finish() {
        Json leftOver = Json::List();
        if (_bakery.mistakes.AreThere()) _unused.clear();  // a text that can't be read may need them
        for (const auto& [key, recording] : _unused) {
            _bakery.mistakes.AddForLater(recording->file, 1, "nobody says this any more");
            leftOver.Add(recording->path);
        }
        Json studio = Json::Object();
        studio.Set("record", std::move(_waiting));
        studio.Set("remove", std::move(leftOver));
        _bakery.output.Write("studio.json", studio.Write());
        return std::move(_sounds);
    }

private:
    Bakery& _bakery;
    Json _cast;
    std::map<std::string, const Source*> _unused;
    std::vector<Sound> _sounds;
    Json _waiting = Json::Object();
};

}  // namespace

std::vector<Sound> BakeVoices(Bakery& bakery) {
    Recordings recordings(bakery);
    for (const Source* source : bakery.sources.In("voices")) {
        bakery.Try([&] {
            const Json text = Json::Parse(source->text, source->file);
            const auto take = [&](const std::string& key, const Json& line) {
                bakery.Try([&] { recordings.Take(*source, key, text, line); });
            };
            if (text.Find("say")) take(source->Key(), text);
            for (const Json& line : text["lines"].items) take(source->Key() + "/" + line.name, line);
        });
    }
    return recordings.Finish();
}

}  // namespace Bake
