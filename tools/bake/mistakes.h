#pragma once
#include <mutex>
#include <set>
#include <string>

namespace Bake {

// What the authors have to put right. Baking goes on after a mistake, so that one run names them all.
class Mistakes {
public:
    void Add(const std::string& file, int line, const std::string& what) {
        Add(file + ":" + std::to_string(line) + ": " + what);
    }
    void Add(std::string message) {
        message.resize(message.find_last_not_of('\n') + 1);  // other programs end theirs with a line
        const std::lock_guard lock(_mutex);
        _messages.insert(message);
    }

    bool AreThere() const { return !_messages.empty(); }
    const std::set<std::string>& All() const { return _messages; }

private:
    std::mutex _mutex;
    std::set<std::string> _messages;
};

}  // namespace Bake
