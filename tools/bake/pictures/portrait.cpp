#include "tools/bake/pictures/portrait.h"

#include <algorithm>
#include <map>

#include "engine/data/json.h"
#include "tools/bake/pictures/drawing.h"
#include "tools/bake/pictures/tag.h"
#include "tools/bake/sources.h"

using Engine::Json;

namespace Bake {
namespace {

std::string Written(double number) { return Json(float(number)).Write(false); }

std::pair<double, double> Pair(const Json& value, double absent) {
    if (value.IsNumber()) return {value.real, value.real};
    if (value.items.size() == 2) return {value.items[0].real, value.items[1].real};
    return {absent, absent};
}

bool Lists(const std::string& names, const std::string& name) {
    return (" " + names + " ").find(" " + name + " ") != names.npos;
}

// Where a joint is in its parent, as a transform; heights grow downwards there.
std::string Transform(const Json& joint, const Json& inSkin) {
    const auto at = Pair(joint["at"], 0), moved = Pair(inSkin["at"], 0);
    const auto scale = Pair(joint["scale"], 1), resized = Pair(inSkin["scale"], 1);
    return " translate(" + Written(at.first + moved.first) + " " + Written(-at.second - moved.second) + ") rotate(" +
           Written(-joint["angle"].real - inSkin["angle"].real) + ") scale(" + Written(scale.first * resized.first) +
           " " + Written(scale.second * resized.second) + ")";
}

// A part with its pivot at the origin.
std::string Placed(const Drawing& part, const std::string& transform, int number) {
    const Tag root = *Tag::Find(part.svg, "svg");
    const std::vector<double> size{root.Numbers("width").at(0), root.Numbers("height").at(0)};
    std::vector<double> pivot = root.Numbers("pivot"), box = root.Numbers("viewBox");
    if (box.size() != 4) box = {0, 0, size[0], size[1]};
    if (pivot.size() != 2) pivot = {box[0] + box[2] / 2, box[1] + box[3] / 2};

    std::string view;
    for (const double side : box) view += Written(side) + " ";
    return "<g transform=\"" + transform + "\"><svg overflow=\"visible\" x=\"" +
           Written((box[0] - pivot[0]) * size[0] / box[2]) + "\" y=\"" +
           Written((box[1] - pivot[1]) * size[1] / box[3]) + "\" width=\"" + Written(size[0]) + "\" height=\"" +
           Written(size[1]) + "\" viewBox=\"" + view + "\">" +
           WithOwnNames(part.svg.substr(root.end, part.svg.rfind("</svg>") - root.end),
                        "part" + std::to_string(number) + "-") +
           "</svg></g>";
}

Json RigOf(const std::string& figure, const Sources& sources) {
    const Source* source = sources.Find("figures/" + figure + ".json");
    return source ? Json::Parse(source->text, source->file) : Json();
}

}  // namespace

std::string DrawFigures(const Drawing& drawing, const std::vector<Drawing>& parts, const Sources& sources) {
    constexpr std::string_view Start = "figure:";
    std::string svg = drawing.svg;
    int count = 0;
    for (std::size_t next = 0; const auto use = Tag::Find(svg, "use", next);) {
        next = use->end;
        const std::string* href = (*use)["href"];
        if (!href || !href->starts_with(Start)) continue;
        const int line = LineAt(svg, use->begin);
        const std::string name = href->substr(Start.size()), skinName = name.substr(name.rfind('/') + 1);
        const Json rig = RigOf(name.substr(0, name.rfind('/')), sources), relative = RigOf(rig["like"].text, sources);
        const auto ownOrLike = [&](const char* member) { return rig.Find(member) ? rig[member] : relative[member]; };
        const Json* skin = rig["skins"].Find(skinName);
        if (!skin) drawing.Fail(line, "there is no figure \"" + name + "\"");

        std::map<std::string, std::string> transforms;
        const Json joints = ownOrLike("joints"), slots = ownOrLike("slots");
        for (const Json& joint : joints.items) {
            transforms[joint.name] = transforms[joint["parent"].text] + Transform(joint, (*skin)["joints"][joint.name]);
        }

        const std::string folder = rig["pictures"].text + "/";
        const std::string ownFolder = folder + (skin->Find("folder") ? (*skin)["folder"].text : skinName) + "/";
        const auto partNamed = [&](const std::string& picture) {
            for (const std::string& place : {ownFolder, folder, relative["pictures"].text + "/"}) {
                const auto part = std::ranges::find(parts, place + picture, &Drawing::key);
                if (part != parts.end()) return part;
            }
            return parts.end();
        };
        const std::string *only = (*use)["only"], *without = (*use)["without"], *place = (*use)["transform"];
        std::string figure = "<g transform=\"" + (place ? *place : "") + "\">";
        for (const Json& slot : slots.items) {
            if ((only && !Lists(*only, slot.name)) || (without && Lists(*without, slot.name))) continue;
            const Json* inSkin = (*skin)["pictures"].Find(slot.name);
            const std::string& picture = inSkin ? inSkin->text : slot["picture"].text;
            if (picture.empty() || picture == "none") continue;
            const auto part = partNamed(picture);
            if (part == parts.end()) drawing.Fail(line, "there is no picture \"" + picture + "\" for " + name);
            figure += Placed(*part, transforms[slot["joint"].text], ++count);
        }
        figure += "</g>";
        svg.replace(use->begin, use->end - use->begin, figure);
        next = use->begin + figure.size();
    }
    return svg;
}

}  // namespace Bake
