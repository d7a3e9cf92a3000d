#pragma once

#include <optional>

#include "base/Json.h"

/// The types of the JSON objects in table cells. Each type is an `ICC`. The letters at the end of a name stand for the
/// types of the members: i for int, s for string, o for object.
namespace Cfg::Cm {

/// A record without members, for cells that the client does not need.
struct CExpr {
    void Initialize(const Json&) {}
};

struct CRowCol_ii {
    void Initialize(const Json& o);

    int Col = 0;
    int Row = 0;
};

struct CTypTxt_ss {
    void Initialize(const Json& o);

    std::string Typ;
    std::string Txt;
};

struct CWgtValue_ii {
    void Initialize(const Json& o);

    int Value = 0;
    int Wgt = 0;
};

struct CValTypId_isi {
    void Initialize(const Json& o);

    std::string Typ;
    int Id = 0;
    int Val = 0;
};

struct CValTypIdArg1_isii : CValTypId_isi {
    void Initialize(const Json& o);

    int Arg1 = 0;
};

struct CValTypOpId_issi : CValTypId_isi {
    void Initialize(const Json& o);

    std::string Op;
};

struct COpArgs_sissi {
    /// Throws if `o` is null.
    void Initialize(const Json& o);

    std::string Op;
    std::vector<CValTypOpId_issi> Args;
};

struct CSerialNumberIshighlight_i {
    void Initialize(const Json& o);

    int SerialNumber = 0;
    bool Ishighlight = false;  ///< Not read from the cell.
};

struct CSettingAsset_oo {
    /// Throws if `o` is null.
    void Initialize(const Json& o);

    std::optional<CValTypId_isi> Asset;
    std::optional<CSerialNumberIshighlight_i> Setting;
};

}  // namespace Cfg::Cm
