/*
 * Works out where friends stand side by side, centred around 0. For each part of each row but "*",
 * WithFriendsPlaced gets the names from NamesIn, checks that they all have a width, and lets Place
 * replace "friends" by a list with numbers and positions.
 */
#include "tools/bake/friends.h"

#include <cmath>

using Engine::Json, Engine::JsonError;

namespace Bake {
namespace {

constexpr double ArmInArm = 0.14;  // by how much two neighbours overlap

std::vector<std::string> NamesIn(const Json& friends, const std::string& row) {
    std::vector<std::string> names;
    for (const Json& name : friends.items) names.push_back(name.text);
    // A text stands for one friend per letter: "bob" gives b, o and b. If it starts with "$", the
    // letters of the row's own name are taken. A list gives its names whole.
    const std::string& letters = friends.text.starts_with('$') ? row : friends.text;
    if (friends.kind == Json::Kind::Text) {
        for (const char letter : letters) names.emplace_back(1, letter);
    }
    return names;
}

// Adding 0.0 turns a negative zero into a plain one: -0.003 gives 0, not -0.
Json Hundredths(double length) { return float(std::round(length * 100) / 100 + 0.0); }

void Place(const std::vector<std::string>& names, const Json& rows, Json& part) {
    // Starts with one overlap, as n friends have only n - 1 of them. Two of width 1 give 0.14 + 2
    // * 0.86 = 1.86; the left edge is then -0.93, and the middles are at -0.43 and 0.43.
    double width = ArmInArm;
    for (const std::string& name : names) width += rows[name]["width"].real - ArmInArm;
    Json friends = Json::List();
    double left = -width / 2;
    for (const std::string& name : names) {
        const double own = rows[name]["width"].real;
        Json placed = Json::Object();
        placed.Set("friend", name);
        placed.Set("number", int(friends.items.size()) + 1);
        placed.Set("at", Hundredths(left + own / 2));
        friends.Add(std::move(placed));
        left += own - ArmInArm;
    }
    part.Set("friends", std::move(friends));
    // Needs at least one name, which the caller sees to.
    part.Set("first", names.front());
    part.Set("width", Hundredths(width));
}

}  // namespace

Json WithFriendsPlaced(Json rows, const std::string& file) {
    const Json common = rows["*"];
    for (Json& row : rows.items) {
        if (row.name == "*") continue;
        for (Json& part : row.items) {
            // The part's own friends go before those that "*" has for the part of the same name.
            // This is a copy, because Place overwrites "friends" in the part.
            const Json friends = part.Find("friends") ? part["friends"] : common[part.name]["friends"];
            const std::vector<std::string> names = NamesIn(friends, row.name);
            // All widths are checked before Place adds them up, so an unknown name is reported
            // with the line of its row.
            for (const std::string& name : names) {
                if (!rows[name].Find("width")) throw JsonError(file, row.line, "\"" + name + "\" has no width");
            }
            if (!names.empty()) Place(names, rows, part);
        }
    }
    return rows;
}

}  // namespace Bake
