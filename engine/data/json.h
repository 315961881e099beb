#pragma once
#include <cstdint>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

namespace Engine {

// One value of a JSON text. It keeps what scenes and error messages need: members in the order of the file, and the
// line where each value stands. Comments are allowed; a repeated key is an error.
class Json {
public:
    enum class Kind { Null, Bool, Integer, Real, Text, List, Object };

    // Throws JsonError; `file` is named in its message.
    static Json Parse(std::string_view text, std::string_view file);
    static Json Read(const std::string& path);

    Json() = default;
    Json(bool value) : kind(Kind::Bool), integer(value) {}
    Json(std::int64_t value) : kind(Kind::Integer), integer(value), real(double(value)) {}
    Json(int value) : Json(std::int64_t(value)) {}
    Json(double value) : kind(Kind::Real), real(value) {}
    Json(float value);  // keeps the digits of the float
    Json(std::string value) : kind(Kind::Text), text(std::move(value)) {}
    Json(const char* value) : Json(std::string(value)) {}
    static Json List() { return OfKind(Kind::List); }
    static Json Object() { return OfKind(Kind::Object); }

    bool IsNumber() const { return kind == Kind::Integer || kind == Kind::Real; }
    const Json* Find(std::string_view member) const;        // null when it is absent or this is no object
    const Json& operator[](std::string_view member) const;  // a null value when it is absent
    Json& Set(std::string_view member, Json value);         // adds it, or replaces the one of that name
    void Add(Json value) { items.push_back(std::move(value)); }

    std::string Write(bool indented = true) const;

    Kind kind = Kind::Null;
    int line = 0;
    std::int64_t integer = 0;
    double real = 0;  // of both kinds of number
    std::string text;
    std::string name;         // as a member of an object
    std::vector<Json> items;  // of a list, or the members of an object

private:
    static Json OfKind(Kind kind) {
        Json json;
        json.kind = kind;
        return json;
    }
};

// A text that is no JSON, or not what its reader expects. The message begins with "file:line: ".
class JsonError : public std::runtime_error {
public:
    JsonError(std::string_view file, int line, std::string_view what);
};

}  // namespace Engine
