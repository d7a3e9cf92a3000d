// The only file that includes the JSON library. The library's parser creates our own `Json` values.
#include <algorithm>
#include <limits>
#include <nlohmann/json.hpp>
#include <unordered_map>

#include "base/Format.h"
#include "base/Json.h"

namespace {

constexpr size_t kMaxJsonDepth = 200;

enum class Author { Program, Person };

/// Counts the lines that the parser reads. A line end is counted only when the next character is read. Otherwise a
/// number at the end of a line would get the next line, because the parser reads one character past each number.
struct CountingIterator {
    using iterator_category = std::input_iterator_tag;
    using value_type = char;
    using difference_type = std::ptrdiff_t;
    using pointer = const char*;
    using reference = const char&;

    const char* position;
    int* line;
    bool afterLineEnd = false;

    reference operator*() const { return *position; }
    bool operator==(const CountingIterator& other) const { return position == other.position; }
    CountingIterator& operator++() {
        if (afterLineEnd) ++*line;
        afterLineEnd = *position++ == '\n';
        return *this;
    }
};

class Builder : public nlohmann::json_sax<nlohmann::json> {
public:
    explicit Builder(Author author) : author_(author) {}

    Result<Json> Read(std::string_view text) {
        // The library treats a zero byte as the end and would ignore the rest.
        if (const size_t zero = text.find('\0'); zero != text.npos) {
            line_ += static_cast<int>(std::ranges::count(text.substr(0, zero), '\n'));
            return Failure{Format("line {0}: a zero byte in the text", line_)};
        }
        constexpr bool kWholeText = true;
        const CountingIterator begin{text.data(), &line_}, end{text.data() + text.size(), &line_};
        if (nlohmann::json::sax_parse(begin, end, this, nlohmann::json::input_format_t::json, kWholeText,
                                      author_ == Author::Person)) {
            return std::move(root_);
        }
        return Failure{Format("line {0}: {1}", line_, error_)};
    }

    bool null() override { return Place(Json()); }
    bool boolean(bool truth) override { return Place(truth); }
    bool number_integer(int64_t number) override { return Place(number); }
    bool number_unsigned(uint64_t number) override {
        return std::in_range<int64_t>(number) ? Place(number) : Place(static_cast<double>(number));
    }
    bool number_float(double number, const std::string&) override { return Place(number); }
    bool string(std::string& text) override { return Place(std::move(text)); }
    bool binary(binary_t&) override { return false; }
    bool start_object(size_t) override { return Open(Json::Members()); }
    bool start_array(size_t) override { return Open(Json::Array()); }
    bool end_object() override { return Close(); }
    bool end_array() override { return Close(); }

    bool key(std::string& name) override {
        Container& object = open_.back();
        Json::Members& members = object.value->AsObject();
        const auto [index, isNew] = object.indices.emplace(name, members.size());
        if (!isNew && author_ == Author::Person) return Fail(Format("the member \"{0}\" is repeated", name));
        if (isNew) members.emplace_back(std::move(name), Json());
        object.member = &members[index->second].second;
        return true;
    }

    bool parse_error(size_t, const std::string&, const nlohmann::json::exception& error) override {
        // Keep only the cause. The rest of the library's message quotes the text, which may contain a secret.
        std::string_view cause = error.what();
        const size_t start = cause.find(" - ");
        cause = start == cause.npos ? "malformed JSON" : cause.substr(start + 3);
        return Fail(std::string(cause.substr(0, cause.find("; last read"))));
    }

private:
    struct Container {
        Json* value;
        Json* member = nullptr;
        std::unordered_map<std::string, size_t> indices;
    };

    Json& Put(Json value) {
        value.SetLine(line_);
        if (open_.empty()) return root_ = std::move(value);
        Container& parent = open_.back();
        return parent.member ? *parent.member = std::move(value) : parent.value->Append(std::move(value));
    }

    bool Place(Json value) {
        Put(std::move(value));
        return true;
    }

    bool Open(Json container) {
        if (open_.size() == kMaxJsonDepth) return Fail("nested too deeply");
        open_.push_back({&Put(std::move(container))});
        return true;
    }

    bool Close() {
        open_.pop_back();
        return true;
    }

    bool Fail(std::string reason) {
        error_ = std::move(reason);
        return false;
    }

    Author author_;
    Json root_;
    std::vector<Container> open_;
    std::string error_;
    int line_ = 1;
};

}  // namespace

Result<Json> Json::Parse(std::string_view text) { return Builder(Author::Program).Read(text); }
Result<Json> Json::ParseHandwritten(std::string_view text) { return Builder(Author::Person).Read(text); }
