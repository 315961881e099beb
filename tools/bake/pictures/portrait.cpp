/*
 * Replaces each use tag that refers to a "figure:" or "picture:" with the drawing itself, so that
 * the SVG text stands on its own. Portraitist walks through the tags. For a figure it asks a
 * Model, built from the figure's JSON, which picture each slot shows and where its joint lies; for
 * a picture it first runs itself on that drawing. Both ways end in Placed, which wraps the part's
 * content in a group with its transform.
 */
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

// Going through float drops the noise of double arithmetic: 0.1 + 0.2 becomes the same float as
// 0.3.
std::string Written(double number) { return Json(float(number)).Write(false); }

// One number stands for both values, as in an even scale. Anything else that isn't a list of two
// gives the neutral value of the caller.
std::pair<double, double> Pair(const Json& value, double absent) {
    if (value.IsNumber()) return {value.real, value.real};
    if (value.items.size() == 2) return {value.items[0].real, value.items[1].real};
    return {absent, absent};
}

constexpr int Deepest = 8;  // drawings in drawings

// The spaces around both make it match whole names only: "arm" isn't found in "forearm leg".
bool Lists(const std::string& names, const std::string& name) {
    return (" " + names + " ").find(" " + name + " ") != names.npos;
}

// Where a joint is in its parent, as a transform; heights grow downwards there.
std::string Transform(const Json& joint, const Json& inSkin) {
    // Offsets and angles of the skin are added to those of the joint, scales are multiplied.
    // Heights and angles change sign, as SVG's y axis points down: at [10, 20] with [0, 5] in the
    // skin moves by 10 and -25. The leading space lets transforms be strung together, parent
    // first.
    const auto at = Pair(joint["at"], 0), moved = Pair(inSkin["at"], 0);
    const auto scale = Pair(joint["scale"], 1), resized = Pair(inSkin["scale"], 1);
    return " translate(" + Written(at.first + moved.first) + " " + Written(-at.second - moved.second) + ") rotate(" +
           Written(-joint["angle"].real - inSkin["angle"].real) + ") scale(" + Written(scale.first * resized.first) +
           " " + Written(scale.second * resized.second) + ")";
}

