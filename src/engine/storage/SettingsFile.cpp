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

std::string_view WithoutChecksumLine(std::string_view text) {
    return text.substr(std::min(text.size(), ChecksumLine("").size()));
}

bool HasValidChecksum(std::string_view text) { return text.starts_with(ChecksumLine(WithoutChecksumLine(text))); }

/// True if the first line is a checksum line. Up to half of its characters may be damaged. In a file that was edited by
/// hand, the first line may contain values instead.
bool HasChecksumLine(std::string_view text) {
    const std::string line = ChecksumLine(WithoutChecksumLine(text));
    const size_t length = std::min(line.size(), text.size());
    size_t intact = 0;
    for (size_t at = 0; at < length; ++at) intact += text[at] == line[at];
    return intact >= line.size() / 2;
}

/// Encodes a float as {"float": "digits"}, because JSON has no infinities and does not distinguish 1.0 from 1.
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

struct Content {
    std::string text;
    Values values;
    /// Keys with values of an unknown type.
    std::vector<std::string> unknownKeys;
    /// The reason why values may be missing or wrong. Empty if the file is intact.
    std::string damage;

    std::string Fault() const {
        return damage.empty() && !unknownKeys.empty()
                   ? Format("\"{0}\" is not an integer, float or text", unknownKeys[0])
                   : damage;
    }
};

void AddValues(Content& content, const Json& object) {
    for (const auto& [key, member] : object.AsObject()) {
        if (auto value = Decode(member)) {
            content.values[key] = std::move(*value);
        } else {
            content.unknownKeys.push_back(key);
        }
    }
}

/// Reads the values of the intact lines of a text that is not a valid JSON object.
void ReadIntactLines(Content& content) {
    for (std::string_view line : SplitLines(content.text)) {
        if (line.ends_with(',')) line.remove_suffix(1);
        if (const auto object = Json::Parse(Format("{{{0}}}", line))) AddValues(content, *object);
    }
}

Content Parse(std::string fileText) {
    Content content{.text = std::move(fileText)};
    std::string object = DecodeText(AsBytes(content.text));
    if (HasChecksumLine(content.text)) {
        if (!HasValidChecksum(content.text)) content.damage = "the checksum is wrong";
        object = "{" + std::string(WithoutChecksumLine(object));
    }
    const auto json = Json::Parse(object);
    if (json && json->IsObject()) {
        AddValues(content, *json);
    } else {
        content.damage = json ? "the file is not a JSON object" : json.Error();
        ReadIntactLines(content);
    }
    return content;
}

Content Parse(const Result<Bytes>& file) {
    return file ? Parse(std::string(AsText(*file))) : Content{.damage = file.Error()};
}

/// True if the file exists but cannot be read. Such a file must not be treated like a missing file.
bool ExistsButUnreadable(const std::filesystem::path& file, const Result<Bytes>& bytes) {
    std::error_code ignored;
    return !bytes && std::filesystem::status(file, ignored).type() != std::filesystem::file_type::not_found;
}

Values WithUnknownKeysFrom(const Content& other, Content whole) {
    for (const std::string& key : whole.unknownKeys) {
        if (const auto found = other.values.find(key); found != other.values.end()) whole.values.insert(*found);
    }
    return std::move(whole.values);
}

/// Restores the text if the file and its copy were damaged at different places. At each place where the two texts
/// differ, either of them may be correct. Tries all combinations, and returns the content of the first one with a valid
/// checksum. Returns nothing if there is no such combination or if the texts differ at too many places.
std::optional<Content> RestoreFromBoth(std::string_view one, std::string_view other) {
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
        if (HasValidChecksum(text)) return Parse(std::move(text));
    }
    return std::nullopt;
}

std::filesystem::path CopyOf(const std::filesystem::path& file) { return file.string() + ".copy"; }

/// Copies the file instead of moving it, so that nothing is lost if the program is killed before the next write.
void KeepDamagedFile(const std::filesystem::path& file, const Content& content) {
    const std::string backup = file.string() + ".damaged";
    const Status kept = Files::Write(backup, AsBytes(content.text), Files::Readers::OwnerOnly);
    Log::Error(
        Format("The settings are damaged ({0}); {1}", content.Fault(), kept ? "kept as " + backup : kept.Error()));
}

}  // namespace

Result<Reading> Read(const std::filesystem::path& file) {
    const Result<Bytes> bytes = Files::Read(file);
    if (ExistsButUnreadable(file, bytes)) return Failure{bytes.Error()};
    const Result<Bytes> copyBytes = Files::Read(CopyOf(file));
    Content content = Parse(bytes);
    if (content.Fault().empty()) return Reading{std::move(content.values), copyBytes && *copyBytes == *bytes};

    if (ExistsButUnreadable(CopyOf(file), copyBytes)) return Failure{copyBytes.Error()};
    if (bytes) KeepDamagedFile(file, content);
    Content copy = Parse(copyBytes);
    if (content.damage.empty()) return Reading{WithUnknownKeysFrom(copy, std::move(content))};
    if (copy.damage.empty()) return Reading{WithUnknownKeysFrom(content, std::move(copy))};
    if (auto whole = RestoreFromBoth(content.text, copy.text)) return Reading{std::move(whole->values)};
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
