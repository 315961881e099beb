/*
 * Turns each text with a list in its path into one text for each row of that list, and hands on
 * the others unchanged. The path is split into a Place, the list's texts are found among the same
 * sources, and each row that has the wanted part becomes a Row, which answers what a $name means.
 * Filling in first repeats the blocks that go through a list, calling itself for each item, and
 * then replaces the names that are left. A mistake in one row is noted, and the next row goes on.
 */
#include "tools/bake/lists.h"

#include <algorithm>
#include <cctype>
#include <stdexcept>

#include "engine/data/json.h"
#include "tools/bake/friends.h"
#include "tools/bake/mistakes.h"
#include "tools/bake/pictures/tag.h"
#include "tools/bake/repeated.h"
#include "tools/bake/sources.h"

using Engine::Json;

namespace Bake {
namespace {

// The slash after the name keeps a list `letter` from taking in lists/letters.json. The pointers
// lead into `sources`, which has to outlive them and stay unchanged.
std::vector<const Source*> TextsOf(const std::string& list, const std::vector<Source>& sources) {
    std::vector<const Source*> texts;
    for (const Source& text : sources) {
        if (text.path == "lists/" + list + ".json" || text.path.starts_with("lists/" + list + "/")) {
            texts.push_back(&text);
        }
    }
    return texts;
}

// One row of a list, as a text sees it; what is repeated in the text sees an item of the row as well.
struct Row {
    // All of these are references, so a Row is good only while the list, the named copy of the
    // values and the sources live: for the length of one FillIn.
    const std::string& list;
    const Json &values, &common, &rows;
    const std::vector<Source>& sources;
    const Json* item = nullptr;

    // "first.look.main" is what the row that `first` names has there, and "level.number" what stands beside this row's
    // name in the list `level`.
    Json operator[](const std::string& name) const {
        std::size_t dot = name.find('.');
        if (dot == name.npos) return Own(name);
        const std::string first = name.substr(0, dot);
        // What the item, the row or "*" has under this name goes before a list that is called the
        // same, so a new list can't change what a name in a row means.
        const bool isHere = first == list || values.Find(first) || common.Find(first) || (item && item->Find(first));
        if (!isHere && !TextsOf(first, sources).empty()) return BesideIt(first, name.substr(dot + 1));
        // `first` gives the name of a row in the same text. For "first.look.main" the loop finds
        // `look` in it and then `main`; the last round has no dot left, and substr takes all to
        // the end. That row is searched whole and without "*", so its part has to be named even
        // where the path says {letter.look}.
        const Json* value = rows.Find(Own(first).text);
        while (value && dot != name.npos) {
            const std::size_t next = name.find('.', dot + 1);
            value = value->Find(name.substr(dot + 1, next - dot - 1));
            dot = next;
        }
        if (!value) throw std::runtime_error("\"" + values.name + "\" has no \"" + name + "\"");
        return *value;
    }

private:
    Json Own(const std::string& name) const {
        // An item's value hides the row's, and the row's hides the one in "*".
        if (item && item->Find(name)) return (*item)[name];
        const Json* value = values.Find(name) ? values.Find(name) : common.Find(name);
        // So "voice": "$letter" in "*" gives a row without a voice of its own its name: "a" for
        // the row a.
        if (name == list || (value && value->text == "$" + list)) return values.name;
        if (!value) throw std::runtime_error("\"" + values.name + "\" has no \"" + name + "\"");
        return *value;
    }

