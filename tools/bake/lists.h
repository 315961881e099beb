#pragma once
#include <vector>

namespace Bake {

class Mistakes;
struct Source;

// What there are many of stands in a list, and what they have in common in one text with that list in its path:
// voices/{letter}.json stands for voices/a.json, voices/b.json and so on, one for each row of lists/letter.json.
//     { "*": { "look": { "rim": "#fff" } }, "a": { "look": { "light": "#ff9db0" } }, "b": {} }
// A long list may be a folder of texts, each with its own "*": lists/line/menu.json, lists/line/theatre.json.
// {letter.look} takes its values from that part of the rows, and passes over those without it; "*" has what all share.
// In the text $light is the row's value, and $letter its name. A list as value repeats the text that it stands in:
// ["things/$likes"]. $friend.look.light is what the row that `friend` names has there. What says each="likes" in a
// drawing, or { "each": "likes", ... }, is repeated for each item of a list of objects, and sees their values.
// What follows from another list isn't repeated: beside { "may": { "room": 3, "guests": ["a", "b"] } } in lists/party.json,
// $party.room is 3 in a text for b, and $party.guests is its place among the guests, from 0: 1.
std::vector<Source> FillIn(const std::vector<Source>& sources, Mistakes& mistakes);

}  // namespace Bake
