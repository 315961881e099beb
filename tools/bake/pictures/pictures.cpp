#include "tools/bake/pictures/pictures.h"

#include <algorithm>
#include <map>

#include "engine/data/json.h"
#include "tools/bake/bakery.h"
#include "tools/bake/pictures/drawing.h"
#include "tools/bake/pictures/outline.h"
#include "tools/bake/pictures/page_packer.h"

using Engine::Json;

namespace Bake {
namespace {

constexpr int Version = 1;  // count up when the same pictures give other pages than before
constexpr int PageSide = 2048;
constexpr int LargestShared = 1024;  // what is larger has a page of its own
constexpr int Margin = 2;

// Pictures that share pages, because a scene shows them together.
struct Group {
    std::string name;
    std::vector<const Drawing*> drawings;
    Json notes;  // its "pages" and "pictures" for the index; pictures count pages from 0

    Fingerprint MadeOf() const {
        Fingerprint madeOf(Version, name);
        for (const Drawing* drawing : drawings) {
            madeOf.Add(drawing->key);
            madeOf.Add(drawing->madeOf);
        }
        return madeOf;
    }
};

std::string ImageFile(const Drawing& drawing) { return "kept/" + drawing.madeOf.Text() + ".webp"; }

// All that the index says about a picture, from the size of its image on.
Json Describe(const Picture& picture) {
    Json border = 0;
    if (std::ranges::count(picture.border, 0) < 4) {
        border = Json::List();
        for (const double side : picture.border) border.Add(float(side));
    }
    Json outline = Json::List();
    for (const Engine::Vec2 point : FindOutline(picture.image)) {
        outline.Add(int(point.x) + picture.left);
        outline.Add(int(point.y) + picture.bottom);
    }
    Json notes = Json::List();
    for (const int number :
         {picture.image.width, picture.image.height, picture.width, picture.height, picture.left, picture.bottom}) {
        notes.Add(number);
    }
    notes.Add(float(picture.pivotX));
    notes.Add(float(picture.pivotY));
    notes.Add(std::move(border));
    notes.Add(std::move(outline));
    return notes;
}

void KeepImage(const Drawing& drawing, Output& output) {
    if (output.Has(ImageFile(drawing)) && output.Recall(drawing.madeOf)) return;
    const Picture picture = Draw(drawing);
    output.Write(ImageFile(drawing), EncodeWebp(picture.image));
    output.Remember(drawing.madeOf, Describe(picture));
}

// Copies an image to its place. Where it fills its picture up to an edge, the margin repeats that edge, so that no gap
// shows between it and what it touches in the app.
void Put(const Image& image, const Area& area, const Json& notes, Image& page) {
    const auto number = [&notes](std::size_t i) { return int(notes.items[i].integer); };
    const int width = number(0), height = number(1), left = number(4), bottom = number(5);
    const bool fillsLeft = left == 0, fillsRight = left + width == number(2);
    const bool fillsBottom = bottom == 0, fillsTop = bottom + height == number(3);
    for (int y = fillsTop ? -Margin : 0; y < height + (fillsBottom ? Margin : 0); ++y) {
        for (int x = fillsLeft ? -Margin : 0; x < width + (fillsRight ? Margin : 0); ++x) {
            page.At(area.x + Margin + x, area.y + Margin + y) =
                image.At(std::clamp(x, 0, width - 1), std::clamp(y, 0, height - 1));
        }
    }
}

void Add(Json& pictures, const Drawing& drawing, int page, int x, int y, const Json& notes) {
    Json entry = Json::List();
    entry.Add(drawing.key);
    for (const int number : {page, x, y}) entry.Add(number);
    for (const Json& note : notes.items) entry.Add(note);
    pictures.Add(std::move(entry));
}

void AddPage(Json& pages, const Group& group, const Image& image, Output& output) {
    const std::string bytes = EncodeWebp(image);
    const std::string file = "pages/" + group.name + "-" + Fingerprint(bytes).Text() + ".webp";
    output.Write(file, bytes);
    Json entry = Json::List();
    entry.Add(file);
    entry.Add(image.width);
    entry.Add(image.height);
    pages.Add(std::move(entry));
}

void MakePages(Group& group, Output& output) {
    Json pages = Json::List(), pictures = Json::List();
    std::vector<Area> areas;
    std::vector<std::pair<const Drawing*, Json>> shared;
    for (const Drawing* drawing : group.drawings) {
        Json notes = *output.Recall(drawing->madeOf);
        const int width = int(notes.items[0].integer), height = int(notes.items[1].integer);
        if (std::max(width, height) > LargestShared) {
            Add(pictures, *drawing, int(pages.items.size()), 0, 0, notes);
            AddPage(pages, group, DecodeWebp(output.Read(ImageFile(*drawing))), output);
        } else {
            areas.push_back({width + 2 * Margin, height + 2 * Margin});
            shared.emplace_back(drawing, std::move(notes));
        }
    }

    Pack(areas, PageSide);
    std::vector<Area> sizes;
    for (const Area& area : areas) {
        sizes.resize(std::max(sizes.size(), std::size_t(area.page) + 1));
        Area& size = sizes[std::size_t(area.page)];
        size.width = std::max(size.width, area.x + area.width);
        size.height = std::max(size.height, area.y + area.height);
    }
    for (std::size_t page = 0; page < sizes.size(); ++page) {
        Image image(sizes[page].width, sizes[page].height);
        for (std::size_t i = 0; i < areas.size(); ++i) {
            if (areas[i].page != int(page)) continue;
            const auto& [drawing, notes] = shared[i];
            Put(DecodeWebp(output.Read(ImageFile(*drawing))), areas[i], notes, image);
            Add(pictures, *drawing, int(pages.items.size()), areas[i].x + Margin, areas[i].y + Margin, notes);
        }
        AddPage(pages, group, image, output);
    }
    group.notes = Json::Object();
    group.notes.Set("pages", std::move(pages));
    group.notes.Set("pictures", std::move(pictures));
}

bool IsKept(Group& group, Output& output) {
    const auto notes = output.Recall(group.MadeOf());
    if (!notes) return false;
    for (const Json& page : (*notes)["pages"].items) {
        if (!output.Has(page.items[0].text)) return false;
    }
    group.notes = *notes;
    return true;
}

}  // namespace

void BakePictures(Bakery& bakery, Json& index) {
    std::vector<Drawing> drawings = FindDrawings(bakery);
    bakery.ForEach(drawings, [&](const Drawing& drawing) { KeepImage(drawing, bakery.output); });
    if (bakery.mistakes.AreThere()) return;

    std::vector<Group> groups;
    for (const Drawing& drawing : drawings) {
        auto group = std::ranges::find(groups, drawing.group, &Group::name);
        if (group == groups.end()) group = groups.insert(group, Group{drawing.group, {}, {}});
        group->drawings.push_back(&drawing);
    }
    bakery.ForEach(groups, [&](Group& group) {
        if (IsKept(group, bakery.output)) return;
        MakePages(group, bakery.output);
        bakery.output.Remember(group.MadeOf(), group.notes);
    });

    Json pages = Json::List(), pictures = Json::List();
    for (const Group& group : groups) {
        const std::int64_t firstPage = std::int64_t(pages.items.size());
        for (const Json& page : group.notes["pages"].items) pages.Add(page);
        for (Json picture : group.notes["pictures"].items) {
            picture.items[1] = picture.items[1].integer + firstPage;
            pictures.Add(std::move(picture));
        }
    }
    index.Set("pages", std::move(pages));
    index.Set("pictures", std::move(pictures));
}

}  // namespace Bake
