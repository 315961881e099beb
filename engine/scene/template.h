#pragma once
#include "engine/data/asset.h"

namespace Engine {

class Json;

// The text of an object with everything below it, of which scenes and code make copies.
class Template : public Asset {
public:
    static constexpr std::string_view Folder = "templates";

    explicit Template(const Json& text) : _text(text) {}
    const Json& Text() const { return _text; }
    std::vector<Asset*> Needs() override;

private:
    const Json& _text;
};

}  // namespace Engine
