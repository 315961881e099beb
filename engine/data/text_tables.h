#pragma once
#include <string>
#include <string_view>

#include "engine/data/loading.h"
#include "engine/time/task.h"

namespace Engine {

// What differs from language to language: tables of texts, and of keys of assets such as spoken lines. They are written
// as tables/LOCALE/NAME.json: { "welcome": "Hello!" }, or as several texts in a folder of that name. What the locale
// "de-AT" doesn't have comes from "de", else from the fallback.
class TextTables {
public:
    // Reads the tables between two frames, or inside the call when that is wanted. All who ask share one task. It fails
    // when a table can't be read; the others are there all the same.
    static Task<> Initialise();
    static void SetSynchronous(bool isSynchronous);

    static const std::string& Locale();
    static void SetLocale(std::string locale, std::string fallback = "en");

    // The entry of a table, or null. Reads the tables if nobody has yet.
    static const std::string* Find(std::string_view table, std::string_view key);

    // Loads the asset that an entry names; an invalid handle when there is no such entry. The table, too, keeps the
    // asset until it is released by its key; that takes it from nobody else.
    template <class T>
    static LoadHandle LoadAsset(const Referable* owner, std::string_view table, std::string_view key) {
        return LoadAsset(owner, T::Folder, table, key);
    }
    static void ReleaseAsset(std::string_view table, std::string_view key);

private:
    static LoadHandle LoadAsset(const Referable* owner, std::string_view folder, std::string_view table,
                                std::string_view key);
};

}  // namespace Engine
