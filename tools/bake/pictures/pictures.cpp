#include "tools/bake/pictures/pictures.h"

#include <algorithm>
#include <iterator>
#include <map>

#include "engine/data/json.h"
#include "tools/bake/bakery.h"
#include "tools/bake/pictures/drawing.h"
#include "tools/bake/pictures/outline.h"
#include "tools/bake/pictures/page_packer.h"

using Engine::Json;

namespace Bake {
namespace {

constexpr int Version = 3;  // count up when the same pictures give other pages than before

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
    std::string outline;
    for (const Engine::Vec2 point : FindOutline(picture.image)) {
        for (const int place : {int(point.x) + picture.left, int(point.y) + picture.bottom}) {
            outline += (outline.empty() ? "" : " ") + std::to_string(place - picture.Margin());
        }
    }
    Json notes = Json::List();
    for (const int length :
         {picture.visibleWidth, picture.visibleHeight, picture.width, picture.height, picture.left, picture.bottom}) {
        notes.Add(length);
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

Json WritePage(const Image& image, const std::string& group, Output& output) {
    const std::string bytes = EncodeWebp(image);
    const std::string file = "pages/" + group + "-" + Fingerprint(bytes).Text() + ".webp";
    output.Write(file, bytes);
    Json entry = Json::List();
    entry.Add(file);
    entry.Add(image.width);
    entry.Add(image.height);
    return entry;
}

// In the smallest copy of a page, an eighth, a pixel is the mean of eight by eight: none may mix two neighbours. One
// more on each side keeps them out of soft edges.
int SharedLength(int length) { return (length + 2 + 7) / 8 * 8; }

// What a kept image takes on a page, by what the index says about it.
Area AreaOf(const Json& notes) {
    Picture picture;
    picture.visibleWidth = int(notes.items[0].integer);
    picture.visibleHeight = int(notes.items[1].integer);
    const int margins = 2 * picture.Margin();
    const int width = picture.visibleWidth + margins, height = picture.visibleHeight + margins;
    if (picture.IsLarge()) return {width, height, true};
    return {SharedLength(width), SharedLength(height)};
}

// One page after the other, as all images of a group at once could fill the memory.
void MakePages(Group& group, Output& output) {
    std::vector<Json> notes;
    std::vector<Area> areas;
    for (const Drawing* drawing : group.drawings) {
        notes.push_back(*output.Recall(drawing->madeOf));
        areas.push_back(AreaOf(notes.back()));
    }

    Json files = Json::List();
    for (const PageSize& size : Pack(areas)) {
        const int number = int(files.items.size());
        Image page(size.width, size.height);
        for (std::size_t i = 0; i < areas.size(); ++i) {
            const Area& area = areas[i];
            if (area.page != number) continue;
            const Image image = DecodeWebp(output.Read(ImageFile(*group.drawings[i])));
            const int left = (area.width - image.width) / 2, top = (area.height - image.height) / 2;
            page.Put(image.Part(-left, -top, area.width, area.height), area.x, area.y);
        }
        files.Add(WritePage(page, group.name, output));
    }

    Json pictures = Json::List();
    for (std::size_t i = 0; i < areas.size(); ++i) {
        const Area& area = areas[i];
        const int left = (area.width - int(notes[i].items[0].integer)) / 2;
        const int top = (area.height - int(notes[i].items[1].integer)) / 2;
        Json entry = Json::List();
        entry.Add(group.drawings[i]->key);
        for (const int number : {area.page, area.x + left, area.y + top}) entry.Add(number);
        for (Json& note : notes[i].items) entry.Add(std::move(note));
        pictures.Add(std::move(entry));
    }
    group.notes = Json::Object();
    group.notes.Set("pages", std::move(files));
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

// Whether its small pictures lie on one page, so that a scene that shows some of them loads no others.
bool FitsOnAPage(const Group& group, Output& output) {
    std::vector<Area> areas;
    for (const Drawing* drawing : group.drawings) {
        const Area area = AreaOf(*output.Recall(drawing->madeOf));
        if (!area.isAlone) areas.push_back(area);
    }
    return Pack(areas).size() <= 1;
}

std::vector<Group> GroupBy(const std::vector<const Drawing*>& drawings, std::string (*nameOf)(const Drawing&)) {
    std::vector<Group> groups;
    for (const Drawing* drawing : drawings) {
        const std::string name = nameOf(*drawing);
        auto group = std::ranges::find(groups, name, &Group::name);
        if (group == groups.end()) group = groups.insert(group, Group{name, {}, {}});
        group->drawings.push_back(drawing);
    }
    return groups;
}

// What is too much for one page is divided by its folders.
std::vector<Group> FindGroups(const std::vector<Drawing>& drawings, Output& output) {
    std::vector<const Drawing*> all;
    for (const Drawing& drawing : drawings) all.push_back(&drawing);
    std::vector<Group> groups;
    for (Group& group : GroupBy(all, [](const Drawing& drawing) { return drawing.group; })) {
        if (FitsOnAPage(group, output)) {
            groups.push_back(std::move(group));
        } else {
            std::ranges::move(GroupBy(group.drawings, [](const Drawing& drawing) { return drawing.Folder(); }),
                              std::back_inserter(groups));
        }
    }
    return groups;
}

}  // namespace

void BakePictures(Bakery& bakery, Json& index) {
    std::vector<Drawing> drawings = FindDrawings(bakery);
    // Neighbours are alike, and those that take the most memory would be drawn at once: they come well mixed.
    std::vector<const Drawing*> mixed;
    for (const Drawing& drawing : drawings) mixed.push_back(&drawing);
    std::ranges::sort(mixed, {}, [](const Drawing* drawing) { return drawing->madeOf.Text(); });
    bakery.ForEach(mixed, [&](const Drawing* drawing) { KeepImage(*drawing, bakery.output); });
    if (bakery.mistakes.AreThere()) return;

    // The desktop knows no pages.
    if (const auto icon = std::ranges::find(drawings, "icon", &Drawing::key); icon != drawings.end()) {
        bakery.output.Write("icon.png", EncodePng(DecodeWebp(bakery.output.Read(ImageFile(*icon)))));
    }

    std::vector<Group> groups = FindGroups(drawings, bakery.output);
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

    Json drawn = Json::List();
    for (const Drawing& drawing : drawings) {
        Json entry = Json::List();
        entry.Add(drawing.key);
        entry.Add(drawing.madeOf.Text());
        drawn.Add(std::move(entry));
    }
    bakery.output.Write("drawings.json", drawn.Write(false));
}

}  // namespace Bake
