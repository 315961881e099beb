/*
 * Has a whole batch of utterances spoken in a single run of Festival and reads back their samples
 * and times. Batch writes a Scheme program with one call for each utterance and turns sounds
 * between slashes into made-up words. The program prints what it spoke in the order of the calls,
 * and ReadMarks takes one utterance at a time from that stream. Adding and reading must therefore
 * go through the utterances in the same order.
 */
#include "tools/bake/sounds/speech.h"

#include <algorithm>
#include <array>
#include <map>
#include <sstream>
#include <stdexcept>

#include "tools/bake/command.h"
#include "tools/bake/files.h"

namespace Bake {
namespace {

// Only CheckSounds compares a text with these; Speak doesn't.
constexpr std::array Sounds{"aa", "ae", "ah", "ao", "aw", "ax", "ay", "b", "ch", "d", "dh", "eh", "er", "ey",
                            "f",  "g",  "hh", "ih", "iy", "jh", "k",  "l", "m",  "n", "ng", "ow", "oy", "p",
                            "r",  "s",  "sh", "t",  "th", "uh", "uw", "v", "w",  "y", "z",  "zh"};

// Tells for each utterance its sounds with their ends, then each written word with the times of what is spoken for it
// ("5" or "let's" may be several).
constexpr std::string_view Program = R"((voice_cmu_us_slt_arctic_hts)
(define (tell_parts part)
  (if part (begin
    (format t "part %s %s\n" (item.feat part "word_start") (item.feat part "word_end"))
    (tell_parts (item.next part)))))
(define (tell_words word)
  (if word (begin
    (format t "word %s\n" (item.name word))
    (tell_parts (item.daughter1 word))
    (tell_words (item.next word)))))
(define (say text speed file)
  (set! hts_engine_params (append cmu_us_slt_arctic_hts::hts_engine_params (list (list "-r" speed))))
  (set! spoken (utt.synth (eval (list 'Utterance 'Text text))))
  (utt.save.wave spoken file 'riff)
  (format t "utterance\n")
  (mapcar (lambda (sound) (format t "sound %s %s\n" (item.name sound) (item.feat sound "end")))
          (utt.relation.items spoken 'Segment))
  (tell_words (utt.relation spoken 'Token)))
)";

// Finds "/b ax/" from a place on; returns its sounds and moves the place behind it.
bool NextSounds(const std::string& text, std::size_t& begin, std::size_t& end, std::vector<std::string>& sounds) {
    begin = text.find('/', end);
    const std::size_t close = begin == text.npos ? begin : text.find('/', begin + 1);
    if (close == text.npos) return false;
    end = close + 1;
    std::istringstream words(text.substr(begin + 1, close - begin - 1));
    sounds.clear();
    for (std::string sound; words >> sound;) sounds.push_back(sound);
    return true;
}

// Writes the program of a whole batch. Single sounds become made-up words, which it has to learn first.
class Batch {
public:
    void Add(const Utterance& utterance, const std::string& file) {
        std::string text;
        std::size_t done = 0, begin = 0, end = 0;
        // What lies between two pairs of slashes is copied as it is; `done` marks how far the text
        // has been taken over.
        for (std::vector<std::string> sounds; NextSounds(utterance.text, begin, end, sounds); done = end) {
            text +=
                utterance.text.substr(done, begin - done) + WordFor(sounds, utterance.text.substr(begin, end - begin));
        }
        text += utterance.text.substr(done);
        // Either character would end or change the Scheme string that the text is put into.
        std::ranges::replace(text, '"', ' ');
        std::ranges::replace(text, '\\', ' ');
        _calls << "(say \"" << text << "\" " << utterance.speed << " \"" << file << "\")\n";
    }

    // The lexicon comes before the calls, because a made-up word must be known when it is spoken.
    std::string Program() const { return std::string(Bake::Program) + _lexicon.str() + _calls.str(); }

    // How the author wrote a word.
    const std::string& Written(const std::string& word) const {
        // An unknown word comes back as the argument itself, so the reference must not outlive it.
        const auto found = _written.find(word);
        return found == _written.end() ? word : found->second;
    }

private:
    std::string WordFor(const std::vector<std::string>& sounds, const std::string& written) {
        // The sounds "b" and "ax" become "soundqbqax". No sound in the list has a "q" in it, so
        // different rows of sounds can't end up as the same word.
        std::string word = "sound", phones;
        for (const std::string& sound : sounds) {
            word += "q" + sound;
            phones += sound + " ";
        }
        // A word is taught only once, even if several utterances use it; the first spelling is the
        // one that Written returns.
        if (_written.emplace(word, written).second) {
            _lexicon << "(lex.add.entry '(\"" << word << "\" n (((" << phones << ") 1))))\n";
        }
        return word;
    }

    std::map<std::string, std::string> _written;
    std::ostringstream _lexicon, _calls;
};

// Reads up to the next "utterance" line, which it consumes, or to the end of the output. The first
// such line must be gone already.
std::vector<Utterance::Mark> ReadMarks(std::istream& told, const Batch& batch) {
    std::vector<Utterance::Mark> words, sounds;
    double time = 0;
    std::string what;
    while (told >> what && what != "utterance") {
        if (what == "word") {
            std::string word;
            told >> word;
            // The times stay 0 until a part with some length follows.
            words.push_back({0, 0, "=" + batch.Written(word)});
        } else if (what == "part") {
            double start = 0, end = 0;
            told >> start >> end;
            if (end <= start) continue;  // a comma
            // The first part sets the start and each later one moves the end, so a word spoken as
            // several covers them all.
            if (words.back().end == 0) words.back().start = start;
            words.back().end = end;
        } else {
            std::string sound;
            // Only ends are told, so a sound starts where the one before ended. Pauses ("pau") get
            // no mark but still move the time on.
            const double start = time;
            told >> sound >> time;
            if (sound != "pau") sounds.push_back({start, time, sound});
        }
    }
    // These words had no part that lasted, so nothing was spoken for them.
    std::erase_if(words, [](const Utterance::Mark& word) { return word.end == 0; });
    // Words go in before sounds, and the stable sort keeps that order for equal starts. This puts
    // a word in front of its first sound.
    words.insert(words.end(), sounds.begin(), sounds.end());
    std::ranges::stable_sort(words, {}, &Utterance::Mark::start);
    return words;
}

}  // namespace

void CheckSounds(const std::string& text) {
    std::size_t begin = 0, end = 0;
    for (std::vector<std::string> sounds; NextSounds(text, begin, end, sounds);) {
        for (const std::string& sound : sounds) {
            if (std::ranges::find(Sounds, sound) == Sounds.end()) {
                throw std::runtime_error("there is no sound \"" + sound + "\" in " + text.substr(begin, end - begin));
            }
        }
    }
}

// Fills the marks and samples of the utterances in place; none of the pointers may be null.
void Speak(std::vector<Utterance*>& utterances) {
    const Scratch scratch;
    Batch batch;
    // The index names the file both in the program and when the samples are read back.
    const auto fileOf = [&](std::size_t i) { return scratch.File(std::to_string(i) + ".wav"); };
    for (std::size_t i = 0; i < utterances.size(); ++i) batch.Add(*utterances[i], fileOf(i));
    WriteFile(scratch.File("say.scm"), batch.Program());
    std::istringstream told(scratch.Run({"festival", "-b", scratch.File("say.scm")}));

    // Takes the first "utterance" line, so that each ReadMarks starts behind one.
    std::string first;
    told >> first;
    for (std::size_t i = 0; i < utterances.size(); ++i) {
        utterances[i]->marks = ReadMarks(told, batch);
        utterances[i]->samples = ReadSamples(fileOf(i));
    }
}

}  // namespace Bake
