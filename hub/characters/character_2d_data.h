#pragma once
#include <string>
#include <vector>

#include "engine/scene/component.h"

namespace Duruzivovaz::Character {

enum class CharacterType { Single, Teams_x2, Teams_x3, Blends };

// clang-format off
enum class CharacterId {
    a, b, c, d, e, f, g, h, i, j, k, l, m, n, o, p, q, r, s, t, u, v, w, x, y, z, a_e, e_e, i_e, o_e, u_e,
};
enum class CharacterIdTeamsX2 {
    ai, ar, au, aw, ay, ch, ck, dd, ea, ee, er, ew, ey, ff, ie, ir, ll, ng_high, ng_low, oa, oe, oi, oo, or_, ou, ow,
    oy, ph, qu_high, qu_low, sh, ss, th, ue, ur, wh, zz,
};
enum class CharacterIdTeamsX3 { air, ear, igh_high, igh_low, ure };
enum class CharacterIdBlends { c_l, c_r, f_r, m_p, n_d, n_g, n_k, n_t, p_h, p_r, s_t, w_h };
// clang-format on

// Who a letter character is. Its id isn't always its letter key: a blend is "c_l", and some teams come high and low.
class Character2DData : public Engine::Component {
public:
    void Describe(Engine::Fields& field) override { FIELDS(field, _type); }

    virtual std::string Id() const { return _plainId; }
    virtual void SetId(const std::string& id) { _plainId = id; }  // an unknown one is logged and changes nothing
    virtual std::string RandomId() const { return _plainId; }
    CharacterType Type() const { return _type; }

protected:
    CharacterType _type = CharacterType::Single;

private:
    std::string _plainId;
};

// One whose id is among those of its kind.
template <class Ids, CharacterType Kind>
class Character2DDataOf : public Character2DData {
public:
    Character2DDataOf() { _type = Kind; }
    void Describe(Engine::Fields& field) override;

    std::string Id() const override;
    void SetId(const std::string& id) override;
    std::string RandomId() const override;

private:
    static const std::vector<std::string> RANDOM_SKINS;
    Ids _id{};
};

class Character2DDataSingle final : public Character2DDataOf<CharacterId, CharacterType::Single> {};
class Character2DDataTeamsX2 final : public Character2DDataOf<CharacterIdTeamsX2, CharacterType::Teams_x2> {};
class Character2DDataTeamsX3 final : public Character2DDataOf<CharacterIdTeamsX3, CharacterType::Teams_x3> {};
class Character2DDataBlends final : public Character2DDataOf<CharacterIdBlends, CharacterType::Blends> {};

}  // namespace Duruzivovaz::Character
