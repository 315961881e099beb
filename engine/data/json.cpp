/*
 * Turns JSON text into a tree of Json values, and a tree back into text. Parse lets nlohmann's
 * event parser read through CountingIterator; its events reach Builder, which hangs each value
 * under the innermost open list or object and stamps it with the line reached so far. The counter
 * lives in Parse and is shared by the iterators and the builder. Errors in the text leave as
 * JsonError straight out of the events. Append walks the finished tree recursively and uses the
 * library for quoting texts and printing reals.
 */
#include "engine/data/json.h"

#include <algorithm>
#include <charconv>
#include <fstream>
#include <iterator>
#include <nlohmann/json.hpp>

namespace Engine {
namespace {

using Library = nlohmann::json;

// Counts the lines that the parser has read. All copies share the count of the one text.
class CountingIterator {
public:
    using iterator_category = std::input_iterator_tag;
    using value_type = char;
    using difference_type = std::ptrdiff_t;
    using pointer = const char*;
    using reference = const char&;

    CountingIterator(const char* at, int* line) : _at(at), _line(line) {}
    reference operator*() const { return *_at; }
    CountingIterator& operator++() {
        if (*_at++ == '\n') ++*_line;
        return *this;
    }
    CountingIterator operator++(int) {
        CountingIterator before = *this;
        ++*this;
        return before;
    }
    bool operator==(const CountingIterator& other) const { return _at == other._at; }

private:
    const char* _at;
    int* _line;
};

// Builds the tree from the parser's events.
class Builder : public nlohmann::json_sax<Library> {
public:
    Builder(std::string_view file, const int& line) : _file(file), _line(line) {}

    Json root;

    bool null() override { return Put(Json()); }
    bool boolean(bool value) override { return Put(Json(value)); }
    bool number_integer(std::int64_t value) override { return Put(Json(value)); }
    bool number_unsigned(std::uint64_t value) override {
        // Integers without a minus arrive here. 9223372036854775807 still fits and stays an
        // Integer; 9223372036854775808 becomes a Real, as exact as a double can be.
        return value <= INT64_MAX ? Put(Json(std::int64_t(value))) : Put(Json(double(value)));
    }
    bool number_float(double value, const std::string&) override { return Put(Json(value)); }
    bool string(std::string& value) override { return Put(Json(std::move(value))); }
    bool binary(Library::binary_t&) override { return false; }
    bool start_object(std::size_t) override { return Open(Json::Object()); }
    bool end_object() override {
        // Must come before Close, while the finished object is still the last in _open.
        RefuseRepeatedKeys(*_open.back());
        return Close();
    }
    bool start_array(std::size_t) override { return Open(Json::List()); }
    bool end_array() override { return Close(); }

    bool key(std::string& name) override {
        _key = std::move(name);
        return true;
    }

    // Throws instead of returning false, which is why Parse needn't look at the parser's result.
    bool parse_error(std::size_t, const std::string& token, const nlohmann::detail::exception& error) override {
        const std::string_view what = error.what();
        const auto semicolon = what.find("; ");
        std::string reason(semicolon == what.npos ? "" : what.substr(semicolon + 2));
        // A reason of "expected '}'" becomes "expected ',' or '}' before it", since a comma could
        // stand there as well.
        if (reason.ends_with("'}'") || reason.ends_with("']'")) {
            reason.insert(reason.find('\''), "',' or ").append(" before it");
        }
        const std::string near = token.starts_with('"') ? token : '"' + token + '"';
        throw JsonError(_file, _line, "no JSON near " + near + (reason.empty() ? "" : ": " + reason));
    }

private:
    Json* Place(Json value) {
        value.line = _line;
        if (_open.empty()) {
            root = std::move(value);
            return &root;
        }
        // Takes the key away, so that it goes to one value alone: in {"a": [1]} the list is named
        // a, and the 1 has an empty name.
        value.name = std::exchange(_key, {});
        _open.back()->items.push_back(std::move(value));
        return &_open.back()->items.back();
    }
    bool Put(Json value) { return Place(std::move(value)); }
    bool Open(Json value) {
        constexpr std::size_t most = 200;  // each level takes its part of the stack when the tree is walked
        // 200 nested levels pass; the 201st is refused before it is placed.
        if (_open.size() == most) throw JsonError(_file, _line, "too many levels");
        _open.push_back(Place(std::move(value)));
        return true;
    }
    bool Close() {
        _open.pop_back();
        return true;
    }

