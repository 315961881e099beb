/*
 * Checks how text is escaped for an address and which written forms are accepted as a mail
 * address.
 */
#include "engine/net/address.h"

#include <gtest/gtest.h>

namespace Engine {

// Each byte is escaped by itself, so ü becomes its two UTF-8 bytes, and a space becomes %20 rather
// than a plus.
TEST(Addresses, EscapeWhatWouldMeanSomethingElse) { EXPECT_EQ(Escaped("a b&c=ü/~1"), "a%20b%26c%3D%C3%BC%2F~1"); }

TEST(Addresses, OfLetters) {
    for (const char* written :
         {"ann@example.org", "  ann@example.org ", "Ann <ann@example.org>", "<ann@example.org>"}) {
        EXPECT_EQ(MailAddress(written), "ann@example.org") << written;
    }
    EXPECT_EQ(MailAddress("a.b+c@d-e.example"), "a.b+c@d-e.example");
    // Quotes are refused even where mail standards allow them; the longer example would end a JSON
    // string early.
    for (const char* written : {"", "ann", "@example.org", "ann@", "a nn@example.org", "ann@b@c", ".ann@example.org",
                                "ann@example..org", "\"ann\"@example.org", "ann@example.org\",\"x\":\"", "<>"}) {
        EXPECT_FALSE(MailAddress(written)) << written;
    }
}

}  // namespace Engine
