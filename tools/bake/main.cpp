#include <iostream>

#include "engine/data/json.h"
#include "tools/bake/bakery.h"
#include "tools/bake/files.h"
#include "tools/bake/fonts.h"
#include "tools/bake/packages.h"
#include "tools/bake/pictures/pictures.h"
#include "tools/bake/references.h"
#include "tools/bake/sounds/sound.h"
#include "tools/bake/texts.h"

using namespace Bake;

namespace {

// Whatever could change the result, this program and its packages included. Their names, sizes and times tell it sooner
// than they could be read.
Fingerprint MadeOf(const std::string& root) {
    std::vector<std::filesystem::path> files = FilesOf(root);
    files.insert(files.end(), {"/proc/self/exe", NpmVersions()});
    Fingerprint everything;
    for (const std::filesystem::path& file : files) {
        everything.Add(file.string());
        everything.Add(std::to_string(file_size(file)));
        everything.Add(std::to_string(last_write_time(file).time_since_epoch().count()));
    }
    return everything;
}

// Turns a content root, a folder of texts, into what the app reads. Returns false when the authors have to put
// something right; the output then stays as it was.
bool Run(const std::string& root, const std::string& folder) {
    const Fingerprint everything = MadeOf(root);
    Output output(folder);
    if (output.IsUpToDate(everything)) return true;
    output.Begin();

    Mistakes mistakes;
    const Sources sources(root, mistakes);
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
