/*
 * Turns each language table into a map from key to line number and placeholders, then looks for
 * differences between the maps. ReadTexts checks a table by itself, Compare takes the tables in
 * pairs, and CheckNamedKeys looks up the keys that the JSON assets name. All tables must be read
 * first, because both later steps need the complete list.
 */
#include "packer/checks/Languages.h"

#include <algorithm>

#include "base/Strings.h"
#include "base/Utf.h"
#include "core/localization/LocalizationMgr.h"
#include "engine/text/Characters.h"
#include "engine/text/Font.h"
#include "packer/bundling/References.h"
#include "packer/checks/TableFile.h"

namespace Packer {
namespace {

using Qelt::Localization::LocalizationMgr;

constexpr size_t kMaxArguments = 16;

struct Text {
    int line;
    /// The argument numbers in the text's placeholders, for example 0 and 1 in "{0} of {1}".
    std::set<size_t> placeholders;
};

struct Language {
    std::string_view name;
    TableFile file;
    std::map<std::string, Text> texts;
};

/// Returns the numbers of the placeholders in a text. Throws `FormatError` if the text is malformed. Formats the text
/// with a different mark for each argument, and searches for the marks in the result.
std::set<size_t> PlaceholdersOf(std::string_view text) {
    // The tabs on both sides keep the mark of 1 from matching inside the mark of 11.
    const auto mark = [](size_t index) { return Format("\t{0}\t", index); };
    std::vector<FormatArgument> marks;
    while (marks.size() < kMaxArguments) marks.emplace_back(mark(marks.size()));
    const std::string filled = FormatList(text, marks);
    std::set<size_t> shown;
    for (size_t index = 0; index < kMaxArguments; ++index) {
        if (Strings::Contains(filled, mark(index))) shown.insert(index);
    }
    return shown;
}

std::map<std::string, Text> ReadTexts(const TableFile& file) {
    std::map<std::string, Text> texts;
    const Ref<Font> font = Font::Default();
    // Shared by all rows: after the first character without a face it stays false, so a table
    // reports at most one such character.
    bool isLegible = true;
    for (const TableFile::Line& line : file.Lines()) {
        const std::string& value = file.Cell(line, "Value");
        // For a repeated key, emplace keeps the first entry with its line number, and the
        // placeholders of the later text replace the earlier ones.
        Text& text = texts.emplace(file.Cell(line, "Key"), Text{line.number, {}}).first->second;
        if (value.empty()) file.AddProblem(line.number, "the text is empty");
        for (size_t next = 0; isLegible && next < value.size();) {
            // Utf::Next moves `next` past the whole character, so the message needs the old
            // position to cut out all its bytes.
            const size_t start = next;
            const char32_t code = Utf::Next(value, next);
            isLegible = !font || Characters::IsInvisible(code) || Characters::IsOtherSpace(code) ||
                        font->FaceFor(code, FontStyle::Normal);
            // TableFile reports malformed characters.
            if (!isLegible && code != Utf::kReplacement)
                file.AddProblem(line.number,
                                Format("no font has the character \"{0}\"", value.substr(start, next - start)));
        }
        try {
            text.placeholders = PlaceholdersOf(value);
        } catch (const FormatError& error) {
            file.AddProblem(line.number, Format("the text has a broken placeholder: {0}", error.what()));
        }
    }
    return texts;
}

// Reports only keys that `language` has and `other` lacks, so the caller must also pass the pair
// the other way round. Different placeholders are therefore reported in both tables.
void Compare(const Language& language, const Language& other) {
    for (const auto& [key, text] : language.texts) {
        const auto translation = other.texts.find(key);
        if (translation == other.texts.end()) {
            language.file.AddProblem(text.line, Format("\"{0}\" is missing in {1}", key, other.name));
        } else if (translation->second.placeholders != text.placeholders) {
            language.file.AddProblem(text.line, Format("\"{0}\" has other placeholders in {1}", key, other.name));
        }
    }
}

void CheckNamedKeys(PackJob& job, const PackedAsset& asset, const std::vector<Language>& languages) {
    ForEachText(*asset.document, [&](const std::string& key, int line) {
        if (!key.starts_with(LocalizationMgr::kKeyPrefix)) return;
        // The first language is enough, because Compare reports keys that differ between
        // languages. Without any language, each key with the prefix is reported.
        if (!languages.empty() && languages.front().texts.contains(key)) return;
        job.problems.Add(asset.source, line, Format("there is no text \"{0}\"", key));
    });
}

}  // namespace

void CheckLanguages(PackJob& job) {
    std::vector<Language> languages;
    for (const Cfg::H::CTypeName::Entry& table : TableFile::Needed()) {
        if (std::ranges::count(LocalizationMgr::Languages, table.name) == 0) continue;
        std::optional<TableFile> file = TableFile::Read(job, table);
        if (!file) continue;
        // Must come before the next statement, which moves the table out of `file`.
        std::map<std::string, Text> texts = ReadTexts(*file);
        languages.push_back({table.name, std::move(*file), std::move(texts)});
    }
    for (const Language& language : languages) {
        // A language is also compared with itself, which finds no difference.
        for (const Language& other : languages) Compare(language, other);
    }
    for (const PackedAsset* asset : job.assets.All()) {
        if (asset->document) CheckNamedKeys(job, *asset, languages);
    }
}

}  // namespace Packer