// A part with its pivot at the origin.
std::string Placed(const Drawing& part, const std::string& transform, int number) {
    // The part must have an svg tag with a width and a height; at() throws when one of these has
    // no number.
    const Tag root = *Tag::Find(part.svg, "svg");
    const std::vector<double> size{root.Numbers("width").at(0), root.Numbers("height").at(0)};
    std::vector<double> pivot = root.Numbers("pivot"), box = root.Numbers("viewBox");
    // The box has to be settled first, since a missing pivot becomes its centre.
    if (box.size() != 4) box = {0, 0, size[0], size[1]};
    if (pivot.size() != 2) pivot = {box[0] + box[2] / 2, box[1] + box[3] / 2};

    // The pivot is in units of the viewBox, so its distance is scaled to the drawn size: box 0 0
    // 32 32, width 64 and pivot 16 give x = (0 - 16) * 64 / 32 = -32. Rotation and scale of the
    // transform then turn around the pivot. Only what is inside the root tag is taken over, up to
    // the last closing tag, as there may be nested ones.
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

// A figure without a file gives an empty Json, which Model then finds to have no skins.
Json RigOf(const std::string& figure, const Sources& sources) {
    const Source* source = sources.Find("figures/" + figure + ".json");
    return source ? Json::Parse(source->text, source->file) : Json();
}

// A figure in one of its skins. What its own text leaves out is that of the figure that it is like.
class Model {
public:
    // The members are initialised in the order of their declaration, which matters: the relative
    // is named in _rig, and _skin points into it. The skin must be the figure's own; it isn't
    // looked for in the relative.
    Model(const std::string& figure, const std::string& skin, const Sources& sources)
        : _rig(RigOf(figure, sources)), _relative(RigOf(_rig["like"].text, sources)), _skin(_rig["skins"].Find(skin)) {
        if (!_skin) return;
        // A parent must be listed before its children, as its finished transform is the start of
        // theirs. A joint without a parent starts from an empty one.
        for (const Json& joint : Of("joints").items) {
            _places[joint.name] = _places[joint["parent"].text] + Transform(joint, (*_skin)["joints"][joint.name]);
        }
        const std::string folder = _rig["pictures"].text + "/";
        const std::string own = _skin->Find("folder") ? (*_skin)["folder"].text : skin;
        // The first folder that has the picture wins: that of the skin, then the figure's, then
        // that of its relative.
        _folders = {folder + own + "/", folder, _relative["pictures"].text + "/"};
    }
    // A copy's _skin would still point into the _rig of the original.
    Model(const Model&) = delete;
    Model& operator=(const Model&) = delete;

    bool HasSkin() const { return _skin; }
    const std::vector<Json>& Slots() const { return Of("slots").items; }
    const std::string& PlaceOf(const Json& slot) { return _places[slot["joint"].text]; }

    // The skin's choice goes before the slot's own, and "none" lets a skin leave out what the slot
    // would show. Needs HasSkin().
    std::string PictureIn(const Json& slot) const {  // empty: none
        const Json* inSkin = (*_skin)["pictures"].Find(slot.name);
        const std::string& picture = inSkin ? inSkin->text : slot["picture"].text;
        return picture == "none" ? "" : picture;
    }

    const Drawing* Find(const std::string& picture, const std::vector<Drawing>& parts) const {
        for (const std::string& folder : _folders) {
            const auto part = std::ranges::find(parts, folder + picture, &Drawing::key);
            if (part != parts.end()) return &*part;
        }
        return nullptr;
    }

private:
    // A member is taken whole from one figure or the other, never merged: own joints replace all
    // joints of the relative.
    const Json& Of(std::string_view member) const { return _rig.Find(member) ? _rig[member] : _relative[member]; }

    const Json _rig, _relative;
    const Json* _skin;
    std::map<std::string, std::string> _places;  // of its joints, as transforms
    std::vector<std::string> _folders;           // where its pictures are looked for
};

// Both lists apply when both are given: only="head arm" with without="arm" leaves the head.
bool Shows(const Tag& use, const std::string& slot) {
    const std::string *only = use["only"], *without = use["without"];
    return (!only || Lists(*only, slot)) && (!without || !Lists(*without, slot));
}

// Draws what a drawing shows of others, and what those show.
class Portraitist {
public:
    Portraitist(const Drawing& drawing, const std::vector<Drawing>& parts, const Sources& sources, int depth)
        : _drawing(drawing), _parts(parts), _sources(sources), _depth(depth) {}

    std::string Draw();

private:
    std::string Figure(const Tag& use, const std::string& name, int line) {
        // "hero/winter" is the skin "winter" of the figure "hero". Without a slash, the whole name
        // serves as both figure and skin.
        const std::size_t end = name.rfind('/');
        Model model(name.substr(0, end), name.substr(end + 1), _sources);
        // What follows uses the skin, so it relies on Fail not returning; the same goes for the
        // other checks here.
        if (!model.HasSkin()) _drawing.Fail(line, "there is no figure \"" + name + "\"");
        std::string figure = "<g transform=\"" + TransformOf(use) + "\">";
        // The order of the slots is the order of painting: later ones cover earlier ones.
        for (const Json& slot : model.Slots()) {
            const std::string picture = model.PictureIn(slot);
            if (picture.empty() || !Shows(use, slot.name)) continue;
            const Drawing* part = model.Find(picture, _parts);
            if (!part) _drawing.Fail(line, "there is no picture \"" + picture + "\" for " + name);
            figure += Placed(*part, model.PlaceOf(slot), ++_count);
        }
        return figure + "</g>";
    }

    std::string Picture(const Tag& use, const std::string& name, int line) {
        const auto part = std::ranges::find(_parts, name, &Drawing::key);
        if (part == _parts.end()) _drawing.Fail(line, "there is no picture \"" + name + "\"");
        // Circles aren't tracked but run into this limit. The outermost drawing has depth 0, so
        // one at depth 8 can't show another picture.
        if (_depth == Deepest) _drawing.Fail(line, "\"" + name + "\" shows itself");
        // A copy, as the list of parts is shared and has to keep the text with its use tags.
        Drawing whole = *part;
        whole.svg = Portraitist(*part, _parts, _sources, _depth + 1).Draw();
        return Placed(whole, TransformOf(use), ++_count);
    }

    static std::string TransformOf(const Tag& use) { return use["transform"] ? *use["transform"] : ""; }

    const Drawing& _drawing;
    const std::vector<Drawing>& _parts;
    const Sources& _sources;
    const int _depth;
    // Counts across all figures and pictures of one drawing, so that each part gets a prefix of
    // its own for its names.
    int _count = 0;
};

std::string Portraitist::Draw() {
    constexpr std::string_view OfFigure = "figure:", OfPicture = "picture:";
    std::string svg = _drawing.svg;
    for (std::size_t next = 0; const auto use = Tag::Find(svg, "use", next);) {
        next = use->end;
        const std::string* href = (*use)["href"];
        // Other use tags, such as those that refer to a shape in the same SVG, stay as they are.
        if (!href || (!href->starts_with(OfFigure) && !href->starts_with(OfPicture))) continue;
        const int line = LineAt(svg, use->begin);
        const std::string shown = href->starts_with(OfFigure) ? Figure(*use, href->substr(OfFigure.size()), line)
                                                              : Picture(*use, href->substr(OfPicture.size()), line);
        svg.replace(use->begin, use->end - use->begin, shown);
        // Continues behind the inserted text, which isn't searched again: pictures arrive already
        // expanded, and a figure's parts go in as they are.
        next = use->begin + shown.size();
    }
    return svg;
}

}  // namespace

std::string DrawFigures(const Drawing& drawing, const std::vector<Drawing>& parts, const Sources& sources) {
    return Portraitist(drawing, parts, sources, 0).Draw();
}

}  // namespace Bake