    void RefuseRepeatedKeys(const Json& object) const {
        std::vector<const Json*> members;
        for (const Json& member : object.items) members.push_back(&member);
        std::ranges::stable_sort(members, {}, &Json::name);
        const auto twice = std::ranges::adjacent_find(members, {}, &Json::name);
        if (twice == members.end()) return;
        throw JsonError(_file, twice[1]->line, "the key \"" + twice[1]->name + "\" stands twice");
    }

    std::string_view _file;
    const int& _line;
    std::string _key;
    std::vector<Json*> _open;  // stable: only the innermost one grows
};

void AppendQuoted(std::string& out, const std::string& text) {
    // Bytes that aren't valid UTF-8 come out as the replacement character, where the library would
    // throw by default.
    out += Library(text).dump(-1, ' ', false, Library::error_handler_t::replace);
}

// The depth is that of the value itself: its items stand one deeper, at two spaces a level, and
// its closing bracket returns to it. An item of a list in the root object thus gets four spaces.
void Append(std::string& out, const Json& json, bool indented, std::size_t depth) {
    const auto newLine = [&](std::size_t indent) {
        if (indented) out.append("\n").append(indent * 2, ' ');
    };
    switch (json.kind) {
        case Json::Kind::Null: out += "null"; break;
        case Json::Kind::Bool: out += json.integer ? "true" : "false"; break;
        case Json::Kind::Integer: out += std::to_string(json.integer); break;
        // A whole real keeps its point, so 2.0 is read back as a Real; infinity and NaN, which
        // JSON lacks, become null.
        case Json::Kind::Real: out += Library(json.real).dump(); break;
        case Json::Kind::Text: AppendQuoted(out, json.text); break;
        case Json::Kind::List:
        case Json::Kind::Object: {
            const bool isObject = json.kind == Json::Kind::Object;
            out += isObject ? '{' : '[';
            for (const Json& item : json.items) {
                if (&item != &json.items.front()) out += ',';
                newLine(depth + 1);
                if (isObject) {
                    AppendQuoted(out, item.name);
                    out += indented ? ": " : ":";
                }
                Append(out, item, indented, depth + 1);
            }
            if (!json.items.empty()) newLine(depth);
            out += isObject ? '}' : ']';
        }
    }
}

}  // namespace

JsonError::JsonError(std::string_view file, int line, std::string_view what)
    : std::runtime_error(std::string(file) + ":" + std::to_string(line) + ": " + std::string(what)) {}

Json::Json(float value) : kind(Kind::Real), real(value) {
    char digits[32];
    // The shortest digits that still give this float are read again as a double: 0.1f becomes 0.1,
    // not 0.10000000149011612.
    const auto end = std::to_chars(digits, digits + sizeof digits, value).ptr;
    std::from_chars(digits, end, real);
}

Json Json::Parse(std::string_view text, std::string_view file) {
    int line = 1;
    Builder builder(file, line);
    Library::sax_parse(CountingIterator(text.data(), &line), CountingIterator(text.data() + text.size(), &line),
                       &builder, Library::input_format_t::json, true, true);
    return std::move(builder.root);
}

Json Json::Read(const std::string& path) {
    std::ifstream file(path, std::ios::binary);
    if (!file) throw JsonError(path, 0, "can't be read");
    const std::string text{std::istreambuf_iterator<char>(file), {}};
    if (file.bad()) throw JsonError(path, 0, "can't be read to its end");
    return Parse(text, path);
}

const Json* Json::Find(std::string_view member) const {
    if (kind != Kind::Object) return nullptr;
    for (const Json& item : items) {
        if (item.name == member) return &item;
    }
    return nullptr;
}

const Json& Json::operator[](std::string_view member) const {
    static const Json nothing;
    const Json* found = Find(member);
    // The shared null lets lookups be chained: json["a"]["b"] is a null value even when a is
    // missing.
    return found ? *found : nothing;
}

Json& Json::Set(std::string_view member, Json value) {
    kind = Kind::Object;
    // Named first, as the assignment below replaces the whole item, its name included. A replaced
    // item keeps its place; adding a new one may move the others and end references to them.
    value.name = member;
    for (Json& item : items) {
        if (item.name == member) return item = std::move(value);
    }
    items.push_back(std::move(value));
    return items.back();
}

std::string Json::Write(bool indented) const {
    std::string out;
    Append(out, *this, indented, 0);
    return out;
}

}  // namespace Engine
