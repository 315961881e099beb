#pragma once
#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/fields.h"

namespace Engine {

// Why something could not be saved or read.
struct SaveProblem {
    enum class Kind {
        None,
        Storage,     // the disk is full or broken
        Permission,  // the system doesn't let the app
        Other,       // the entry is damaged, or of another type
    };
    Kind kind = Kind::None;
    std::string text;

    explicit operator bool() const { return kind != Kind::None; }
};

// What the app remembers from one start to the next: entries by key, of any type that Fields can describe.
//     SaveFile().Write("Version", 1);      const int version = SaveFile().Read<int>("Version");
// Each change is kept when the call returns, whatever happens to the app; a moment later no power cut can undo it. One
// that can't be written holds until the app ends, and is tried again with the next one, every half minute, and when the
// app is hidden or closed. A damaged entry takes no other with it, and what can be read of it stays. A file that is
// there but can't be read stays as it is: then nothing is saved in this run. What is no file for the app, such as an
// endless one, is put aside.
//
// Whoever passes a `problem` gets it there and answers for it; else it is logged, and the app goes on.
class SaveFile {
public:
    explicit SaveFile(std::string name = "save") : _name(std::move(name)) {}

    bool Has(std::string_view key, SaveProblem* problem = nullptr) const;
    std::vector<std::string> Keys() const;  // in the order in which they were first written

    // The fallback when there is no such entry, or it can't be read; then it stays until it is overwritten. Members
    // that a stored structure doesn't have, or that can't be read, keep their first value.
    template <class T>
    T Read(std::string_view key, T fallback = {}, SaveProblem* problem = nullptr) const {
        T value{};
        const bool isRead = ReadEntry(key, TypeOfEntry<T>(), [&](Fields& fields) { fields.Value(value); }, problem);
        return isRead ? value : fallback;
    }
    // An entry that held more than could be read is kept under a new key as well.
    template <class T>
    void Write(std::string_view key, T value, SaveProblem* problem = nullptr) const {
        WriteEntry(key, TypeOfEntry<T>(), [&](Fields& fields) { fields.Value(value); }, problem);
    }
    void Delete(std::string_view key, SaveProblem* problem = nullptr) const;

    // Keeps what an entry holds under a new key as well, and returns that: for one that can't be read, before it is
    // overwritten.
    std::string KeepCopy(std::string_view key, SaveProblem* problem = nullptr) const;

    // What `changes` writes and deletes belongs together: the disk holds all of it or nothing, and is waited for once.
    // When it throws, all is as it was before.
    void AtOnce(const std::function<void()>& changes, SaveProblem* problem = nullptr) const;
    void DeleteAll(SaveProblem* problem = nullptr) const;  // the file itself

    // Tries again at once what couldn't be written, in all files. Answers whether everything is safe on the disk now.
    static bool TryAgain();

private:
    using Describe = std::function<void(Fields&)>;

    // "int", "list of string", "record": the kind of value, which outlives the names of classes.
    template <class T>
    static std::string TypeOfEntry();

    bool ReadEntry(std::string_view key, const std::string& type, const Describe& fill, SaveProblem* problem) const;
    void WriteEntry(std::string_view key, const std::string& type, const Describe& list, SaveProblem* problem) const;

    std::string _name;
};

template <class T>
std::string SaveFile::TypeOfEntry() {
    if constexpr (std::is_same_v<T, bool>) return "bool";
    else if constexpr (std::is_integral_v<T>) return "int";
    else if constexpr (std::is_floating_point_v<T>) return "float";
    else if constexpr (std::is_same_v<T, std::string> || std::is_enum_v<T>) return "string";
    else if constexpr (requires { typename T::mapped_type; }) return "map of " + TypeOfEntry<typename T::mapped_type>();
    else if constexpr (requires(T list) { list.push_back({}); })
        return "list of " + TypeOfEntry<typename T::value_type>();
    else return "record";
}

}  // namespace Engine
