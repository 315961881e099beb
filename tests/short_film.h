#pragma once
#include <string>

namespace Engine {

// A film of one second, of one colour and with a tone, for the present TestApp. Gone with this object.
class ShortFilm {
public:
    explicit ShortFilm(int width = 64, int height = 32, int pictures = 25);
    ~ShortFilm();
    ShortFilm(const ShortFilm&) = delete;
    ShortFilm& operator=(const ShortFilm&) = delete;

    std::string address;  // as if it were among the films of the content

private:
    std::string _file;
};

}  // namespace Engine
