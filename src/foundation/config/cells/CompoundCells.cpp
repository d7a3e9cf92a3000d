/*
 * Fills record types from JSON objects, member by member. `CParse` passes null to `Initialize` for
 * a value that is not an object. Records of only numbers and texts then get 0 and empty texts,
 * while those with a list or nested records throw.
 */
#include "foundation/config/cells/CompoundCells.h"

#include "foundation/config/cells/CParse.h"

namespace Cfg::Cm {

using H::CParse;

void CRowCol_ii::Initialize(const Json& o) {
    Col = CParse::ReadInteger(o, "col");
    Row = CParse::ReadInteger(o, "row");
}

void CTypTxt_ss::Initialize(const Json& o) {
    Typ = CParse::ReadString(o, "typ");
    Txt = CParse::ReadString(o, "txt");
}

void CWgtValue_ii::Initialize(const Json& o) {
    Value = CParse::ReadInteger(o, "value");
    Wgt = CParse::ReadInteger(o, "wgt");
}

void CValTypId_isi::Initialize(const Json& o) {
    Typ = CParse::ReadString(o, "typ");
    Id = CParse::ReadInteger(o, "id");
    Val = CParse::ReadInteger(o, "val");
}

void CValTypIdArg1_isii::Initialize(const Json& o) {
    CValTypId_isi::Initialize(o);
    Arg1 = CParse::ReadInteger(o, "arg1");
}

void CValTypOpId_issi::Initialize(const Json& o) {
    Op = CParse::ReadString(o, "op");
    CValTypId_isi::Initialize(o);
}

void COpArgs_sissi::Initialize(const Json& o) {
    Op = CParse::ReadString(o, "op");
    // An element of "args" that is not an object becomes an entry of zeros and empty texts.
    Args = CParse::ReadArray<CValTypOpId_issi>(o, "args");
}

void CSerialNumberIshighlight_i::Initialize(const Json& o) { SerialNumber = CParse::ReadInteger(o, "serial_number"); }

void CSettingAsset_oo::Initialize(const Json& o) {
    // A missing "asset" leaves the field without a value, not with a record of zeros.
    Asset = CParse::ReadObject<CValTypId_isi>(o, "asset");
    Setting = CParse::ReadObject<CSerialNumberIshighlight_i>(o, "setting");
}

}  // namespace Cfg::Cm
