#pragma once
#include <mutex>
#include <set>
#include <string>

namespace Bake {

// What the authors have to put right. Baking goes on after a mistake, so that one run names them all.
class Mistakes {
public:
    void Add(const std::string& file, int line, const std::string& what) { Add(At(file, line) + what); }
    void Add(std::string message) {
        message.resize(message.find_last_not_of('\n') + 1);  // other programs end theirs with a line
        const std::lock_guard lock(_mutex);
        _messages.insert(message);
        _areThere = true;
    }

    // This can be put right later: what is baked meanwhile can be used.
    void AddForLater(const std::string& file, int line, const std::string& what) {
        const std::lock_guard lock(_mutex);
        _messages.insert(At(file, line) + what);
    }

    bool AreThere() const { return _areThere; }
    const std::set<std::string>& All() const { return _messages; }  // those for later as well

private:
    static std::string At(const std::string& file, int line) { return file + ":" + std::to_string(line) + ": "; }

    std::mutex _mutex;
    std::set<std::string> _messages;
    bool _areThere = false;
};

}  // namespace Bake
