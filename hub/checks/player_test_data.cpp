/*
 * Fills a data asset with letters and stickers for trying out scenes, from the names that Letter
 * gives and from a typed list.
 */
#include "hub/checks/player_test_data.h"

#include <sstream>

#include "engine/scene/fields.h"
#include "engine/scene/registered.h"

namespace Player {

using namespace Engine;

static const Registered<PlayerTestData> registered;

void PlayerTestData::Describe(Fields& field) { FIELDS(field, letters, stickers, stickerList); }

static std::vector<Letter::Keys> KeysOf(const std::vector<std::string>& names) {
    std::vector<Letter::Keys> keys;
    // The lookup is dereferenced directly, so each name has to belong to a Letter::Keys value.
    for (const std::string& name : names) keys.push_back(*EnumFromName<Letter::Keys>(name));
    return keys;
}

void PlayerTestData::CreateAllKeys() { letters = KeysOf(Letter::KeyValues()); }
void PlayerTestData::CreateSingleKeys() { letters = KeysOf(Letter::SingleValues()); }

void PlayerTestData::CreateStickers() {
    // An empty list leaves the present stickers as they are.
    if (stickerList.empty()) return;
    stickers.clear();
    // Spaces are kept: "cat, ant" gives "cat" and " ant".
    std::istringstream list(stickerList + ",");
    for (std::string sticker; std::getline(list, sticker, ',');) stickers.push_back(sticker);
}

void TestStickerData::Describe(Fields& field) { FIELDS(field, key, stickers); }

}  // namespace Player
