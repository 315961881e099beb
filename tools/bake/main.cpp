#include <iostream>

#include "engine/data/json.h"
#include "tools/bake/bakery.h"
#include "tools/bake/files.h"
#include "tools/bake/fonts.h"
#include "tools/bake/pictures/picture_set.h"
#include "tools/bake/pictures/pictures.h"
#include "tools/bake/references.h"
#include "tools/bake/sounds/sound.h"
#include "tools/bake/texts.h"

using namespace Bake;

namespace {

// Whatever could change the result, this program included.
Fingerprint MadeOf(const Sources& sources) {
    Fingerprint everything(ReadFile("/proc/self/exe"), PictureSet::Version());
    for (const Source& source : sources.All()) {
        everything.Add(source.path);
        everything.Add(source.text);
    }
    return everything;
}

// Turns a content root, a folder of texts, into what the app reads. Returns false when the authors have to put
// something right; the output then stays as it was.
bool Run(const std::string& root, const std::string& folder) {
    Mistakes mistakes;
    const Sources sources(root, mistakes);
    Output output(folder);
    const Fingerprint everything = MadeOf(sources);
    if (output.IsUpToDate(everything)) return true;
    output.Begin();

    Bakery bakery{sources, output, mistakes, {}};
    Engine::Json index = Engine::Json::Object();
    for (const auto step : {ListTexts, BakeFonts, BakePictures, BakeSounds, CheckReferences}) {
        bakery.Try([&] { step(bakery, index); });
    }

    for (const std::string& mistake : mistakes.All()) std::cerr << mistake << "\n";
    if (mistakes.AreThere()) return false;
    CopyTexts(sources, output, index);
    output.Finish(index, everything);
    if (!mistakes.All().empty()) output.Begin();  // what was left for later is named by the next run, too
    return true;
}

}  // namespace

int main(int count, char** arguments) {
    if (count != 3) {
        std::cerr << "bake ROOT OUTPUT: bakes the content root into the output folder\n";
        return 2;
    }
    try {
        return Run(arguments[1], arguments[2]) ? 0 : 1;
    } catch (const std::exception& error) {
        std::cerr << error.what() << "\n";
        return 1;
    }
}
