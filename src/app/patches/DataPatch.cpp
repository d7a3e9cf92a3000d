#include "app/patches/DataPatch.h"

#include <utility>

#include "base/Base64.h"
#include "base/Format.h"
#include "base/Guard.h"
#include "base/Strings.h"
#include "engine/storage/Settings.h"
#include "foundation/config/CTypeName.h"
#include "foundation/config/CellCheck.h"
#include "net/crypto/Rsa.h"

namespace {

Result<Json> VerifiedBody(std::string_view file, const std::string& publicKey) {
    if (publicKey.empty()) return Failure{"no patch_public_key is configured"};
    const size_t lineEnd = file.find('\n');
    const std::optional<Bytes> signature = Base64::Decode(Strings::Trim(file.substr(0, lineEnd)));
    if (lineEnd == file.npos || !signature) return Failure{"it is not signed"};
    const std::string_view body = file.substr(lineEnd + 1);
    if (!Crypto::Rsa::Verify(publicKey, AsBytes(body), *signature)) return Failure{"its signature is wrong"};
    return Json::ParseHandwritten(body);
}

bool FitsSetting(const Json& value) {
    if (value.IsInteger()) return std::in_range<int>(value.AsInteger());
    return value.IsString() || (value.IsNumber() && std::abs(value.AsNumber()) <= std::numeric_limits<float>::max());
}

void CheckRow(Cfg::H::ICfg& trial, const std::vector<std::string>& cells) {
    if (cells.size() != 1 + trial.Columns().size())
        throw std::invalid_argument(Format("a row has {0} cells", cells.size()));
    auto cell = cells.begin();
    Cfg::H::WholeNumber(*cell);
    for (Cfg::H::AnyColumn* column : trial.Columns()) Cfg::H::CheckType(*column, *++cell);
}

void Store(const std::string& key, const Json& value) {
    if (value.IsString()) {
        Settings::SetString(key, value.AsString());
    } else if (value.IsInteger()) {
        Settings::SetInt(key, static_cast<int>(value.AsInteger()));
    } else {
        Settings::SetFloat(key, static_cast<float>(value.AsNumber()));
    }
}

}  // namespace

Result<DataPatch> DataPatch::Read(ByteView file, const std::string& publicKey) {
    try {
        DataPatch patch;
        patch.ReadBody(*VerifiedBody(AsText(file), publicKey));
        return patch;
    } catch (...) {
        return Failure{CurrentExceptionMessage()};
    }
}

void DataPatch::ReadBody(const Json& body) {
    for (const auto& [name, member] : body.AsObject()) {
        if (name == "settings") {
            ReadSettings(member);
        } else if (name == "tables") {
            for (const auto& [tableName, rows] : member.AsObject()) ReadRows(tableName, rows);
        } else {
            throw std::invalid_argument(Format("a patch has no member \"{0}\"", name));
        }
    }
}

void DataPatch::ReadSettings(const Json& settings) {
    settings_ = settings.AsObject();
    for (const auto& [key, value] : settings_) {
        if (!FitsSetting(value)) throw std::invalid_argument(Format("the setting \"{0}\" cannot hold its value", key));
    }
}

void DataPatch::ReadRows(const std::string& tableName, const Json& rows) {
    const Cfg::H::CTypeName::Entry* entry = Cfg::H::CTypeName::Find(tableName);
    if (!entry) throw std::invalid_argument(Format("there is no table \"{0}\"", tableName));
    const auto trial = entry->table.MakeRow();
    if (trial->IdKey().empty()) throw std::invalid_argument(Format("the rows of \"{0}\" have no ids", tableName));
    // Load the table now. If its file is broken, `Read` must fail, because a failure in `Apply` would leave a part of
    // the patch applied.
    entry->table.Rows();

    for (const Json& row : rows.AsArray()) {
        PatchedRow& patched = rows_.emplace_back(&entry->table);
        for (const Json& cell : row.AsArray()) patched.cells.push_back(cell.AsString());
        CheckRow(*trial, patched.cells);
    }
}

void DataPatch::Apply() const {
    for (const auto& [key, value] : settings_) Store(key, value);
    for (const PatchedRow& row : rows_) row.table->PutRow(row.cells);
}
