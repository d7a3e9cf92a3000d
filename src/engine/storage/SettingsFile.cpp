#include "engine/storage/SettingsFile.h"

#include <optional>
#include <vector>

#include "base/Digest.h"
#include "base/Format.h"
#include "base/Json.h"
#include "base/Lines.h"
#include "base/Log.h"
#include "base/Strings.h"
#include "base/TextDecoding.h"
#include "engine/storage/Files.h"

namespace SettingsFile {
namespace {

constexpr std::string_view kBeforeChecksum = "{\"checksum\":\"";
constexpr std::string_view kAfterChecksum = "\",\n";

std::string ChecksumLine(std::string_view valueLines) {
    return Format("{0}{1:x8}{2}", kBeforeChecksum, Digest::Crc32(AsBytes(valueLines)), kAfterChecksum);
}

/// Also if one end of the line is damaged.
bool HasChecksumLine(std::string_view text) {
    return text.starts_with(kBeforeChecksum) || text.substr(0, ChecksumLine("").size()).ends_with(kAfterChecksum);
}

std::string_view WithoutChecksumLine(std::string_view text) {
    return text.substr(std::min(text.size(), ChecksumLine("").size()));
}

bool HasFittingChecksum(std::string_view text) { return text.starts_with(ChecksumLine(WithoutChecksumLine(text))); }

/// A float is kept as {"float": "digits"}: JSON has no infinities and does not tell 1.0 from 1.
Json Encode(const Value& value) {
    if (const auto* integer = std::get_if<int>(&value)) return *integer;
    if (const auto* text = std::get_if<std::string>(&value)) return *text;
    char digits[32];
    const char* end = std::to_chars(digits, std::end(digits), std::get<float>(value)).ptr;
    return Json::Members{{"float", std::string_view(digits, end)}};
}

std::optional<Value> Decode(const Json& json) {
    if (json.IsString()) return json.AsString();
    if (json.IsInteger() && std::in_range<int>(json.AsInteger())) return static_cast<int>(json.AsInteger());
    if (json["float"].IsString()) return Strings::ParseNumber<float>(json["float"].AsString());
    return std::nullopt;
}

std::string ToText(const Values& values) {
    if (values.empty()) return "{}";
    std::string lines;
    for (const auto& [key, value] : values) {
        const std::string object = Json(Json::Members{{key, Encode(value)}}).ToString();
        lines += (lines.empty() ? "" : ",\n") + object.substr(1, object.size() - 2);
    }
    lines += "\n}\n";
    return ChecksumLine(lines) + lines;
}

/// What one of the two files gave.
struct Content {
    std::string text;
    Values values;
    /// The keys whose values are of no kind that we know.
    std::vector<std::string> oddKeys;
    /// Why the rest may not be all that was written; empty for a whole file.
    std::string damage;

