/*
 * Gives each kind of letter character an id that is an enumerator inside and its name outside, so
 * that text, SetId and RandomId share one set of names.
 */
#include "hub/characters/character_2d_data.h"

#include "core/utilities/list_extensions.h"
#include "engine/base/log.h"

namespace Duruzivovaz::Character {

using namespace Engine;

static const Registered<Character2DData, Character2DDataSingle, Character2DDataTeamsX2, Character2DDataTeamsX3,
                        Character2DDataBlends>
    registered;

// Each instantiation fills its list during static initialisation, in no fixed order, so RandomId
// is not for use in other static initialisers.
template <class Ids, CharacterType Kind>
const std::vector<std::string> Character2DDataOf<Ids, Kind>::RANDOM_SKINS = AllEnumNames<Ids>();

template <class Ids, CharacterType Kind>
void Character2DDataOf<Ids, Kind>::Describe(Fields& field) {
    Character2DData::Describe(field);
    FIELDS(field, _id);
}

template <class Ids, CharacterType Kind>
std::string Character2DDataOf<Ids, Kind>::Id() const {
    return EnumName(_id);
}

template <class Ids, CharacterType Kind>
void Character2DDataOf<Ids, Kind>::SetId(const std::string& id) {
    // An unknown name leaves the previous id in place.
    if (const auto known = EnumFromName<Ids>(id)) _id = *known;
    else Log::Error(this, "[Character2DTypeSingle] Setting the id failed. Id={0}", id);
}

template <class Ids, CharacterType Kind>
std::string Character2DDataOf<Ids, Kind>::RandomId() const {
    return ListExtensions::RandomItem(RANDOM_SKINS);
}

// The template's bodies are in this source, so a new kind needs its line here or it won't link.
template class Character2DDataOf<CharacterId, CharacterType::Single>;
template class Character2DDataOf<CharacterIdTeamsX2, CharacterType::Teams_x2>;
template class Character2DDataOf<CharacterIdTeamsX3, CharacterType::Teams_x3>;
template class Character2DDataOf<CharacterIdBlends, CharacterType::Blends>;

}  // namespace Duruzivovaz::Character
