#pragma once

#include <string>
#include <vector>

#include "base/Bytes.h"
#include "base/Json.h"
#include "base/Result.h"

namespace Cfg::H {
class Table;
}

/// A signed change of stored settings and config rows. The first line of its file is the signature of all that follows
/// that line, in Base64 (RSA with SHA-256 and PKCS #1 v1.5 padding, as `openssl dgst -sha256 -sign` makes it). The rest
/// is JSON, in which either member may be left out:
///
///     {"settings": {"GameQuality": 2, "Vt6_Greeting": "Hello"},
///      "tables": {"AudioCfg": [["4", "Assets/Vt6/Res/Audio/toggle.ogg", "0", "0", "0.5", "0"]]}}
///
/// A setting is a whole number, a fraction or a text. A row is all its cells, as in the table's file; it replaces the
/// row with its id or else is added. Tables without ids cannot be patched.
class DataPatch {
public:
    /// Checks the signature against an `RSAKeyValue` text, then every setting and every cell. Changes nothing.
    static Result<DataPatch> Read(ByteView file, const std::string& publicKey);

    /// Cannot fail. Rows are changed for this run only.
    void Apply() const;

private:
    struct PatchedRow {
        Cfg::H::Table* table;
        std::vector<std::string> cells;
    };

    // These throw at what does not fit.
    void ReadBody(const Json& body);
    void ReadSettings(const Json& settings);
    void ReadRows(const std::string& tableName, const Json& rows);

    Json::Members settings_;
    std::vector<PatchedRow> rows_;
};