    std::string Fault() const {
        return damage.empty() && !oddKeys.empty() ? Format("\"{0}\" is no integer, float or text", oddKeys[0]) : damage;
    }
};

void TakeValues(Content& content, const Json& object) {
    for (const auto& [key, member] : object.AsObject()) {
        if (auto value = Decode(member)) {
            content.values[key] = std::move(*value);
        } else {
            content.oddKeys.push_back(key);
        }
    }
}

/// What single lines still hold of a text that is no JSON any more.
void TakeReadableLines(Content& content) {
    for (std::string_view line : SplitLines(content.text)) {
        if (line.ends_with(',')) line.remove_suffix(1);
        if (const auto object = Json::Parse(Format("{{{0}}}", line))) TakeValues(content, *object);
    }
}

Content Understand(std::string fileText) {
    Content content{.text = std::move(fileText)};
    std::string object = DecodeText(AsBytes(content.text));
    if (HasChecksumLine(content.text)) {
        if (!HasFittingChecksum(content.text)) content.damage = "the checksum does not fit";
        object = "{" + std::string(WithoutChecksumLine(object));
    }
    const auto json = Json::Parse(object);
    if (json && json->IsObject()) {
        TakeValues(content, *json);
    } else {
        content.damage = json ? "they are no JSON object" : json.Error();
        TakeReadableLines(content);
    }
    return content;
}

Content Understand(const Result<Bytes>& file) {
    return file ? Understand(std::string(AsText(*file))) : Content{.damage = file.Error()};
}

/// A file that is gone has nothing to lose, but one that is only out of reach must not be taken for that.
bool IsOutOfReach(const std::filesystem::path& file, const Result<Bytes>& bytes) {
    std::error_code ignored;
    return !bytes && std::filesystem::status(file, ignored).type() != std::filesystem::file_type::not_found;
}

Values WithOddKeysFrom(const Content& other, Content whole) {
    for (const std::string& key : whole.oddKeys) {
        if (const auto found = other.values.find(key); found != other.values.end()) whole.values.insert(*found);
    }
    return std::move(whole.values);
}

/// Both files held the same text, so where they differ, one of them is damaged: finds out which, place by place, by the
/// checksum. Nothing if that cannot be.
std::optional<Content> PutTogether(std::string_view one, std::string_view other) {
    constexpr size_t kMostPlaces = 10;
    if (one.size() < other.size()) std::swap(one, other);
    std::vector<std::pair<size_t, size_t>> places;
    for (size_t at = 0; at < other.size() && places.size() <= kMostPlaces; ++at) {
        if (one[at] == other[at]) continue;
        if (places.empty() || places.back().second != at) places.emplace_back(at, at);
        places.back().second = at + 1;
    }
    if (places.size() > kMostPlaces) return std::nullopt;

    for (unsigned choice = 0; choice < 1U << places.size(); ++choice) {
        std::string text(one);
        for (size_t i = 0; i < places.size(); ++i) {
            const auto [begin, end] = places[i];
            if (choice >> i & 1) text.replace(begin, end - begin, other.substr(begin, end - begin));
        }
        if (HasFittingChecksum(text)) return Understand(std::move(text));
    }
    return std::nullopt;
}

std::filesystem::path CopyOf(const std::filesystem::path& file) { return file.string() + ".copy"; }

/// The file itself stays until it is written anew, so that a start that is killed before then loses nothing.
void SetAside(const std::filesystem::path& file, const Content& content) {
    const std::string aside = file.string() + ".damaged";
    const Status kept = Files::Write(aside, AsBytes(content.text), Files::Readers::OwnerOnly);
    Log::Error(
        Format("The settings are damaged ({0}); {1}", content.Fault(), kept ? "kept as " + aside : kept.Error()));
}

}  // namespace

Result<Reading> Read(const std::filesystem::path& file) {
    const Result<Bytes> bytes = Files::Read(file);
    if (IsOutOfReach(file, bytes)) return Failure{bytes.Error()};
    const Result<Bytes> copyBytes = Files::Read(CopyOf(file));
    Content content = Understand(bytes);
    if (content.Fault().empty()) return Reading{std::move(content.values), copyBytes && *copyBytes == *bytes};

    if (IsOutOfReach(CopyOf(file), copyBytes)) return Failure{copyBytes.Error()};
    if (bytes) SetAside(file, content);
    Content copy = Understand(copyBytes);
    if (content.damage.empty()) return Reading{WithOddKeysFrom(copy, std::move(content))};
    if (copy.damage.empty()) return Reading{WithOddKeysFrom(content, std::move(copy))};
    if (auto whole = PutTogether(content.text, copy.text)) return Reading{std::move(whole->values)};
    content.values.merge(copy.values);
    return Reading{std::move(content.values)};
}

Status Write(const std::filesystem::path& file, const Values& values) {
    const std::string text = ToText(values);
    for (const std::filesystem::path& target : {file, CopyOf(file)}) {
        if (Status written = Files::Write(target, AsBytes(text), Files::Readers::OwnerOnly); !written) return written;
    }
    return {};
}

}  // namespace SettingsFile
