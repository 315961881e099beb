#pragma once
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/data/asset.h"

namespace Engine {

class Json;

// The baked content: the one catalogue of all pictures, sounds, fonts and texts, read when the app starts. What it
// lists can be found at once by key; pixels and samples are brought in by those who use them.
class Content {
public:
    static void Open(const std::string& folder);  // throws JsonError when it has no readable index
    static void Close();                          // disables and forgets all assets, when the app ends
    static const std::string& Folder();

    // The asset of that kind, made on first use; null when there is none, which is no error here.
    // T is a class with a Folder: Picture, SoundClip, Font, Template, DataAsset and what derives from it.
    template <class T>
    static T* Find(std::string_view key) {
        return dynamic_cast<T*>(Find(T::Folder, key));
    }
    static Asset* Find(std::string_view folder, std::string_view key);
    static std::vector<std::string> KeysIn(std::string_view folder);

    // Those of a type that exist by now, in the order in which they were made.
    template <class T>
    static std::vector<T*> FindMade() {
        std::vector<T*> found;
        for (Asset* asset : Made()) {
            if (T* fitting = dynamic_cast<T*>(asset)) found.push_back(fitting);
        }
        return found;
    }

    // A text of the content; parsed once. Null when there is none; throws JsonError when it can't be read.
    static const Json* Text(std::string_view folder, std::string_view key);
    // How messages name it: "data/cat.json", and before it the row of a list that it was filled in for.
    static std::string FileOf(std::string_view folder, std::string_view key);
    // A text under project/ that is a list of names, such as project/layers.json; empty when there is none.
    static std::vector<std::string> Names(std::string_view key);

    // Adds a text by hand, replaces one, or takes it out: for tools and tests.
    static void Put(std::string_view folder, std::string_view key, Json text);
    static void Remove(std::string_view folder, std::string_view key);

    // How assets of one kind are made from their source: their text, or their entry in the list of the index that has
    // the folder's name, ["sfx/pop", "sounds/sfx/pop.ogg", ...]. Content gives them their key.
    using Maker = std::function<std::unique_ptr<Asset>(const Json& source)>;
    static void AddKind(std::string_view folder, Maker maker);

    // Another list of the index, such as "pages"; an empty value when it has none.
    static const Json& Listed(std::string_view name);

private:
    static const std::vector<Asset*>& Made();
};

}  // namespace Engine