    Json BesideIt(const std::string& other, const std::string& name) const {
        std::string files;
        for (const Source* text : TextsOf(other, sources)) {
            files += " " + text->file;
            const Json all = Json::Parse(text->text, text->file);
            for (const Json& row : all.items) {
                // The first match that can answer ends the search. A row that names this one but
                // lacks the value is passed over.
                for (const Json& names : row.items) {
                    if (names.kind != Json::Kind::List) continue;
                    const auto here = std::ranges::find(names.items, values.name, &Json::text);
                    if (here == names.items.end()) continue;
                    if (names.name == name) return int(here - names.items.begin());
                    if (const Json* value = row.Find(name)) return *value;
                }
            }
        }
        throw std::runtime_error("\"" + values.name + "\" stands beside no \"" + name + "\" in" + files);
    }
};

std::string Escaped(const Json& value, bool isJson) {
    if (value.kind != Json::Kind::Text) return value.Write(false);
    if (isJson) {
        // The text that this goes into has its quotes already, so those that Write puts around it
        // are cut off. What it escaped inside stays.
        const std::string quoted = value.Write(false);
        return quoted.substr(1, quoted.size() - 2);
    }
    return InXml(value.text);
}

// The JSON text "$speed" gives way to a number, and "things/$likes" to one text for each of a list.
std::string InPlaceOf(const std::string& text, const std::string& name, const Json& value) {
    // With the value 3, "$speed" becomes a bare 3.
    if (text == name) return value.Write(false);
    std::string all;
    // With the likes tea and sun, "things/$likes" becomes "things/tea", "things/sun". The brackets
    // around them are the author's, and an empty list leaves nothing in between.
    for (const Json& item : value.items) {
        std::string one = text;
        all += (all.empty() ? "\"" : ", \"") + one.replace(one.find(name), name.size(), Escaped(item, true)) + "\"";
    }
    return all;
}

std::runtime_error MistakeAt(std::size_t at, const std::string& text, const Source& source, const char* what) {
    // Counts the line feeds before `at`, which is why the text has to keep its lines while it is
    // being filled.
    const auto line = 1 + std::count(text.begin(), text.begin() + std::ptrdiff_t(at), '\n');
    return std::runtime_error(source.file + ":" + std::to_string(line) + ": " + what);
}

std::string FillIn(const Source& source, const Row& row);

// All lines stay where they are, so that mistakes are found.
std::string Repeat(const Source& source, const Row& row) {
    const bool isJson = source.path.ends_with(".json");
    std::string text = source.text;
    while (const auto repeated = Repeated::Find(text, isJson)) {
        const auto start = text.begin() + std::ptrdiff_t(repeated->begin);
        const auto linesBefore = std::size_t(std::count(text.begin(), start, '\n'));
        Source part = source;
        part.text = std::string(linesBefore, '\n') + repeated->text;
        Json items;
        try {
            // Looked up with the current item in sight, so a block within a block can go through a
            // list of the outer item.
            items = row[repeated->list];
        } catch (const std::exception& mistake) {
            throw MistakeAt(repeated->begin, text, source, mistake.what());
        }
        std::string all;
        for (const Json& item : items.items) {
            // A copy that sees another item. In a nested block the inner item takes the outer
            // one's place, whose values are then out of sight.
            Row its = row;
            its.item = &item;
            all += (isJson && !all.empty() ? ", " : "") + FillIn(part, its).substr(linesBefore);
        }
        // All items go onto one line, and the line feeds of a single block follow. A block with 3
        // of them still has 3 after two items or after none, and what comes behind it keeps its
        // line.
        std::ranges::replace(all, '\n', ' ');
        all.append(std::size_t(std::ranges::count(repeated->text, '\n')), '\n');
        text.replace(repeated->begin, repeated->end - repeated->begin, all);
    }
    return text;
}

std::string FillIn(const Source& source, const Row& row) {
    const bool isJson = source.path.ends_with(".json");
    // Blocks go first: names in them may belong to an item, which this row knows nothing of and
    // would reject.
    std::string text = Repeat(source, row);
    for (std::size_t at = 0; (at = text.find('$', at)) != text.npos;) {
        // A dot belongs to the name only when a letter or digit follows: "$first.look." at the end
        // of a sentence asks for first.look and leaves the last dot.
        std::size_t end = at + 1;
        const auto isLetter = [&](std::size_t i) {
            // The cast is needed because isalnum is undefined for negative values, which a char
            // beyond ASCII can have.
            return i < text.size() && std::isalnum(static_cast<unsigned char>(text[i]));
        };
        while (isLetter(end) || (end < text.size() && text[end] == '.' && isLetter(end + 1))) ++end;
        const std::string name = text.substr(at, end - at);
        std::string filled;
        try {
            const Json value = row[name.substr(1)];
            const std::size_t open = text.rfind('"', at), close = text.find('"', end);
            if (isJson && (open == text.npos || close == text.npos)) throw std::runtime_error("no \" around " + name);
            const bool isWhole = isJson && open + 1 == at && close == end;
            // Here the quotes are replaced as well: a whole string turns into the value itself,
            // and a list makes a string for each item. Otherwise the name alone gives way, within
            // its quotes.
            if (isWhole || (isJson && value.kind == Json::Kind::List)) {
                filled = InPlaceOf(text.substr(open + 1, close - open - 1), name, value);
                at = open;
                end = close + 1;
            } else {
                filled = Escaped(value, isJson);
            }
        } catch (const std::exception& mistake) {
            throw MistakeAt(at, text, source, mistake.what());
        }
        text.replace(at, end - at, filled);
        // Goes on behind the value, so a $ in it isn't taken for another name.
        at += filled.size();
    }
    return text;
}

// What a path with a list in it says: "voices/{letter.voice}.json".
struct Place {
    explicit Place(const Source& source) {
        // "voices/{letter.voice}.json" gives "voices/" before, ".json" after, the list "letter"
        // and the part "voice". Without a part the whole row counts.
        const std::size_t open = source.path.find('{'), close = source.path.find('}', open);
        if (close == source.path.npos) throw std::runtime_error(source.file + ":1: a { without } in its path");
        before = source.path.substr(0, open);
        after = source.path.substr(close + 1);
        list = source.path.substr(open + 1, close - open - 1);
        if (const std::size_t dot = list.find('.'); dot != list.npos) {
            part = list.substr(dot + 1);
            list.resize(dot);
        }
    }
    const Json* PartOf(const Json& row) const { return part.empty() ? &row : row.Find(part); }

