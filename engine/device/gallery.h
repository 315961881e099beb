#pragma once
#include <string>

#include "engine/time/task.h"

namespace Engine {

struct Pixels;

enum class GalleryPermission { Denied, Granted, ShouldAsk };

// Where a family keeps its pictures, outside of the app: on a desktop the folder for pictures. Without a window it is a
// folder beside the app's own files.
class Gallery {
public:
    static GalleryPermission Permission();
    static GalleryPermission AskPermission();  // what holds after the question

    // Saves a picture as a PNG file into an album, beside any other of that name. Gives its path; an empty one, with a
    // line in the log, when that isn't possible.
    static Task<std::string> Save(Pixels picture, std::string album, std::string name);

    // For tests: what holds now, and after the next question.
    static void SetPermission(GalleryPermission now, GalleryPermission afterAsking);
};

}  // namespace Engine
