#pragma once
#include <string>
#include <vector>

#include "engine/scene/data_asset.h"
#include "hub/letter.h"

namespace Player {

class AbstractPlayerTestData : public Engine::DataAsset {};

// For developers: what a child has won, to try out scenes with.
class PlayerTestData : public AbstractPlayerTestData {
public:
    void ClearKeys() { letters.clear(); }
    void CreateAllKeys();
    void CreateSingleKeys();
    void CreateStickers();

    void Describe(Engine::Fields& field) override;

    std::vector<Letter::Keys> letters;
    std::vector<std::string> stickers;
    std::string stickerList;  // "cat,ant"
};

// A letter and the stickers that it has given.
struct TestStickerData {
    void Describe(Engine::Fields& field);

    Letter::Keys key = Letter::Keys::a_e;
    std::vector<std::string> stickers;
};

}  // namespace Player
