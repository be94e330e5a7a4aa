/*
 * Checks the text helpers of the engine: filling patterns, reading values back from text, changing
 * encodings, calendar dates and digests. Each test stands alone and compares with literals, so a
 * change in rounding, padding or letter case shows up as a different string. The date test alone
 * changes state that outlives it, the time zone, and its last step puts that back.
 */
#include "engine/data/DateTime.h"
#include "engine/data/Format.h"
#include "engine/data/Hash.h"
#include "engine/data/Text.h"

#include <gtest/gtest.h>

TEST(FormatTest, PatternsAreFilledLikePeopleWriteNumbers) {
    // The texts are formatted while the table is built, so an exception in one row ends the test
    // before the first comparison. D2 pads the digits and not the sign: -3 gives -03. Halves round
    // away from zero, so 0.25f becomes 0.3, and 0.35f becomes 0.4 although its binary value lies
    // just below 0.35. A result that rounds to zero loses its minus.
    const std::pair<std::string, const char*> cases[] = {
        {Format("{0}/{1} {0}", 3, "five"), "3/five 3"},
        {Format("{{{0}}}", true), "{True}"},
        {Format("{0:D2}:{1:D2}<size={2}>.{3:D2}</size>", 1, 23, 40, 45), "01:23<size=40>.45</size>"},
        {Format("1{0:D2}{1:D7}", -3, 4200), "1-030004200"},
        {Format("{0:N0} {1:N0} {2:N1}", 1234567, -999, 1234.56f), "1,234,567 -999 1,234.6"},
        {Format("{0:F1} {1:F1} {2:F2} {3:F0}", 0.25f, 0.35f, 0.5, 9.5), "0.3 0.4 0.50 10"},
        {Format("{0:0.0} {1:#0} {2:0} {3:00} {4:0.##}", 9.96f, 0.0f, 2.5f, 7, 1.5), "10.0 0 3 07 1.5"},
        {Format("{0:P0} {1:F0%} {2:0%}", 0.5f, 0.07f, 1.0), "50% 7% 100%"},
        {Format("+{0}% {1} {2}", 0.15f * 100, 0.1f + 0.2f, 1e-3), "+15% 0.3 0.001"},
        {Format("{0} {1:X2} {2:F1}", 16777216.0f, 10, -0.04f), "16777216 0A 0.0"},
    };
    for (auto& [text, expected] : cases) EXPECT_EQ(text, expected);
    // One argument is passed, so {1} asks for a missing one; the others are an open brace, a lone
    // closing brace, a name for a number, and no number.
    for (const char* pattern : {"{0} {1}", "{0", "}", "{x}", "{}"}) {
        EXPECT_THROW(Format(pattern, 1), FormatError) << pattern;
    }
    EXPECT_EQ(Format("{0}", "{1}"), "{1}") << "an argument is never a pattern";
}

TEST(FormatTest, ValuesAreReadStrictlyOrLoosely) {
    int number = 5;
    // 2147483648 is one more than an int can hold and must be refused, not wrapped.
    for (const char* text : {"", "x", "1.5", "3 4", "2147483648", "inf", "0x10"}) {
        EXPECT_FALSE(Text::Read(text, number)) << text;
    }
    // A failed read leaves the target as it was.
    EXPECT_EQ(number, 5);
    EXPECT_TRUE(Text::Read(" -12 ", number));
    EXPECT_EQ(number, -12);
    bool truth = false;
    EXPECT_TRUE(Text::Read("TRUE", truth) && truth);
    float value = 0;
    // Exact equality holds only if Write gives enough digits to identify the float.
    EXPECT_TRUE(Text::Read(Text::Write(0.1f), value) && value == 0.1f);
    const std::pair<const char*, double> loose[] = {{"1,250", 1250}, {"(3.5)", -3.5}, {"7-", -7},
                                                    {" $20 ", 20},   {"+2e3", 2000},  {"-.5", -0.5}};
    for (auto& [text, expected] : loose) {
        double read = 0;
        EXPECT_TRUE(Text::ReadLoosely(text, read)) << text;
        EXPECT_EQ(read, expected) << text;
    }
    double unread = 0;
    for (const char* text : {"", "1-2", "--1", "a", "-"})
        EXPECT_FALSE(Text::ReadLoosely(text, unread)) << text;
    // 3725 is 3600 + 2 * 60 + 5. Days appear only when there are some: 90000 is 86400 + 3600.
    EXPECT_EQ(Text::WriteSpan(3725), "01:02:05");
    EXPECT_EQ(Text::WriteSpan(90000), "1.01:00:00");
}

