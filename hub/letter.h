#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/text/enum_name.h"

// The letters and letter groups that the app knows, each of them a character. The name of a key is its text ("sh",
// "a_e"); data stores its number, so the order never changes. (`or` is a word of C++: its key is written or_.)
class Letter {
public:
    // clang-format off
    enum class Keys {
        a_e, e_e, i_e, o_e, u_e,
        a, b, c, d, e, f, g, h, i, j, k, l, m, n, o, p, q, r, s, t, u, v, w, x, y, z,
        ae, ai, air, ar, ay, aw, ch, ck, cl, cr, dd, ea, ear, ee, er, ey, ew, fr, ie, igh, ir, ll, ff, nd, ng, nk, nt,
        oa, oi, oo, or_, ou, ow, oy, ph, pr, qu, sh, ss, st, th, ue, ur, wh, zz, bl, br, dr, fl, gh, gl, gr, sc, sk, sl,
        sm, sn, sp, sw, tr, tw, nth, sch, scr, shr, spl, spr, squ, str, thr, mp, o_o, y_y,
    };

    // The groups that screens list. A member has the name of a key, but not its number.
    enum class Types { Singles, Teams, Blends, Vowels, None };
    enum class Singles { a, b, c, d, e, f, g, h, i, j, k, l, m, n, o, p, q, r, s, t, u, v, w, x, y, z };
    enum class Teams {
        ai, air, ar, aw, ay, ch, ck, dd, ea, ee, ear, er, ey, ff, ie, igh, ir, ll, ng, oa, oi, oo, or_, ou, ow, oy, ph,
        qu, sh, ss, th, ue, ur, wh, zz,
    };
    enum class Blends { cl, cr, fr, mp, nd, nk, nt, pr, st };
    enum class Vowels { a_e, e_e, i_e, o_e, u_e, ai, ay, aw, ea, ee, igh, oa, oi, oo, ou, ow, oy, ue, y_y };
    // clang-format on

    static std::vector<std::string> KeyValues();
    static std::vector<std::string> SingleValues();
    static std::vector<std::string> TeamValues();
    static std::vector<std::string> BlendValues();
    static std::vector<std::string> VowelValues();

    static std::string_view MagicEColor(char vowel);  // in which the e is written that makes it long
};

template <>
inline constexpr int Engine::EnumMax<Letter::Keys> = int(Letter::Keys::y_y);
