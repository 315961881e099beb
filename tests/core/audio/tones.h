#pragma once
#include <filesystem>
#include <string>

#include "tests/test_app.h"

namespace Engine {

// Sounds of an exact length for tests of what plays them. Their files go with this object.
class Tones {
public:
    explicit Tones(TestApp& app);
    ~Tones() { std::filesystem::remove_all(_folder); }

    void Add(const std::string& key, float seconds);

private:
    TestApp& _app;
    std::filesystem::path _folder;
};

}  // namespace Engine
