#include "tools/bake/texts.h"

#include "engine/data/json.h"
#include "tools/bake/bakery.h"

using Engine::Json;

namespace Bake {

void CopyTexts(Bakery& bakery, Json& index) {
    std::vector<const Source*> texts;
    for (const char* folder : {"scenes", "templates", "data", "figures", "clips", "tables"}) {
        for (const Source* source : bakery.sources.In(folder)) texts.push_back(source);
    }
    bakery.ForEach(texts, [&](const Source* source) {
        Json::Parse(source->text, source->file);
        bakery.output.Write(source->path, source->text);
    });

    Json list = Json::List();
    for (const Source* source : texts) list.Add(source->path);
    index.Set("texts", std::move(list));
}

}  // namespace Bake
