/*
 * Cuts a text with tags into runs that each have one look. Reader goes from one '<' to the next,
 * and Tag reads the name and values between the brackets. An opening tag saves the present look
 * and changes it, its closing tag brings the saved one back, and the text between known tags
 * becomes a run with the look of that moment. Brackets that aren't a known tag stay in the text.
 */
#include "engine/draw/text/rich_text.h"

#include "engine/base/log.h"
#include "engine/data/content.h"
#include "engine/draw/picture.h"
#include "engine/draw/text/font.h"
#include "engine/scene/fields.h"
#include "engine/scene/registered.h"
#include "engine/text/parse.h"

namespace Engine {
namespace {

const Registered<TextStyle> registered;

// <name=value name="value" ...>
class Tag {
public:
    explicit Tag(std::string_view inside) : _inside(inside) {
        _isEnd = _inside.starts_with('/');
        if (_isEnd) _inside.remove_prefix(1);
    }

    std::string_view Name() const { return _inside.substr(0, _inside.find_first_of("= ")); }
    bool IsEnd() const { return _isEnd; }

    // The name counts only at the beginning or after a space, and with '=' right behind it. A
    // missing value and an empty one both give an empty view; without a closing quote the value
    // goes on to the end of the tag.
    std::string_view operator[](std::string_view name) const {
        for (std::size_t at = 0; (at = _inside.find(name, at)) != _inside.npos; at += name.size()) {
            const std::size_t equals = at + name.size();
            if ((at > 0 && _inside[at - 1] != ' ') || equals >= _inside.size() || _inside[equals] != '=') continue;
            const std::string_view value = _inside.substr(equals + 1);
            if (!value.starts_with('"')) return value.substr(0, value.find(' '));
            return value.substr(1, value.find('"', 1) - 1);
        }
        return {};
    }

private:
    std::string_view _inside;
    bool _isEnd;
};

// A key that the content doesn't have is named once in the log, whenever the text is laid out.
template <class T>
T* FindOrWarn(std::string_view key) {
    T* found = Content::Find<T>(key);
    if (!found) Log::Warning("A text names {0}/{1}, which isn't there: it is left out", T::Folder, key);
    return found;
}

class Reader {
public:
    explicit Reader(std::string_view text) : _text(text) {}

    std::vector<TextRun> Read() {
        std::size_t from = 0;  // where the text begins that has no run yet
        for (std::size_t at = 0; (at = _text.find('<', at)) != _text.npos;) {
            const std::size_t end = _text.find('>', at);
            if (end == _text.npos) break;
            const Tag tag(_text.substr(at + 1, end - at - 1));
            if (!IsKnown(tag)) {
                // `from` stays, so the bracket remains text. In "a < b <size=2>c" the search goes
                // on behind the first '<' and still finds the tag, which gives the runs "a < b "
                // and "c".
                ++at;
                continue;
            }
            AddText(from, at);
            Take(tag);
            at = from = end + 1;
        }
        AddText(from, _text.size());
        return std::move(_runs);
    }

private:
    static bool IsKnown(const Tag& tag) {
        const std::string_view name = tag.Name();
        return name == "color" || name == "size" || name == "font" || (name == "sprite" && !tag.IsEnd());
    }

    void Take(const Tag& tag) {
        const std::string_view name = tag.Name();
        if (name == "sprite") return AddPicture(tag);
        if (tag.IsEnd()) return Leave(name);
        // Saved before anything changes, also when the value turns out to be unreadable, so that
        // the closing tag has its partner.
        _open.push_back({std::string(name), _now});
        if (name == "color") {
            // A colour that can't be read leaves none: the run gets that of the whole text, not
            // that of the tag around it.
            _now.color = ParseColor(tag["color"]);
            if (!_now.color) Log::Warning("A text names the colour \"{0}\", which is none", tag["color"]);
        } else if (name == "size") {
            // Sizes multiply: 2 inside of 1.5 gives 3.
            _now.size *= ParseFloat(tag["size"]).value_or(1);
        } else {
            _now.font = FindOrWarn<Font>(tag["font"]);
            if (const std::string_view style = tag["material"]; !style.empty()) {
                if (const auto* found = FindOrWarn<TextStyle>(style)) _now.look = &found->look;
            }
        }
    }

    void Leave(std::string_view name) {
        // Only the innermost open tag can be closed. Any other closing tag changes nothing, yet is
        // still taken out of the text.
        if (_open.empty() || _open.back().name != name) return;
        _now = _open.back().before;
        _open.pop_back();
    }

    void AddText(std::size_t from, std::size_t to) {
        if (from == to) return;
        // Text and picture are set on the copy, so `_now` carries only the look from run to run.
        _runs.push_back(_now);
        _runs.back().text = _text.substr(from, to - from);
    }

    void AddPicture(const Tag& tag) {
        std::string key(tag["name"]);
        // sprite="letters" name="b" gives letters/b; without a folder the name is the whole key.
        if (const std::string_view folder = tag["sprite"]; !folder.empty()) key = std::string(folder) + "/" + key;
        if (Picture* picture = FindOrWarn<Picture>(key)) {
            _runs.push_back(_now);
            _runs.back().picture = picture;
        }
    }

    struct Open {
        std::string name;
        TextRun before;
    };
    std::string_view _text;
    TextRun _now;
    std::vector<Open> _open;
    std::vector<TextRun> _runs;
};

}  // namespace

void LetterLook::Describe(Fields& field) { FIELDS(field, outline, outlineColor, glow, glowColor); }

std::vector<TextRun> TakeApart(std::string_view text) { return Reader(text).Read(); }

}  // namespace Engine