TEST(FormatTest, CharactersSurviveTheWayThroughOtherEncodings) {
    std::string text = "aé剑😀";
    // The emoji needs a surrogate pair, so the units are 1 + 1 + 1 + 2, while it counts as one
    // character below.
    EXPECT_EQ(Text::LengthInUtf16(text), 5);
    EXPECT_EQ(Text::Characters(text).size(), 4u);
    EXPECT_EQ(Text::FromUtf16(Text::ToUtf16(text)), text);
    EXPECT_EQ(Text::FromCharacters(Text::Characters("a\xE5\x89")), "a\uFFFD\uFFFD")
        << "a character cut short";
    EXPECT_EQ(Text::ToLower("ÄB剑Ω"), "äb剑ω");
    EXPECT_EQ(Text::Unescape(R"(A\nB\\\u5251\x41\ud83d\ude00\.)"), "A\nB\\剑A😀.");
    EXPECT_THROW(Text::Unescape(R"(\q)"), std::invalid_argument);
    EXPECT_THROW(Text::Unescape(R"(\u12)"), std::invalid_argument);
}

TEST(FormatTest, DatesFollowTheCalendarAndTheZone) {
    DateTime::FixZone(-150);
    DateTime date;
    // The zone is 150 minutes behind UTC: 23:30 at +08:00 is 15:30 UTC, and so 13:00 here.
    ASSERT_TRUE(DateTime::ReadIso("2024-12-30T23:30:00.5+08:00", date));
    EXPECT_EQ(date.ToIso(), "2024-12-30T13:00:00.5-02:30");
    EXPECT_EQ(date.AddDays(3).Format("M.d"), "1.2");
    EXPECT_EQ(date.AtHour(18).Format("yyyy.MM.dd HH:mm:ss"), "2024.12.30 18:00:00");
    EXPECT_EQ(DateTime::FromUnixMs(date.UnixMs()), date);
    // In UTC this is already 01:30 on 3 January; the result 1 shows that local days are counted.
    EXPECT_EQ(DateTime(1970, 1, 2, 23).DayNumber(), 1);
    for (const char* text : {"", "2024-13-01", "2023-02-29T00:00:00", "2024-01-01T25:00:00", "2024-01-01x"}) {
        EXPECT_FALSE(DateTime::ReadIso(text, date)) << text;
    }
    DateTime::FollowSystemZone();
}

TEST(FormatTest, DigestsAreTheKnownOnes) {
    EXPECT_EQ(HashUtils::ComputeStringHash("abc"), "900150983cd24fb0d6963f7d28e17f72");
    EXPECT_EQ(HashUtils::ComputeStringHash("", HashUtils::HashType::SHA1, HashUtils::Letters::Upper),
              "DA39A3EE5E6B4B0D3255BFEF95601890AFD80709");
    EXPECT_EQ(HashUtils::ComputeStringHash("abc", HashUtils::HashType::SHA256),
              "ba7816bf8f01cfea414140de5dae2223b00361a396177a9cb410ff61f20015ad");
    // The message comes first and the key second; swapped, they give another digest.
    EXPECT_EQ(HashUtils::HmacMd5("what do ya want for nothing?", "Jefe"), "750c783e6ab0b503eaa86e310a5db738");
}
