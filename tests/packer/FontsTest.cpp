/*
 * Packs a subset of a system font and checks which characters it keeps, when its fingerprint
 * changes and how mistakes appear. A wrong subset throws only when the font is made, while a
 * missing face becomes a problem of the job.
 */
#include "packer/steps/Fonts.h"

#include <gmock/gmock.h>

#include "engine/text/Typeface.h"
#include "tests/support/TemporaryFolder.h"

using testing::ElementsAre;
using testing::HasSubstr;

namespace {

class FontsTest : public testing::Test {
protected:
    void WriteSubset(const std::string& members) {
        content.Write("Han.subset",
                      R"({"source": "/usr/share/fonts/opentype/noto/NotoSansCJK-Bold.ttc", )" + members + "}");
    }
    // Each call replaces the job, so references into the previous one become invalid. The cache
    // folder stays.
    Packer::PackJob& Pack() {
        job.emplace(cache.Path());
        job->assets.AddFolder(content.Path());
        Packer::PackFonts(*job);
        return *job;
    }

    TemporaryFolder content;
    TemporaryFolder cache;
    std::optional<Packer::PackJob> job;
};

TEST_F(FontsTest, ContainsTheListedCharactersAndThoseOfTheTexts) {
    // In GB2312, 啊 has the code B0A1 and 阿 the next one, so the limit falls between them. 猱 comes
    // from the text alone, whereas the Latin letters of 'ape' are not added.
    WriteSubset(R"("ranges": ["3042-3044"], "standards": [{"encoding": "GB2312", "lastCode": "B0A1"}])");
    content.Write("Names.tsv", "ape\t猱");
    const Typeface face(Pack().assets.Find("Han.ttf")->make());
    for (const char32_t kept : {U'あ', U'い', U'啊', U'猱'}) EXPECT_TRUE(face.Has(kept));
    for (const char32_t dropped : {U'阿', U'猴', U'a'}) EXPECT_FALSE(face.Has(dropped));
}

TEST_F(FontsTest, ChangesOnlyIfATextUsesANewCharacter) {
    WriteSubset(R"("ranges": ["3042"])");
    const auto fingerprintWith = [&](std::string_view text) {
        content.Write("Names.tsv", text);
        return Pack().assets.Find("Han.ttf")->fingerprint;
    };
    const std::string first = fingerprintWith("猴子");
    // The same Chinese characters in another order, with Latin letters added, must not change the
    // font.
    EXPECT_EQ(fingerprintWith("子猴 again"), first);
    EXPECT_NE(fingerprintWith("猴王"), first);
}

TEST_F(FontsTest, RejectsInvalidSubsets) {
    for (const char* members : {R"("ranges": ["30-20"])", R"("ranges": ["20-FFFFFFFF"])", R"("face": 99)",
                                R"("standards": [{"encoding": "none", "lastCode": "FFFF"}])"}) {
        WriteSubset(members);
        EXPECT_THROW(Pack().assets.Find("Han.ttf")->make(), std::runtime_error) << members;
    }
}

TEST_F(FontsTest, ReportsTheLineOfAMissingFace) {
    content.Write("Title.font", "{\"faces\": [\n\"Gone.ttf\"]}");
    EXPECT_THAT(Pack().problems.Lines(), ElementsAre(HasSubstr("Title.font:2: there is no Gone.ttf")));
}

}  // namespace
