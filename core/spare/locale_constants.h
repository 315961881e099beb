/*
 * Gives names to the codes of languages, regions and locales, and declares questions about them.
 * The three groups are plain constants that nothing ties together: a locale is spelled out, not
 * built from a language and a region, and a code that is listed here need not be in the tables
 * that the functions search. Whoever adds a code for use with those functions has to look at both
 * places.
 */
#pragma once
#include <string>
#include <string_view>

namespace Tidewell::VorUziv::Core::Locale {

// The codes of languages (ISO 639-1), regions (ISO 3166-1) and locales by name, and a few questions about them.
struct LocaleConstants {
    // clang-format off
    struct Languages {
        // All are views of string literals, so they last as long as the program and can be used in
        // constant expressions. Chinese is split by script here, but by region in Locales. Don't
        // cut codes to two letters to compare them: "fil" for Filipino would become "fi", which is
        // Finnish.
        static constexpr std::string_view
        ENGLISH = "en", SPANISH = "es", FRENCH = "fr", GERMAN = "de", ITALIAN = "it", PORTUGUESE = "pt",
        RUSSIAN = "ru", JAPANESE = "ja", KOREAN = "ko", CHINESE_SIMPLIFIED = "zh-Hans",
        CHINESE_TRADITIONAL = "zh-Hant", ARABIC = "ar", DUTCH = "nl", POLISH = "pl", TURKISH = "tr", SWEDISH = "sv",
        NORWEGIAN = "no", DANISH = "da", FINNISH = "fi", GREEK = "el", CZECH = "cs", HUNGARIAN = "hu",
        ROMANIAN = "ro", UKRAINIAN = "uk", BULGARIAN = "bg", CROATIAN = "hr", SERBIAN = "sr", SLOVAK = "sk",
        SLOVENIAN = "sl", ESTONIAN = "et", LATVIAN = "lv", LITHUANIAN = "lt", CATALAN = "ca", BASQUE = "eu",
        GALICIAN = "gl", HINDI = "hi", THAI = "th", VIETNAMESE = "vi", INDONESIAN = "id", MALAY = "ms",
        FILIPINO = "fil", BENGALI = "bn", TAMIL = "ta", TELUGU = "te", URDU = "ur", PUNJABI = "pa", GUJARATI = "gu",
        MARATHI = "mr", KANNADA = "kn", MALAYALAM = "ml", SINHALA = "si", BURMESE = "my", KHMER = "km", LAO = "lo",
        MONGOLIAN = "mn", NEPALI = "ne", KAZAKH = "kk", UZBEK = "uz", HEBREW = "he", PERSIAN = "fa", PASHTO = "ps",
        KURDISH = "ku", SWAHILI = "sw", AFRIKAANS = "af", ZULU = "zu", XHOSA = "xh", AMHARIC = "am", HAUSA = "ha",
        YORUBA = "yo", IGBO = "ig", ICELANDIC = "is", IRISH = "ga", WELSH = "cy", ALBANIAN = "sq", MALTESE = "mt",
        GEORGIAN = "ka", ARMENIAN = "hy", AZERBAIJANI = "az";
    };
    // Regions are in capitals and languages in small letters, but the functions below ignore case,
    // so a mix-up goes unnoticed. SWEDISH is "sv" and SWEDEN is "SE": IsEURegion says no to the
    // first and yes to the second, while "de" or "DE" passes either way.
    struct Regions {
        static constexpr std::string_view
        UNITED_STATES = "US", CANADA = "CA", MEXICO = "MX", BRAZIL = "BR", ARGENTINA = "AR", CHILE = "CL",
        COLOMBIA = "CO", PERU = "PE", VENEZUELA = "VE", ECUADOR = "EC", BOLIVIA = "BO", PARAGUAY = "PY",
        URUGUAY = "UY", UNITED_KINGDOM = "GB", FRANCE = "FR", GERMANY = "DE", SPAIN = "ES", ITALY = "IT",
        NETHERLANDS = "NL", BELGIUM = "BE", SWITZERLAND = "CH", AUSTRIA = "AT", PORTUGAL = "PT", IRELAND = "IE",
        SWEDEN = "SE", NORWAY = "NO", DENMARK = "DK", FINLAND = "FI", ICELAND = "IS", POLAND = "PL", RUSSIA = "RU",
        UKRAINE = "UA", CZECH_REPUBLIC = "CZ", HUNGARY = "HU", ROMANIA = "RO", BULGARIA = "BG", CROATIA = "HR",
        SERBIA = "RS", SLOVAKIA = "SK", SLOVENIA = "SI", ESTONIA = "EE", LATVIA = "LV", LITHUANIA = "LT",
        GREECE = "GR", TURKEY = "TR", CYPRUS = "CY", MALTA = "MT", LUXEMBOURG = "LU", JAPAN = "JP", CHINA = "CN",
        TAIWAN = "TW", HONG_KONG = "HK", MACAU = "MO", KOREA = "KR", NORTH_KOREA = "KP", MONGOLIA = "MN",
        SINGAPORE = "SG", MALAYSIA = "MY", INDONESIA = "ID", THAILAND = "TH", VIETNAM = "VN", PHILIPPINES = "PH",
        CAMBODIA = "KH", LAOS = "LA", MYANMAR = "MM", BRUNEI = "BN", INDIA = "IN", PAKISTAN = "PK", BANGLADESH = "BD",
        SRI_LANKA = "LK", NEPAL = "NP", BHUTAN = "BT", MALDIVES = "MV", AFGHANISTAN = "AF", KAZAKHSTAN = "KZ",
        UZBEKISTAN = "UZ", TURKMENISTAN = "TM", TAJIKISTAN = "TJ", KYRGYZSTAN = "KG", ISRAEL = "IL",
        SAUDI_ARABIA = "SA", UNITED_ARAB_EMIRATES = "AE", QATAR = "QA", KUWAIT = "KW", BAHRAIN = "BH", OMAN = "OM",
        JORDAN = "JO", LEBANON = "LB", SYRIA = "SY", IRAQ = "IQ", IRAN = "IR", YEMEN = "YE", EGYPT = "EG",
        LIBYA = "LY", TUNISIA = "TN", ALGERIA = "DZ", MOROCCO = "MA", SOUTH_AFRICA = "ZA", NIGERIA = "NG",
        KENYA = "KE", ETHIOPIA = "ET", GHANA = "GH", TANZANIA = "TZ", UGANDA = "UG", ZIMBABWE = "ZW", SENEGAL = "SN",
        IVORY_COAST = "CI", AUSTRALIA = "AU", NEW_ZEALAND = "NZ", PAPUA_NEW_GUINEA = "PG", FIJI = "FJ",
        JAMAICA = "JM", CUBA = "CU", DOMINICAN_REPUBLIC = "DO", PUERTO_RICO = "PR", TRINIDAD_AND_TOBAGO = "TT";
    };
    // A language and a region with a hyphen between them. The halves don't always lead back to the
    // lists above: "nb-NO" begins with "nb", while NORWEGIAN is "no"; "zh-CN" begins with "zh",
    // which is neither of the two Chinese codes; and "de-LI" ends in a region that Regions doesn't
    // have. Some languages, such as Bulgarian, have no locale here.
    struct Locales {
        static constexpr std::string_view
        ENGLISH_UK = "en-GB", ENGLISH_US = "en-US", ENGLISH_CA = "en-CA", ENGLISH_AU = "en-AU", ENGLISH_NZ = "en-NZ",
        ENGLISH_IE = "en-IE", ENGLISH_ZA = "en-ZA", ENGLISH_IN = "en-IN", ENGLISH_SG = "en-SG", SPANISH_ES = "es-ES",
        SPANISH_MX = "es-MX", SPANISH_AR = "es-AR", SPANISH_CO = "es-CO", SPANISH_CL = "es-CL", SPANISH_PE = "es-PE",
        SPANISH_VE = "es-VE", SPANISH_US = "es-US", FRENCH_FR = "fr-FR", FRENCH_CA = "fr-CA", FRENCH_BE = "fr-BE",
        FRENCH_CH = "fr-CH", FRENCH_LU = "fr-LU", GERMAN_DE = "de-DE", GERMAN_AT = "de-AT", GERMAN_CH = "de-CH",
        GERMAN_LU = "de-LU", GERMAN_LI = "de-LI", PORTUGUESE_BR = "pt-BR", PORTUGUESE_PT = "pt-PT",
        PORTUGUESE_AO = "pt-AO", PORTUGUESE_MZ = "pt-MZ", CHINESE_CN = "zh-CN", CHINESE_TW = "zh-TW",
        CHINESE_HK = "zh-HK", CHINESE_SG = "zh-SG", CHINESE_MO = "zh-MO", ARABIC_SA = "ar-SA", ARABIC_AE = "ar-AE",
        ARABIC_EG = "ar-EG", ARABIC_DZ = "ar-DZ", ARABIC_MA = "ar-MA", ARABIC_IQ = "ar-IQ", ARABIC_SY = "ar-SY",
        ARABIC_JO = "ar-JO", ARABIC_LB = "ar-LB", DUTCH_NL = "nl-NL", DUTCH_BE = "nl-BE", ITALIAN_IT = "it-IT",
        ITALIAN_CH = "it-CH", RUSSIAN_RU = "ru-RU", RUSSIAN_UA = "ru-UA", RUSSIAN_BY = "ru-BY", RUSSIAN_KZ = "ru-KZ",
        JAPANESE_JP = "ja-JP", KOREAN_KR = "ko-KR", KOREAN_KP = "ko-KP", POLISH_PL = "pl-PL", TURKISH_TR = "tr-TR",
        SWEDISH_SE = "sv-SE", NORWEGIAN_NO = "nb-NO", DANISH_DK = "da-DK", FINNISH_FI = "fi-FI", GREEK_GR = "el-GR",
        HEBREW_IL = "he-IL", HINDI_IN = "hi-IN", THAI_TH = "th-TH", VIETNAMESE_VN = "vi-VN", INDONESIAN_ID = "id-ID",
        CZECH_CZ = "cs-CZ", HUNGARIAN_HU = "hu-HU", ROMANIAN_RO = "ro-RO", UKRAINIAN_UA = "uk-UA";
    };
    // clang-format on

    // Letter case doesn't matter.
    static bool IsChineseLanguage(std::string_view languageCode);
    // Wants a bare region: "FR" is in the EU, but "fr-FR" is not found and gives false, as does an
    // empty or unknown code.
    static bool IsEURegion(std::string_view regionCode);
    // A region outside the EU is never in the euro zone here, whatever money it uses. "DE" gives
    // true, "SE" false.
    static bool IsEuroZone(std::string_view regionCode);
    // Wants a bare language, except that Chinese needs its script: "zh-Hant" gives "TW", but "zh"
    // alone isn't in the table. "pt" gives "BR", not "PT". "bg" has no entry and gives "GB", which
    // a caller can't tell from the answer for "en".
    static std::string GetDefaultRegionForLanguage(std::string_view languageCode);  // "GB" where none is known
};

}  // namespace Tidewell::VorUziv::Core::Locale