    std::string before, after, list, part;
};

void AddForEachRow(const Source& source, const Place& place, const Source& listText, const std::vector<Source>& sources,
                   Mistakes& mistakes, std::vector<Source>& filled) {
    // Each text of a list stands alone, with its own "*" and its own rows for `$friend.look` to
    // search. An exception here also ends the work on the list's other texts, as it is caught
    // outside the loop over them.
    const Json list = WithFriendsPlaced(Json::Parse(listText.text, listText.file), listText.file);
    const Json none, *common = place.PartOf(list["*"]);
    for (const Json& row : list.items) {
        const Json* values = place.PartOf(row);
        if (!values || row.name == "*") continue;
        // A part is called "look", say, but Row takes the name of its values for the row's, so a
        // copy is given that name.
        Json named = *values;
        named.name = row.name;
        try {
            // "pictures/letters/a", for example. It also goes along as the new source's row, by
            // which pictures are grouped.
            const std::string start = place.before + row.name;
            Source here = source;  // a mistake in it may be the row's
            // A message then begins like "lists/letter.json:3: voices/{letter}.json:2:" and names
            // both places.
            here.file = listText.file + ":" + std::to_string(row.line) + ": " + source.file;
            filled.push_back({here.file, start + place.after,
                              FillIn(here, {place.list, named, common ? *common : none, list, sources}), start});
        } catch (const std::exception& mistake) {
            mistakes.Add(mistake.what());
        }
    }
}

void AddForEachRow(const Source& source, const std::vector<Source>& sources, Mistakes& mistakes,
                   std::vector<Source>& filled) {
    const Place place(source);
    const std::vector<const Source*> texts = TextsOf(place.list, sources);
    if (texts.empty()) throw std::runtime_error(source.file + ":1: there is no list \"" + place.list + "\"");
    for (const Source* text : texts) AddForEachRow(source, place, *text, sources, mistakes, filled);
}

}  // namespace

std::vector<Source> FillIn(const std::vector<Source>& sources, Mistakes& mistakes) {
    std::vector<Source> filled;
    for (const Source& source : sources) {
        if (source.path.find('{') == source.path.npos) {
            filled.push_back(source);
            continue;
        }
        try {
            AddForEachRow(source, sources, mistakes, filled);
        } catch (const std::exception& mistake) {
            // What arrives here concerns the source as a whole, such as a list that doesn't exist.
            // Mistakes in filling in a row were noted further in.
            mistakes.Add(mistake.what());
        }
    }
    return filled;
}

}  // namespace Bake
