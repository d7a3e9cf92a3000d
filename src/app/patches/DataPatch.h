#pragma once

#include <string>
#include <vector>

#include "base/Bytes.h"
#include "base/Json.h"
#include "base/Result.h"

namespace Cfg::H {
class Table;
}

/// A signed change of stored settings and config rows. The first line of the file is the signature of the rest, in
/// Base64 (RSA with SHA-256 and PKCS #1 v1.5 padding, as created by `openssl dgst -sha256 -sign`). The rest is JSON
/// with two optional members:
///
///     {"settings": {"GameQuality": 2, "Vt6_Greeting": "Hello"},
///      "tables": {"AudioCfg": [["4", "Assets/Vt6/Res/Audio/toggle.ogg", "0", "0", "0.5", "0"]]}}
///
/// A setting is a number or a text. A row lists all its cells, as in the table's file. It replaces the row with the
/// same id, or is added. Tables without ids cannot be patched.
class DataPatch {
public:
    /// Checks the signature, all settings and all cells, without applying them. `publicKey` is an `RSAKeyValue` text.
    static Result<DataPatch> Read(ByteView file, const std::string& publicKey);

    /// Cannot fail. The settings are saved, but the changed rows are lost when the program ends.
    void Apply() const;

private:
    struct PatchedRow {
        Cfg::H::Table* table;
        std::vector<std::string> cells;
    };

    // The following functions throw if the patch is invalid.

    void ReadBody(const Json& body);
    void ReadSettings(const Json& settings);
    void ReadRows(const std::string& tableName, const Json& rows);

    Json::Members settings_;
    std::vector<PatchedRow> rows_;
};
